/*
 * Asks the server for the union's log when shown, and refills the whole list with each answer. The
 * listener is registered before the request is sent.
 */
namespace Marrowgate.Client;

/// <summary>What has happened in the union, the newest first.</summary>
public sealed class UnionLogsPanel : PanelBase<UnionLogsPanel>, ICloseUnionPanel
{
    public void CloseUnionPanel() => Close();

    public override void OnShowing()
    {
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;
        Listen("SCLogic_UnionLogsMsgBack", OnReciveUnionLogsMsg);
        ReuqestUnionLogsMsg();
    }

    static void ReuqestUnionLogsMsg() => GameMgr.Ask("CSLogic_RequestUnionLogMsg");

    void OnReciveUnionLogsMsg(ProtocolBytes msg)
    {
        var logs = msg.GetList(4, p => p.GetString());
        // Reversed before Index() numbers the lines, so the shading follows the order on screen.
        logs.Reverse();
        ListPane.Refill(skin.Need("BackImg/Logs/List/Mask/Content/Line"), logs.Index(), (row, line) =>
        {
            // Draws the background of every second row: indexes 1, 3, 5, but not the first row.
            row.Need<Image>("").Drawn = line.Index % 2 == 1;
            row.Need<Text>("Text").Content = line.Item;
        });
    }
}
