/*
 * Compares what the client holds and shows with the model of the local server that runs beside it.
 * Tells names a panel, the buttons to press on the way and a function that works out the expected
 * texts from the server's state; Alike sets a value of the client against one of the server. As
 * both take functions, an expectation is worked out after the steps listed before it. Plain
 * lambdas between the checks send requests, let time pass or change the lord, so the entries of a
 * list can't be reordered freely.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>
/// What the local server says of a lord, and what the screens then show. Each value differs from its neighbours in the message, so
/// two of them can't change places there. The order that all servers keep to stands in the other tests of this folder.
/// </summary>
public sealed class ToldTests : AnswerRun
{
    /// <summary>
    /// Searches the client's field map anew at each call, so the tests that use it go to the field
    /// and wait for a round trip first. The array lets callers take the last item with an index.
    /// </summary>
    static T[] Of<T>() => [.. FieldBuildMapMgr.instance.fbItems.OfType<T>()];

    /// <summary>
    /// Looked up at each use, so it follows changes on the server; the lord of these tests must
    /// belong to a union.
    /// </summary>
    Server.Union Union => server.Game.Unions.Of(lord)!;

    [Fact]
    public void Arena()
    {
        // The rank is the place in the ranked list plus one, so the leader at index 0 shows 1. The
        // same four lines serve the lord's own row, a rival's and the ranking page, where only the
        // path in front differs.
        string[] Standing(string place, Server.Player other) =>
        [
            $"{place}/RankText: {server.Game.ArenaLadder.Ranked().IndexOf(other) + 1}", $"{place}/ValueText: {server.Game.ArenaLadder.ScoreOf(other):N0}",
            $"{place}/HeroPower: {Server.ArenaTeam.Of(server.Game, other).Rating:N0}", $"{place}/Head/HeadBox: {other.HeadFrame}",
        ];
        // Heroes with TroopsNum 0 stand in no troop and are left out. Sorting the tuples, by
        // HeroId first, makes the comparison independent of the order in which either side lists
        // the heroes.
        static object Places(IEnumerable<Hero> team) =>
            team.Where(hero => hero.TroopsNum > 0).Select(hero => (hero.HeroId, hero.TroopsNum, hero.FightPOSNum, hero.SoldierT)).Order();
        // The panel stays open between these checks, so a path first leaves the page that the
        // previous one opened, as in "RankPage/BackBtn > LogBtn". "is var bout" matches whatever
        // it gets and only names the value inside the expression; the empty branch is there for
        // the syntax. SetDefBtn expects no text, for its press serves to open the
        // TroopsConfigPanel whose first argument the last check reads.
        Each(
            Tells<JJCPanel>("", () => Standing("MySelf", lord)),
            Tells<JJCPanel>("", () => Standing("Other1", server.Game.Lords.Find(lord.ArenaRivals[0])!)),
            Tells<JJCPanel>("RankBtn", () => [.. Standing($"{lord.Id}", lord), $"{lord.Id}/PlayerName: {Text.Literal(lord.Name)}", $"{lord.Id}/UnionName: {Text.Literal(Union.Name)}"]),
            Tells<JJCPanel>("RankPage/BackBtn > LogBtn", () => lord.ArenaLog[^1].Bouts[0] is var bout
                ? [$"{bout.Id}/PlayerName: {Text.Literal(bout.Defender.Name)}", $"{bout.Id}/UnionName: {Text.Literal(bout.Defender.UnionName)}", $"{bout.Id}/Head/HeadBox: {bout.Defender.Frame}"] : []),
            Tells<JJCPanel>("LogPage/BackBtn > SetDefBtn", () => []),
            Alike(() => Places((List<Hero>)TroopsConfigPanel.instance!.args[0]), () => Places(Server.ArenaTroops.Of(lord))));
    }

    [Fact]
    public void City_and_events()
    {
        // Set before the pub opens: 17 and 23 can't be mistaken for each other, and a true
        // ShieldsChat makes the first switch differ from the second.
        OnServer(_ => (lord.DrawsToFour, lord.DrawsToFive, lord.ShieldsChat) = (17, 23, true));
        // The treasury is asked for 1, 22, 333 and 4,444 more than the lord has, so the tip must
        // show just these shortfalls, each with a different number of digits. The library is read
        // twice: once for the first study, then for the newest one after the request and a wait of
        // 4 * 3600 + 1.
        Each(
            Tells<PubPanel>("", () => ["CountInfoText: 17 ", "CountInfoText: : 23"]),
            Tells<PersonalInfoPanel>("", () =>
            [
                "SetObj1/Switch: True", "SetObj2/Switch: False",
                $"Boom/Count: {lord.Prosperity:N0}", $"Power/Count: {lord.Power:N0}", $"Culture/Count: {lord.Culture:N0}",
            ]),
            Tells<AffairsPanel>("", () => ["List/Mask/Content/1/Title/Name: 经济", "List/Mask/Content/2/Title/Name: 军事", "1501/TimeText: :02:"]),
            Tells<OAPanel>("", () => ["101_1/RedTip"]),
            Tells<OAPanel>("Left/List/Mask/Content/101_1 > Head/RankBtn", () => ["RankPanel/Own/Honour/Text: 1", "RankPanel/Own/Score: 260,000"]),
            Tells<LibraryPanel>("", () => [$"Groups/1/Info/Des: {lord.Studies[0].Experience:N0}"]),
            () => Ask("CSLogic_GetLibraryExp", 3, 4, 20),
            () => stage.Advance(4 * 3600 + 1),
            Tells<LibraryPanel>("", () => [$"Groups/3/Info/Des: {lord.Studies[^1].Experience:N0}"]),
            () => OnServer(game => game.Treasury.Has(lord, new(lord.Food + 1, lord.Wood + 22, lord.Stone + 333, lord.Iron + 4444), Asking.Build, 1)),
            Tells<UseResTipPanel>("", () => ["ResIcon1/Text: 1", "ResIcon2/Text: 22", "ResIcon3/Text: 333", "ResIcon4/Text: 4,444"]));
    }

    [Fact]
    public void Troops_mails_and_letters()
    {
        // The mails and troops are entered again after the change, so that the client hears of the
        // new flag before the comparisons.
        OnServer(game =>
        {
            // Gives the newest mail opposite values for read and empty; were they equal, a client
            // that mixed up the two flags would still pass.
            lord.Mails[^1].IsRead = !lord.Mails[^1].IsEmpty;
            game.Mails.Enter(lord);
            game.Troops.Enter(lord);
        });
        var (troops, lords) = (server.Game.Troops, server.Game.Lords);
        // TroopsNum is the number of a troop, not its size: the server's side counts the troops
        // from 1, and a hero's TroopsNum is what the panel's selected troop is compared with. Each
        // request to move or add a hero is followed by such a comparison, so the selection has to
        // follow the hero just handled. A letter holds only its sender's id; the names of sender
        // and union are looked up through it.
        Each(
            Alike(() => Player.Instance.TroopsList.Select(troop => (troop.TroopsNum, troop.Weight, troop.MaxWeight)),
                () => Enumerable.Range(1, lord.TroopCount).Select(troop => (troop, troops.Carried(lord, troop), troops.LoadOf(lord, troop)))),
            Opens<HeroPanel>(),
            () => Ask("CSLogic_TroopsRemoveHero", 3),
            () => Ask("CSLogic_HeroChangePos", 2, 3, 1),
            Alike(() => HeroPanel.instance!.SelectTroopsVal, () => lord.HeroOf(2)!.TroopsNum),
            () => Ask("CSLogic_TroopsAddHero", 3, 1, 2),
            Alike(() => HeroPanel.instance!.SelectTroopsVal, () => lord.HeroOf(3)!.TroopsNum),
            Alike(() => Player.Instance.MyMailList.Select(mail => (mail.MailId, mail.MailState == 1, mail.MailGetState == 1)),
                () => lord.Mails.Select(mail => (mail.Id, mail.IsRead, mail.IsEmpty))),
            Alike(() => ChatManange.Instance.Chat_Private_Dic.Values.SelectMany(letters => letters).Select(letter => (letter.SpeakId, letter.SpeakName, letter.UnionName, letter.Content)),
                () => lord.Letters.Select(letter => (letter.From, lords.Find(letter.From)!.Name, server.Game.Unions.NameOf(letter.From), letter.Text))));
    }

    [Fact]
    public void Battle_report()
    {
        // Four different counts for one fighter, under the node of the place where they stood. A
        // count of zero is expected as "0", not as a missing text.
        static string[] Losses(Server.Fighter fighter) =>
        [
            $"Pos{fighter.Place}/KillCount: {fighter.Killed:N0}", $"Pos{fighter.Place}/MinorWound: {fighter.Scratched:N0}",
            $"Pos{fighter.Place}/SeriousInjury: {fighter.Wounded:N0}", $"Pos{fighter.Place}/Dead: {fighter.Dead:N0}",
        ];
        // Wants a battle in which the lord attacked and some fighter has unlike numbers of light
        // and serious wounds, for only there would a swap of the two show. Without such a battle
        // Find gives null and the next line throws.
        var attack = lord.Battles.Find(battle => battle.Attacker.Lord == lord.Id && battle.Attacker.Fighters.Exists(fighter => fighter.Scratched != fighter.Wounded))!;
        Each(Tells<MailPanel>($"BattleBtn > {attack.Id}_1", () => [.. attack.Attacker.Fighters.SelectMany(Losses)]));
    }

    [Fact]
    public void Maps()
    {
        // Sorted by number, to match the client's tuples, which start with the number and are
        // sorted too.
        IEnumerable<Server.Enemy> Enemies(int kind) => lord.Enemies.Where(enemy => enemy.Kind == kind).OrderBy(enemy => enemy.Number);
        var game = server.Game.Enemies;
        // Entering the field has to come first, and its answers must be in, before the map items
        // below can be compared.
        Hud.GoToField();
        RoundTrip();
        // A leader's full count sums the full strength of all its troops, while the current count
        // sums what is left of those still standing, so the two part once it has lost soldiers.
        // The lord is left out of the members on both sides. Of the expedition only the stages
        // before the first one without stars are compared.
        Each(
            Alike(() => Of<BarbarinFieldBuildItem>().Select(fortress => (fortress.Num, fortress.BarbarinLv)).Order(),
                () => Enemies(EnemyKind.Fortress).Select(fortress => (fortress.Number, fortress.Level))),
            Alike(() => Of<RewardBoxFieldItem>().Select(lair => (lair.Num, lair.BossId, lair.MaxSoilderCount, lair.SoilderCount)).Order(),
                () => from leader in Enemies(EnemyKind.Leader)
                      let troops = game.TroopsOf(leader)
                      select (leader.Number, troops[^1].bTAiHeroInfos[0].heroNum, troops.Sum(Server.Enemies.FullStrength), game.Standing(leader).Sum(leader.LeftOf))),
            Alike(() => Of<SourceFieldBuildItem>().Select(point => (point.FBType, point.Num, point.SourceLv)).Order(),
                () => Server.ResourcePoints.All.Select(point => (point.FBType, point.Num, Server.Field.LevelOf(point))).Order()),
            Opens<NewFieldAiInfoPanel>(Of<BarbarinFieldBuildItem>()[^1]),
            Tells<NewFieldAiInfoPanel>("", () => ["Hero1/0/Number/Img: 1_5", $"AttackBtn/Vit: x{Enemies(EnemyKind.Fortress).Last().Stamina}"]),
            Opens<WorldSpacePanel>(),
            Alike(() => WorldSpacePanel.Instance!.playerInfos.Where(member => member.userId != lord.Id).Select(member => (member.userId, member.HeadNum, member.HeadBorder, member.RegionId)),
                () => server.Game.Unions.LordsOf(Union).Where(member => member != lord).Select(member => (member.Id, member.HeadPicture, member.HeadFrame, member.Region))),
            Opens<ExpeditionPanel>(),
            Alike(() => ExpeditionPanel.instance!.levelList.Select(stage => stage.star).TakeWhile(stars => stars > 0), () => lord.StageStars));
    }

    /// <summary>A farm while a troop gathers there, and when it has left.</summary>
    [Fact]
    public void Gathering()
    {
        // The stock shown is the full amount less what the troop carries: with 5,000 carried the
        // text would be "40,000 / 45,000".
        const int gatherer = 2, full = 45_000;
        Hud.GoToField();
        RoundTrip();
        var troops = server.Game.Troops;
        // The farm is the one whose area holds the target of the troop's outing; First throws if
        // the troop is not out at one.
        var farm = Of<SourceFieldBuildItem>().First(point => point.IsInIt(lord.OutingOf(gatherer)!.Target));
        // Taken before the troop is called back, so that the last check can tell whether the farm
        // still has its level afterwards.
        int level = Server.Field.LevelOf(Server.ResourcePoints.At(farm.AbsPos)!);
        Each(
            Opens<NewSourceInfoPanel>(farm),
            Tells<NewSourceInfoPanel>("", () => troops.Carried(lord, gatherer) is var carried ?
            [
                $"SourceCountText: {full - carried:N0} / {full:N0}", $"CarryCountText: {carried:N0} / {troops.LoadOf(lord, gatherer):N0}",
                $"SourceNameLVText: 等级{level}", $"HeroHeadImg: {Function.SmallHead(lord.MasterOf(gatherer)!.HeroNum)}",
            ] : []),
            () => NewSourceInfoPanel.instance!.Close(),
            () => Ask("CSLogic_LetCollectTroopsBack", farm.FBType, farm.Num),
            Alike(() => farm.SourceLv, () => level));
    }

    /// <summary>Both sides of a fight, with their leaders, soldiers and wounded.</summary>
    [Fact]
    public void Fight()
    {
        const int troop = 1, wounded = 7;
        var heroes = lord.HeroesOf(troop).ToList();
        // The rebel and its first standing troop are picked before the march, as the expected
        // names, soldiers and strength are those of the start.
        var enemy = lord.Enemies.First(enemy => enemy is { Kind: EnemyKind.Rebel, IsHere: true });
        var theirs = server.Game.Enemies.Standing(enemy)[0];
        Hud.GoToField();
        OnServer(game =>
        {
            // A wounded count other than zero tells the lord's side from the enemy's, which is
            // expected to have 0. It is set on one hero but compared with the count of the whole
            // side, so the others must have none.
            heroes[0].MinorWoundCount = wounded;
            game.Marches.Order(lord, troop, enemy.Cell);
        });
        var fights = NewFieldBuildPanel.instance!.fightMsgsDic;
        // Lets the march arrive in steps of one, and stops at the first fight so that its opening
        // state is still there to read. After 600 steps without a fight the dictionary is empty
        // and Single throws below.
        for (int second = 0; second < 600 && fights.Count == 0; second++)
            Skip(1);
        static object Side(FightActionInfo side) => (side.UserName, side.MaseterHeroNum, side.SoilderType, side.MaxSoilderCount, side.InJuredCount);
        // The lord's greatest number of soldiers is the sum of each hero's limit, worked out from
        // level and advancement; the enemy's comes from the strength of its troop.
        Each(
            Alike(() => Side(fights.Values.Single().Self),
                () => (lord.Name, heroes[0].HeroNum, heroes[0].SoldierT, heroes.Sum(hero => Limits.HeroSoldiers(hero.HeroLv, hero.AdvLv)), wounded)),
            Alike(() => Side(fights.Values.Single().Other),
                () => (Server.Enemies.NameOf(enemy, theirs), theirs.bTAiHeroInfos[0].heroNum, theirs.bTAiHeroInfos[0].soldType, Server.Enemies.FullStrength(theirs), 0)));
    }

    [Fact]
    public void Shops()
    {
        // The days and the VIP box level are set to the current ones, so the boxes count as taken
        // today: the free box must read as claimed, and the VIP box must show its time. The month
        // card's 17 days come back as "PTMonthCard/Days/Val: 17".
        OnServer(game =>
        {
            (lord.FriendshipPoints, lord.FreeBoxDay, lord.VipBoxDay, lord.VipBoxLevel) = (7777, game.Clock.Today, game.Clock.Today, lord.VipLevel);
            lord.MonthCards[0].DaysLeft = 17;
        });
        // The recharge panel is opened once and its buttons then lead from page to page. Buying a
        // level has to stay last, since it turns level 4 with 40/100 into level 5 with 0/100, and
        // an earlier check reads the old values. The friend shop's points are read after the
        // purchase, so the price is already off.
        Each(
            Tells<FriendShopPanel>("1019/BuyBtn", () => ["1019/Line: 19/20", $"FriendCountText: {lord.FriendshipPoints:N0}"]),
            Tells<VIPPanel>("", () => ["Sign/Days: 3", "Sign/Today: 80", "Free/GetBtn/Time", "Gift/BuyBtn/Text: 购买"]),
            Tells<VIPShopPanel>("", () => ["1432/BuyBtn/Price/Cost: 12", "1432/Level: 等级3"]),
            Opens<Shop_MoneyPanel>(1),
            Tells<Shop_MoneyPanel>("", () => ["GiftBtn/RedTip", "CZJJBtn/RedTip"]),
            Tells<Shop_MoneyPanel>("GiftBtn", () => ["GiftPage/Time: :11"]),
            Tells<Shop_MoneyPanel>("DayGift", () => ["FreeBox/GetBtn/Text: 已领取", "DayGift1/BuyBtn/Text: 购买"]),
            Tells<Shop_MoneyPanel>("CZJJBtn", () => ["CZJJPage/BuyBtn/Text: 已购买", "3/Des: 等级", "3/Reward: 红宝石"]),
            Tells<Shop_MoneyPanel>("CardBtn", () => ["PTMonthCard/Days/Val: 17", "PTMonthCard/Tip1: 300", "PTMonthCard/Tip2: 100", "HHMonthCard/Tip1: 680", "HHMonthCard/Tip2: 250"]),
            Tells<Shop_MoneyPanel>("CZDMXBtn", () => ["CZDMXLv: 4", "CZDMXExp: 40/100", "CZDMXGetAllBtn/RedTip", "3/Normal/Show"]),
            Tells<Shop_MoneyPanel>("CZDMXDayBtn", () => ["CZDMXMissionPage/List/Content/3/Bar/Progress: 0/3", "CZDMXMissionPage/List/Content/3/Exp: 20"]),
            Tells<Shop_MoneyPanel>("CZDMXBuyLevelBtn", () => ["CZDMXLv: 5", "CZDMXExp: 0/100"]));
    }

    [Fact]
    public void Unions()
    {
        // The same id names the science's button on the screen and the entry whose points the
        // server is asked for.
        const int main = 5031;
        // The first press expects no text; it leads to the donation panel used next. If no gift
        // has content, the expected text becomes "?", so that the check can't pass on an empty
        // list. The offline times are reduced to distinct results and compared with a single true:
        // one wrong ending adds a false, and no offline member at all leaves nothing, so both
        // fail.
        Each(
            Tells<UnionSiencePanel>($"Sience_{main}/BtnMask", () => []),
            Tells<UnionDonatePanel>("Donate/DonateSourceBtn", () => [$"DonateCountText: >{server.Game.UnionDonations.Left(lord)}<"]),
            () => Wait(3),
            Tells<UnionDonatePanel>("", () => [$"ExpProgressText: {Union.PointsOf(main)}/"]),
            Tells<UnionShopPanel>("", () => [$"UnionUserDollerCountText: {lord.UnionCredit:N0}"]),
            Tells<UnionWarehousePanel>("", () => [$"UnionIntegralText: {Function.ConverToW(Union.Points)}", "UnionFood/SaveCountText: /500"]),
            Tells<UnionGiftPanel>("GetBtn", () => lord.UnionGifts.Find(gift => gift.Content is not null) is { Content: { } content } gift
                ? [$"{gift.Id}/Prop/{content.PropId}/Count: {content.PropCount}"] : ["?"]),
            () => OnServer(game => (lord.Donations, lord.DonationDay) = (UnionRules.DonationsADay, game.Clock.Today)),
            Opens<UnionMebPanel>(),
            Alike(() => UnionMebPanel.instance!.unionMebDatas.Where(member => member.onlineState == 0).Select(member => member.offLineTime.EndsWith("前}")).Distinct(), () => new[] { true }),
            Tells<UnionMainPanel>("", () => ["UnionGiftBtn/RedTip", "UnionExamineFun/RedTip"]),
            Alike(() => (UnionMainPanel.instance!.donateCount, UnionMainPanel.instance.girftCount),
                () => (server.Game.UnionDonations.Left(lord), server.Game.UnionGifts.Unclaimed(lord))));
    }
}
