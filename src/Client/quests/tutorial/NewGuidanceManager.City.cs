/*
 * Leads a new player through the chapters played in the city, each a routine that speaks, points
 * at a control and waits for what the player does. The chapters with a condition look at the
 * player's state first and end at once if their lesson is already learnt. Within a chapter each
 * Point waits for the screen that the next one needs, so the steps can't change places. Targets
 * are passed as functions and looked up anew, because panels open, close and rebuild their nodes
 * in the meantime.
 */
using System.Numerics;

namespace Marrowgate.Client;

// The chapters inside the walls: hall, formation, conscription, report, hospital and tasks.
public sealed partial class NewGuidanceManager
{
    /// <summary>
    /// FullTroop is the number of heroes at which a lesson counts as done. A slot with more
    /// children than ChildrenOfEmptySlot holds a card.
    /// </summary>
    const int FullTroop = 3, ChildrenOfEmptySlot = 2;
    static readonly Vector3 AtTheTop = new(400, 200, 0);

    static Player Me => Player.Instance;
    /// <summary>
    /// Null when the screen is closed or lacks the path, so that targets and conditions can be
    /// asked at any moment.
    /// </summary>
    static Node? In(PanelBase? screen, string path) => screen?.skin?.Find(path);
    static bool Shows(PanelBase? screen, string path) => In(screen, path) is { Visible: true };
    static Node? Hud(string path) => In(MainPanel.instance, path);
    /// <summary>
    /// An open city isn't enough: the field's panel must be gone as well.
    /// </summary>
    static bool IsInCity() => CityPanel.instance is not null && NewFieldBuildPanel.instance is null;

    Wait Speak(int line, Vector3 pos, Aim? lit = null) => Wait.For(StartSpeak(line, pos, lit));

    /// <summary>Points at a part of a screen, until the player has done something with it.</summary>
    Wait Point(Func<Node?> target, int line, Vector3 pos, Func<bool> until)
    {
        // A step that is already done isn't pointed at, so a chapter can start with some of its
        // screens open.
        if (!until())
            StartGuidance(target, line, pos);
        // The wait also needs the target to stay visible, since there is no sense in pointing at
        // something hidden.
        return Until(until, needs: () => target() is { Visible: true });
    }

    // ---- buildings ----

    static Node? ObjectOf(Build build) => In(CityPanel.instance, $"Mask/di/BulidObj/{build.BulidId}");
    static Node? Menu(string path) => In(CityPanel.instance, "Mask/di/MenuBtn")?.Find(path);

    /// <summary>The view glides there, and is held.</summary>
    IEnumerator<Wait> GoTo(Build build, int lineToCity)
    {
        const float glide = 0.3f;
        yield return Point(CityBtn, lineToCity, ByTheCityBtn, until: IsInCity);
        Take(null);
        // The city may be open before the building's node is there, and the position below is
        // taken from that node.
        yield return Until(() => ObjectOf(build) is not null, needs: IsInCity);
        var city = CityPanel.instance!;
        // A drag by the player would move the building away from where the arrow points.
        city.skin.Need<Scroll>("").Enabled = false;
        // The view moves against the building's position, scaled like the map: a spot at (200,
        // 150) with scale 1.5 asks for (-300, -225). InPanBounds then limits it for buildings near
        // the edge.
        var end = MapCamera.InPanBounds(city.Di, city.skin, -ObjectOf(build)!.To(city.Di, new(0, 100)) * city.Di.Scale);
        ActionMgr.instance.RunAction(ActionMgr.MoveTo(city.Di, end, glide));
        // Lasts as long as the glide, so that the next step points at a building at rest.
        yield return Wait.Seconds(glide);
    }

