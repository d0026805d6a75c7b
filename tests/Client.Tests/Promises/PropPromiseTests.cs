/*
 * Uses props as a player would and compares the effect with the numbers in their descriptions. Use
 * hands the lord Count pieces, sends the request and returns the gain, so the expected value is
 * Count times what the text says. Bag props, speed-ups and hero books go that way, while equipment
 * is reckoned on heroes made just for the comparison. The last test looks through the other tables
 * for a use of the props that remain.
 */
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>Each prop of the table does what its description says, or is taken somewhere.</summary>
public sealed class PropPromiseTests : PromiseRun
{
    const int Count = 2, Minute = 60, Hour = 3600, Day = 86_400;
    const string HeroExperience = "{获得英雄经验}", Shortens = "{缩短剩余时间}";

    static IEnumerable<PropInfo> Saying(string words) => Made.PropInfoDic.Values.Where(prop => prop.des.StartsWith(words, StringComparison.Ordinal));

    /// <summary>
    /// Takes the last number, since the text of a charm names its share first and its time at the
    /// end. A 15 before the closing caption for minutes gives 15 * 60 = 900. What ends in neither
    /// minutes nor hours counts as days.
    /// </summary>
    static int SecondsIn(string text) => NumbersIn(text)[^1] * (text.EndsWith("{分钟}", StringComparison.Ordinal) ? Minute : text.EndsWith("{小时}", StringComparison.Ordinal) ? Hour : Day);

    /// <summary>By how much using some raises a value. They have to be gone afterwards.</summary>
    long Use(PropInfo prop, Func<long> value, string request, params int[] before)
    {
        // Counted before the pieces are added, so the check below shows that exactly these were
        // used up, even if the lord had some already.
        var owned = lord.CountOf(prop.id);
        Change(game =>
        {
            Props.Change(lord, prop.id, Count);
            game.Props.Enter(lord);
        });
        var gain = Gain(value, request, [.. before, prop.id, Count]);
        Assert.Equal(owned, lord.CountOf(prop.id));
        return gain;
    }

    [Fact]
    public void Each_prop_that_the_bag_uses_gives_what_it_says()
    {
        // The caption in a description picks the value to watch. Prestige adds the needs of the
        // levels already reached, because a rise in level would otherwise hide part of what was
        // gained.
        Dictionary<string, Func<long>> amounts = new()
        {
            ["{粮食}"] = () => lord.Food,
            ["{木材}"] = () => lord.Wood,
            ["{石料}"] = () => lord.Stone,
            ["{铁矿}"] = () => lord.Iron,
            ["{金币}"] = () => lord.Gold,
            ["{红宝石}"] = () => lord.Rubine,
            ["{恢复体力}"] = () => lord.Stamina,
            ["{获得技能经验}"] = () => lord.SkillExperience,
            ["{获得声望}"] = () => lord.VipExperience + Enumerable.Range(0, lord.VipLevel).Sum(level => Lord.VipNeed(new() { VipLevel = level })),
        };
        // A voucher asks first, which the tests of the bag play.
        Assert.All(Made.PropInfoDic.Values.Where(prop => prop.use_type != 0 && !Vouchers.IsVoucher(prop.id)), prop =>
        {
            long Gives(Func<long> value) => Use(prop, value, "CSLogic_UseProp");
            // Chests go by their id. Two of them bring four other props; the chest itself is left
            // out of the sum, or the two used up would lower the gain to 2.
            if (prop.id is >= Chests.First and <= Chests.Last)
                Assert.Equal(2 * Count, Gives(() => lord.Props.Where(other => other.PropId != prop.id).Sum(other => other.PropCount)));     // a pack and a speed-up each
            else if (prop.valuedes.EndsWith('%'))
                Assert.Equal(Count * SecondsIn(prop.des), Gives(() => Rules.Clock.SecondsTo(lord.Charms.Find(charm => charm.Prop == prop.id)?.End)));
            else
                Assert.Equal(Count * NumbersIn(prop.des).Single(), Gives(amounts.Single(amount => prop.des.Contains(amount.Key)).Value));
        });
    }

    [Fact]
    public void Each_speed_up_takes_its_time_off_the_work_that_it_names()
    {
        (string Name, Func<int> Start, string Request, int[] Which)[] works =
        [
            ("{建筑加速}", Build, "CSLogic_AddSpeedBuild", [UpgradedFarm.Id]),
            ("{训练加速}", Train, "CSLogic_AddSpeedRecruit", [Infantry]),
            ("{研究加速}", Research, "CSLogic_AddSpeedStudy", [Studied]),
            ("{医院加速}", Heal, "CSLogic_AddSpeedCure", []),
        ];
        // Gathers what the four works have covered, so that the end finds a speed-up whose name
        // fits none of them.
        HashSet<PropInfo> tried = [];
        foreach (var (name, start, request, which) in works)
        {
            start();
            // Has to follow the start, since it stretches the work under way. With 200 days left,
            // a speed-up can take off its full time instead of stopping at the end of the work.
            Change(game => Prolong(game.Clock.Now.AddDays(200)));
            Assert.All(Saying(Shortens).Where(prop => prop.name == name || prop.name == "{通用加速}"), prop =>
            {
                tried.Add(prop);
                // Negative, as the remaining time shrinks. Idle leaves only one work under way, so
                // either the farm has an end or the first work does.
                Assert.Equal(-Count * SecondsIn(prop.des), Use(prop, () => Rules.Clock.SecondsTo(UpgradedFarm.UpgradeEnd ?? lord.Works[0].End), request, which));
            });
        }
        Assert.Empty(Saying(Shortens).Except(tried));
    }

