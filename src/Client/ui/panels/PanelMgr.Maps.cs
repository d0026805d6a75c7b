namespace Marrowgate.Client;

// What becomes of open windows when a map fills the screen. Beneath it they could be neither closed nor opened again.
public sealed partial class PanelMgr
{
    static bool IsMap(PanelBase panel) => panel is WorldSpacePanel or ChallengeFLPanel or ExpeditionPanel or BattleMap;

    void CloseBuried(PanelBase map)
    {
        foreach (var window in Windows.Select(name => dict[name]).Where(window => window != map && !IsLedBackTo(window, map)).ToList())
            if (IsNeeded(window))
                window.skin.Index = int.MaxValue;
            else
                Close(window);
    }

    /// <summary>It waits beneath the map for its end. Only the server closes battles and rooms; and no other map lies beneath that of the world.</summary>
    static bool IsLedBackTo(PanelBase window, PanelBase map) => window is BattleMap or RoomInfoPanel || IsMap(window) && map is not WorldSpacePanel;

    /// <summary>
    /// A map may come unasked. The player still reads what he has just got, pays for what he buys, and finishes what he has begun to write;
    /// the loading screen ends by itself.
    /// </summary>
    static bool IsNeeded(PanelBase window) => window is GetPropPanel or GetHeroPanel or FightRetPanel or FunctionTipPanel or SelectPayPanel or LoadPanel
        || (window is ChatPanel ? ChatPanel.IsInUse : window.skin.GetAll<Input>().Any(field => field.Node.Visible && field is { DigitsOnly: false, Content: not "" }));
}
