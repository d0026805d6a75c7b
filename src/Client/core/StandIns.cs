namespace Marrowgate.Client;

// What the start needs of screens that are still being made. Each goes when the real one comes.

public sealed class LoginPanel : PanelBase<LoginPanel>
{
    public string ProgressText = "";
    public void XMLInfoDes(string str, float pro) => ProgressText = str;
    public void CloseXMLInfo() => ProgressText = "";
}

public sealed class NoticePanel : PanelBase;

public static class PayResultMgr
{
    public static void CloseWaitPanel() => WaitPanel.instance?.ClosePage();
}

public sealed class Notice
{
    public bool NeedHightLight;
    public string Title = "", Content = "";
    public int Id;
}

public sealed partial class GameMgr
{
    public Notice MyNotice = new();
}
