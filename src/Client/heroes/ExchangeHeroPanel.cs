/*
 * Shows the five troops on one board, drawn from the player's hero list. UpdatePos clears the
 * widgets that no longer fit before ShowPageInfo puts heroes back, because Put skips a place that
 * already shows its hero.
 */
namespace Marrowgate.Client;

/// <summary>Moves heroes between troops. The replies go to the hero panel beneath it, which has it redrawn.</summary>
public sealed class ExchangeHeroPanel : PanelBase<ExchangeHeroPanel>
{
    TroopBoard Board => new(skin);

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        ShowPageInfo();
        ShowTroopsNum();
    }

    public void UpdatePos()
    {
        ClearObj();
        ShowPageInfo();
    }

    void ShowPageInfo()
    {
        foreach (var hero in Player.Instance.HeroList)
            Board.Put(hero);
        if (HeroPanel.instance is { } heroes)
            heroes.ShowFormationTroops(heroes.GetTroopsVal());
        ShowTroopsEffect();
    }

    /// <summary>
    /// Set once on showing; a redraw leaves the locks as they are.
    /// </summary>
    void ShowTroopsNum() => Board.Uncover(Function.Instance.MaxTroopCount());
    void ShowTroopsEffect() => Board.ShowEffects(Player.Instance.HeroList);
    void ClearObj() => Board.Clear(Player.Instance.HeroList);
}
