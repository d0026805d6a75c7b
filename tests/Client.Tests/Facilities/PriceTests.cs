/*
 * Checks that a purchase takes from lord.Rubine just what the button showed, for works in the city
 * and for the shop. WaitAndPay serves the cases where a price changes with time, while Offer opens
 * the screen of one kind of work and hands back its buttons, price and costs, so that one theory
 * can run through five kinds. Other tests let a work end on the server before the client's order
 * arrives and demand that nothing is taken. State changed directly on the server reaches the
 * client by Restart or by the messages of the server's own parts.
 */
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>No button takes another price than it shows, however long the player has looked at it.</summary>
public sealed class PriceTests() : HudRun(rich: true)
{
    /// <summary>Looks at a price for a while, in which it changes, and pays it.</summary>
    void WaitAndPay(Node screen, string button, string price, int seconds)
    {
        string first = Shown(screen, price);
        Pass(seconds);
        RoundTrip();
        // Price and rubies are read together, after the last answer and right before the press, so
        // that the difference below belongs to this purchase alone.
        var (shown, rubies) = (Shown(screen, price), lord.Rubine);
        // Had the price stood still, the test would prove nothing about a stale one.
        Assert.NotEqual(first, shown);
        Press(screen, button);
        // N0 writes thousands separators as the screen does, so the two can be compared as text.
        Assert.Equal(shown, $"{rubies - lord.Rubine:N0}");
    }

    [Fact]
    public void Finishing_an_upgrade_a_research_and_a_levy()
    {
        server.Game.Do(_ => (lord.Rubine, lord.TaxIsReady, lord.LevyEnd, lord.Levies) = (9000, false, null, 0));
        // More than 600 seconds must be left, so that the upgrade is still running after the wait
        // of 500.
        var building = Player.Instance.BuildList.Find(building => building.UpReMainTime > 600)!;
        WaitAndPay(Open<CityUpLvPanel>(building), "AtOnceUpLvBtn", "AtOnceUpLvBtn/Val", 500);
        var science = Player.Instance.ScienceList.Find(science => science.UpReMainTime > 600)!;
        WaitAndPay(Open<TechInfoPanel>(science.Num), "SpeedResearchBtn", "SpeedResearchBtn/Cost", 2500);
        TechInfoPanel.instance!.Close();

        const string levy = "ResourcePage/Levy/Levy/LevyBtn";
        var affairs = Open<AffairsPanel>();
        // This press sets the levy going. The same button then carries the price of ending it,
        // which WaitAndPay watches for 400 seconds.
        Press(affairs, levy);
        WaitAndPay(affairs, levy, levy + "/Cost/Val", 400);
    }

    /// <summary>The work has ended when the order comes: the server's clock is a little ahead, or the line has stalled.</summary>
    [Theory]
    [InlineData(nameof(CityUpLvPanel), "AtOnceUpLvBtn", 1), InlineData(nameof(CityUpLvPanel), "AtOnceUpLvBtn", 9)]
    [InlineData(nameof(TechInfoPanel), "SpeedResearchBtn", 1), InlineData(nameof(TechInfoPanel), "SpeedResearchBtn", 9)]
    public void Finishing_in_the_last_seconds_does_not_buy_the_next_level(string screen, string button, int left)
    {
        EnterAs("Newt", rich: false);
        server.Game.Do(game =>
        {
            game.Buildings.Grow(lord, 4);
            lord.Buildings.Find(building => building.Type == (int)BuildTypeEnum.NongChang)!.Level = 2;
            lord.Rubine = 9000;
        });
        // The levels were written behind the client's back, so it has to log in anew to see them.
        Restart();
        const int seed = 1011;
        var farm = Building(BuildTypeEnum.NongChang);
        bool isBuilding = screen == nameof(CityUpLvPanel);
        Ask(isBuilding ? "CSLogic_UpBuild" : "CSLogic_StudyScience", isBuilding ? farm.BulidId : seed);
        var (skin, seconds) = isBuilding
            ? (Open<CityUpLvPanel>(farm), farm.UpReMainTime)
            : (Open<TechInfoPanel>(seed), Player.Instance.ScienceList.Single().UpReMainTime);
        // Brings client and server together to `left` seconds before the end.
        Pass((int)seconds - left);
        RoundTrip();
        game.HoldsReplies = true;
        // Only the server jumps, and the held answers keep the client from hearing of it. With
        // `left` at 9 it moves 10 seconds and is one past the end, while the screen still offers
        // to finish the work.
        server.Game.Skip(TimeSpan.FromSeconds(left + 1));
        Click(MiddleOf(skin.Need(button)));
        RoundTrip();
        // An order that comes too late must cost nothing; taken as an order for the next level, it
        // would lower this sum.
        Assert.Equal(9000, lord.Rubine);
    }

