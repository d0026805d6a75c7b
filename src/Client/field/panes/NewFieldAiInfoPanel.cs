/*
 * Describes one enemy, on the field or in one of two other kinds of battle, and starts the attack
 * on it. Init stores the enemy, OnShowing wires the skin and asks the server, and OnReciveAiInfo
 * redraws everything from each answer. AIType steers most choices: which request is sent, which
 * parts are shown and which panel takes over the attack. The chosen troop is shared state: the
 * list marks it and the head shows its heroes as cards, so both have to change together.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>An enemy on a map: its troops, and what may be won.</summary>
public sealed class NewFieldAiInfoPanel : PanelBase<NewFieldAiInfoPanel>
{
    const int FortressHelp = 18, LeaderHelp = 19, RebelHelp = 20;
    const float CardScale = 0.72f;
    /// <summary>Of the list of troops, with its gap.</summary>
    const float ListWidth = 188;
    static readonly Vector2 AttackWithoutDrops = new(0, -209);

    /// <summary>
    /// Null when Init was given no enemy as its first argument. Requests and the attack then do
    /// nothing.
    /// </summary>
    public IAIInfo? ai;
    /// <summary>
    /// Null until the first answer has come, so the methods that draw from it check for that.
    /// </summary>
    public AiInfo? data;
    /// <summary>The troop whose heroes are shown as cards.</summary>
    public AiTroopInfo? ChooseTroop;

    public Button AttackBtn = null!;
    Node TroopContent = null!, TroopMsg = null!, BottomRight = null!, Boss = null!;
    Button BossDesBtn = null!, BossDesBackBtn = null!;
    Text BossDesText = null!;
    /// <summary>
    /// The highlight of each row by its troop, so that Choose can move the mark without building
    /// the list again.
    /// </summary>
    readonly Dictionary<AiTroopInfo, Node> marks = [];

    int AIType => ai?.AIType ?? 0;
    /// <summary>
    /// These kinds are asked for and attacked by their cell. The others go by their number within a
    /// battle whose own panel has to be open.
    /// </summary>
    bool IsOnField => AIType is EnemyKind.Fortress or EnemyKind.Leader or EnemyKind.Rebel or EnemyKind.RebelMaster or EnemyKind.EventRebel;

    public override void Init(params object[] args)
    {
        base.Init(args);
        ai = args.FirstOrDefault() as IAIInfo;
    }

    public override void OnShowing()
    {
        (TroopContent, TroopMsg, Boss) = (skin.Need("BgImg/TroopList/Mask/TroopContent"), skin.Need("BgImg/TroopMsg"), skin.Need("BgImg/Boss"));
        BottomRight = TroopMsg.Need("BottomRight");
        AttackBtn = BottomRight.Need<Button>("AttackBtn");
        (BossDesBtn, BossDesBackBtn, BossDesText) = (Boss.Need<Button>("BossDesBtn"), Boss.Need<Button>("BossDesBackBtn"), Boss.Need<Text>("BossDesText"));

        var help = skin.Need<Button>("BgImg/TipBtn");
        // This relies on the order of the values in EnemyKind, as does the test in ShowTroopList.
        // A new kind placed before or after Rebel falls on that side in both.
        help.Node.Active = AIType <= EnemyKind.Rebel;
        // Kinds without a help text yield 0, fail the pattern and get no click handler.
        if (AIType switch { EnemyKind.Fortress => FortressHelp, EnemyKind.Leader => LeaderHelp, EnemyKind.Rebel => RebelHelp, _ => 0 } is > 0 and var text)
            help.Clicked += Opens<CurrencyIntroducePanel>(text);
        skin.Need<Button>("BackBtn").Clicked += Close;
        AttackBtn.Clicked += Attack;
        BossDesBtn.Clicked += TellStory;
        BossDesBackBtn.Clicked += () => ShowStory(false);

        // Listening starts before RequestAIInfo sends anything, so that the answer finds its
        // listener.
        Listen("SCLogic_AiInfoBack", OnReciveAiInfo);
        ShowTitle();
        RequestAIInfo();
        if (IsOnField)
            NewFieldBuildPanel.instance?.ShowBeside(skin.Need("BgImg"), ai!.AIPos);
        if (AIType is not (EnemyKind.Wastes or EnemyKind.Ruins))
            return;
        // These two kinds show no spoils, so the list and its heading go, and the block with the
        // attack button moves to its place for that layout.
        TroopMsg.Need("DropList").Active = TroopMsg.Need("CanDropHead").Active = false;
        BottomRight.Position = AttackWithoutDrops;
    }

    // ---- messages ----

    public void RequestAIInfo()
    {
        // The answer comes to OnReciveAiInfo whichever request was sent. If the battle's panel is
        // not open, no request goes out.
        if (ai is null)
            return;
        if (IsOnField)
            GameMgr.Ask("CSLogic_GetAiTroopsInfo", AIType, ai.AIPos.X, ai.AIPos.Y);
        else if (AIType == EnemyKind.Wastes && PFightPanel.instance is { } wastes)
            GameMgr.Ask("CSLogic_GetPFAiTroopsInfo", wastes.PMapNum, ai.AiNum);
        else if (AIType == EnemyKind.Ruins && TeamFightPanel.instance is { } ruins)
            GameMgr.Ask("CSLogic_GetTFAiTroopsInfo", ruins.TeamId, ai.AiNum);
    }

    void OnReciveAiInfo(ProtocolBytes proto)
    {
        data = AiInfo.Read(proto);
        // An enemy without troops has nothing to show or attack. Later steps rely on this check,
        // as they take the first troop without asking.
        if (data.AiTroopInfos.Count == 0)
        {
            Close();
            return;
        }
        // Each answer is read into a new list, so the earlier choice is found again by its number.
        // If that troop is gone, or none was chosen yet, the first one is taken. This has to come
        // before the list and the head are drawn, as both read ChooseTroop.
        ChooseTroop = data.AiTroopInfos.Find(troop => troop.TroopNum == ChooseTroop?.TroopNum) ?? data.AiTroopInfos[0];
        FoldList(data.AiTroopInfos.Count == 1);
        ShowTroopList();
        ShowHead();
        ShowPage();
    }

    // ---- what it shows ----

    public void ShowTitle()
    {
        skin.Need<Text>("BgImg/TitleText").Content = AIType switch
        {
            EnemyKind.Fortress => "{野蛮人要塞}",
            EnemyKind.Leader => "{魔物首领}",
            EnemyKind.Rebel => "{叛军}",
            EnemyKind.Wastes => "{荒原敌军}",
            EnemyKind.Ruins => "{遗迹敌军}",
            EnemyKind.RebelMaster => "{叛军首领}",
            EnemyKind.EventRebel => "{活动敌军}",
            _ => "",
        };
        Boss.Active = AIType == EnemyKind.Leader;
    }

    /// <summary>A single troop needs no choice. The next answer may tell of more.</summary>
    void FoldList(bool isSingle)
    {
        var pane = skin.Need("BgImg");
        // The list is visible exactly when the pane is unfolded, so this leaves when the wanted
        // state is already there. Without it, each answer about a single troop would narrow the
        // pane by another 188.
        if (pane.Need("TroopList").Active != isSingle)
            return;
        pane.Need("TroopList").Active = pane.Need("TroopShelf").Active = !isSingle;
        float way = isSingle ? ListWidth : -ListWidth;
        // Folding takes 188 off the width and moves the pane by 94, half of that. If Position is
        // the pane's middle, the right edge stays put and the left edge moves by 188, as the back
        // button does. Unfolding uses -188 and undoes all three.
        pane.Width -= way;
        pane.Position += new Vector2(way / 2, 0);
        skin.Need("BackBtn").Position += new Vector2(way, 0);
    }

    public void ShowTroopList()
    {
        TroopContent.DestroyRows();
        // The old marks belong to rows that were just destroyed, so they must go too, or Choose
        // would touch them.
        marks.Clear();
        foreach (var troop in data?.AiTroopInfos ?? [])
        {
            var row = TroopContent.Need("TroopItem").Row($"{troop.TroopNum}");
            row.Need<Text>("TroopNumText").Content = NameOf(troop);
            row.Need<Button>("ChooseBtn").Clicked += () => Choose(troop);
            marks[troop] = row.Need("ChooseBackImg");
            marks[troop].Active = troop == ChooseTroop;
            foreach (var (slot, hero) in troop.aiInfos.Index())
            {
                // Slots count from 0 and the skin's places from 1: slot 0 goes to Hero1. The skin
                // needs a place for every hero that a troop lists.
                var head = row.Need($"TroopHerosContent/Hero{slot + 1}");
                head.Active = hero.HeroNum != 0;
                head.Need<Image>("").Sprite = Function.SmallHead(hero.HeroNum);
                if (AIType > EnemyKind.Rebel)
                    continue;
                // This adds the button that the next line looks up, so the order matters. One tap
                // on a head then does both: it asks for the hero's details and chooses the troop.
                OpenHeroOnTap(head, troop, hero);
                head.Need<Button>("").Clicked += () => Choose(troop);       // heads are most of the row
            }
        }
    }

    /// <summary>The rows stay, and with them the place that the list is scrolled to.</summary>
    void Choose(AiTroopInfo chosen)
    {
        ChooseTroop = chosen;
        foreach (var (troop, mark) in marks)
            mark.Active = troop == chosen;
        ShowHead();
    }

    public void ShowHead()
    {
        if (ChooseTroop is not { } troop)
            return;
        TroopMsg.Need<Text>("TroopHead/TroopHeadNumText").Content = NameOf(troop);
        foreach (var (slot, hero) in troop.aiInfos.Index())
        {
            var place = TroopMsg.Need($"TroopHead/TroopHeadCardContent/Hero{slot + 1}");
            // Cleared before the check for an empty slot, so that a card of the troop shown before
            // does not stay where this one has no hero.
            place.DestroyRows();
            if (hero.HeroNum == 0)
                continue;
            var card = CloneObj.Instance.CloneHero(place, new()
            {
                HeroNum = hero.HeroNum, HeroLv = hero.HeroLv, SoldierT = hero.SoilderType, SoldierLv = hero.SoilderLv, SoldierCount = hero.SoilderCount,
            });
            (card.Position, card.Scale) = (Vector2.Zero, new(CardScale));
            OpenHeroOnTap(card, troop, hero);
        }
    }

    public void ShowPage()
    {
        if (data is null)
            return;
        // The count leaves out troops whose commander has no soldiers. Where one troop has 100 and
        // 50 and another 0 and 70, it shows 150, not 220.
        TroopMsg.Need<Text>("TroopSoilderMsg/TroopsoilderCountText").Content = $"{data.SoilderCount:N0} / {data.MaxSoilderCount:N0}";
        TroopMsg.Need<Image>("TroopSoilderMsg/SoilderProgress/SoilderCountHandle").Fill = Function.Share(data.SoilderCount, data.MaxSoilderCount);
        TroopMsg.Need<Text>("NoticeText").Content = data.NoticeStr;

        var drops = TroopMsg.Need("DropList/Mask/DropContent");
        drops.DestroyRows();
        data.DropProps.ForEach(prop => GameMgr.Instance.InitPropObj(drops, prop, ShowCount: true));

        data.ShowCost(AttackBtn.Node.Need<Text>("Vit"));
        // One fighting troop is enough to replace the attack button with a notice that names it.
        // If several fight, the first in the list is named.
        var fighting = data.AiTroopInfos.Find(troop => troop.TroopState == AiTroopInfo.Fighting);
        if (fighting is not null)
            BottomRight.Need<Text>("TroopState/TroopStateText").Content = NameOf(fighting) + "\n{战斗中}...";
        BottomRight.Need("TroopState").Active = fighting is not null;
        AttackBtn.Node.Active = fighting is null;
        BottomRight.Active = true;
    }

    static string NameOf(AiTroopInfo troop) => "{队伍}" + troop.TroopNum;

    /// <summary>
    /// Each call adds a button, so it is meant for pictures that were just made, as the rows and
    /// cards here are. On a picture that stays, the buttons would pile up.
    /// </summary>
    static void OpenHeroOnTap(Node picture, AiTroopInfo troop, AiHeroInfo hero) =>
        picture.Add<Button>().Clicked += () => GameMgr.Instance.RequestAIHeroDetail(troop.AIInfoType, troop.Diffcult, troop.AIId, hero.HeroNum);

    // ---- a leader's story ----

    void TellStory()
    {
        // The story is that of the commander of the last troop: of troops 1, 2 and 3, the first
        // hero of 3. Before the first answer there is none, and nothing happens.
        if (data?.AiTroopInfos is not [.., var last])
            return;
        int leader = last.aiInfos[0].HeroNum;
        BossDesText.Content = Data.Instance.HeroDesDic.GetValueOrDefault(leader)?.des ?? "";
        Boss.Need<Image>("Page/Face").Sprite = $"Hero/ArmyHead/{leader}";
        ShowStory(true);
    }

    void ShowStory(bool shown)
    {
        // The story and the troops take turns: what one line shows, the other hides.
        Boss.Need("Page").Active = BossDesText.Node.Active = BossDesBackBtn.Node.Active = shown;
        TroopMsg.Active = BossDesBtn.Node.Active = !shown;
    }

    // ---- the attack ----

    void Attack()
    {
        if (ai is null)
            return;
        // The attack only begins here: the panel that takes over lets the player choose the
        // troops. If that panel is not open, this one stays.
        if (IsOnField && MainPanel.instance is { } main)
            main.SetChoosingTroops(ai.AIPos);
        else if (AIType == EnemyKind.Wastes && PFightPanel.instance is { } wastes)
            wastes.TrackEnmyChooseTroops(ai.AiNum, default, BattleMap.ChooseAttack);
        else if (AIType == EnemyKind.Ruins && TeamFightPanel.instance is { } ruins)
            ruins.TrackEnmyChooseTroops(ai.AiNum, default, BattleMap.ChooseAttack);
        else
            return;
        Close();
    }
}
