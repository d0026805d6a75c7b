namespace Marrowgate.Client;

/// <summary>All about one hero.</summary>
public sealed class HeroInfoPanel : PanelBase<HeroInfoPanel>
{
    public void UpdateEquipStatus(int type, int equipID) { }
}
