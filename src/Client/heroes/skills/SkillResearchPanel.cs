/*
 * Raises the progress of one book by giving up hero cards. CardChoice holds the chosen cards and
 * is given two callbacks: IsCanMove says whether one more may be added, and ShowProgress redraws
 * the text and bars. Research sends the choice, and ResearchSkillBack stores the progress from the
 * reply, then closes the panel at full progress or has the spent cards removed for another round.
 */
namespace Marrowgate.Client;

/// <summary>Hero cards are given away until a book can be learned.</summary>
public sealed class SkillResearchPanel : PanelBase<SkillResearchPanel>
{
    const float CandidateScale = 0.68f;

    public CardChoice choice = null!;

    StoreSkill storeSkill = null!;
    SkillInfo info = null!;
    Node widget = null!;

    int NowPercent => storeSkill.ResearchPro;
    /// <summary>With the chosen cards. The last of them may take it past 100.</summary>
    int AllPercent => NowPercent + choice.Chosen.Sum(ValueOf);

    public override void Init(params object[] args)
    {
        base.Init(args);
        storeSkill = (StoreSkill)args[0];
        info = Function.Instance.GetSkillInfo($"{storeSkill.ST}_{storeSkill.SNum}") ?? new();
    }

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("Skill/ResearchBtn").Clicked += Research;
        widget = CloneObj.Instance.CloneSkill(skin.Need("Skill/Post"), storeSkill);
        // ShowProgress uses both widget and choice, so they are set before it is handed over, and
        // Offer comes last.
        choice = skin.Add<CardChoice>();
        (choice.HasRoom, choice.Shown) = (IsCanMove, ShowProgress);
        choice.Offer(hero => ValueOf(hero) > 0, leads: hero => InfoOf(hero).Brings(info), CandidateScale);
        Listen("SCLogic_ResearchSkillBack", ResearchSkillBack);
        MusicMgr.Instance.PlayOneShot("openbook", 1);
    }

    static HeroInfo InfoOf(Hero hero) => Function.Instance.GetHeroInfo(hero.HeroNum);
    int ValueOf(Hero hero) => Growth.Research(info, InfoOf(hero));

    void ShowProgress()
    {
        int more = AllPercent - NowPercent;
        skin.Need<Text>("Skill/Progress/Val").Content = $"{{研究进度}}:{NowPercent}%" + (more == 0 ? "" : $" + <color=#10814EFF>{more}%</color>");
        skin.Need<Image>("Skill/Progress/Bar/Fill").Fill = NowPercent / (float)Growth.Researched;
        skin.Need<Image>("Skill/Progress/Bar/More").Fill = AllPercent / (float)Growth.Researched;
        skin.Need<Button>("Skill/ResearchBtn").Interactable = choice.Drag_List.Count > 0;
        CloneObj.ShowResearch(widget, storeSkill);
    }

    bool IsCanMove()
    {
        // Tests the total before the next card: at 40 with one card of 35 the sum is 75 and
        // another may follow; with two it is 110 and the tip appears.
        if (AllPercent < Growth.Researched)
            return true;
        GameMgr.Instance.XFTip("{放入素材已经足够！}");
        return false;
    }

    /// <summary>
    /// The count goes ahead of the cards, since their number varies.
    /// </summary>
    void Research() => GameMgr.Ask("CSLogic_ResearchSkill", [storeSkill.ST, storeSkill.SNum, choice.Drag_List.Count, .. choice.Drag_List]);

    void ResearchSkillBack(ProtocolBytes proto)
    {
        int type = proto.GetInt();
        int number = proto.GetInt();
        int progress = proto.GetInt();
        // The book in the store is updated even when this panel shows another one by now.
        if (Function.Instance.GetStoreSkill(type, number) is { } book)
        {
            book.ResearchPro = progress;
            MusicMgr.Instance.PlayOneShot("skillup", 1);
            SkillPanel.instance?.ChangSkillInfo(type, number);
        }

        // A late reply may be about the book that was here before.
        if ((type, number) == (storeSkill.ST, storeSkill.SNum))
            storeSkill.ResearchPro = progress;
        if (NowPercent == Growth.Researched)
            Close();
        else
            choice.RemoveSpent();
    }
}
