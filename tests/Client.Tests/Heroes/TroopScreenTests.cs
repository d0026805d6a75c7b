/*
 * Moves soldiers and heroes about on three screens: ConscriptPanel, ExchangeHeroPanel and
 * TroopsConfigPanel, the last for the arena. Carry plays a whole drag with the pointer, while Pick
 * and Send fill in and submit a conscription plan. The screens change when the server's answer
 * comes, so many tests hold the answers back and choose the moment at which they arrive. Results
 * are compared as short strings: Troop gives the hero ids in the three places of a troop, and Led
 * gives soldier type and number for heroes 1 to 3. The arena keeps its places apart from the
 * ordinary troops.
 */
using System.Numerics;
using Marrowgate.Engine;
using ArenaTroops = Marrowgate.Server.ArenaTroops;

namespace Marrowgate.Client.Tests;

/// <summary>Conscription, and the two screens that show all troops. A new lord has the heroes 1 to 3, a rich one 1 to 9 in three troops.</summary>
public class TroopScreenTests() : CityRun(rich: false)
{
    static ConscriptPanel Draft => ConscriptPanel.instance!;
    static TroopsConfigPanel Arena => TroopsConfigPanel.instance!;
    static Hero HeroOf(int id) => Function.Instance.GetHero(id)!;
    /// <summary>
    /// Reads the client's heroes, so 1x300 is 300 soldiers of type 1, and 0x0 a hero without any.
    /// </summary>
    static string Led => string.Join(' ', Enumerable.Range(1, 3).Select(HeroOf).Select(hero => $"{hero.SoldierT}x{hero.SoldierCount}"));

    /// <summary>23 is the third place of troop 2.</summary>
    static Node Place(PanelBase panel, int place) => panel.skin.Need($"TroopsList/Troops{place / 10}/Hero{place % 10}");
    /// <summary>
    /// An empty place reads as 0, so "4 1 0" is a troop with its third place free.
    /// </summary>
    static string Troop(PanelBase panel, int troop) => string.Join(' ', Enumerable.Range(1, 3).Select(place => Drop_CardTroops.HeroIn(Place(panel, troop * 10 + place))));

    /// <summary>
    /// Single demands exactly one visible card with the hero's id. The short move of 20 comes
    /// before the long one, so that the card is lifted first and then carried to its place.
    /// beforeLifting runs with the pointer down and the card still at rest, meanwhile with the card
    /// held over its target.
    /// </summary>
    void Carry(PanelBase panel, int id, int place, Action? meanwhile = null, Action? beforeLifting = null)
    {
        stage.Advance();
        var from = panel.skin.GetAll<Drag>().Single(drag => drag.Node.Name == $"{id}" && drag.Node.Visible).Node.ToScreen(default);
        stage.Press(from);
        stage.Advance();
        beforeLifting?.Invoke();
        stage.Move(from + new Vector2(0, 20));
        stage.Move(Place(panel, place).ToScreen(default));
        stage.Advance();
        meanwhile?.Invoke();
        stage.Release();
        stage.Advance();
    }

    /// <summary>
    /// Heroes without a troop go to troop 1, each to the place that equals his id, and the answers
    /// are in before the panel reads them.
    /// </summary>
    void OpenDraft()
    {
        foreach (var hero in Player.Instance.HeroList.Where(hero => hero.TroopsNum == 0))
            GameMgr.Ask("CSLogic_TroopsAddHero", hero.HeroId, 1, hero.HeroId);
        RoundTrip();
        Panels.OpenPanel<ConscriptPanel>("", 1);
    }

    /// <summary>
    /// Without a count the slider stays where the page has put it, at as many as are free and the
    /// hero can lead.
    /// </summary>
    void Pick(int line, string kind, int? count = null)
    {
        Tap(Draft.skin.Need($"Line{line}/SoldierBtn"));
        Tap(Draft.SoldierConfigPage.Need($"SoldierList/Viewport/Content/{kind}"));
        if (count is not null)
            Draft.SoldierConfigPage.Need<Slider>("Slider").Value = count.Value;
        Tap(Draft.SoldierConfigPage.Need("YesBtn"));
    }