    IEnumerator<Wait> UpgradeTheHall()
    {
        // Skipped when there is no hall, when it is above level 1, or when an upgrade is already
        // running.
        if (Me.BuildOf(BuildTypeEnum.ShiZhengTing) is not { BulidLv: <= 1, UpReMainTime: 0 } hall)
            yield break;
        yield return Wait.For(GoTo(hall, 10));
        yield return Speak(2, AtTheTop);
        yield return Speak(3, AtTheTop, AddHighLight(() => ObjectOf(hall)));
        // An empty path stands for the menu itself, so this waits for a tap on the building to
        // bring it up.
        yield return Point(() => ObjectOf(hall), 4, AtTheTop, until: () => Menu("") is not null);
        yield return Point(() => Menu("UpLvBtn"), 5, new(305, 263, 0), until: () => CityUpLvPanel.instance is not null);
        // Goes by the panel closing, and doesn't check that an upgrade has begun.
        yield return Point(() => In(CityUpLvPanel.instance, "UpLvBtn"), 6, new(-400, -260, 1), until: () => CityUpLvPanel.instance is null);
        yield return Speak(7, AtTheTop);
    }

    /// <summary>
    /// Has no condition of its own: the caller decides when healing is due and which hospital is
    /// meant.
    /// </summary>
    IEnumerator<Wait> Heal(Build hospital)
    {
        yield return Wait.For(GoTo(hospital, 40));
        yield return Point(() => ObjectOf(hospital), 41, new(-40, 154, 0), until: () => Menu("") is not null);
        yield return Point(() => Menu("FunctionBtn"), 42, new(75, 219, 0), until: () => HospitalPanel.instance is not null);
        yield return Point(() => In(HospitalPanel.instance, "RightPanel/NeedCure/HealingBtn"), 43, new(-400, -260, 1), until: () => HospitalPanel.instance is null);
        yield return Speak(44, AtTheTop);
    }

    // ---- heroes ----

    static Node? Heroes(string path) => In(HeroPanel.instance, path);
    static bool ShowsCards() => Shows(HeroPanel.instance, "CardList");
    /// <summary>
    /// Cards that are switched off don't count, so null means that there is no hero left to place.
    /// </summary>
    static Node? FirstCard() => Heroes("CardList/List/Content")?.Children.FirstOrDefault(card => card.Active);

    /// <summary>
    /// Shared by the troop and conscription chapters. If the formation page is already open, both
    /// steps pass without a word.
    /// </summary>
    IEnumerator<Wait> OpenFormation()
    {
        yield return Point(() => Hud("BtnTran/BtnGroup/HeroBtn"), 11, new(495, -100, 1), until: () => HeroPanel.instance is not null);
        yield return Point(() => Heroes("LeftPage/FormationBtn"), 12, new(-286, -100, 0), until: () => Shows(HeroPanel.instance, "FormationPage"));
    }

    IEnumerator<Wait> FormATroop()
    {
        // Needs a troop to fill, and ends if three heroes are already placed in troops.
        if (Me.TroopsList.Count == 0 || Me.HeroList.Count(hero => hero.TroopsNum > 0) >= FullTroop)
            yield break;
        yield return Wait.For(OpenFormation());
        yield return Point(() => Heroes("AttributeInfo/ConfigBtn/ConfigureBtn"), 13, new(500, 123, 1), until: ShowsCards);
        // The slots are filled in the order 2, 1, 3, each with its own line.
        foreach (var (place, line) in new[] { (2, 14), (1, 15), (3, 16) })
        {
            Node? Slot() => Heroes($"FormationPage/Card{place}");
            // Also settled when the cards have run out, or a player with two heroes would be stuck
            // at the third slot. ShowsCards is asked first, as the slot is looked up without a
            // null check.
            bool IsSettled() => ShowsCards() && (Slot()!.Children.Count > ChildrenOfEmptySlot || FirstCard() is null);
            // Not done through Point, because the slot and the card are lit together, from where
            // and to where the hero goes.
            if (!IsSettled())
                StartGuidance(new Aim(() => [Slot(), FirstCard()], HasBox: true), line, new(600, 260, 0));
            yield return Until(IsSettled, needs: ShowsCards);
        }
        yield return Point(() => Heroes("AttributeInfo/FiltratePage/ConfigOKBtn"), 17, new(506, -49, 1), until: () => !ShowsCards());
    }

    static Node? Draft(string path) => In(ConscriptPanel.instance, path);

