using System.Globalization;
using System.Text;

namespace Marrowgate.Client;

/// <summary>
/// Brings the bundles up to date: compares the server's list with the local one, asks before it downloads, and then starts
/// everything that needs bundles.
/// </summary>
public sealed partial class AB : SingleKeldFile<AB>
{
    const string Folder = "/MRRWGATE/Android/Assetbundle/";
    const string AB_Size = "Size.txt";

    readonly List<string> ABDownloadList = [];
    Dictionary<string, string> LocalABInfo = [];
    Dictionary<string, string> ServerABInfo = [];
    int ConnetIng, maxcount, correctcount, errorcount;

    static string Url(string name) => Ip_address.Setup.DownloadUrl(Folder + name);

    /// <summary>It can be on its way before it is compared.</summary>
    public static Task<byte[]> AskForList() => Web.Get(Url(BundleList.File));

    public void Compare(Task<byte[]> list) => Run(DownloadVersion(list));

    IEnumerator<Wait> DownloadVersion(Task<byte[]> list)
    {
        if (!list.IsCompleted)
        {
            LoginPanel.instance?.XMLInfoDes("{正在验证资源文件是否需要更新}", 0);
            yield return Wait.For(list);
        }
        if (!list.IsCompletedSuccessfully)
        {
            Stop(list);
            yield break;
        }
        ServerABInfo = Lines(list.Result);
        LocalABInfo = BundleList.Read(Downloads.Folder);
        FindFiles();
        if (ABDownloadList.Count == 0)
        {
            IsDone();
            yield break;
        }

        var sizes = Web.Get(Url(AB_Size));
        yield return Wait.For(sizes);
        if (sizes.IsCompletedSuccessfully)
            AskForDownload(SizeText(Total(Lines(sizes.Result))));
        else
            Stop(sizes);
    }

    static Dictionary<string, string> Lines(byte[] file) => BundleList.Parse(Encoding.ASCII.GetString(file).Split('\n'));

    /// <summary>What was downloaded before, or came with the program, needs no download. Skins belong to the program's code, whatever the server has.</summary>
    void FindFiles()
    {
        var ProgramABInfo = BundleList.Read(LoadRes.ProgramFolder);
        LoadRes.Files.Clear();
        foreach (var (name, hash) in ServerABInfo.Where(bundle => !Resources.HasBuiltIn(LoadRes.FileOfProgram(bundle.Key))))
        {
            string? file = ProgramABInfo.GetValueOrDefault(name) == hash ? LoadRes.FileOfProgram(name)
                : LocalABInfo.GetValueOrDefault(name) == hash ? Downloads.PathOf(name) : null;
            if (File.Exists(file))
                LoadRes.Files[name] = file;
            else
                ABDownloadList.Add(name);
        }
        // Its manifest would only say of our own bundles what ours says already.
        if (ABDownloadList is [AssetManifest.BundleName] && LoadRes.Files.All(bundle => bundle.Value == LoadRes.FileOfProgram(bundle.Key)))
            ABDownloadList.Clear();
    }

    // ---- asking ----

    /// <summary>Texts are downloaded, too, but not counted.</summary>
    long Total(Dictionary<string, string> sizes) =>
        ABDownloadList.Where(name => !name.Contains(".txt")).Sum(name => long.TryParse(sizes.GetValueOrDefault(name), out var size) ? size : 0);

    internal static string SizeText(long bytes) => bytes switch
    {
        >= 1 << 20 => string.Create(CultureInfo.InvariantCulture, $"{bytes / (float)(1 << 20):0.00}MB"),
        >= 1 << 10 => $"{bytes / 1024}.00KB",
        _ => $"{bytes}.00B",
    };

    void AskForDownload(string size)
    {
        TipssPanel.Ask(
            $"{{检测到有新的资源需要更新下载}},{{大小}}:{size}\n({{请确保您当前是处于无线网络状态再进行下载}})\n{{是否确认立即开始下载}}?",
            yes: () => Run(StartDown(), nameof(StartDown)),
            no: Stage.Current.Host.Quit);
        TipssPanel.instance?.ShowQuit();
    }

    // ---- downloading ----

    IEnumerator<Wait> StartDown()
    {
        maxcount = ABDownloadList.Count;
        ABDownloadList.ForEach(name => LocalABInfo.Remove(name));
        foreach (var name in ABDownloadList)
        {
            while (ConnetIng > 4)
                yield return Wait.Frame;
            ConnetIng++;
            Run(SingleDownload(name));
        }
    }

    IEnumerator<Wait> SingleDownload(string name)
    {
        var saved = Task.Run(async () => Downloads.Save(name, await Web.Get(Url(name))));
        yield return Wait.For(saved);
        if (Web.HasStalled(saved))
        {
            StopRoutine(nameof(StartDown));     // each of the others would take as long
            Stop(saved);
            yield break;
        }
        ConnetIng--;
        if (saved.IsCompletedSuccessfully && List(name))
        {
            correctcount++;
            LoginPanel.instance?.XMLInfoDes($"{{正在下载资源文件}}:{correctcount}/{maxcount}", correctcount / (float)maxcount);
        }
        else
        {
            errorcount++;
            Log.Error($"The bundle {name} could not be fetched. {Web.Fault(saved)}");
        }
        if (correctcount + errorcount < maxcount)
            yield break;
        if (errorcount == 0)
            IsDone();
        else
            Stop("{部分文件下载失败,请检查网络后重启游戏}");
    }

    /// <summary>Only now that the bundle is saved does the list say so. A bundle that can't be listed counts as failed.</summary>
    bool List(string name)
    {
        LocalABInfo[name] = ServerABInfo[name];
        try
        {
            BundleList.Write(LocalABInfo);
            LoadRes.Files[name] = Downloads.PathOf(name)!;
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LocalABInfo.Remove(name);
            return false;
        }
    }

    public static void Stop(Task failed) => Stop(
        Web.HasStalled(failed) ? Connection.Disconnected : "{错误}:" + (Web.WasCut(failed) ? "{连接服务器失败}" : Web.Fault(failed)));

    /// <summary>Without tables and bundles there is no game: the player may try again or quit.</summary>
    public static void Stop(string message)
    {
        LoginPanel.instance?.XMLInfoDes(message, 0);
        NetMgr.srvConn.OpenTipssPanel(message);
    }

    // ---- done ----

    void IsDone()
    {
        try
        {
            LoadRes.ReadManifest();
        }
        catch (Exception error)
        {
            BundleList.Remove(AssetManifest.BundleName);
            Stop("{错误}:" + error.Message);
            return;
        }
        LoginPanel.instance?.CloseXMLInfo();
        Node.Add<CloneObj>();
        Node.Add<FieldBuildMapMgr>();
        Node.Add<FieldArmyMgr>();
        CityFightMapData.Instance.ReadTeamFightMap();
        CityFightMapData.Instance.LoadBuildsData();
        Root.instance.ConnectLoginServer();
        Run(RequestNotice());
    }
}
