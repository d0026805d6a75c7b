/*
 * Sets up a training fight, with the player's troop on one side and an opponent from the table on
 * the other. bTAIKey is the state that the opponent's side shares: arrows and slider change its
 * type, difficulty and id, CloneAI draws the entry it points to, and GetBattleLog sends it. The
 * kinds on offer come with GetLibraryAiInfoBack; until then the slider is locked and the type
 * arrows only show a notice. A new type sets the difficulty again, and a new difficulty returns to
 * group 1.
 */
namespace Marrowgate.Client;

// One of the player's troops against an opponent of the table, chosen by kind, difficulty and group.
public sealed partial class LibraryPanel
{
    const int Back = 0, Forward = 1, Commander = 1;

    /// <summary>The chosen opponent; none until the server has said which kinds there are.</summary>
    BTAIKey bTAIKey;
    /// <summary>The kinds on offer, and the place of the chosen one among them, from 1.</summary>
    int[] GType = [];
    int gType = 1;
    int aTroopsNum = 1, aSelectTroop = 1;
    /// <summary>The level of the city hall: the difficulty that each kind starts with.</summary>
    int sztLv;
    Node aGroup = null!, gGroup = null!;
    Text aText = null!, gTypeText = null!, gHardText = null!, gGroupText = null!;
    Slider sliderHard = null!;

    static Dictionary<BTAIKey, BTAIInfo> Opponents => Data.Instance.btAiInfosDic;
    /// <summary>
    /// GuardGroupChange steps through ids from 1 to this count, so the table must number the groups
    /// of a type and difficulty without gaps.
    /// </summary>
    int allGroup => Opponents.Keys.Count(key => key.type == bTAIKey.type && key.diffcult == bTAIKey.diffcult);
    bool HasOpponents => GType.Length > 0;

    void BindTraining()
    {
        var (attack, guard) = (battlePage.Need("Groups/Player"), battlePage.Need("Groups/Enemy"));
        (aGroup, gGroup) = (attack.Need("Groups"), guard.Need("Groups"));
        aText = BindArrows(attack.Need("Right/BA/Select"), ChangeAttackGroup);
        gTypeText = BindArrows(guard.Need("Right/Type/Select"), GuardTypeChange);
        gGroupText = BindArrows(guard.Need("Right/BA/Select"), GuardGroupChange);
        gHardText = guard.Need<Text>("Right/Slider/Text");
        sliderHard = guard.Need<Slider>("Right/Slider");
        sliderHard.Interactable = false;
        // Moving the slider changes only the key and the texts. The heroes are drawn again on the
        // LetGo event, not at each step on the way.
        sliderHard.Changed += _ => TakeDifficulty();
        sliderHard.Node.Add<LetGo>().Happened += CloneAI;
        battlePage.Need<Button>("Start").Clicked += GetBattleLog;
        Listen("SCLogic_GetLibraryAiInfoBack", GetLibraryAiInfoBack);

        (sztLv, aTroopsNum) = (Me.PlayerLv(), Me.TroopsList.Count);
        gGroupText.Content = GroupName(1);
        ShowAttackers();
    }

    static Text BindArrows(Node select, Action<int> step)
    {
        select.Need<Button>("Left").Clicked += () => step(Back);
        select.Need<Button>("Right").Clicked += () => step(Forward);
        return select.Need<Text>("Text");
    }

    /// <summary>Round and round, from 1 to the count.</summary>
    static int Step(int number, int count, int ver) => ver == Back ? (number > 1 ? number - 1 : count) : (number < count ? number + 1 : 1);

    static string GroupName(int number) => $"{{编队}}{number}";

    static void ShowSide(Node group, IEnumerable<Hero> heroes)
    {
        foreach (var place in group.Children)
            place.Need("Icon").DestroyRows();
        // "Item" is kept for the commander, and the others take the remaining places in order.
        var free = new Queue<Node>(group.Children.Where(place => place.Name != "Item"));
        foreach (var hero in heroes)
        {
            var place = group.Need("Item");
            // A commander leaves the queue untouched. When the queue is empty, TryDequeue fails
            // and the hero isn't drawn: with 4 free places, a fifth ordinary hero is left out.
            if (hero.FightPOSNum == Commander || free.TryDequeue(out place))
                CloneObj.Instance.CloneHero(place.Need("Icon"), hero);
        }
    }

