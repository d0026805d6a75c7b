namespace Marrowgate.Client;

public sealed partial class Root
{
    protected override void Step()
    {
        NetMgr.Update();
        if (Stage.Current.BackPressed && MayAskToQuit) AskToQuit();
    }

    /// <summary>Another question that is open must be answered first.</summary>
    static bool MayAskToQuit => TipssPanel.instance == null;

    void AskToQuit()
    {
        PanelMgr.instance.OpenPanel_Res<TipssPanel>("", "{是否确认立即退出游戏}");
        TipssPanel.instance!.OnClickYes += YesBtn;
        TipssPanel.instance!.OnClickNo += NoBtn;
    }

    void YesBtn(object[] args)
    {
        if (TipssPanel.instance == null) return;
        TipssPanel.instance!.OnClickYes -= YesBtn;
        NetMgr.srvConn.Close(1);
        Stage.Current.Host.Quit();
        TipssPanel.instance!.ClosePanel();
    }

    void NoBtn(object[] args)
    {
        if (TipssPanel.instance == null) return;
        TipssPanel.instance!.OnClickNo -= NoBtn;
        TipssPanel.instance!.ClosePanel();
    }
}
