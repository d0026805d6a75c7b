/*
 * Lets the player pick spare cards and has the server turn them into skill experience, in a plain
 * or a doubled mode. CardChoice holds the selection and is given callbacks for room, filter and
 * display; ShowGain redraws the sum and the ruby price, also when the experience changes. The
 * panel stays open after a conversion, with the spent cards removed.
 */
namespace Marrowgate.Client;

/// <summary>Turns spare cards into skill experience.</summary>
public sealed class HeroConvertExpPanel : PanelBase<HeroConvertExpPanel>
{
    const int HelpText = 8, StarsOfFirstOption = 3;

    /// <summary>The option of the filter: up to three, four or five stars.</summary>
    public int SelectAutoShowCard;

    CardChoice choice = null!;

    public List<int> Drag_List => choice.Drag_List;

    public override void OnShowing()
    {
        skin.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(HelpText);
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("Skill/ConvertBtn").Clicked += () => Convert(Growth.Plain);
        skin.Need<Button>("Skill/ConvertTwoBtn").Clicked += () => Convert(Growth.Doubled);
        skin.Need<Button>("OneKeyBtn").Clicked += OneKeyBtnOnClick;
        AddBtnSizeEffct(skin.Need("OneKeyBtn"));
        skin.Need<DropDown>("SelectRarcBtn").Changed += option =>
        {
            SelectAutoShowCard = option;
            choice.ShowCard();
        };

        choice = skin.Add<CardChoice>();
        (choice.HasRoom, choice.Filter, choice.Shown) = (() => Drag_List.Count < Growth.MostConverted, PassesFilter, ShowGain);
        // Heroes with IsJJC or IsStudy equal to 1 are held back from conversion.
        choice.Offer(hero => hero is { IsJJC: not 1, IsStudy: not 1 }, leads: hero => hero.HeroNum == Growth.Teacher);
        Listen("SCLogic_ResolveHeroBack", ResolveHeroBack);
        Watch("SkillExp_Event", _ => ShowGain());
    }

    /// <summary>
    /// Option 0 lets through up to 3 stars, 1 up to 4, 2 up to 5; Growth.Teacher passes whatever
    /// the option.
    /// </summary>
    bool PassesFilter(Hero hero) =>
        hero.HeroNum == Growth.Teacher || Function.Instance.GetHeroInfo(hero.HeroNum).rare <= StarsOfFirstOption + SelectAutoShowCard;

    void ShowGain()
    {
        skin.Need<Button>("Skill/ConvertBtn").Interactable = skin.Need<Button>("Skill/ConvertTwoBtn").Interactable = Drag_List.Count > 0;
        int gain = choice.Chosen.Sum(hero => Function.Instance.SkillAddVal(hero.HeroNum));
        skin.Need<Text>("Skill/Number/SkillNumber").Content = $"{Player.Instance.SkillExp:N0}" + (Drag_List.Count > 0 ? $"+({gain:N0})" : "");
        skin.Need<Text>("Skill/ConvertTwoBtn/Text1").Content = $"{Drag_List.Count * Growth.RubiesToDouble}";
        skin.Need<Text>("Count").Content = $"{Drag_List.Count}/{Growth.MostConverted}";
    }

    public void OneKeyBtnOnClick()
    {
        // Fills the room that is left; ToList fixes the batch before Choose can alter what is
        // offered.
        foreach (var hero in choice.Offered.Take(Growth.MostConverted - Drag_List.Count).ToList())
            choice.Choose(hero);
        choice.ShowCard();
    }

    void Convert(int mode)
    {
        // The message carries the mode, then the count, then that many cards; an empty choice
        // sends nothing.
        if (Drag_List.Count > 0)
            GameMgr.Ask("CSLogic_ResolveHero", [mode, Drag_List.Count, .. Drag_List]);
    }

    void ResolveHeroBack(ProtocolBytes proto)
    {
        choice.RemoveSpent();
        MusicMgr.Instance.PlayOneShot("getskillexp", 1);
    }
}
