/*
 * Lets the player put in the cards that a hero's next star costs and asks the server for the
 * advance. Growth.AdvanceStep sets the cost, while CardChoice holds the chosen cards in Drag_List
 * and is given IsCanMoveTo and ShowProgress as callbacks. On the server's reply, HeroAdvanceBack
 * refreshes the other hero panels and closes this one.
 */
namespace Marrowgate.Client;

/// <summary>Spare cards light a hero's next star. Opens with the <see cref="Hero"/>.</summary>
public sealed class HeroAdvancePanel : PanelBase<HeroAdvancePanel>
{
    const int HelpText = 5;
    const float CardScale = 0.65f;

    public int NeedCardCount, AddSoliderCount;

    CardChoice choice = null!;

    public Hero hero => (Hero)args[0];
    public List<int> Drag_List => choice.Drag_List;
    HeroInfo info => Function.Instance.GetHeroInfo(hero.HeroNum);

    public override void OnShowing()
    {
        (NeedCardCount, AddSoliderCount) = Growth.AdvanceStep(hero.AdvLv);
        // Doubled braces yield single ones in an interpolated string, so the texts keep the {...}
        // form used elsewhere.
        skin.Need<Text>("AddImg/Text").Content = $"{{本次进阶需要消耗相同英雄卡}} x{NeedCardCount}\n{{进阶后获得可分配属性10点}}\n"
            + $"{{最大带兵数量}} +{AddSoliderCount:N0}\n({{请将素材卡拖入此栏中}})";
        skin.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("Hero/AdvanceBtn").Clicked += Advance;
        // Drag_List reads through choice, so nothing may ask for it before this line.
        choice = skin.Add<CardChoice>();
        (choice.HasRoom, choice.Shown) = (IsCanMoveTo, ShowProgress);
        ShowPageInfo();
        Listen("SCLogic_HeroAdvanceBack", HeroAdvanceBack);
    }

    void ShowPageInfo()
    {
        var card = CloneObj.Instance.CloneCard(skin.Need("Hero/Post"), hero);
        (card.Scale, card.TakesPointer) = (new(CardScale), false);
        choice.Offer(other => Growth.Advances(other, hero), leads: other => other.HeroNum == Growth.AnyTwin);
    }

    /// <summary>The next star is lit as soon as there are enough cards.</summary>
    void ShowProgress()
    {
        // With AdvLv 2 and 2 cards needed, one card leaves 2 stars lit and the second lights 3.
        CloneObj.ShowStars(skin.Need("Hero/Progress"), info.rare, hero.AdvLv + (Drag_List.Count >= NeedCardCount ? 1 : 0));
        skin.Need<Text>("Count").Content = $"{Drag_List.Count}/{NeedCardCount}";
    }

    /// <summary>
    /// Not a mere question: when there is no room left it also shows a tip.
    /// </summary>
    public bool IsCanMoveTo()
    {
        if (Drag_List.Count >= NeedCardCount)
            GameMgr.Instance.XFTip("{进阶素材已足够}");
        return Drag_List.Count < NeedCardCount;
    }

    void Advance()
    {
        // The number must match exactly, and the message gives it ahead of the cards. With 3
        // needed, 0, 2 and 4 cards each get their own tip.
        if (Drag_List.Count == NeedCardCount)
            GameMgr.Ask("CSLogic_HeroAdvance", [hero.HeroId, Drag_List.Count, .. Drag_List]);
        else
            GameMgr.Instance.XFTip(Drag_List.Count == 0 ? "{请放入进阶素材}" : Drag_List.Count < NeedCardCount ? "{素材不足}" : "{素材超出}");
    }

    /// <summary>The cards have left the hero panel with their heroes.</summary>
    void HeroAdvanceBack(ProtocolBytes proto)
    {
        HeroInfoPanel.instance?.ShowPageInfo();
        HeroPanel.instance?.UpdateHeroInfo(hero);
        MusicMgr.Instance.PlayOneShot("heroadvance", 1);
        Close();
    }
}