    /// <summary>"13,000 rubies?" stays open overnight.</summary>
    [Theory]
    [InlineData(nameof(CityUpLvPanel), "AtOnceUpLvBtn"), InlineData(nameof(TechInfoPanel), "SpeedResearchBtn")]
    public void Saying_yes_to_what_has_ended_meanwhile(string screen, string button)
    {
        const int day = 24 * 3600;
        server.Game.Do(game =>
        {
            // Upgrade and research both get a full day, so one setup serves both rows of the
            // theory, and the price is high enough to bring up the question.
            foreach (var building in lord.Buildings.Where(building => building.UpgradeEnd is not null))
                (building.UpgradeEnd, building.UpgradeSeconds) = (game.Clock.Now.AddSeconds(day), day);
            lord.Works = [new() { Place = CityWork.Academy, Science = lord.Sciences[0].Num, End = game.Clock.Now.AddSeconds(day), Seconds = day }];
            lord.Rubine = 1_000_000;
        });
        Restart();
        Press(screen == nameof(CityUpLvPanel)
            ? Open<CityUpLvPanel>(Player.Instance.BuildList.Find(building => building.UpReMainTime > 0)!)
            : Open<TechInfoPanel>(lord.Sciences[0].Num), button);
        Assert.NotNull(Question);
        Skip(day);
        // Read after the day has passed and before the answer, so that only the effect of the
        // "yes" is measured.
        int rubies = lord.Rubine;
        Answer(yes: true);
        RoundTrip();
        Assert.Equal(rubies, lord.Rubine);
    }

    [Fact]
    public void Buying_an_upgrade_that_would_take_a_part_of_a_second_more()
    {
        // Despite its name this is the number of a science; it goes into lord.Sciences below.
        const int building = 1031;
        EnterAs("Newt", rich: false);
        server.Game.Do(game =>
        {
            game.Buildings.Grow(lord, 5);
            lord.Buildings.Find(building => building.Type == (int)BuildTypeEnum.JiuGuan)!.Level = 4;
            (lord.Sciences, lord.Rubine) = ([new() { Num = building, Lv = 6 }], 9000);
        });
        Restart();
        var screen = Open<CityUpLvPanel>(Building(BuildTypeEnum.JiuGuan));
        // Fixes the border case: the screen says five minutes sharp, and client and server must
        // come to the same price even if the exact time has a fraction of a second more.
        Assert.Equal("00:05:00", Shown(screen, "UpLvBtn/Time_Val"));
        string shown = Shown(screen, "AtOnceUpLvBtn/Val");
        Press(screen, "AtOnceUpLvBtn");
        Assert.Equal(shown, $"{9000 - lord.Rubine:N0}");
    }

    [Fact]
    public void Training_when_a_charm_has_just_ended()
    {
        const int charm = 1510, infantry = 1;
        const string finish = "RightPanel/BtnList/NowCompletBtn";
        // Has to come before the charm starts, since it skips ninety days.
        BeIdleAndHaveOnlyRubies();
        OnServer(game => game.Charms.Start(lord, charm, 1));
        // Leaves the charm five seconds. The ten that WaitAndPay lets pass carry the open screen
        // over its end, and the price changes with it.
        Skip(lord.Charms.Single().Seconds - 5);
        WaitAndPay(Open<TrainPanel>(infantry), finish, finish + "/Count", 10);
    }

    [Fact]
    public void Buying_the_amount_that_is_being_typed()
    {
        var store = Open<ShopPanel>();
        Tap(store.Need("Detail/BuyNumText"));
        stage.Press(Key.SelectAll);
        stage.Type("12");
        // One frame lets the price follow the typed number. The entry is not confirmed, so the
        // purchase has to count the 12 as it stands in the field.
        stage.Advance();
        var (shown, rubies) = (Shown(store, "Detail/BuyBtn/Price/Cost"), lord.Rubine);
        Press(store, "Detail/BuyBtn");
        Assert.Equal(shown, $"{rubies - lord.Rubine:N0}");
    }

    [Fact]
    public void Buying_after_something_else_was_chosen()
    {
        // Makes sure that the rubies suffice for whatever the third item costs.
        OnServer(game => game.Treasury.Gain(lord, PropIds.Rubies, 100_000));
        var store = Open<ShopPanel>();
        string first = Shown(store, "Detail/BuyBtn/Price/Cost");
        Tap(ActiveIn(store.Need("ResPropList/Mask/Content"))[2]);
        var (shown, rubies) = (Shown(store, "Detail/BuyBtn/Price/Cost"), lord.Rubine);
        // The two items must differ in price, or paying for the first one would go unnoticed.
        Assert.NotEqual(first, shown);
        Press(store, "Detail/BuyBtn");
        Assert.Equal(shown, $"{rubies - lord.Rubine:N0}");
    }

