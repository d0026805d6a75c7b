/*
 * Plays the expedition, its shop and ranking, and the challenge of the lords through their panels,
 * and compares what the panels show with the server's lord. The constructor leads each test to the
 * world map with all troops at home. From there Press taps buttons and waits for the replies,
 * while Ask sends a request without its button, to show that the server keeps the rules too. Win
 * plays an open fight to its victory and closes the result.
 */
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>The expedition and the lords, from the world map on, with the real server.</summary>
public sealed class TrialTests : WorldRun
{
    static ExpeditionPanel Road => ExpeditionPanel.instance!;
    static ExpeditionShopPanel Shop => ExpeditionShopPanel.instance!;
    static ChallengeFLPanel Lords => ChallengeFLPanel.instance!;

    public TrialTests() : base(rich: true)
    {
        Pass(1);
        server.Game.Skip(TimeSpan.FromDays(1));     // all troops are home
        RoundTrip();
        OpenMap();
    }

    /// <summary>
    /// Time passes before the tap; afterwards the replies are fetched and one more frame is run, so
    /// that callers can look at the panels at once.
    /// </summary>
    protected override void Press(Node node)
    {
        Pass(1);
        Tap(node);
        RoundTrip();
        stage.Advance();
    }

    void Press(PanelBase panel, string path) => Press(panel.skin.Need(path));

    /// <summary>
    /// Needs a fight that has been started, and returns only after a victory. Each turn lets a
    /// second pass and fetches what the server says, until the result panel is there; a fight that
    /// outlasts the map's own time fails the test.
    /// </summary>
    void Win()
    {
        for (int second = 0; FightRetPanel.instance is null; second++)
        {
            Assert.True(second <= Server.SmallMap.Seconds, "the fight never ended");
            // Orders are given anew each second, because the first enemy may have changed. Only
            // standing or afield troops get one.
            if (PFightPanel.instance is { } map && map.allTroops.Values.FirstOrDefault(other => other.IsEnemy) is { } enemy)
                foreach (var troop in map.myTroops.Where(troop => troop.TroopState is TroopState.Standing or TroopState.Afield))
                    map.RequestTrack(troop.TroopNum, enemy.moveKey);
            Pass(1);
            RoundTrip();
        }
        Assert.Equal(1, FightRetPanel.instance.FightRet);
        FightRetPanel.instance.Close();
        Pass(1);
    }

    static string CoinsFor(string reward) => Shown(ExpeditionStarPanel.instance!.skin, $"BG/Info/Reward/{reward}/Prop/Scroll View/Viewport/Content/{Expedition.Coin}/Count");

    /// <summary>
    /// Can be played again: the panel must show 120 coins for the first victory and 21 for the
    /// sweep each time, even when the first award has been paid.
    /// </summary>
    void PlayFirstStage()
    {
        Press(Road.levelList[0].transform);
        Assert.Equal(("120", "21"), (CoinsFor("FirstAward"), CoinsFor("SweepAward")));
        Press(ExpeditionStarPanel.instance!, "BG/Info/StartBtn");
        Assert.Null(ExpeditionStarPanel.instance);
        Win();
    }

    [Fact]
    public void A_victory_opens_the_next_stage_and_pays_once_and_the_sweep_pays_once_a_day()
    {
        server.Game.Do(_ => lord.StageStars = []);
        Press(Map.TanSuoBtn!);
        int before = Road.Coins;
        // The second stage is closed while the first has no star: a tap opens no panel, and the
        // request sent without it opens no fight.
        Press(Road.levelList[1].transform);
        Assert.Null(ExpeditionStarPanel.instance);
        Ask("CSLogic_PFTryFight", 2, 1, 1);
        Assert.Null(PFightPanel.instance);

        PlayFirstStage();
        var asked = new List<string>();
        const int best = 4;     // no fight gives as many
        // The stars are raised to 4 between the two fights, so the second victory brings fewer,
        // and the check below shows that it doesn't lower them.
        server.Game.Do(game =>
        {
            game.Requests.Heard += asked.Add;
            lord.StageStars[0] = best;
        });
        PlayFirstStage();
        Assert.Contains("CSLogic_GetExpeditionInfo", asked);        // a server needn't tell it by itself
        Assert.Equal(best, lord.StageStars[0]);
        Assert.Equal((best, false, true, false), (Road.levelList[0].star, Road.levelList[0].isFirst, Road.levelList[1].canPlay, Road.levelList[2].canPlay));
        // Two victories have paid 120 only once.
        Assert.Equal(before + 120, Road.Coins);

        var sweep = Road.skin.Need<Button>("ChatTran/Btns/SweepBtn");
        Press(sweep.Node);
        Ask("CSLogic_GetSweepProp");
        // 120 for the victory and 21 for one sweep make 141; the second request on the same day
        // has added nothing.
        Assert.Equal((before + 141, false), (Road.Coins, sweep.Interactable));
        Skip(TimeSpan.FromDays(1));
        Assert.True(sweep.Interactable);
    }

