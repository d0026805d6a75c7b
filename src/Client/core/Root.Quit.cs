namespace Marrowgate.Client;

public sealed partial class Root
{
    protected override void Step()
    {
        NetMgr.Update();
        Platform.Update();
        // The tutorial has hidden every other way, so it isn't left by accident.
        if (Stage.Current.BackPressed && (LoginPanel.instance != null || !NewGuidanceManager.Running))
            AskToQuit();
    }

    static void AskToQuit()
    {
        if (TipssPanel.Open(TipssPanel.Matter.Quit, "{是否确认立即退出游戏}") is not { } dialog)
            return;
        dialog.OnClickYes = _ =>
        {
            NetMgr.srvConn.Close(1);
            Stage.Current.Host.Quit();
            dialog.ClosePanel();
        };
    }
}
