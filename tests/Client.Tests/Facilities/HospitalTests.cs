/*
 * Covers the hospital panel: which wounded are chosen, what their cure costs and how long it
 * lasts. Wound places soldiers on the server, the panel is opened afterwards so that it lists
 * them, and Count tells how many are wounded or healing once a button has done its work. The last
 * story sends requests without the panel, to hear the server's own refusals.
 */
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Client.Tests;

/// <summary>Choosing the wounded, and their cure.</summary>
public sealed class HospitalTests : FacilityRun
{
    const string Rows = "LeftPanel/HurtListTrans/Mask/Content", Needs = "RightPanel/NeedCure", Price = "RightPanel/HealNowBtn/Cost";
    const string TimeLeft = "RightPanel/NowHealing/Slider/Time";

    void Wound(int kind, int tier, int count) => server.Game.Do(game => game.Army.Add(lord, kind, tier, SoldierState.Wounded, count));
    int Count(SoldierState state) => Army.In(lord, state).Sum(soldiers => soldiers.SoldierCount);

    // A militiaman takes 4 food and a second; an archer of the third tier 7 food and two seconds.
    [Theory]
    [InlineData(80, 50, 100, 1f, "100/100", "20/50", "460", "00:02:00")]
    [InlineData(80, 50, 60, 1f, "60/60", "0/50", "240", "00:01:00")]
    [InlineData(0, 1, 100, 1f, "1/100", "1/1", "7", "00:00:05")]
    [InlineData(0, 1, 0, 1f, "0/0", "0/1", "0", "00:00:00")]
    [InlineData(99, 1, 200, 0.8f, "100/200", "1/1", "403", "00:01:21")]
    [InlineData(98, 1, 200, 0.8f, "99/200", "1/1", "399", "00:01:20")]
    public void Cost_capacity_and_time_of_a_cure(int militia, int archers, int beds, float factor, string chosen, string lastRow, string food, string time)
    {
        // Beds go to the militia first: of 100, 80 are theirs and 20 the archers', which makes 320
        // + 140 = 460 food and 80 + 40 seconds. A lone archer's two seconds are raised to five,
        // but no patients take no time. With the factor 0.8, 101 seconds become 80.8 and show as
        // 81, while 100 must give exactly 80.
        if (militia > 0)
            Wound(1, 1, militia);
        Wound(2, 3, archers);
        var skin = Open<HospitalPanel>();
        Push("GetCureSoldierTimeBack", 0L, beds, factor);
        Assert.Equal((chosen, lastRow, food, time),
            (Shown(skin, "RightPanel/CoutText"), Shown(skin, $"{Rows}/2_3/Count"), Shown(skin, $"{Needs}/ResGrid/Food/Count"), Shown(skin, $"{Needs}/HealingBtn/Time")));
    }

