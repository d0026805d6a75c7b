/*
 * Measures at the player's end whether each bonus gives the share that its own text names. Five
 * sources turn tables into promises, and the caption of a promise picks the gauge that reads its
 * value. With takes the lord's bonuses away, makes the one grant and only then reads the gauge.
 * The gain is the quotient to a plain reading without any bonus, so a gauge may be in whatever
 * unit it likes. Two further tests try a last bonus on top of many others, and match the sciences
 * without a share with the soldiers that they open.
 */
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>Whatever says that it makes something better by so many percent does so, measured at what the player gets.</summary>
public sealed class BonusPromiseTests : PromiseRun
{
    const int Town = 8, OtherTown = 4, Gems = 4006;
    /// <summary>Seconds, gold and loads are whole numbers.</summary>
    const double Rounding = 0.006;

    /// <summary>
    /// Share is a fraction, 0.05 for 5%. Caption has to be a key of Gauges, or the lookup throws.
    /// Grant runs inside a change, right after the bonuses were taken away.
    /// </summary>
    sealed record Promise(string Giver, string Caption, double Share, Action Grant);

    /// <summary>By the words that players read. Works may gain more than is said, since a share of speed takes that share off their time.</summary>
    Dictionary<string, (Func<double> Value, bool IsWork)> Gauges => new()
    {
        ["{资源产量}"] = (() => Enumerable.Range(1, 4).Sum(item => Rules.Produce.PerHour(lord, item)), false),
        ["{粮食产量}"] = (() => Rules.Produce.PerHour(lord, 1), false),
        ["{木材产量}"] = (() => Rules.Produce.PerHour(lord, 2), false),
        ["{石料产量}"] = (() => Rules.Produce.PerHour(lord, 3), false),
        ["{铁矿产量}"] = (() => Rules.Produce.PerHour(lord, 4), false),
        ["{资源上限}"] = (Stored, false),
        ["{税收额}"] = (Levied, false),
        ["{采集速度}"] = (Gathered, false),
        ["{部队负载}"] = (() => Rules.Troops.LoadOf(lord, 1), false),
        ["{行军速度}"] = (() => Rules.Troops.SpeedOf(lord, 1), false),
        ["{部队攻击}"] = (() => FightTroop.Of(Rules, lord, 1).Attack, false),
        ["{部队防御}"] = (() => FightTroop.Of(Rules, lord, 1).Defence, false),
        ["{商队载重}"] = (() => Rules.Caravans.CapacityOf(lord), false),
        ["{商队速度}"] = (Travelled, false),
        ["{卖出价格}"] = (Sold, false),
        ["{建筑速度}"] = (() => 1.0 / Build(), true),
        ["{训练速度}"] = (() => 1.0 / Train(), true),
        ["{研究速度}"] = (() => 1.0 / Research(), true),
        ["{治疗速度}"] = (() => 1.0 / Heal(), true),
    };

    double Stored()
    {
        // With no food in stock and a billion waiting, the limit of the store decides how much
        // comes in, so the gain reads as that limit.
        Change(_ => (lord.Food, lord.Produce[BuildingEffect.Food]) = (0, 1e9));
        return Gain(() => lord.Food, "CSLogic_GetAffairsRes");
    }

    double Levied()
    {
        // Set anew for each reading, so that no reading depends on what an earlier levy left
        // behind.
        Change(_ => lord.TaxIsReady = true);
        return Gain(() => lord.Gold, "CSLogic_Taxation", (int)LevyAction.Collect);
    }

    /// <summary>As a share of what the city makes, which counts, too.</summary>
    double Gathered()
    {
        var (outing, point) = (new Outing { Troop = 1 }, ResourcePoints.All.First());
        // Begin writes the speed into the outing, so it has to run before the speed is read.
        Change(game => game.ResourcePoints.Begin(lord, outing, point, game.Clock.Now));
        return outing.Speed / Rules.Produce.PerHour(lord, point.FBType);
    }

    double Travelled()
    {
        // A fresh caravan each time, so no journey of an earlier reading stands in the way. The
        // request gives it the journey whose speed is read.
        Change(_ => lord.Caravans[0] = new() { Number = 1, City = Town });
        Ask("CSLogic_WorldMove", 1, OtherTown);
        return lord.Caravans[0].Journey!.Speed;
    }

    double Sold()
    {
        // The goods are laid in anew for each reading, and the gold that the request brings is the
        // price.
        Change(_ => lord.Caravans[0] = new() { Number = 1, City = Town, Goods = [new(Gems, 1)] });
        return Gain(() => lord.Gold, "CSLogic_SellTradeObj", 1, 1, Gems, 1);
    }

    /// <summary>"Higher attack" is attack.</summary>
    static string CaptionIn(string text) => text[..(text.IndexOf('}') + 1)].Replace("提高", "");

    /// <summary>
    /// Only the highest level of a science is tried, and its own value is the whole share, not a
    /// step on top of lower levels. Sciences that open a soldier have no gauge, and the last test
    /// takes them.
    /// </summary>
    IEnumerable<Promise> Sciences() =>
        from top in Made.ScienceInfoList.GroupBy(level => level.Num, (_, levels) => levels.MaxBy(level => level.Lv)!)
        where !Made.SoldierInfoDic.Values.Any(soldier => soldier.Recruit_ScienceNum == top.Num)
        select new Promise(top.Name, CaptionIn(top.FunDes), top.FunValue, () => lord.Sciences = [new() { Num = top.Num, Lv = top.Lv }]);