    // ---- work in the city, for resources or at once for rubies ----

    /// <summary>Of each resource another amount, so that none is forgotten, taken once for all, or taken for another.</summary>
    [Theory]
    [InlineData("train"), InlineData("raise soldiers"), InlineData("cure"), InlineData("study"), InlineData("build")]
    public void What_is_shown_is_taken(string work)
    {
        BeIdleAndHaveOnlyRubies();
        var offer = Offer(work);
        string price = Shown(offer.Screen, offer.Price);
        Press(offer.Screen, offer.AtOnce);
        // Whether the question comes depends on the purchase, so both ways are allowed for.
        if (Question is not null)
        {
            Answer(yes: true);
            RoundTrip();
        }
        // BeIdleAndHaveOnlyRubies left exactly 1,000,000, so the difference is the price paid.
        Assert.Equal(price, $"{1_000_000 - lord.Rubine:N0}");

        OnServer(game => game.Treasury.Gain(lord, new(900_000, 900_000, 900_000, 900_000)));
        // The first purchase has changed the screen and perhaps the level, so the offer is opened
        // afresh before the same work is paid for with resources.
        offer = Offer(work);
        var (shown, before) = (offer.Costs(), Stock());
        Press(offer.Screen, offer.Button);
        var taken = before.Zip(Stock(), (had, has) => had - has).ToList();
        // The amounts taken are brought into the short form of the screen by ConverToW; both lists
        // run food, wood, stone, iron.
        Assert.Equal(shown, taken.Select(amount => Function.ConverToW(amount)));
        // Four different amounts are needed for the comparison above to notice two resources being
        // swapped.
        Assert.Equal(taken.Count, taken.Distinct().Count());
    }

    void BeIdleAndHaveOnlyRubies() => OnServer(game =>
    {
        game.Skip(TimeSpan.FromDays(90));       // whatever was under way
        (lord.Food, lord.Wood, lord.Stone, lord.Iron, lord.Rubine) = (40, 30, 20, 10, 0);
        // Starting from zero, this gain makes exactly 1,000,000, the number the tests subtract
        // from. It follows the skip, so that nothing earned in the ninety days is added.
        game.Treasury.Gain(lord, PropIds.Rubies, 1_000_000);
        game.Treasury.Gain(lord, default(Server.Cost));
    });

    void Know(int science, int level) => OnServer(game =>
    {
        // Has to come before Find, whose result is used without a check for null: the lord must
        // have the science on his list by then. The second call sends the level that was set in
        // between.
        game.Academy.SendState(lord, science);      // it may be new to them
        lord.Sciences.Find(known => known.Num == science)!.Lv = level;
        game.Academy.SendState(lord, science);
    });

    /// <summary>A science is learnt while the player looks at a price, and another time it is lost.</summary>
    [Theory]
    [InlineData("train", BuildingEffect.TrainingSpeed)]
    [InlineData("raise soldiers", BuildingEffect.TrainingSpeed)]
    [InlineData("cure", BuildingEffect.HealingSpeed)]
    [InlineData("study", BuildingEffect.ResearchSpeed)]
    [InlineData("build", BuildingEffect.BuildingSpeed)]
    public void Prices_follow_the_speed_of_works_and_a_risen_one_is_not_paid_unseen(string work, BuildingEffect speed)
    {
        // The last row with this caption is taken for the strongest, and its Lv serves below as
        // the level to learn.
        var best = Made.ScienceInfoList.Last(info => info.FunDes == Bonuses.Listed[speed].Caption);
        BeIdleAndHaveOnlyRubies();
        Know(best.Num, 1);
        var (screen, _, atOnce, price, costs) = Offer(work);
        int Price() => int.Parse(Shown(screen, price), System.Globalization.NumberStyles.AllowThousands);
        // The place of the button is kept, so that the clicks below hit the same spot whatever the
        // screen does meanwhile.
        var (dear, chosen, button) = (Price(), costs(), MiddleOf(screen.Need(atOnce)));
        Know(best.Num, best.Lv);
        Assert.True(Price() < dear);
        // Speed makes the work cheaper in rubies only; the resources, and with them the amount
        // chosen on the slider, must stay as they were.
        Assert.Equal(chosen, costs());

        // The pointer rests on the button for two seconds at the low price, and then the price
        // jumps back up just before the click.
        stage.Move(button);
        Wait(2);
        Know(best.Num, 1);
        Assert.Equal(dear, Price());
        Click(button);
        RoundTrip();
        // The click right after the rise must not buy anything. A second later the player can have
        // seen the new price, and the same click counts.
        Assert.Equal(1_000_000, lord.Rubine);
        Wait(1);
        Click(button);
        RoundTrip();
        if (Question is not null)
        {
            Answer(yes: true);
            RoundTrip();
        }
        Assert.Equal(1_000_000 - dear, lord.Rubine);
    }

