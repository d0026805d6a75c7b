namespace Marrowgate.Client;

// What becomes of open windows when a map or a room fills the screen. Beneath it they could be neither closed nor opened again.
public sealed partial class PanelMgr
{
    static bool FillsScreen(PanelBase panel) => panel is WorldSpacePanel or ChallengeFLPanel or ExpeditionPanel or RoomInfoPanel or BattleMap;

    void CloseBuried(PanelBase map)
    {
        var buried = Windows.Select(name => dict[name]).Where(window => window != map && !IsLedBackTo(window, map));
        foreach (var window in buried.OrderBy(window => window.skin.Index).ToList())
            if (IsNeeded(window))
                window.skin.Index = int.MaxValue;
            else
                Close(window);
    }

    /// <summary>It waits beneath the map for its end. Only the server closes battles and rooms; from a siege or a ruin the way leads to the city.</summary>
    static bool IsLedBackTo(PanelBase window, PanelBase map) => window switch
    {
        BattleMap or RoomInfoPanel => true,
        WorldSpacePanel => map is not (CityFightPanel or TeamFightPanel),
        _ => FillsScreen(window) && map is not WorldSpacePanel,
    };

    /// <summary>
    /// A map may come unasked. The player still reads what he has just got, pays for what he buys, says who he is, and finishes what he has
    /// begun to write; the loading screen ends by itself.
    /// </summary>
    static bool IsNeeded(PanelBase window) => window is GetPropPanel or GetHeroPanel or FightRetPanel or FunctionTipPanel or SelectPayPanel
        or AuthenticationPanel or LoadPanel || (window is ChatPanel ? ChatPanel.IsInUse : window.skin.GetAll<Input>().Any(IsBegun));

    /// <summary>A field that can't be typed into only shows something: on a map's pane, it would put the map in front of the battle.</summary>
    static bool IsBegun(Input field) => field.Node.Visible && field is { Interactable: true, DigitsOnly: false, IsSuggestion: false, Content: not "" };
}