    /// <summary>No real work outlasts all speed-ups.</summary>
    void Prolong(DateTime end)
    {
        var seconds = (int)Rules.Clock.SecondsTo(end);
        // Exactly one entry means training, research or healing; otherwise the farm is being
        // upgraded. End and seconds are set together so that they agree.
        if (lord.Works is [var work])
            lord.Works = [new() { Place = work.Place, Science = work.Science, End = end, Seconds = seconds }];
        else
            (UpgradedFarm.UpgradeEnd, UpgradedFarm.UpgradeSeconds) = (end, seconds);
    }

    /// <summary>
    /// Looked up anew at each use. Throws if no hero is free of troops and study.
    /// </summary>
    Hero Recruit => lord.Heroes.Last(hero => hero is { TroopsNum: 0, IsStudy: 0 } && !Growth.IsSpecial(hero.HeroNum));

    [Fact]
    public void Each_book_gives_a_hero_its_experience()
    {
        Assert.NotEmpty(Saying(HeroExperience));
        // A rise in level uses up experience, so the steps of the levels passed are added: a hero
        // of level 3 counts Step(1) + Step(2) + CurrentExp. At level 1 the range is empty.
        Assert.All(Saying(HeroExperience), prop => Assert.Equal(Count * NumbersIn(prop.des).Single(),
            Use(prop, () => Recruit.CurrentExp + Enumerable.Range(1, Recruit.HeroLv - 1).Sum(Levels.Step), "CSLogic_UseHeroExpProp", Recruit.HeroId)));
    }

    [Fact]
    public void Each_piece_of_equipment_adds_the_values_that_it_shows()
    {
        // In the same order as the four values that Wearing returns, since they are compared by
        // position.
        string[] captions = ["{攻击}", "{防御}", "{破坏}", "{速度}"];
        int[] Wearing(List<int> pieces)
        {
            var hero = new Hero { HeroNum = Recruit.HeroNum, HeroLv = 1, HeroEquipList = pieces };
            Heroes.Reckon(Made, hero);
            return [hero.AD, hero.DEF, hero.DMG, hero.SP];
        }
        Assert.All(Made.EquipInfoDic.Keys, piece =>
        {
            var words = Made.PropInfoDic[piece].des;
            // Reads the first number behind each caption. A caption that is missing counts as 0,
            // so a value that a piece adds without showing it fails, too.
            var shown = captions.Select(caption => words.IndexOf(caption, StringComparison.Ordinal) is >= 0 and var at ? NumbersIn(words[at..])[0] : 0);
            Assert.Equal(shown, Wearing([piece]).Zip(Wearing([]), (with, without) => with - without));
        });
    }

    [Fact]
    public void Each_other_prop_is_taken_somewhere()
    {
        const int LastResource = 6;
        var combined = Made.smithyPropInfos.Select(recipe => recipe.needProp).OfType<Prop>().ToList();
        // Ids that some rule or table asks for or sells. The price of an activity's store counts
        // only if an activity refers to that store.
        int[] taken =
        [
            Scrolls.Prop, RoomRules.Ticket, Expedition.Coin,
            .. Made.EquipInfoDic.Keys,
            .. Made.goodsInfos.Select(goods => goods.id),
            .. Made.EquipInfoDic.Values.SelectMany(piece => piece.make_need).Concat(combined).Select(need => need.PropId),
            .. Made.activityStores.Where(offer => Made.activityInfoList.Exists(held => held.shopId == offer.id)).SelectMany(offer => offer.needProp).Select(price => price.PropId),
        ];
        var frames = Made.PropInfoDic.Values.Where(prop => prop.name.StartsWith("{头像框}", StringComparison.Ordinal));
        var others = Made.PropInfoDic.Values.Except([.. Saying(Shortens), .. Saying(HeroExperience), .. frames]);
        // What is left has no use from the bag, isn't taken and is on no hero's card. Names are
        // selected so that a failure lists the props.
        Assert.Empty(others.Where(prop => prop is { use_type: 0, id: > LastResource } && !taken.Contains(prop.id) && Rules.Heroes.OnCard(prop.id) == null).Select(prop => prop.name));
        var promised = Made.PropInfoDic.Values.Where(prop => prop.des.Contains("四份同种材料")).ToList();
        Assert.NotEmpty(promised);
        // These texts speak of four pieces of the same material, so a recipe has to ask for
        // exactly 4 of it.
        Assert.All(promised, material => Assert.Contains(combined, need => (need.PropId, need.PropCount) == (material.id, 4)));
    }
}
