/*
 * Sends the client made-up server answers and checks what its screens then show or its records
 * then hold. Each test builds a list of steps for Each: Opens brings up a panel, Shows compares
 * texts on it, Lights looks at the marks an answer switches on, and Knows compares a value read
 * after the answer. The steps build on one another, since a panel's instance exists only once it
 * is open and later answers change what earlier ones left. An answer's fields stand in brackets in
 * message order, so moving one changes what is tested.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>What the game servers answer to the city's screens: each answer's fields, in their order.</summary>
public sealed class CityAnswerTests : AnswerRun
{
    /// <summary>
    /// GetTechInfo1 names this technology in its first field, GetTechInfo2 in its second, behind a
    /// float. TechInfoPanel is opened on the same number, so the second answer concerns the
    /// technology on show.
    /// </summary>
    const int Seeds = 1011;

    /// <summary>
    /// Times are sent in seconds and expected as clock text: 1700 is 28 minutes and 20 seconds,
    /// hence 00:28:20. Answers that set the same values come with different numbers, as 1800 and
    /// 3600 and then 1700 and 3500 for the building, so a step can't pass on what the one before it
    /// left.
    /// </summary>
    [Fact]
    public void City_and_facilities()
    {
        const int combining = 4, goodOre = 1607;
        // The steps read the times from this very object, so an answer has to find it by its
        // BulidId and change it in place; a replaced list entry would leave the old times here.
        var building = Player.Instance.BuildList[3];
        // If no batch is in the barracks this is null, and batch.SoldierT then throws while the
        // list is being built, before any step runs.
        var batch = Player.Instance.StoreSoldierList.Find(soldiers => soldiers.IsInBarracks())!;
        // One answer, sent four times. With the first pool on show, 3600 becomes 01:00:00 and the
        // description is "one". After OnPoolBtn(3) the same fields give "three", and FreeInfoText
        // names heroes 5 and 1 instead of the time.
        object[] tavern = [12, 3600L, 7200L, "one", "two", "three", 5, 1, 4];
        Each(
            Lights(() => Hud.skin, "RedTip", [], "VipBtn/RedTip", "AffairsBtn/RedTip", "ActiveBtn/RedTip"),
            Lights(() => Objects, "HightLightTip", [100L], "MakeBtn", "TSPosBtn"),
            Opens<PersonalInfoPanel>(),
            Lights(() => PersonalInfoPanel.instance!.skin, "GetPersonalSetInfo", [], "SetObj1/Switch", "SetObj2/Switch", "SetObj3/Switch"),
            Knows("GetAllBuildUpTimeBack", [1, building.BulidId, 1800L, 3600], () => (building.UpReMainTime, building.AllTime), (1800L, 3600)),
            Opens<CityUpLvPanel>(building),
            Knows("BuildUpTimeBack", [building.BulidId, 1700L, 3500, 1f], () => (building.UpReMainTime, building.AllTime), (1700L, 3500)),

            Shows<AffairsPanel>("GetAffairsResourceInfo", [100, 20, 3000, 0L, 0, 200, 30, 4000, 0L, 0, 300, 40, 5000, 0L, 0, 400, 50, 6000, 0L, 0],
                "Prop_Wood/Val_CL: 100", "Prop_Wood/Val_DJ: 20 / 3,000", "Prop_Food/Val_CL: 200", "Prop_Stone/Val_CL: 300", "Prop_Iron/Val_CL: 400"),
            Shows<AffairsPanel>("GetAffairsRes", [2, 3, 777, 4, 888, 0L, 0L, 0L, 0L], "Prop_Stone/Val_DJ: 777", "Prop_Iron/Val_DJ: 888"),

            Shows<LibraryPanel>("GetStudy", [1, 1, 201, 0L, 500, (int)StudyState.Finished, 3600], "Groups/1/Info/Des: 500"),
            Shows<LibraryPanel>("GetStudy", [1, 1, 201, 1800L, 500, (int)StudyState.Studying, 3600], "Groups/1/Info/Des: 00:29:59"),
            Shows<LibraryPanel>("GetLibraryExpBack", [1, 0, 3600, 700], "Groups/1/Info/Des: 700"),

            Opens<SmithyPanel>(combining),
            () => Press(SmithyPanel.instance!.skin, $"RMPage/LCont/Viewport/Content/Ore/SV/V/C/{goodOre}"),
            Knows("SynthesisMaterial", [(int)SmithyJob.Combine, SmithyRules.Succeeded], () => SmithyPanel.instance!.skin.Need("RMPage/RShow/RMMBtn").Active, true),

            Opens<TrainPanel>(batch.SoldierT),
            Knows("GetRecruitSoldierTime", [batch.SoldierT, 60L, 120, 1f], () => (batch.ReMainTime, batch.AllTime), (60L, 120)),
            Shows<TechPanel>("GetTechInfo1", [Seeds, 1800L, 3600], "AccelerateTip/Name: 良种", "AccelerateTip/Slider/Text: 00:30:00"),
            Opens<TechInfoPanel>(Seeds),
            Shows<TechInfoPanel>("GetTechInfo2", [1f, Seeds, 1700L, 3600], "Expedite/Slider/TimeText: 00:28:20"),
            Shows<PubPanel>("PubInfoBack", tavern, "FreeInfoText: 01:00:00", "HalfReelBtn/TimeText: 02:00:00", "CountInfoText: 12 ", "CountInfoText: : 4"),
            Knows("PubInfoBack", tavern, PoolsDescription, "one"),
            () => PubPanel.instance!.OnPoolBtn(3),
            Shows<PubPanel>("PubInfoBack", tavern, $"FreeInfoText: [{Name(5)}] [{Name(1)}]"),
            Knows("PubInfoBack", tavern, PoolsDescription, "three"));

        // Reads by acting: it opens the description, takes the text from the argument ArchivePanel
        // was opened with, and closes that panel again so that it doesn't stay over the pub for
        // the next step.
        object PoolsDescription()
        {
            Press(PubPanel.instance!.skin, "CardPool/PoolDesBtn");
            object description = ArchivePanel.instance!.args[0];
            ArchivePanel.instance.Close();
            return description;
        }

        static string Name(int hero) => Function.Instance.GetHeroInfo(hero)!.name;
    }

    /// <summary>
    /// Rows are found by the numbers in the answer: activity 101 with market 1 is the node "101_1".
    /// GetActivityReward carries no state, only the two ids, so the 4 expected after it is set by
    /// the client itself.
    /// </summary>
    [Fact]
    public void Quests_and_events()
    {
        const int harvest = 101, harvestMarket = 1, festival = 201, scroll = 1411;
        // A method and not a variable, because the panel is opened by a step and there is no
        // instance yet while the list is built.
        static Node Events() => OAPanel.instance!.skin;
        // This is the entry in the client's own table, so the answers must write progress and
        // state into it for the steps to see them.
        var errand = Data.Instance.Tables.activityInfoList.Find(info => info.id == festival)!.MissionOf(111)!;
        Each(
            Shows<AnnalsPanel>("ChronicleXml", [1, 2, 1, 1, 1, "One", "Story", "Task", 0], "Content/1/Title: One", "Story/Mask/Text: Story", "Page/Mission: Task"),
            Shows<AnnalsPanel>("AcceptNextQuest", [1, 2, 1, "Next"], "Page/Mission: Next"),
            Knows("ReceiveQuestReward", [1, 4, 1], () => AnnalsPanel.instance!.skin.Need("Detail/Page/Area/Done").Active, true),

            Opens<OAPanel>(),
            Lights(Events, "GetOATipsBack", [harvest, harvestMarket], $"{harvest}_{harvestMarket}/RedTip"),
            Knows("GetActivityDetail", [festival, "May", 3600L, 1, errand.id, 7, 1], () => (errand.finish, errand.state), (7, 1)),
            Knows("GetActivityReward", [festival, errand.id], () => errand.state, 4),
            Shows<OAPanel>("GetActivityRank", [1, 2, 1, "Bo", 345, 2, "Cy", 234, 7, 99],
                "Content/Bo/Score: 345", "Content/Cy/Honour/Text: 2", "RankPanel/Own/Rank: 7", "RankPanel/Own/Score: 99"),
            () => Events().Need("RankPanel").Active = false,
            () => Press(Events(), $"Left/List/Mask/Content/{harvest}_{harvestMarket}"),
            Shows<OAPanel>("GetActivityStore", [harvest, "May", 1, scroll, 17], $"{scroll}/Left: 17"),
            Shows<OAPanel>("GetActivityStoreReward", [harvest, harvestMarket, scroll, 16], $"{scroll}/Left: 16"),
            Lights(Events, "GetOAInfoBack", [1, harvest], $"{harvest}/RedTip", "AnnBtn/RedTip"));
    }

    // ---- heroes ----

    [Fact]
    public void Heroes()
    {
        // Progress under 50 ensures that the 61% expected later can only come from the answer.
        var book = Player.Instance.StoreSkillList.Find(book => book.ResearchPro < 50)!;
        // A copy, so that the changes to the arena's team don't reach the lord's own heroes.
        // TroopsConfigPanel gets this list, and first and second are entries of it, which shows
        // whether the answers change the team they were given.
        var team = Function.Instance.DeepCopy(Player.Instance.HeroList)!;
        var (first, second) = (team[0], team[^1]);
        // Troop first, then position. Added sends 2, 3 and gives (2, 3), while Moved sends 1, 4
        // and gives (4, 1), since it names the position first. Replaced then hands (4, 1) to the
        // second hero and leaves the first at (0, 0).
        static (int, int) PlaceOf(Hero hero) => (hero.TroopsNum, hero.FightPOSNum);
        // Looks in the list that TroopsConfigPanel was opened with, so GetJJCDefInfoBack has to
        // open that panel before this is called.
        static Hero InArena(int id) => ((List<Hero>)TroopsConfigPanel.instance!.args[0]).Find(hero => hero.HeroId == id)!;
        Each(
            Opens<SkillResearchPanel>(book),
            Shows<SkillResearchPanel>("ResearchSkillBack", [book.ST, book.SNum, 61], "Skill/Progress/Val: 61%"),
            Opens<DecomposeSkillPanel>(first.HeroNum, null!),
            Knows("ResolveSkillBack", [0, 3, 9], () => (SkillPanel.instance?.args[1], SkillPanel.instance?.args[2]), ((object)3, (object)9)),

            Opens<HeroPanel>(),
            Knows("TroopsAddHeroBack", [0, 1, 3, 2], () => HeroPanel.instance!.SelectTroopsVal, 3),
            Knows("HeroChangePosBack", [3, 1, 2], () => HeroPanel.instance!.SelectTroopsVal, 2),

            Opens<JJCPanel>(),
            Knows("GetJJCDefInfoBack", [1, first.HeroId, 3, 2, 4], () => InArena(first.HeroId) is var hero ? (PlaceOf(hero), hero.SoldierT) : default, ((3, 2), 4)),

            // The arena's team: added and moved name the place in another order.
            Opens<TroopsConfigPanel>(team),
            Knows("TroopsConfigBack", [(int)ArenaChangeKind.Added, first.HeroId, 2, 3], () => PlaceOf(first), (2, 3)),
            Knows("TroopsConfigBack", [(int)ArenaChangeKind.Moved, first.HeroId, 1, 4], () => PlaceOf(first), (4, 1)),
            Knows("TroopsConfigBack", [(int)ArenaChangeKind.Replaced, first.HeroId, second.HeroId], () => (PlaceOf(first), PlaceOf(second)), ((0, 0), (4, 1))),
            Knows("TroopsConfigBack", [(int)ArenaChangeKind.SoldierSet, second.HeroId, 4], () => second.SoldierT, 4));
    }
}