    [Fact]
    public void Whoever_buys_faster_research_is_shown_what_the_next_level_takes_by_it()
    {
        BeIdleAndHaveOnlyRubies();
        // The science researched is itself the one that speeds up research, so each level bought
        // changes the price of the next. The loop reads the price anew every time.
        int science = Made.ScienceInfoList.First(info => info.FunDes == Bonuses.Listed[BuildingEffect.ResearchSpeed].Caption).Num;
        Know(science, 1);
        var detail = Open<TechInfoPanel>(science);
        for (int levels = 3; levels > 0; levels--)
        {
            var (shown, rubies) = (Shown(detail, "SpeedResearchBtn/Cost"), lord.Rubine);
            Press(detail, "SpeedResearchBtn");
            Assert.Equal(shown, $"{rubies - lord.Rubine:N0}");
        }
    }

    /// <summary>
    /// The order food, wood, stone, iron is shared with Named and Pictured; What_is_shown_is_taken
    /// compares them by position.
    /// </summary>
    long[] Stock() => [lord.Food, lord.Wood, lord.Stone, lord.Iron];

    (Node Screen, string Button, string AtOnce, string Price, Func<string[]> Costs) Offer(string work)
    {
        const int siegeEngines = 4, someScience = 1021;
        // Offer is called twice in one test, and the second call must not find the first one's
        // screen still open.
        Panels.CloseOtherPanel();
        switch (work)
        {
            case "train" or "raise soldiers":
                var barracks = Open<TrainPanel>(siegeEngines);
                Press(barracks, "RightPanel/SoldierList/T1");
                if (work == "raise soldiers")
                    Press(barracks, "LeftPanel/LevelUpBtn");
                // Comes after the choice of soldiers and of the mode, so that the amount applies
                // to the work that is offered in the end.
                barracks.Need<Slider>("RightPanel/ResAndCount/TrainCountSlider/Slider").Value = 110;
                const string buttons = "RightPanel/BtnList";
                return (barracks, $"{buttons}/TrainBtn", $"{buttons}/NowCompletBtn", $"{buttons}/NowCompletBtn/Count", () => Named(barracks.Need("RightPanel/ResAndCount/ResCost")));
            case "cure":
                // Each call adds 37 wounded of level 2, of whom 23 are chosen, so that a part and
                // not the whole is cured. The row is named after type and level, here 4_2.
                OnServer(game => game.Army.Add(lord, siegeEngines, 2, SoldierState.Wounded, 37));
                var hospital = Open<HospitalPanel>();
                hospital.Need<Slider>($"LeftPanel/HurtListTrans/Mask/Content/{siegeEngines}_2/Slider").Value = 23;
                return (hospital, "RightPanel/NeedCure/HealingBtn", "RightPanel/HealNowBtn", "RightPanel/HealNowBtn/Cost", () => Named(hospital.Need("RightPanel/NeedCure/ResGrid")));
            case "study":
                var academy = Open<TechInfoPanel>(someScience);
                return (academy, "ResearchBtn", "SpeedResearchBtn", "SpeedResearchBtn/Cost", () => Pictured(academy.Need("Requirement/RequirementList"), "Icon", "Count"));
            default:
                var yard = Building(BuildTypeEnum.FaMuChang);
                // Sets the level on the server and in the client's own building at once, so no
                // restart is needed, and a second call offers the same upgrade as the first.
                OnServer(_ => lord.Buildings.Find(building => building.Id == yard.BulidId)!.Level = yard.BulidLv = 3);
                var window = Open<CityUpLvPanel>(yard);
                return (window, "UpLvBtn", "AtOnceUpLvBtn", "AtOnceUpLvBtn/Val", () => Pictured(window.Need("Need/List"), "Img", "Val"));
        }
    }

    /// <summary>
    /// A resource that costs nothing has its node hidden and counts as "0", so that the array keeps
    /// four places.
    /// </summary>
    static string[] Named(Node costs) =>
        [.. new[] { "Food", "Wood", "Stone", "Iron" }.Select(name => costs.Need(name).Active ? Shown(costs, $"{name}/Count") : "0")];

    /// <summary>
    /// These rows carry no resource names, so each is recognised by the end of its picture's name,
    /// the number of the resource's smallest pack. A resource without a row gives "0".
    /// </summary>
    static string[] Pictured(Node rows, string picture, string number) =>
        [.. Enumerable.Range(1, 4).Select(resource => ActiveIn(rows).Find(row => row.Need<Image>(picture).Sprite!.EndsWith($"_{ResourcePacks.Smallest(resource)}")) is { } row ? Shown(row, number) : "0")];
}
