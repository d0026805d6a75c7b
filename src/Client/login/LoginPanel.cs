namespace Marrowgate.Client;

/// <summary>The title screen: the way into the game.</summary>
public sealed partial class LoginPanel : PanelBase<LoginPanel>
{
    public string ProgressText = "";
    public void XMLInfoDes(string str, float pro) => ProgressText = str;
    public void CloseXMLInfo() => ProgressText = "";
}