    // ---- the player's side ----

    void ChangeAttackGroup(int ver)
    {
        if (Me.TroopsList.Count == 1)
        {
            GameMgr.Instance.XFTip("{当前只有一个队伍}");
            return;
        }
        aSelectTroop = Step(aSelectTroop, aTroopsNum, ver);
        ShowAttackers();
    }

    void ShowAttackers()
    {
        aText.Content = GroupName(aSelectTroop);
        InitHeroInGroup(Me.TroopOf(aSelectTroop));
    }

    /// <summary>
    /// A missing troop clears the places and draws nobody.
    /// </summary>
    void InitHeroInGroup(Troops? troops) => ShowSide(aGroup, troops?.GetTroopsHeroList() ?? []);

    // ---- the opponent ----

    void GetLibraryAiInfoBack(ProtocolBytes proto)
    {
        // Must be read before GType is replaced, because HasOpponents looks at the old list. Null
        // stands for no earlier choice.
        int? chosen = HasOpponents ? bTAIKey.type : null;
        GType = [.. proto.GetIds()];
        // The earlier type keeps its choice if it is still on offer: found at index 2, it gives 3.
        // If it is missing, FindIndex returns -1, which becomes 0 and then 1, the first kind.
        gType = Math.Max(0, Array.FindIndex(GType, type => type == chosen)) + 1;
        sliderHard.Interactable = HasOpponents;
        // Redrawn only when the type has changed, so a repeated message leaves the chosen
        // difficulty and group alone.
        if (HasOpponents && GType[gType - 1] != chosen)
            ShowType();
    }

    static void TellNobody() => GameMgr.Instance.XFTip("{现在没有演练对手}");

    void GuardTypeChange(int ver)
    {
        if (!HasOpponents)
        {
            TellNobody();
            return;
        }
        gType = Step(gType, GType.Length, ver);
        ShowType();
    }

    void ShowType()
    {
        bTAIKey = bTAIKey with { type = GType[gType - 1] };
        // The type must be in the key by now. A type without entries gets 1 as its highest
        // difficulty, since Max fails on an empty list.
        sliderHard.Most = GetDiffcults(bTAIKey.type).DefaultIfEmpty(1).Max();
        sliderHard.Value = sztLv;
        // Called directly as well, because a slider that already stands at this value need not
        // raise Changed, and the key still needs its group set back to 1.
        TakeDifficulty();
        gTypeText.Content = Opponents.GetValueOrDefault(bTAIKey)?.name ?? "";
        CloneAI();
    }

    static List<int> GetDiffcults(int type) => [.. Opponents.Keys.Where(key => key.type == type).Select(key => key.diffcult).Distinct()];

    void TakeDifficulty()
    {
        // The number of groups may differ between difficulties, so an id kept from the last one
        // might not exist.
        bTAIKey = bTAIKey with { diffcult = (int)sliderHard.Value, id = 1 };
        gHardText.Content = $"{{难度}}:{bTAIKey.diffcult}";
        gGroupText.Content = GroupName(1);
    }

    void GuardGroupChange(int ver)
    {
        if (allGroup == 0)
        {
            TellNobody();
            return;
        }
        bTAIKey = bTAIKey with { id = Step(bTAIKey.id, allGroup, ver) };
        gGroupText.Content = GroupName(bTAIKey.id);
        CloneAI();
    }

    void CloneAI()
    {
        // A key that the table lacks gives a blank opponent. Hero level, soldier level and soldier
        // count are the same for all heroes of one opponent.
        var opponent = Opponents.GetValueOrDefault(bTAIKey) ?? new();
        ShowSide(gGroup, opponent.bTAiHeroInfos.Select(hero => new Hero
        {
            HeroNum = hero.heroNum, HeroLv = opponent.heroLv, FightPOSNum = hero.Pos,
            SoldierT = hero.soldType, SoldierLv = opponent.soldLv, SoldierCount = opponent.soldNum,
        }));
    }

    void GetBattleLog()
    {
        // The whole key is checked, so a type on offer without an entry at this difficulty is not
        // sent.
        if (!Opponents.ContainsKey(bTAIKey))
        {
            TellNobody();
            return;
        }
        GameMgr.Ask("CSLogic_LibraryTraining", aSelectTroop, bTAIKey.type, bTAIKey.diffcult, bTAIKey.id);
        Close();
    }
}
