namespace Marrowgate.Client;

/// <summary>Rubies for money.</summary>
public sealed class Shop_MoneyPanel : PanelBase<Shop_MoneyPanel>
{
    /// <summary>Rubies fly to it while the shop is open.</summary>
    public Node? RubineIcon;
    public void UpdateMyRubine() { }
}