    [Fact]
    public void The_shop_sells_what_it_has_for_coins_that_are_there_and_only_asked_for_refreshes_cost()
    {
        Press(Map.TanSuoBtn!);
        Press(Road, "ChatTran/Btns/ShopBtn");
        var (coins, rubies, refresh) = (Road.Coins, lord.Rubine, Shop.skin.Need<Button>("BG/Right/RefreshBtn"));
        Press(refresh.Node);
        // The press before has used the free refresh, and this request with 1 takes no rubies
        // either.
        Ask("CSLogic_GetERefreshProp", 1);
        Assert.Equal(rubies, lord.Rubine);
        for (int i = 0; i < 3; i++)
            Press(refresh.Node);
        Ask("CSLogic_GetERefreshProp", 0);
        // Three paid refreshes have cost 300 rubies together. The button is then off, and the
        // request with 0 sent after them costs nothing more.
        Assert.Equal((rubies - 300, false), (lord.Rubine, refresh.Interactable));

        var (order, chest) = (Shop.equips[0], Shop.equips[1]);
        int owned = lord.CountOf(order.propId);
        Press(order.selfTrans.Need("BuyBtn"));
        Ask("CSLogic_GetEProp", order.propId, order.type);
        // Pressed once and asked for once more, but only one piece is handed over and paid for,
        // since none is left after the first.
        Assert.Equal((owned + 1, coins - order.price, 0), (lord.CountOf(order.propId), Road.Coins, order.count));

        // With no coins left the chest can't be bought, so its count stays at 2.
        server.Game.Do(_ => Props.Change(lord, Expedition.Coin, -Road.Coins));
        Ask("CSLogic_GetEProp", chest.propId, chest.type);
        Assert.Equal(2, chest.count);

        Restart();
        // One free and three paid refreshes make 4; these and the sold-out first offer must
        // outlast the restart.
        Assert.Equal((4, 0), (lord.CoinShop!.Refreshes, lord.CoinShop.Fixed[0].Left));
    }

    [Fact]
    public void A_second_ranking_replaces_the_first_and_the_own_line_stands_apart()
    {
        server.Game.Do(_ => lord.StageStars = [.. Enumerable.Repeat(3, Expedition.Stages)]);
        Press(Map.TanSuoBtn!);
        Press(Road, "ChatTran/Btns/RankBtn");
        // The button has already fetched the ranking. If this second list were added to the first,
        // there would be more than 49 rows.
        Ask("CSLogic_GetERankList");
        var window = ExpeditionRankingPanel.instance!.skin.Need("BG");
        var rows = window.Need("Scroll View/Viewport/Content").Children.Where(row => row.Active).ToList();
        Assert.Equal(("1", 49, 2), (Shown(window, "SelfInfo/RankText"), rows.Count, rows.Count(row => row.Need("Honor").Active)));
    }

    [Fact]
    public void The_fourth_town_of_an_area_unlocks_its_city()
    {
        isOneSided = true;
        // Towns 4, 5 and 6 are beaten, so number 3 is the last that area 1 needs before city 1
        // opens.
        server.Game.Do(_ => lord.BeatenWarlords = [4, 5, 6]);
        Press(Map.ChanllegeBtn!);
        Assert.Equal(31, Lords.lordInfos.Where(info => info.CityTrans is not null).DistinctBy(info => info.HeroNum).Count());
        Press(Lords, "List/BigCity/1");
        // A locked city can be looked at, but its page has no bottom part with the start button.
        Assert.False(Lords.infoPage.Need("Bottom").Active);
        Ask("CSLogic_LordStartFight", 2, 1, 1);
        Assert.Null(PFightPanel.instance);
        Press(Lords, "InfoPage/Info/Main/StoryToggle");
        Assert.True(Lords.infoPage.Need("Info/Main/Story").Active);
        Press(Lords, "InfoPage/CloseBtn");

        Press(Lords, "List/Area1/3");
        Assert.Equal("固若金汤", Shown(Lords.infoPage, "Left/Status/Text"));
        // The story was opened on the city's page and must not stay open on the next one.
        Assert.False(Lords.infoPage.Need("Info/Main/Story").Active);
        Press(Lords, "InfoPage/Bottom/StartBtn");
        Win();
        Assert.Equal((true, "ChallengeFLPanel/UnLock"), (Lords.skin.Need("List/Area1/3/Kill").Active, Lords.skin.Need<Image>("List/BigCity/1/Lock").Sprite));
        // A beaten lord can't be fought again.
        Ask("CSLogic_LordStartFight", 3, 1, 1);
        Assert.Null(PFightPanel.instance);

        // The next page knows what the fight has left of the troops.
        Player.Instance.TroopsList[0].TroopsState = TroopState.Marching;
        Press(Lords, "List/BigCity/1");
        Assert.True(Lords.infoPage.Need("Bottom").Active);
        Assert.DoesNotContain(1, PlayerHeroGroup.Chosen(Lords));
    }
}