    void Send()
    {
        Tap(Draft.skin.Need("YesBtn"));
        RoundTrip();
    }

    void OpenArena()
    {
        List<Hero> heroes = [];
        // The arena's heroes are built on the server and handed to the panel directly, as a caller
        // has to do before opening it.
        server.Game.Do(_ => heroes = ArenaTroops.Of(lord));
        Panels.OpenPanel<TroopsConfigPanel>("", heroes);
    }

    [Fact]
    public void A_new_lord_gives_soldiers_to_three_heroes_and_finds_them_after_a_restart()
    {
        OpenDraft();
        // There are 1,000 soldiers of 1_1: hero 1 takes 300, hero 2 the other 700, and hero 3
        // finds none and turns to 3_1. The total of 2,000 is 300 + 700 + 1,000.
        Pick(1, "1_1", 300);
        Pick(2, "1_1");         // the rest
        Pick(3, "1_1");         // none are left, so the page stays
        Assert.Equal("x0", Shown(Draft.SoldierConfigPage, "SoldierList/Viewport/Content/1_1/CountText/Text"));
        Tap(Draft.SoldierConfigPage.Need("NoBtn"));
        Pick(3, "3_1");
        Send();
        Assert.Equal("部队总数:2,000", Shown(Draft.skin, "Info/Capacity"));
        // Once the server has agreed, nothing may be left in the plan, or it would be sent again.
        Assert.Empty(Draft.NeedAddSoldierDic);

        Restart();
        Assert.Equal("1x300 1x700 3x1000", Led);
    }

    [Fact]
    public void Filling_serves_the_commander_first_and_another_kind_starts_from_nothing()
    {
        OpenDraft();
        Pick(2, "2_1", 100);
        Pick(1, "2_1", 100);
        Send();
        // Of the 1,000 soldiers of 2_1, 200 are placed. The other 800 go to hero 1, who still has
        // room, so hero 2 gets no entry in the plan.
        Tap(Draft.skin.Need("MaxBtn"));
        Assert.Contains(Tips, tip => tip.Contains("还未设置士兵种类"));       // the third hero
        Assert.Equal((1, 800), (Draft.NeedAddSoldierDic.Single().Key, Draft.NeedAddSoldierDic[1].NeedAddCount));

        // Hero 2 had 100 soldiers of the other kind; they do not count towards the new one, so his
        // line starts at 0.
        Pick(2, "3_1");
        Assert.EndsWith(":0 / 2,500", Shown(Draft.skin, "Line2/Soldier/Have"));
        Send();
        Assert.Equal("2x900 3x1000 0x0", Led);

        // Now there are more than enough, and the limit of 2,500 decides: 900 + 1,600.
        OnServer(game => game.Army.Add(lord, 2, 1, Server.SoldierState.Ready, 5000));
        Pick(1, "2_1");         // as many as he can still lead
        Send();
        Assert.Equal("2x2500 3x1000 0x0", Led);
    }

    [Fact]
    public void A_refusal_keeps_the_plan_and_gives_the_button_back()
    {
        OpenDraft();
        Pick(1, "1_1");
        // Takes one soldier away behind the client's back, so the plan for all 1,000 asks for one
        // too many and is refused.
        server.Game.Do(game => game.Army.Take(lord, 1, 1, Server.SoldierState.Ready, 1));
        game.HoldsReplies = true;
        Tap(Draft.skin.Need("YesBtn"));
        Assert.False(Draft.skin.Need<Button>("YesBtn").Interactable);
        RoundTrip();
        Assert.Equal((true, 1, "0x0 0x0 0x0"), (Draft.skin.Need<Button>("YesBtn").Interactable, Draft.NeedAddSoldierDic.Count, Led));
    }