    [Fact]
    public void The_rich_lord_speeds_up_a_cure_starts_the_next_and_pays_what_the_buttons_say()
    {
        EnterAs("Bea", rich: true);
        Open<HospitalPanel>();
        HospitalPanel.instance!.Close();
        var skin = Open<HospitalPanel>();
        var bar = skin.Need<Image>("RightPanel/NowHealing/Slider");
        float filled = bar.Fill;
        Pass(10);
        Assert.EndsWith("00:07:50", Shown(skin, TimeLeft));
        Assert.True(bar.Fill > filled);

        Press(skin, "RightPanel/NowHealing/SpeedUpBtn");
        // This speed-up takes off five minutes: 7:50 less 5:00 and the second that passes is 2:49.
        // Another one exceeds what is left, so the cure ends and the window for speed-ups closes
        // by itself.
        GameMgr.Ask("CSLogic_AddSpeedCure", SpeedUps.ForAll + 1, 1);
        RoundTrip();
        Pass(1);
        Assert.EndsWith("00:02:49", Shown(skin, TimeLeft));
        GameMgr.Ask("CSLogic_AddSpeedCure", SpeedUps.ForAll + 1, 1);
        RoundTrip();
        Assert.Equal((null, "0"), (AddSpeedPanel.instance, Shown(skin, Price)));

        skin.Need<Slider>($"{Rows}/1_1/Slider").Value = 101;
        Ask("CSLogic_GetCureSoldierTime");
        // The expected balances are worked out before the press, since the price on the button
        // changes once the cure is bought.
        var (rubies, food) = (lord.Rubine - int.Parse(Shown(skin, Price)), lord.Food - 101 * Made.SoldierInfoDic["1_1"].Cure_food);
        Press(skin, "RightPanel/HealNowBtn");
        if (Question is not null)
            Answer(yes: true);
        RoundTrip();
        Assert.Equal((rubies, food, "0/49"), (lord.Rubine, lord.Food, Shown(skin, $"{Rows}/1_1/Count")));

        Press(skin, "RightPanel/CureAllBtn");
        var (time, beds) = (Shown(skin, $"{Needs}/HealingBtn/Time"), Hospital.FreeBeds(lord));
        Press(skin, $"{Needs}/HealingBtn");
        Assert.Equal((null, 0, 1399, beds), (HospitalPanel.instance, Count(SoldierState.Wounded), Count(SoldierState.Healing), Hospital.FreeBeds(lord)));
        Assert.EndsWith(time, Shown(Open<HospitalPanel>(), TimeLeft));
        // Even at a militiaman's one second each, 1,399 soldiers would need 1,399 seconds.
        Assert.InRange(lord.WorkAt(CityWork.Hospital)!.Seconds, 1, 1398);       // his sciences shorten it
    }

    [Fact]
    public void A_lack_of_food_leads_to_the_packs_and_back_and_the_cure_ends_with_an_empty_hospital()
    {
        isOneSided = true;
        const int foodPack = 1019;
        Wound(1, 1, 10);
        server.Game.Do(_ => Props.Change(lord, foodPack, 1));
        // Leaves 39 food, one less than the 40 that ten militiamen need.
        server.Game.Do(game => game.Treasury.Take(lord, new(lord.Food - 39, 0, 0)));
        var skin = Open<HospitalPanel>();
        Assert.StartsWith("<color", Shown(skin, $"{Needs}/ResGrid/Food/Count"));
        Press(skin, $"{Needs}/HealingBtn");
        Press(UseResTipPanel.instance!.skin, "YesBtn");
        Press(UseResPanel.instance!.skin, $"PropList/Viewport/Content/{foodPack}/UseBtn");

        // Fetches the skin again rather than trusting the one from before the detour through the
        // packs.
        skin = HospitalPanel.instance!.skin;
        Assert.Equal("40", Shown(skin, $"{Needs}/ResGrid/Food/Count"));
        Press(skin, $"{Needs}/HealingBtn");
        skin = Open<HospitalPanel>();
        Pass(11);
        RoundTrip();
        Assert.Equal((true, false, 0), (skin.Need("LeftPanel/LockText").Active, skin.Need("RightPanel/HealNowBtn").Active, Count(SoldierState.Healing)));
    }

    [Fact]
    public void The_server_says_why_it_refuses()
    {
        const string cure = "CSLogic_CureSoldier";
        Wound(1, 1, 1600);
        // The first number says how many groups follow, each with kind, tier and count. With 1,600
        // wounded, 1,501 is too many for the beds but not for the wounded.
        Refused("{请先选择士兵数量}", cure, 0);
        Refused("{伤兵容量}: 1,500", cure, 1, 1, 1, 1501);
        Refused("{没有这么多伤兵}", cure, 1, 2, 1, 1);
        // Ten men take ten seconds, long enough to be still in bed after the six that Refused
        // waits before it asks.
        GameMgr.Ask(cure, 1, 1, 1, 10);
        Refused("{医院正在治疗其他伤兵}", "CSLogic_CureNow", 1, 1, 1, 10);
        Assert.Equal(10, Count(SoldierState.Healing));
    }
}
