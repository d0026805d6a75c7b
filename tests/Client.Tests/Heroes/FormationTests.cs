/*
 * Drags hero cards between the row and the three places of a troop and compares what is shown with
 * what the server was asked. Grab presses and moves, LetGo releases, Carry does both, and Place
 * also waits for the answer. Tests about late answers set game.HoldsReplies and use Carry, so that
 * several moves are made on a picture that is out of date, until RoundTrip lets the answers in.
 * The helpers look the cards up at each call, because an answer may redraw them.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The hero panel of a new lord, whose heroes have the ids 1 to 3, and of a rich one, who has 1 to 9 in three troops.</summary>
public class FormationTests() : CityRun(rich: false)
{
    static HeroPanel Panel => HeroPanel.instance!;
    static Node Row => Panel.CardList.Need("List/Content");
    static Node Slot(int place) => Panel.FormationPage.Need($"Card{place}");
    /// <summary>
    /// The places are searched before the row, so a hero who stands in one is grabbed there and not
    /// by a card in the row.
    /// </summary>
    static Node CardOf(int id) => Panel.FormationPage.GetAll<Drag>().Select(drag => drag.Node).FirstOrDefault(card => card.Name == $"{id}") ?? Row.Need($"{id}");
    static Hero HeroOf(int id) => Function.Instance.GetHero(id)!;
    /// <summary>The ids in the three places, 0 for an empty one.</summary>
    static string Places => string.Join(' ', Enumerable.Range(1, 3).Select(place => Drop_CardTroops.HeroIn(Slot(place))));
    /// <summary>
    /// Hidden cards are left out, and the order is that of the row, so an index into this list is a
    /// position among the visible cards.
    /// </summary>
    static int[] Offered => [.. Row.Children.Where(card => card.Active).Select(CloneObj.IdOf)];
    static bool IsFloating => Panel.skin.Children.Any(child => child.Name.EndsWith("(Clone)"));

    void OpenRow(bool rich = false)
    {
        if (rich)
        {
            EnterAs("Rich", rich: true);
            server.Game.Skip(TimeSpan.FromDays(1));     // all troops are home by then
            RoundTrip();
            Pass(5);        // the tips of the new day float away
        }
        Panels.OpenPanel<HeroPanel>();
        Tap(Panel.LeftPage.Need("FormationBtn"));
        Tap(Panel.AttributeInfo.Need("ConfigBtn/ConfigureBtn"));
    }

    /// <summary>Presses a card and moves on, first by a small step.</summary>
    void Grab(Node card, Vector2 step, Vector2 to)
    {
        // The direction of the first step matters, as the row takes a sideways way for scrolling.
        // A step along the vertical lifts the card.
        stage.Advance();
        stage.Press(card.ToScreen(default));
        stage.Move(card.ToScreen(default) + step);
        stage.Move(to);
        stage.Advance();
    }

    void LetGo()
    {
        stage.Release();
        stage.Advance();
    }

    void Carry(int id, Node onto)
    {
        Grab(CardOf(id), new(0, 20), onto.ToScreen(default));
        LetGo();
    }

    void Place(int id, int place)
    {
        Carry(id, Slot(place));
        RoundTrip();
    }

    [Fact]
    public void A_new_lord_places_three_heroes_and_finds_them_after_a_restart()
    {
        OpenRow();
        Place(3, 1);
        Place(1, 2);
        // Two heroes give no bonus yet ("无"). It appears with the third.
        Assert.Equal("无", Shown(Panel.AttributeInfo, "EffectObj/RaceEffect/Content"));
        Place(2, 3);
        Assert.Equal("攻击 +3%", Shown(Panel.AttributeInfo, "EffectObj/RaceEffect/Content"));
        Assert.Empty(Offered);
        Assert.All(Panel.HeroContent.Children, card => Assert.True(card.Need("Troop").Active));

        // After the restart the places can only come from what the server has stored.
        Restart();
        OpenRow();
        Assert.Equal("3 1 2", Places);
    }

    /// <summary>Hero 1 leaves the first place for the row or for another place, and before the answer comes hero 3 or 2 is carried there.</summary>
    [Theory]
    [InlineData(0, 3, "3 2 0")]
    [InlineData(3, 3, "3 2 1")]
    [InlineData(3, 2, "2 0 1")]
    public void Quick_hands_fill_a_place_that_they_have_just_emptied(int onto, int next, string places)
    {
        OpenRow();
        Place(1, 1);
        Place(2, 2);
        // Until the round trip, place 1 still shows hero 1 although he has been sent away. In the
        // last case he goes to place 3 and hero 2 to place 1, which gives 2 0 1. The empty Tips
        // prove that no request was refused.
        game.HoldsReplies = true;
        Carry(1, onto == 0 ? Panel.CardList : Slot(onto));
        Carry(next, Slot(1));
        RoundTrip();
        Assert.Equal(places, Places);
        Assert.Empty(Tips);
    }

    [Fact]
    public void Who_carries_a_hero_out_twice_before_the_answer_is_told_nothing()
    {
        OpenRow();
        Place(1, 1);
        game.HoldsReplies = true;
        Carry(1, Panel.CardList);
        // The card is still on show because the first answer is held back. The second removal
        // finds him gone already, and that must not become a message to the player.
        Carry(1, Panel.CardList);
        RoundTrip();
        Assert.Equal("0 0 0", Places);
        Assert.Empty(Tips);
    }

    /// <summary>Heroes 1 and 2 stand in the first two places. Onto 0 is onto the row.</summary>
    [Theory]
    [InlineData(3, 3, "TroopsAddHero", "1 2 3")]
    [InlineData(3, 1, "ReplaceHero", "3 2 0")]
    [InlineData(1, 3, "HeroChangePos", "0 2 1")]
    [InlineData(1, 2, "HeroExchangePOS", "2 1 0")]
    [InlineData(1, 1, "HeroExchangePOS", "1 2 0")]
    [InlineData(2, 0, "TroopsRemoveHero", "1 0 0")]
    [InlineData(3, 0, "", "1 2 0")]
    public void A_drop_asks_and_the_answer_redraws(int hero, int onto, string request, string places)
    {
        OpenRow();
        Place(1, 1);
        Place(2, 2);
        string asked = "";
        // Names are joined without a gap, so a second request for one drop would spoil the
        // comparison. The periodic question isn't counted.
        server.Game.Do(game => game.Requests.Heard += name => asked += name.StartsWith("CSLogic_") && name != MsgDistribution.Question ? name["CSLogic_".Length..] : "");

        game.HoldsReplies = true;
        Carry(hero, onto == 0 ? Panel.CardList : Slot(onto));
        // Before the answer nothing has changed but the hand: the client redraws from the server's
        // word, not from the drop.
        Assert.Equal(("1 2 0", false), (Places, IsFloating));
        RoundTrip();
        Assert.Equal((request, places), (asked, Places));
        // Whoever isn't in a place must be in the row. The text search works because the ids have
        // one digit.
        Assert.Equal(Enumerable.Range(1, 3).Where(id => !places.Contains($"{id}")), Offered.Order());
    }

    /// <summary>
    /// Hero 1 already stands in place 1. Adding 2 sends both, dropping 2 on him leaves 2 alone, and
    /// moving 1 to place 2 must not list him twice.
    /// </summary>
    [Theory]
    [InlineData(2, 3, "1_2")]
    [InlineData(2, 1, "2")]
    [InlineData(1, 2, "1")]
    public void The_wall_is_sent_whole_with_each_hero_once(int hero, int onto, string wall)
    {
        string sent = "";
        // The server's own handler is taken out first, and the new one merely keeps the text it
        // was sent.
        server.Game.Do(game => game.Requests.Forget("CSLogic_SetWallHero"));
        server.Game.Do(game => game.Requests.On("CSLogic_SetWallHero", (_, request) => sent = request.GetString()));
        OpenRow();
        Place(1, 1);
        // Set after hero 1 has been placed in the ordinary way, so that only the next drop goes to
        // the wall.
        Slot(onto).Need<Drop_CardTroops>("").PageVal = 3;
        Place(hero, onto);
        Assert.Equal(wall, sent);
    }

    /// <summary>
    /// Degrees count from the vertical. Up to 60 to either side of it, upwards or downwards, the
    /// card is lifted; between 60 and 120 a long row scrolls. A short row has nothing to scroll, so
    /// even 90 lifts.
    /// </summary>
    [Theory]
    [InlineData(0, true, true)]
    [InlineData(60, true, true)]
    [InlineData(61, true, false)]
    [InlineData(-119, true, false)]
    [InlineData(-121, true, true)]
    [InlineData(90, false, true)]
    public void The_way_from_the_press_decides_between_lifting_and_scrolling(float degrees, bool longRow, bool lifts)
    {
        OpenRow(rich: longRow);
        var (hero, commander) = (Offered[1], Drop_CardTroops.HeroIn(Slot(1)));
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        var (from, way) = (CardOf(hero).ToScreen(default), new Vector2(sin, cos) * 30);
        stage.Press(from);
        // This step makes the next one misleading. At 60 degrees the way is (26, 15) and the step
        // (0, 3.75), so the last move alone points to about 67 degrees and would scroll. At 61 it
        // points to about 54 and would lift. Just the whole way from the press gives the right
        // answer.
        stage.Move(from + new Vector2(lifts ? 0 : way.X / 4, lifts ? way.Y / 4 : 0));
        stage.Move(from + way);
        stage.Move(Slot(1).ToScreen(default));
        stage.Advance();
        Assert.Equal(lifts, IsFloating);
        LetGo();
        RoundTrip();
        Wait(2);
        Assert.Equal((lifts ? hero : commander, 0f), (Drop_CardTroops.HeroIn(Slot(1)), Row.Position.X));
        Assert.Empty(Tips);
    }

    [Fact]
    public void The_row_glides_is_caught_by_any_card_follows_the_wheel_and_comes_back_when_it_shrinks()
    {
        OpenRow(rich: true);
        var card = CardOf(Offered[5]);
        Grab(card, new(-40, 0), card.ToScreen(default) - new Vector2(200, 0));
        float letGo = Row.Position.X;
        LetGo();
        Wait(0.1f);
        // The row has followed the hand to the left and goes on by itself after the release.
        Assert.True(letGo < -100 && Row.Position.X < letGo - 50);

        // A press without a move is enough to stop the glide, and the row has to stay put for as
        // long as the card is held.
        stage.Press(CardOf(Offered[4]).ToScreen(default));
        stage.Advance();
        float caught = Row.Position.X;
        Wait(0.5f);
        Assert.Equal(caught, Row.Position.X);
        stage.Move(Vector2.Zero);
        LetGo();

        stage.Move(Panel.CardList.ToScreen(default));
        stage.Wheel(-500);
        Wait(2);
        // The end of the row is the width of its frame less its own, a negative number, and the
        // wheel must not go beyond it.
        Assert.Equal(Row.Parent!.Width - Row.Width, Row.Position.X, 1);

        Tap(Panel.AttributeInfo.Need("FiltratePage/StarGrid/Star5"));
        Tap(Panel.AttributeInfo.Need("FiltratePage/StarGrid/Star4"));
        Tap(Panel.AttributeInfo.Need("FiltratePage/RaceGrid/Orc"));
        // The filters leave two cards, which fit into the frame, so the scrolled row has to return
        // to 0.
        Wait(2);
        Assert.Equal([10, 23], Offered.Select(id => HeroOf(id).HeroNum).Order());
        Assert.Equal(0, Row.Position.X);
        // A second tap takes the filter for four stars off, and heroes of another rarity come
        // back.
        Tap(Panel.AttributeInfo.Need("FiltratePage/StarGrid/Star4"));
        Assert.Contains(Offered, id => Function.Instance.GetHeroRare(HeroOf(id).HeroNum) != 4);
    }

    [Fact]
    public void Late_answers_find_another_troop_on_show_and_a_card_in_the_air()
    {
        OpenRow(rich: true);
        var (first, second) = (Offered[0], Offered[1]);
        game.HoldsReplies = true;
        // Three requests are on their way for troop 1 (1 2 3): first replaces 1, second replaces
        // first, and 2 changes places with 3. The result is second, 3, 2.
        Carry(first, Slot(1));
        Carry(second, Slot(1));
        Carry(2, Slot(3));
        Tap(Panel.LeftPage.Need("TroopsList/Troops_2_Btn"));
        Grab(CardOf(4), new(0, -20), Panel.CardList.ToScreen(default));
        // The answers concern troop 1 while troop 2 is on show and its hero 4 is in the air. They
        // must neither redraw the wrong places nor take the card from the hand.
        RoundTrip();
        Assert.True(IsFloating);
        LetGo();
        RoundTrip();

        Assert.Equal("0 5 6", Places);
        Assert.Empty(Tips);
        Tap(Panel.LeftPage.Need("TroopsList/Troops_1_Btn"));
        Assert.Equal($"{second} 3 2", Places);
        Assert.Equal([1, 4, first], Offered.Take(3));
    }

    [Fact]
    public void A_carried_hero_who_has_lost_his_place_leaves_the_hand()
    {
        OpenRow();
        Place(1, 1);
        game.HoldsReplies = true;
        Carry(2, Slot(1));
        // Hero 1 is grabbed from a place that the server has already given to hero 2. When the
        // answer arrives his card has to vanish, and the release over place 3 must ask for
        // nothing.
        Grab(CardOf(1), new(0, 20), Slot(3).ToScreen(default));
        RoundTrip();
        Assert.False(IsFloating);
        LetGo();
        RoundTrip();
        Assert.Equal("2 0 0", Places);
        Assert.Empty(Tips);
    }

    [Fact]
    public void A_hero_who_is_taken_away_leaves_both_pages_and_the_hand()
    {
        OpenRow();
        Grab(CardOf(2), new(0, 20), Slot(1).ToScreen(default));
        // The hero is removed from the server's list as well as announced, so that both sides
        // agree when the release is followed by a round trip.
        OnServer(_ =>
        {
            lord.Heroes.RemoveAll(hero => hero.HeroId == 2);
            lord.Send("SCLogic_CostHero", 1, 2);
        });
        LetGo();
        RoundTrip();
        Assert.Equal(("0 0 0", false), (Places, IsFloating));
        Assert.Equal([1, 3], Offered);
        Assert.Equal(["1", "3"], Panel.HeroContent.Children.Select(card => card.Name));
        Assert.StartsWith("2/", Shown(Panel.TopPage, "CardNumber/CardNumberVal"));
    }

    /// <summary>
    /// At 60 degrees the card is lifted and a copy floats. At 149 there is none after the first 30
    /// pixels, yet the drop still has to arrive once, and no copy may be left behind.
    /// </summary>
    [Theory]
    [InlineData(60, 1)]
    [InlineData(149, 0)]
    public void A_card_that_is_only_lifted_floats_until_a_plain_target_gets_it(float degrees, int copies)
    {
        OpenRow();
        var (card, drops) = (CardOf(2), 0);
        card.Get<Drag>()!.Remove();
        card.Add<CradDrag>();
        Slot(1).Add<Drop>().onClick += () => drops++;
        int Copies() => Stage.Find("Canvas")!.Children.Count(child => child.Name == "2(Clone)");

        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        // The first step is zero, so the direction of the 30 pixels decides.
        Grab(card, default, card.ToScreen(default) + new Vector2(sin, cos) * 30);
        Assert.Equal(copies, Copies());
        stage.Move(Slot(1).ToScreen(default));
        LetGo();
        Assert.Equal((0, 1), (Copies(), drops));
    }

    [Fact]
    public void A_locked_troop_leads_to_the_city_hall()
    {
        OpenRow();
        Tap(Panel.LeftPage.Need("TroopsList/Troops_4_Btn"));
        // The tap on a locked troop doesn't switch to it: troop 1 stays chosen, and the city hall
        // level that is needed is shown instead.
        Assert.Equal((1, "市政厅 等级5"), (Panel.GetTroopsVal(), Shown(Panel.LeftPage, "TroopsList/UnLockInfo/Name")));
        Tap(Panel.LeftPage.Need("TroopsList/UnLockInfo/GotoBtn"));
        Assert.True(HeroPanel.instance is null && CityUpLvPanel.instance is not null);
    }

    [Fact]
    public void The_library_gets_only_a_free_hero()
    {
        // The two heroes are changed in the client alone, and the server knows nothing of it.
        isOneSided = true;
        (HeroOf(1).TroopsNum, HeroOf(2).IsStudy) = (1, 1);
        Panels.OpenPanel<HeroPanel>();
        // With this set, a tap picks a hero for the library. Those in a troop or at their studies
        // are refused with a tip, and the panel stays open until a free one is tapped.
        Panel.LibraryPanelTroop = 2;
        Tap(Panel.HeroContent.Need("1"));
        Tap(Panel.HeroContent.Need("2"));
        Assert.Equal(["该英雄已在编队中", "英雄正处于学习状态中"], Tips);
        Tap(Panel.LeftPage.Need("RaceList/OrcBtn"));
        Assert.Equal(["2", "3"], Panel.HeroContent.Children.Where(card => card.Active).Select(card => card.Name));
        Tap(Panel.HeroContent.Need("3"));
        Assert.Null(HeroPanel.instance);
    }
}