    [Theory]
    [InlineData(1, 23, "0 2 3", "4 5 1")]
    [InlineData(1, 22, "5 2 3", "4 1 0")]
    [InlineData(1, 11, "1 2 3", "4 5 0")]
    [InlineData(1, 51, "1 2 3", "4 5 0")]
    public void A_hero_changes_his_troop_when_the_answer_comes(int hero, int onto, string first, string second)
    {
        EnterAs("Rich", rich: true);
        server.Game.Skip(TimeSpan.FromDays(1));     // all troops are home by then
        // Empties the third place of troop 2, the free target of the first case. The others drop
        // on hero 5, on the hero's own place, and on troop 5, and the last two change nothing.
        GameMgr.Ask("CSLogic_TroopsRemoveHero", 6);
        Panels.OpenPanel<HeroPanel>();
        RoundTrip();
        Tap(HeroPanel.instance!.LeftPage.Need("FormationBtn"));
        Tap(HeroPanel.instance.AttributeInfo.Need("ConfigBtn/ExchangeBtn"));
        var panel = ExchangeHeroPanel.instance!;

        game.HoldsReplies = true;
        Carry(panel, hero, onto);
        // The drop has been made but not answered, so the old order must still stand.
        Assert.Equal("1 2 3", Troop(panel, 1));
        RoundTrip();
        Assert.Equal((first, second), (Troop(panel, 1), Troop(panel, 2)));
    }