    IEnumerable<Promise> UnionSciences() =>
        from top in Made.unionScienceInfos.GroupBy(level => level.Id, (_, levels) => levels.MaxBy(level => level.Lv)!)
        where top.Id is not (UnionRules.HelpSecondsScience or UnionRules.HelpsScience or UnionRules.PlacesScience)
        select new Promise(top.ScienceName, CaptionIn(top.FunName), top.FunNum, () => Union.Sciences[top.Id] = new() { Level = top.Lv });

    /// <summary>
    /// The share is read from the text: a 5 there becomes 0.05. A level is granted whole and makes
    /// one promise for each of its buffs.
    /// </summary>
    IEnumerable<Promise> Prestige() =>
        from level in Made.VipBuffDic
        from buff in level.Value
        select new Promise($"prestige {level.Key}", CaptionIn(buff.Name), NumbersIn(buff.Num)[0] / 100.0, () => lord.VipLevel = level.Key);

    /// <summary>
    /// A skin belongs to the wall or to the hall. The other place is set to 0, so that this skin
    /// alone counts.
    /// </summary>
    IEnumerable<Promise> Skins() =>
        from skin in Made.CitySkinDic.Values
        from words in skin.list_BuffStr.Where(words => words != "")
        select new Promise(skin.name, CaptionIn(words), NumbersIn(words)[0] / 100.0,
            () => (lord.HallSkin, lord.WallSkin) = CitySkinInfo.IsWall(skin.id) ? (0, skin.id) : (skin.id, 0));

    IEnumerable<Promise> Charms() =>
        from prop in Made.PropInfoDic.Values
        where prop.valuedes.EndsWith('%')
        select new Promise(prop.name, CaptionIn(prop.des), NumbersIn(prop.des)[0] / 100.0, () => Rules.Charms.Start(lord, prop.id, 1));

    [Fact]
    public void Each_science_prestige_level_skin_and_charm_gives_what_it_says()
    {
        IEnumerable<Promise>[] sources = [Sciences(), UnionSciences(), Prestige(), Skins(), Charms()];
        // An empty source would pass the loop below without having tried anything.
        Assert.All(sources, Assert.NotEmpty);
        var plain = Gauges.ToDictionary(gauge => gauge.Key, gauge => With(() => { }, gauge.Value.Value));
        Assert.All(sources.SelectMany(promises => promises), promise =>
        {
            var (value, isWork) = Gauges[promise.Caption];
            var gain = With(promise.Grant, value) / plain[promise.Caption] - 1;
            // A promise of 0.2 has to give 0.194 to 0.206. For works the gauge is one over the
            // seconds, so 0.2 off the time is a gain of 1 / 0.8 - 1 = 0.25, and up to 0.506
            // passes. That upper bound suits shares up to 0.6, where 1 / 0.4 - 1 is 2.5 times the
            // share.
            Assert.InRange(gain, promise.Share - Rounding, (isWork ? 2.5 : 1) * promise.Share + Rounding);
        });
    }

    double With(Action grant, Func<double> value)
    {
        // The reading stays outside this change, since many gauges make changes and requests of
        // their own. The grant remains until the next call clears it.
        Change(_ =>
        {
            LoseBonuses();
            grant();
        });
        return value();
    }

    [Fact]
    public void The_last_bonus_of_a_lord_who_has_all_others_still_shortens_the_work()
    {
        const int TrainingCharm = 1509, BestTrainingCharm = 1510, ScholarsHall = 3;
        void HaveAll(Action more)
        {
            lord.Buildings.ForEach(building => building.Level = 25);
            // The number of rows is taken as the highest level, which holds as long as levels
            // count up from 1 without gaps.
            lord.Sciences = [.. Made.ScienceInfoList.GroupBy(level => level.Num, (number, levels) => new Science { Num = number, Lv = levels.Count() })];
            lord.VipLevel = Made.MaxVip - 1;
            Rules.Charms.Start(lord, BestTrainingCharm, 1);
            more();
        }
        double Seconds(Func<int> work, Action more) => With(() => HaveAll(more), () => work());

        // Strictly less: equal seconds would mean that the last bonus is lost once the others are
        // there.
        Assert.True(Seconds(Train, () => Rules.Charms.Start(lord, TrainingCharm, 1)) < Seconds(Train, () => { }));
        Assert.True(Seconds(Research, () => lord.HallSkin = ScholarsHall) < Seconds(Research, () => { }));
    }

    [Fact]
    public void Each_science_of_a_new_soldier_opens_the_one_that_it_is_named_after()
    {
        // A FunValue of 0 marks a science that promises no share. Exactly one soldier may name it,
        // so none or two fail as well.
        Assert.All(Made.ScienceInfoList.Where(science => science.FunValue == 0), science =>
            Assert.Equal(science.Name, Assert.Single(Made.SoldierInfoDic.Values, soldier => soldier.Recruit_ScienceNum == science.Num).name));
    }
}
