namespace Marrowgate.Client;

/// <summary>The player's heroes, and how they stand in their troops.</summary>
public sealed class HeroPanel : PanelBase<HeroPanel>
{
    /// <summary>1 the heroes, 2 the formation.</summary>
    public void ChangePage(int PageVal) { }
}