    /// <summary>Heroes 1 and 2 stand in the first two places.</summary>
    [Theory]
    [InlineData(3, 13, "TroopsAddHero", "1 2 3")]
    [InlineData(3, 11, "ReplaceHero", "3 2 0")]
    [InlineData(1, 13, "HeroChangePos", "0 2 1")]
    [InlineData(1, 12, "HeroExchangePOS", "2 1 0")]
    public void A_drop_in_the_arena_asks_and_the_answer_redraws(int hero, int onto, string request, string places)
    {
        OpenArena();
        Carry(Arena, 1, 11);
        Carry(Arena, 2, 12);
        RoundTrip();
        string asked = "";
        // Listens from here on, after the two drops that set the scene, so `asked` holds the
        // requests of the tested drop alone. The target decides which: a hero from the list is
        // added to a free place or replaces the one there, and a hero already placed moves or
        // swaps.
        server.Game.Do(game => game.Requests.Heard += name => asked += name.EndsWith("_JJC") ? name : "");
        Carry(Arena, hero, onto);
        RoundTrip();

        Assert.Equal(($"CSLogic_{request}_JJC", places), (asked, Troop(Arena, 1)));
        // AddBtn is on where a hero stands, and the list below keeps the one hero of three who has
        // no place.
        Assert.Equal(places.Split(' ').Select(id => id != "0"), Enumerable.Range(11, 3).Select(place => Place(Arena, place).Need("Title/AddBtn").Active));
        Assert.Equal(places.Contains('0') ? 1 : 0, Arena.CardList.Need("List/Content").Children.Count(card => card.Active));
        // A place in the arena sets IsJJC and leaves TroopsNum at 0.
        Assert.All(Player.Instance.HeroList, own => Assert.Equal((0, places.Contains($"{own.HeroId}") ? 1 : 0), (own.TroopsNum, own.IsJJC)));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_late_answer_leaves_the_next_hero_in_the_hand(bool isLifted)
    {
        EnterAs("Rich", rich: true);
        OpenArena();
        game.HoldsReplies = true;
        Carry(Arena, 1, 21);
        // The first answer redraws the cards while hero 2 is already under the pointer, either
        // lifted or just pressed. His drag must survive: 1 swaps with 4, then 2 with 5.
        Carry(Arena, 2, 22, meanwhile: isLifted ? RoundTrip : null, beforeLifting: isLifted ? null : RoundTrip);
        RoundTrip();
        Assert.Equal(("4 5 3", "1 2 6"), (Troop(Arena, 1), Troop(Arena, 2)));
    }

    /// <summary>The server tells soldiers and drops with one message.</summary>
    [Fact]
    public void A_drop_in_the_arena_waits_for_the_one_before_it_and_for_no_other_answer()
    {
        EnterAs("Rich", rich: true);
        OpenArena();
        game.HoldsReplies = true;
        GameMgr.Ask("CSLogic_ConfigSoldier_JJC", 1, 4);
        Carry(Arena, 1, 21);
        // Lets answers in one at a time until the soldiers have changed, which leaves the drop
        // still unanswered.
        while (Arena.HeroOf(1)!.SoldierT != 4)
            SampleGame.LetOneCome();
        // Must neither be lost nor overtake the first drop. Hero 1 reaches place 21 first, then 5
        // swaps with him, which gives "5 1 6".
        Carry(Arena, 5, 21);
        RoundTrip();
        Assert.Equal(("4 2 3", "5 1 6"), (Troop(Arena, 1), Troop(Arena, 2)));
    }

    /// <summary>Hero 3 has no soldiers yet, and is only given some on the way.</summary>
    [Fact]
    public void The_arena_closes_when_all_that_was_asked_for_before_has_been_answered()
    {
        OpenArena();
        game.HoldsReplies = true;
        Carry(Arena, 3, 11);
        // Closing waits for the open answer, at first in silence and after two seconds with a tip.
        // When the answer has come the panel stays, because hero 3 has no soldiers.
        Tap(Arena.skin.Need("CloseBtn"));
        Tap(Arena.skin.Need("CloseBtn"));
        Assert.Empty(Tips);
        Wait(2);
        Assert.Contains("正在等待服务器回应", Tips);
        RoundTrip();
        Assert.NotNull(TroopsConfigPanel.instance);

        Tap(Place(Arena, 11).Need("Title/AddBtn"));
        Tap(Arena.SoldierTPage.Need("List/Soldier2"));
        game.HoldsReplies = true;
        // Soldiers, the move to place 12 and the closing are all asked for before one answer is
        // in. The panel may close only with both changes made, and the saved place must show both.
        Tap(Arena.SoldierTPage.Need("YesBtn"));
        Carry(Arena, 3, 12);
        Tap(Arena.skin.Need("CloseBtn"));
        Tap(Arena.skin.Need("CloseBtn"));
        RoundTrip();
        Assert.Null(TroopsConfigPanel.instance);
        Assert.Equal([new(HeroId: 3, Troop: 1, Place: 2, SoldierType: 2)], lord.ArenaPlaces);
    }

    [Fact]
    public void The_arena_closes_only_when_all_have_soldiers_and_is_saved()
    {
        int ended = 0;
        // Counts over the whole test, so the closing of the empty arena, the refused one and the
        // last one together may report the end once.
        server.Game.Do(game => game.Requests.Heard += name => ended += name == "CSLogic_JJCConfigEnd" ? 1 : 0);
        OpenArena();
        Tap(Arena.skin.Need("CloseBtn"));
        OpenArena();
        Carry(Arena, 2, 13);
        RoundTrip();
        Tap(Arena.skin.Need("CloseBtn"));
        Tap(Place(Arena, 13).Need("Title/AddBtn"));
        Tap(Arena.SoldierTPage.Need("List/Soldier3"));
        Tap(Arena.SoldierTPage.Need("YesBtn"));
        RoundTrip();
        game.HoldsReplies = true;
        Tap(Arena.skin.Need("CloseBtn"));
        // Lets the server work while its answers are still held: the panel is gone and the end
        // reported without waiting for a reply.
        game.AwaitServer();
        Assert.Equal((null, 1), (TroopsConfigPanel.instance, ended));      // before the fight that he may start next

        Restart();
        OpenArena();
        // Choosing a type was enough; the hero comes back with the full 2,500 he can lead.
        Assert.Equal(("0 0 2", 3, 2500), (Troop(Arena, 1), Arena.HeroOf(2)!.SoldierT, Arena.HeroOf(2)!.SoldierCount));
    }
}
