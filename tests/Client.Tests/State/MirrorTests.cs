using System.Text.Json;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>What the client knows and shows is what the server keeps. A feature adds what it sends to the pairs below.</summary>
public sealed class MirrorTests() : CityRun(rich: true)
{
    static string Hud(string path) => Shown(MainPanel.instance!.skin, path);
    static string Count(long count) => Function.Instance.GetTramsWorld(Function.ConverToW(count));

    IEnumerable<(string What, object Server, object Client)> Pairs() =>
    [
        ("who they are", (lord.Id, lord.Name, lord.Region, lord.HeadPicture, lord.HeadFrame), (Me.UserId, Me.PlayerName, Me.Regional, Me.HeadImgNum, Me.HeadBoxNum)),
        ("the union", (server.Game.Unions.Of(lord)!.Id, server.Game.Unions.NameOf(lord.Id)), (Me.UnionId, Me.UnionName)),
        ("what may ask for help", lord.Buildings.Select(b => Server.Helps.Flag(b.Help)), Me.BuildList.Select(b => b.CanHelp)),
        ("skins", (lord.HallSkin, lord.WallSkin), (Me.MainCityFacade, Me.CityWallFacade)),
        ("resources", (lord.Food, lord.Wood, lord.Stone, lord.Iron), (Me.FoodCount, Me.WoodCount, Me.StoneCount, Me.IronCount)),
        ("gold and rubies", (lord.Gold, lord.Rubine), (Me.Gold, Me.Rubine)),
        ("fame", (lord.Prosperity, lord.Power, lord.Culture), (Me.BoomValue, Me.TroopPower, Me.CultureValue)),
        ("prestige", (lord.VipLevel, lord.VipExperience, Server.Lord.VipNeed(lord), lord.MaxHeroes), (Me.VIPLv, Me.VIPExp, Me.VIPUpExp, Me.MaxHeroCount)),
        ("stamina and skill experience", (lord.Stamina, Server.Lord.MostStamina, lord.SkillExperience), (Me.Vit, Me.MaxVit, Me.SkillExp)),
        ("buildings", lord.Buildings.Select(b => (b.Id, b.Type, b.Level, b.Place, b.UpgradeSeconds, b.UpgradeEnd is not null)),
            Me.BuildList.Select(b => (b.BulidId, (int)b.BulidType, b.BulidLv, b.Post, b.AllTime, b.UpReMainTime > 0))),
        ("decorations", lord.Decorations, Me.DecBuildList),
        ("the idle smithy", lord.SmithyIsIdle ? 1 : 0, Me.HasIdleMake),
        ("the bag", lord.Props, Me.PropList),
        ("heroes", lord.Heroes.OrderBy(hero => hero.HeroId), Me.HeroList.OrderBy(hero => hero.HeroId)),
        ("troops", Enumerable.Range(1, lord.TroopCount).Select(troop => (troop, (int)Server.Troops.StateOf(lord, troop), lord.OutingOf(troop)?.Carried ?? 0)),
            Me.TroopsList.Select(troop => (troop.TroopsNum, troop.TroopsState, troop.CarryObjList.Sum(goods => goods.ObjCount)))),
        ("books", lord.Skills, Me.StoreSkillList),
        ("idle scouts and seats", (server.Game.Scouts.IsIdle(lord), server.Game.Library.IsIdle(lord)), (Me.HasIdlePatrol, Me.HasIdlePos)),
        ("soldiers", lord.Soldiers, Me.StoreSoldierList),
        ("sciences", lord.Sciences.Select(science => (science.Num, science.Lv)), Me.ScienceList.Select(science => (science.Num, science.Lv))),
        ("mails", lord.Mails.Select(mail => mail.Id).Order(), Me.MyMailList.Select(mail => mail.MailId).Order()),
        ("the HUD's resources", (Count(lord.Food), Count(lord.Wood), Count(lord.Stone), Count(lord.Iron)), (Stock("Food"), Stock("Wood"), Stock("Stone"), Stock("Iron"))),
        ("the HUD's gold and rubies", (Count(lord.Gold), $"{lord.Rubine:N0}"), (Stock("Gold"), Stock("Rubine"))),
        ("the HUD's fame", ($"{lord.Prosperity:N0}", $"{lord.Culture:N0}"), (Hud("HeadTran/BoomText"), Hud("HeadTran/CultureText"))),
    ];

    static string Stock(string kind) => Hud($"ResourceTran/{kind}Icon/{kind}Text");

    void AssertAlike()
    {
        server.Game.Tick();
        RoundTrip();
        var everything = new JsonSerializerOptions { IncludeFields = true };
        server.Game.Do(_ =>
        {
            var unlike = from pair in Pairs()
                         let kept = JsonSerializer.Serialize(pair.Server, everything)
                         let known = JsonSerializer.Serialize(pair.Client, everything)
                         where kept != known
                         select $"{pair.What}: the server has {kept}, the client {known}";
            Assert.True(!unlike.Any(), string.Join("\n", unlike));
        });
    }

    [Fact]
    public void Lists_that_come_again_keep_the_records_that_open_screens_hold()
    {
        object[] Known() =>
        [
            .. Me.HeroList, .. Me.TroopsList, .. Me.ScienceList, .. Me.PropList, .. Me.BuildList, .. Me.DecBuildList, .. Me.StoreSkillList, .. Me.StoreSoldierList,
            .. Me.MyMailList, .. Me.BattleLogList,
        ];
        var before = Known();
        habits.Add(Habit.Repeats);
        foreach (var _ in Enumerable.Range(0, 10))      // with each request one list
            GameMgr.Ask("CSLogic_GetAffairsInfo");
        RoundTrip();
        Assert.Equal(before.ToHashSet(ReferenceEqualityComparer.Instance), Known().ToHashSet(ReferenceEqualityComparer.Instance));
        AssertAlike();
    }

    [Fact]
    public void After_the_login_and_after_an_upgrade_both_ends_know_the_same()
    {
        AssertAlike();
        server.Game.Skip(TimeSpan.FromHours(2));      // the rich lord's builders are busy
        Until(() => Me.BuildList.TrueForAll(building => building.UpReMainTime == 0));

        var hall = Building(BuildTypeEnum.ShiZhengTing);
        GameMgr.Ask("CSLogic_UpBuild", hall.BulidId);
        Until(() => hall.UpReMainTime > 0);
        AssertAlike();
        Assert.InRange(hall.UpReMainTime, hall.AllTime - 30, hall.AllTime);

        int level = hall.BulidLv;
        server.Game.Skip(TimeSpan.FromSeconds(hall.AllTime));
        Until(() => hall.BulidLv > level);
        AssertAlike();
    }
}
