/*
 * Lists the VIP items held and sends the server the player's wish to use or buy them; UpdateProp
 * then redraws the row with what is left.
 */
namespace Marrowgate.Client;

/// <summary>The player's items that give VIP experience.</summary>
public sealed class VIPPropUsingPanel : PanelBase<VIPPropUsingPanel>
{
    /// <summary>
    /// Both ends belong to the range: 10 to 13 would give 13 - 10 + 1 = 4 ids.
    /// </summary>
    static readonly int[] Tokens = [.. Enumerable.Range(StoreRules.FirstVipProp, StoreRules.LastVipProp - StoreRules.FirstVipProp + 1)];

    Node ObjListTrans = null!;

    public override void OnShowing()
    {
        ObjListTrans = skin.Need("List/Content");
        skin.Need<Button>("CloseBtn").Clicked += Close;
        UpdateVipValue();
        foreach (int id in Tokens.Where(IsHeld))
            if (PropRow.Add(ObjListTrans.Need("VIPExpPropObj"), id, count => UseProp(id, count), () => BuyExp(id)) is { } row)
                ShowCount(row);
        skin.Need("NoProps").Active = !PropRow.In(ObjListTrans).Any();
    }

    static bool IsHeld(int id) => Player.Instance.CountOf(id) > 0;

    public void UpdateVipValue() => VipBar.Show(skin.Need("Bar"));

    static void ShowCount(PropRow row)
    {
        row.ShowOwned();
        var count = row.Node.Need<Text>($"PropPos/{row.PropId}/Count");
        (count.Node.Active, count.Content) = (true, $"{row.Owned:N0}");
    }

    void UseProp(int UsePropId, int UsePropCount)
    {
        // Offers of many are withdrawn from every row before asking; UpdateProp renews that of the
        // item it is told of.
        foreach (var row in PropRow.In(ObjListTrans))
            row.OfferMany(0);
        GameMgr.UseProp(UsePropId, UsePropCount);
    }

    static void BuyExp(int UsePropId) => GameMgr.Ask("CSLogic_BuyExp", UsePropId);

    public void UpdateProp(Prop prop)
    {
        // Rows are made on opening, for what was held then, so a prop may have none.
        if (PropRow.Find(ObjListTrans, prop.PropId) is { } row)
        {
            ShowCount(row);
            // A single one left isn't many: 5 owned offers 5, and 1 offers 0.
            row.OfferMany(row.Owned > 1 ? row.Owned : 0);
            if (prop.PropCount < 1)
                row.Node.Destroy();
            MusicMgr.Instance.PlayOneShot("addspeed", 1);
        }
        skin.Need("NoProps").Active = !Tokens.Any(IsHeld);
    }
}
