/*
 * Brings the local files up to the server's version before the login page is shown. The server's
 * message starts it: VersionBack stores the versions, and CheckFile either opens the login page at
 * once or has the lists compared. What differs goes into ABDownloadList and is fetched file by
 * file. SaveFile comes last and stores the new list and version, so a run that breaks off earlier
 * compares with the old list again next time.
 */
using System.Text;

namespace Marrowgate.Client;

/// <summary>
/// A simpler updater than <see cref="AB"/>, for a scene that carries it: it fetches the files whose lines in the server's
/// list, "name:value", differ from those in the local one.
/// </summary>
public sealed class @assetbudle : SingleKeldFile<assetbudle>
{
    const string UpdateInfo = "UpdateInfo.txt";
    const int Tries = 3;
    static string VersionKey => StoredAccount.OnThisServer("ABVersion");

    List<string> ABDownloadList = [];
    Dictionary<string, string> LoaclABInfo = [], ServerABInfo = [];
    string ABVersion_Local = "", ABVersion_Server = "";

    static string RetWWWPath(string FileName) => Ip_address.Setup.DownloadUrl("/MRRWGATE/Android/" + FileName.Replace('\\', '/'));

    protected override void Started()
    {
        ABVersion_Local = Settings.Get(VersionKey, "");
        NetMgr.srvConn.msgDist.AddListener("", VersionBack);
    }

    void VersionBack(ProtocolBytes proto)
    {
        // Strings are read in the order they were sent, so this first one has to be taken off
        // although it isn't used.
        proto.GetString();
        ABVersion_Server = Data.Instance.AssetBundleVersion = proto.GetString();
        Data.Instance.DataFileVersion = proto.GetString();
        CheckFile();
    }

    public void CheckFile()
    {
        // With no stored version the local list is not consulted, and all that the server lists is
        // fetched.
        if (ABVersion_Local == "")
            Run(DownLoadAllFile());
        else if (ABVersion_Local == ABVersion_Server)
            LoginPanel.instance?.ShowLoginPage();
        else
            Run(CompareUpdateInfo());
    }

    // ---- what is to be fetched ----

    IEnumerator<Wait> DownLoadAllFile() => FetchWhatDiffers([]);

    IEnumerator<Wait> CompareUpdateInfo()
    {
        string file = Downloads.PathOf(UpdateInfo)!;
        // Without a local list each entry of the server counts as different.
        return FetchWhatDiffers(File.Exists(file) ? Entries(File.ReadAllBytes(file)) : []);
    }

    IEnumerator<Wait> FetchWhatDiffers(Dictionary<string, string> local)
    {
        var list = Web.Get(RetWWWPath(UpdateInfo));
        yield return Wait.For(list);
        if (!list.IsCompletedSuccessfully)
        {
            GameMgr.Instance.XFTip("{网络错误,请检查网络设置}");
            yield break;
        }
        (LoaclABInfo, ServerABInfo) = (local, Entries(list.Result));
        // A name that is missing locally gives null, which differs even from an empty value. Names
        // that only the local list has are ignored.
        ABDownloadList = [.. ServerABInfo.Keys.Where(name => LoaclABInfo.GetValueOrDefault(name) != ServerABInfo[name])];
        if (ABDownloadList.Count == 0)
            LoginPanel.instance?.ShowLoginPage();
        else
            StartDownLoadFile();
    }

    static Dictionary<string, string> Entries(byte[] list)
    {
        var entries = new Dictionary<string, string>();
        foreach (string line in Encoding.UTF8.GetString(list).Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            // Splits at the first colon only: "a:b:c" gives the name "a" and the value "b:c". A
            // line without a colon gets an empty value, and of two lines with the same name the
            // last one counts.
            var parts = line.Split(':', 2);
            entries[parts[0]] = parts.ElementAtOrDefault(1) ?? "";
        }
        return entries;
    }

    // ---- fetching ----

    public void StartDownLoadFile() => Run(DownLoadFile(ABDownloadList));

    IEnumerator<Wait> DownLoadFile(List<string> FileDic)
    {
        int saved = 0;
        ShowProgress(0.1f);
        // A name without a local path is skipped but still counts in FileDic.Count, so the run
        // then ends with the failure tip and the old list stays.
        foreach (string name in FileDic.Where(name => Downloads.PathOf(name) is not null))
        {
            var fetched = Fetch(name, tries: 1);
            yield return Wait.For(fetched);
            // The first go is a single try, so that the player is told early; the remaining tries
            // follow after a pause. A stalled fetch gets no second go.
            if (!fetched.IsCompletedSuccessfully && !Web.HasStalled(fetched))
            {
                GameMgr.Instance.XFTip("{下载最新资源}" + Text.Literal(name) + "{异常,尝试重新下载}");
                yield return Wait.For(Task.Delay(Web.Pause));
                yield return Wait.For(fetched = Fetch(name, Tries - 1));
            }
            if (fetched.IsCompletedSuccessfully)
                ShowProgress(++saved / (float)FileDic.Count);
        }
        yield return Wait.Seconds(0.5f);
        if (saved == FileDic.Count)
            yield return Wait.For(SaveFile());
        else
            GameMgr.Instance.XFTip("{下载文件失败}");
    }

    /// <summary>Only now that all files are saved does the local list say so.</summary>
    IEnumerator<Wait> SaveFile()
    {
        var list = Fetch(UpdateInfo, Tries);
        yield return Wait.For(list);
        if (!list.IsCompletedSuccessfully)
        {
            GameMgr.Instance.XFTip("{差异文件UpdateInfo下载异常}");
            yield break;
        }
        // Comes after the list is saved: a version stored without its list would make CheckFile
        // skip the comparison next time.
        if (ABVersion_Server != "")
            Settings.Set(VersionKey, ABVersion_Local = ABVersion_Server);
        LoginPanel.instance?.ShowLoginPage();
    }

    static Task Fetch(string name, int tries) => Task.Run(async () => Downloads.Save(name, await Web.Get(RetWWWPath(name), tries)));

    static void ShowProgress(float share) => LoginPanel.instance?.ShowProgressBarInfo("", "", share, "");
}
