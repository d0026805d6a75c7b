using System.Text;

namespace Marrowgate.Client;

/// <summary>
/// Decides which copy of the tables this start reads, fetches a newer set when the server has one, and reads them. Then the
/// bundles have their turn. The tables of one start are all of one set.
/// </summary>
public sealed class XML : SingleKeldFile<XML>
{
    const string Folder = "/MRRWGATE_XML/";
    /// <summary>Of the downloaded set. A version's text may be any: two servers may well have the same one.</summary>
    internal const string Version = "XmlVersion";
    static string VersionKey => StoredAccount.OnThisServer(Version);

    static readonly string[] Checking =
    [
        "正在验证配置文件是否需要更新", "正在驗證配置文件是否需要更新", "Checking whether the configuration file needs to be updated",
        "構成ファイルを更新する必要があるかどうかの確認", "구성 파일을 업데이트해야하는지 여부 확인",
    ];

    static readonly string[] Updating =
        ["正在更新配置文件(", "正在更新配置文件(", "Updating configuration file(", "構成ファイルの更新(", "구성 파일 업데이트("];

    /// <summary>The language table is one of those being fetched, so these texts carry their languages themselves.</summary>
    static string Say(string[] texts) => texts[Root.instance.LanguageNum - 1];

    readonly string builtIn = Path.Combine(Stage.Current.Host.ProgramFolder, "Xml");

    /// <summary>What the progress box shows; the work itself runs beside the frames.</summary>
    volatile string progress = "";
    volatile float done;
    /// <summary>The server fell silent. The tables are read all the same: the words to say so are in them.</summary>
    volatile bool hasStalled;

    /// <summary>It comes while the tables are read.</summary>
    readonly Task<byte[]> bundles = AB.AskForList();

    protected override void Started() => Run(ReadXml());

    IEnumerator<Wait> ReadXml()
    {
        var tables = Task.Run(Bring);
        while (!tables.IsCompleted)
        {
            if (progress != "")
                LoginPanel.instance?.XMLInfoDes(progress, done);
            yield return Wait.Frame;
        }
        if (tables.IsFaulted)
        {
            AB.Stop(tables);
            yield break;
        }
        Data.Instance.Tables = tables.Result;
        foreach (var repeat in tables.Result.Repeats)
            Log.Warning(repeat);
        LoginPanel.instance?.CloseXMLInfo();
        if (hasStalled)
            AB.Stop(Connection.Disconnected);
        else
            Node.Add<AB>().Compare(bundles);
    }

    async Task<Tables> Bring()
    {
        Log.Guard("The downloads of an earlier version", Downloads.TakeOver);
        if (Root.instance.XmlHotUpdate && !Root.instance.IsAudit)
        {
            try
            {
                if (await CheckXMLUpData())
                    return ReadDownloaded();
            }
            catch (TimeoutException)
            {
                hasStalled = true;
            }
            catch (Exception error)
            {
                Log.Error("The tables that came with the program will do for now. " + error.Message);
            }
        }
        return Tables.ReadFolder(builtIn);
    }

    /// <summary>No server has all the words of this program.</summary>
    Tables ReadDownloaded()
    {
        try
        {
            var tables = Tables.ReadFolder(Downloads.Folder);
            tables.AddMissingWords(builtIn);
            return tables;
        }
        catch (TableException)
        {
            Settings.Delete(VersionKey);    // so that the next start fetches them again
            throw;
        }
    }

    /// <summary>True when the downloaded set is the one to read.</summary>
    async Task<bool> CheckXMLUpData()
    {
        progress = Say(Checking);
        var version = Encoding.UTF8.GetString(await Web.Get(Ip_address.Setup.DownloadUrl(Folder + "XmlVersion.txt"), tries: 1));
        if (version == Root.instance.XmlVerSion)
            return false;
        if (version != Settings.Get(VersionKey, ""))
            await DownLoadXml(version);
        return true;
    }

    /// <summary>
    /// All files or none: they are stored when the last one is here, and the version after them. Until then there is no
    /// version, so that a start after a crash fetches the whole set again.
    /// </summary>
    async Task DownLoadXml(string version)
    {
        var files = new List<byte[]>();
        foreach (var name in Tables.Names)
        {
            done = files.Count / (float)Tables.Names.Length;
            progress = $"{Say(Updating)}{files.Count}/{Tables.Names.Length})";
            files.Add(await Web.Get(Ip_address.Setup.DownloadUrl($"{Folder}XML/{name}.xml")));
        }
        Settings.Delete(VersionKey);
        foreach (var (name, file) in Tables.Names.Zip(files))
            Downloads.Save(name + ".xml", file);
        Settings.Set(VersionKey, version);
    }
}