    IEnumerator<Wait> Conscript()
    {
        // Soldiers need a hero in a troop to lead them. The chapter is also skipped once three
        // heroes have soldiers of at least tier 1.
        if (!Me.HeroList.Exists(hero => hero.TroopsNum > 0) || Me.HeroList.Count(hero => hero is { SoldierT: >= 1, SoldierCount: > 0 }) >= FullTroop)
            yield break;
        yield return Wait.For(OpenFormation());
        yield return Point(() => Heroes("AttributeInfo/ConfigBtn/RecruitBtn"), 18, new(500, 32, 1), until: () => ConscriptPanel.instance is not null);
        // A row without a visible AddImg is passed over, so only rows that still offer to add
        // soldiers are explained.
        foreach (var (row, line, kind) in new[] { ("Line1", 19, "3_1"), ("Line2", 22, "2_1"), ("Line3", 23, "1_1") })
            if (Shows(ConscriptPanel.instance, $"{row}/SoldierBtn/AddImg"))
                yield return Wait.For(ChooseSoldiers(row, line, $"SoldierConfigPage/SoldierList/Viewport/Content/{kind}"));
        // With the panel closed the count is null, which doesn't equal 0, so leaving early isn't
        // taken for confirming.
        yield return Point(() => Draft("YesBtn"), 24, new(131, -95, 0), until: () => ConscriptPanel.instance?.NeedAddSoldierDic.Count == 0);
        yield return Point(() => Draft("CloseBtn"), 25, new(531, 257, 1), until: () => ConscriptPanel.instance is null);
        yield return Point(() => Heroes("TopPage/CloseBtn"), 26, new(-142, 276, 0), until: () => HeroPanel.instance is null);
    }

    IEnumerator<Wait> ChooseSoldiers(string row, int line, string kind)
    {
        yield return Point(() => Draft($"{row}/SoldierBtn"), line, new(144, 238, 0), until: () => Shows(ConscriptPanel.instance, "SoldierConfigPage"));
        yield return Point(() => Draft(kind), 20, new(-114, 248, 1), until: () => Shows(ConscriptPanel.instance, $"{kind}/Select"));
        // Asks for a page that exists and is inactive; a closed panel gives null and doesn't count
        // as a choice made.
        yield return Point(() => Draft("SoldierConfigPage/YesBtn"), 21, new(-114, -95, 1), until: () => Draft("SoldierConfigPage") is { Active: false });
    }

    // ---- mail and tasks ----

    static bool HasUnreadReport => Me.BattleLogList.Exists(report => report.isHaveRead == 0);

    /// <summary>
    /// Passes over the two children that aren't reports and returns the first active row after
    /// that.
    /// </summary>
    static Node? FirstReport() => In(MailPanel.instance, "MailListTrans/BattleMailList/Mask/Content")?.Children
        .FirstOrDefault(row => row.Active && row.Name is not ("Switch" or "GatherObj"));

    IEnumerator<Wait> ReadTheReport()
    {
        // Without an unread report there is nothing to open.
        if (!HasUnreadReport)
            yield break;
        yield return Point(() => Hud("MailBtn"), 33, new(-254, -26, 0), until: () => MailPanel.instance is not null);
        yield return Point(FirstReport, 34, new(10, 197, 0), until: () => Shows(MailPanel.instance, "PanelList/M_BattleMailPanel"));
        yield return Speak(35, new(-400, -260, 0));
        yield return Point(() => In(MailPanel.instance, "CloseBtn"), 36, new(588, 268, 1), until: () => MailPanel.instance is null);
    }

    IEnumerator<Wait> ShowTheTasks()
    {
        // The whole task area is lit while the arrow points at the button in it.
        yield return Wait.For(StartGuidanceIE(() => Hud("TaskTran/TaskBtn"), 45, new(-20, 253, 0), AddHighLight(() => Hud("TaskTran")), maySkip: true));
        yield return Until(() => TaskPanel.instance is not null);
        // The main tab is shown, then the daily one, then the main one again. The code turns the
        // tabs itself, so the player only has to follow the lines.
        foreach (var (line, isOfTheDay) in new[] { (46, false), (47, true), (48, false) })
        {
            if (isOfTheDay)
                TaskPanel.instance?.OnDailyTaskBtn();
            else
                TaskPanel.instance?.OnMainTaskBtn();
            yield return Speak(line, new(653, -260, 0));        // below what is spoken of
        }
    }
}
