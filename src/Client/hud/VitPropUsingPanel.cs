/*
 * Offers the refreshments as rows that use or buy one, next to a bar of the player's stamina.
 * Opening builds the rows, owned ones first; after that Vit_Event and the server's reply redraw
 * the bar, and UpdateProp redraws the row whose count changed.
 */
namespace Marrowgate.Client;

/// <summary>Food and drink that give stamina back, owned or bought on the spot.</summary>
public sealed class VitPropUsingPanel : PanelBase<VitPropUsingPanel>
{
    const int HelpText = 15, Ten = 10;
    /// <summary>
    /// Both ends belong to the range, hence the + 1: a first id of 5 and a last of 7 would give 3
    /// ids.
    /// </summary>
    static IEnumerable<int> Refreshments => Enumerable.Range(PropIds.FirstRefreshment, PropIds.LastRefreshment - PropIds.FirstRefreshment + 1);

    Node ObjListTrans = null!;

    public override void OnShowing()
    {
        ObjListTrans = skin.Need("List/Viewport/Content");
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        skin.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        ShowStamina();
        foreach (int id in PropRow.OwnedFirst(Refreshments))
            if (PropRow.Add(ObjListTrans.Need("Obj"), id, count => OnUseBtn(id, count), () => BuyVit(id)) is { } row)
                OfferTen(row);
        Watch("Vit_Event", _ => ShowStamina());
        Listen("SCLogic_UseVitPropBack", UseBuyVit);
    }

    void ShowStamina() => ShowStamina(skin.Need<Image>("Flag/Slider/Fill"), skin.Need<Text>("Flag/VitText"));

    internal static void ShowStamina(Image bar, Text text)
    {
        var me = Player.Instance;
        bar.Fill = Function.Share(me.Vit, me.MaxVit);
        text.Content = $"{me.Vit:N0}{Function.OutOf(me.MaxVit)}";
    }

    /// <summary>
    /// With 9 owned the count is 0 and the button is hidden; from 10 on it uses exactly ten.
    /// </summary>
    static void OfferTen(PropRow row) => row.OfferMany(row.Owned >= Ten ? Ten : 0);

    void OnUseBtn(int PropID, int UsePropCount)
    {
        // Withdraws the offer of ten from all rows before asking, so a second quick click can't
        // spend ten more. UpdateProp restores it only for the row it is told about.
        foreach (var row in PropRow.In(ObjListTrans))
            row.OfferMany(0);
        GameMgr.UseProp(PropID, UsePropCount);
    }

    static void BuyVit(int UsePropId) => GameMgr.Ask("CSLogic_BuyVitProp", UsePropId);

    void UseBuyVit(ProtocolBytes proto)
    {
        ShowStamina();
        if (PersonalInfoPanel.instance?.InfoList is { } profile)
            ShowStamina(profile.Need<Image>("MovePower/Fill"), profile.Need<Text>("MovePower/Value"));
        MusicMgr.Instance.PlayOneShot("getvit", 1);
    }

    public void UpdateProp(Prop prop)
    {
        if (PropRow.Find(ObjListTrans, prop.PropId) is not { } row)
            return;
        row.ShowOwned();
        OfferTen(row);
    }
}
