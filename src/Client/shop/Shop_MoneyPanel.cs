namespace Marrowgate.Client;

/// <summary>Rubies for money.</summary>
public sealed class Shop_MoneyPanel : PanelBase<Shop_MoneyPanel>
{
    public void UpdateMyRubine() { }
}
