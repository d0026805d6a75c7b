namespace Marrowgate.Client;

// What comes unasked and wants to be read: goods, and functions that have opened. One follows the other, and none lies over new heroes,
// over a question, or over words that are being typed.
public sealed partial class GameMgr
{
    /// <summary>Rewards that wait until the one on the screen is closed.</summary>
    public readonly Queue<List<Prop>> WaitShowPropList = [];
    readonly Queue<int> waitingFunctions = [];

    static bool IsReaderBusy => IsOpen<GetPropPanel>() || IsOpen<FunctionTipPanel>() || IsOpen<TipssPanel>()
        || PanelMgr.instance.OfClass<GetHeroPanel>().Count > 0 || Stage.Current.IsTyping;

    protected override void Step()
    {
        ShowWaitingTips();
        ShowNextNews();
    }

    /// <summary>New heroes come first. The goods on the screen are shown again after them.</summary>
    internal void PutOffGoods()
    {
        if (GetPropPanel.instance is not { } open)
            return;
        WaitShowPropList.Enqueue((List<Prop>)open.args[0]);
        open.Close();
    }

    void ShowNextNews()
    {
        if (WaitShowPropList.Count + waitingFunctions.Count == 0 || IsReaderBusy)
            return;
        if (!WaitShowPropList.TryDequeue(out var rewards))
        {
            Open<FunctionTipPanel>(waitingFunctions.Dequeue());
            return;
        }
        if (MainPanel.instance is { UIMask: { Active: true } })
            Tell<MainPanel>(main => main.OverChoosingTroops());
        Open<GetPropPanel>(rewards);
    }
}
