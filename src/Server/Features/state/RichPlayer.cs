/*
 * Fills an existing player in place with a well-developed city, heroes, army, union, post and
 * running works. Fill sets the plain numbers and then calls the private steps in a fixed order;
 * they share nothing but the game and the player, so a later step finds what an earlier one left
 * there. Heroes need the troop count from the city, books and sample battles need the heroes, and
 * the siege needs the union. Things under way are started and then dated back, or written with an
 * end still to come. Amounts vary by position in a list, and no random number is drawn here.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>
/// A lord who has some of everything that the game knows: every list is full, every place is at work. For looking at
/// screens, and for tests.
/// </summary>
public static class RichPlayer
{
    const int Level = 16, HeroesInTroop = 3;

    public static void Fill(Game game, Player player)
    {
        (player.Food, player.Wood, player.Stone, player.Iron) = (928_450, 896_200, 841_800, 160_500);     // the stores have room for the harvest
        (player.Gold, player.Rubine, player.SkillExperience) = (86_400, 12_500, 20_000);
        (player.VipLevel, player.VipExperience, player.Stamina) = (5, 1_240, 86);
        player.TutorialChapter = Tutorial.Over;
        BuildCity(game, player);
        GatherHeroes(game, player);
        CollectBooks(game, player);
        RaiseArmy(player);
        Study(game, player);
        // Replaces the whole bag, so whatever adds props, as WinTrials does with its coins, has to
        // come later.
        FillBag(game, player);
        foreach (var charm in new[] { 1501, 1506, 1507 })
            game.Charms.Start(player, charm, 1);
        // Dates the charms back as if they had been started 95 minutes ago.
        player.Charms.ForEach(charm => charm.End = charm.End.AddMinutes(-95));
        // Five hours of production are left to be reckoned.
        player.ProducedAt = game.Clock.Now.AddHours(-5);
        player.TaxIsReady = true;
        player.Levies = 1;
        LeadUnion(game, player);
        EnrichUnion(game, player);
        FillPost(game, player);
        // Comes after RaiseArmy and Study, because it adds to the soldiers and takes the first
        // science for the academy.
        StartWorks(game, player);
        SendTroopsOut(game, player);
        StirEnemies(game, player);
        JoinEvents(game, player);
        ReadAndScout(game, player);
        LightForges(game, player);
        HoldPlaces(game, player);
        WinTrials(player);
        SendCaravans(game, player);
        GoShopping(game, player);
        EnterArena(game, player);
        game.Tasks.Did(player, "upgrade");
        LaySiege(game, player);
        // Many steps write to the player directly, so the change is marked once for all of them at
        // the end.
        player.Changed = true;
    }

    /// <summary>Twelve stages, the whole first area of the lords, and a town of the second.</summary>
    static void WinTrials(Player player)
    {
        (player.StageStars, player.BeatenWarlords) = ([3, 3, 3, 3, 2, 3, 3, 2, 3, 1, 2, 1], [2, 3, 4, 5, 6, 8]);
        Props.Change(player, Expedition.Coin, 2_480);
    }

    /// <summary>
    /// Without a union there is nobody to hold the places, and nothing happens.
    /// </summary>
    static void HoldPlaces(Game game, Player player)
    {
        const int city = 2, town = 4, pass = 32;
        if (game.Unions.Of(player) is not { } union)
            return;
        union.Points += 60_000;
        foreach (var place in new[] { city, town, pass })
            game.Realm.Grant(place, union);
    }

    static void EnterArena(Game game, Player player)
    {
        game.ArenaLadder.Enrol(player);
        // Last throws if no invented lord has a hall of level 8 or 21, so both must exist. The
        // level also serves as the seed of the duel.
        foreach (var level in new[] { 8, 21 })
            game.Arena.Duel(player, game.InventedLords.All.Last(lord => lord.HallLevel == level), seed: level);
    }

    /// <summary>The first rests near home with some goods, the others are on the roads of the region, where no toll is taken.</summary>
    static void SendCaravans(Game game, Player player)
    {
        const int furs = 4001, tea = 4005;
        game.Caravans.Muster(player);
        foreach (var caravan in player.Caravans)
        {
            // The load grows with the number: 40 furs for the first caravan, 80 for the second.
            caravan.Goods = [new(furs, 40 * caravan.Number), new(tea, 60)];
            if (caravan.Number == 1)
                continue;
            var home = game.Tables.LandFace(caravan.City)!;
            // Only cities in the region of the caravan's own city, the nearest first.
            var goals = game.Markets.Cities.Where(city => city.RegionId == home.RegionId).OrderBy(home.WorldDistance);
            // The number is used as a zero-based index: caravan 2 goes to the third nearest,
            // caravan 3 to the fourth. The region must have that many cities, or ElementAt throws.
            game.Caravans.Order(player, caravan.Number, goals.ElementAt(caravan.Number).LandFaceId);
            // Caravan 2 has been on the road for 80 seconds, caravan 3 for 120. If there is no
            // journey, nothing is moved.
            caravan.Journey?.Since -= TimeSpan.FromSeconds(40 * caravan.Number);
        }
    }

    static void BuildCity(Game game, Player player)
    {
        game.Buildings.Grow(player, Level);
        player.OwnedSkins = [2, 3, 11];
        player.BoughtFrames = [6002, 6005];
        // GatherHeroes reads this to know how many heroes get a place in a troop.
        player.TroopCount = Limits.Troops(Level);
        foreach (var type in game.Tables.DecBuildNeedDic.Keys)
        {
            var kind = player.Decorations.Find(other => other.DecType == type);
            if (kind == null)
                player.Decorations.Add(kind = new DecBuild { DecType = type });
            // Two more of each kind than before, but no more than may be owned.
            kind.BuyCount = Math.Min(BuildingLimits.Most(type), kind.BuyCount + 2);
        }
    }

    /// <summary>Three lead each troop, the others are at different stages.</summary>
    static void GatherHeroes(Game game, Player player)
    {
        (player.Heroes, player.LastHeroId) = ([], 0);
        // The rarest come first, so they get the high levels and the places in the troops.
        foreach (var info in game.Tables.HeroInfoDic.Values.Where(info => info.CanBeOwned).OrderByDescending(info => info.rare))
        {
            var hero = Heroes.Add(player, info);
            // Numbering was set back to 0 above, so the first hero has order 0. All that follows
            // is derived from it: the level is 40 for the first, 30 for the eleventh, and 1 from
            // the fortieth on.
            var order = hero.HeroId - 1;
            (hero.HeroLv, hero.AdvLv, hero.CurrentExp) = (Math.Max(1, 40 - order), order % (info.rare + 1), 35);
            (hero.SoldierT, hero.SoldierLv, hero.Lock) = (order % 4 + 1, order % 5 + 1, order < 3 ? 1 : 0);
            (hero.AddPointAD, hero.AddPointDEF) = (hero.HeroLv / 2, hero.HeroLv / 4);
            // In a skill slot 1 means open. The first twelve heroes have every slot open, the
            // others keep what they were given.
            hero.HeroSkillList.ForEach(skill => skill.Lock = order < 12 ? 1 : skill.Lock);
            // The second slot goes by level alone, and this overrides the line before.
            hero.HeroSkillList[1].Lock = hero.HeroLv >= Levels.OpensSlot ? 1 : 0;
            hero.HeroSkillList[0].SLv = Math.Max(1, 10 - order);
            // The first six have learned a second skill, at levels 6 down to 1. The new slot
            // replaces the old one, so it has to be opened again.
            if (order < 6)
                hero.HeroSkillList[1] = new() { Lock = 1, ST = info.CanGetSkillType1, SNum = info.CanGetSkillNum1, SLv = 6 - order };
            // Heroes beyond three for each troop stay at home without soldiers or equipment. Of
            // the others, order 4 gets the second place in troop 2.
            if (order >= player.TroopCount * HeroesInTroop)
                continue;
            (hero.TroopsNum, hero.FightPOSNum) = (order / HeroesInTroop + 1, order % HeroesInTroop + 1);
            // Even orders have half of their soldiers, odd ones all of them.
            hero.SoldierCount = Limits.HeroSoldiers(hero.HeroLv, hero.AdvLv) * (order % 2 + 1) / 2;
            // One piece for each type, with a rarity from 3 to 6, and a third of the types left
            // bare. For order 0, type 1 asks for rarity 5, and type 3 is left out because both
            // leave no remainder by 3.
            hero.HeroEquipList.AddRange(game.Tables.EquipInfoDic.Values
                .Where(piece => piece.rare == 6 - (order + piece.type) % 4 && piece.type % 3 != order % 3).DistinctBy(piece => piece.type).Select(piece => piece.id));
        }
        // Second copies of the third and fifth hero, and the special ones that growth uses up.
        // They are added after the loop, so they get no level or troop from it.
        int[] spare = [player.Heroes[2].HeroNum, player.Heroes[4].HeroNum, Growth.AnyTwin, Growth.AnyTwin, Growth.SlotOpener, Growth.Teacher];
        foreach (var number in spare)
            Heroes.Add(player, game.Tables.HeroInfoDic[number]);
        // Reckoned only now, when levels, skills, soldiers and equipment are set, and for the
        // spare heroes too.
        player.Heroes.ForEach(game.Heroes.Reckon);
        player.MaxHeroes = player.Heroes.Count + 20;
    }

    /// <summary>Most books, some of them unfinished, and a hero whose last slot can be opened.</summary>
    static void CollectBooks(Game game, Player player)
    {
        foreach (var (at, skill) in game.Tables.SkillInfoDic.Values.Index())
        {
            // The first slot is skipped: only skills in the later slots count as taught from a
            // book.
            var taught = player.Heroes.Count(hero => hero.HeroSkillList.Skip(1).Any(slot => (slot.ST, slot.SNum) == (skill.Type, skill.Id)));
            // Of the books that nobody has learned from, every fourth is unfinished, between 30
            // and 90: the one at index 5 stands at 80.
            var research = taught == 0 && at % 4 == 1 ? 30 + at % 7 * 10 : Growth.Researched;
            // Every eighth book is missing, unless a hero has learned from it, since a taught
            // skill needs its book.
            if (taught > 0 || at % 8 != 7)
                player.Skills.Add(new() { ST = skill.Type, SNum = skill.Id, ResearchPro = research, UseCount = taught, MaxUseCount = skill.UseNumber });
        }
        // Looks for a hero with three slots of which the last is closed. The first twelve have all
        // of theirs open, so it is a later one. If there is none, nothing is changed.
        if (player.Heroes.Find(hero => hero.HeroSkillList is [_, _, { Lock: 0 }]) is { } ripe)
            ripe.HeroSkillList[Growth.TalentSlot].SLv = Growth.HighestSkillLevel;
    }

    /// <summary>
    /// Each of the four kinds has 12000 ready soldiers at level 1, 6000 at level 2 and so on down
    /// to 2400 at level 5, with 150 to 600 wounded besides.
    /// </summary>
    static void RaiseArmy(Player player) => player.Soldiers =
    [
        .. from kind in Enumerable.Range(1, 4) from level in Enumerable.Range(1, 5)
           select Soldiers(kind, level, SoldierState.Ready, 12_000 / level),
        .. Enumerable.Range(1, 4).Select(kind => Soldiers(kind, 1, SoldierState.Wounded, 150 * kind)),
    ];

    static StoreSoldier Soldiers(int kind, int level, SoldierState state, int count) =>
        new() { SoldierT = kind, SoldierLv = level, SoldierState = (int)state, SoldierCount = count };

    /// <summary>
    /// Only levels that a building of level 16 allows are counted, and half of the highest is
    /// known, rounded up: 5 gives 3, and 1 still gives 1.
    /// </summary>
    static void Study(Game game, Player player) => player.Sciences =
        [.. game.Tables.ScienceInfoList.Where(info => info.NeedBuildLv <= Level).GroupBy(info => info.Num).Select(levels => new Science { Num = levels.Key, Lv = (levels.Max(info => info.Lv) + 1) / 2 })];

    /// <summary>
    /// The counts run from 1 to 120 and look mixed: 1, 38, 75, 112, 29.
    /// </summary>
    static void FillBag(Game game, Player player) =>
        player.Props = [.. game.Tables.PropInfoDic.Values.Where(info => info.id >= 1000 && info.type is >= 1 and <= 4).OrderBy(info => info.id).Select((info, at) => new Prop(info.id, at * 37 % 120 + 1))];

    /// <summary>One more work can be started in each place only when these are done.</summary>
    static void StartWorks(Game game, Player player)
    {
        var now = game.Clock.Now;
        // The first building of each of the two types is one level behind and 50 minutes into an
        // upgrade of two hours.
        foreach (var building in player.Buildings.Where(building => building.Type is 4 or 8).DistinctBy(building => building.Type))
            (building.Level, building.UpgradeSeconds, building.UpgradeEnd) = (Level - 1, 7200, now.AddMinutes(70));
        // Batches to go with the works below: kinds 1 and 3 match places 1 and 3, and the healing
        // ones the hospital.
        player.Soldiers.AddRange([Soldiers(1, 2, SoldierState.Training, 800), Soldiers(3, 1, SoldierState.Upgrading, 300), Soldiers(2, 2, SoldierState.Healing, 900)]);
        player.Works =
        [
            new() { Place = 1, Seconds = 3600, End = now.AddMinutes(42) }, new() { Place = 3, Seconds = 1800, End = now.AddMinutes(17) },
            new() { Place = CityWork.Hospital, Seconds = 900, End = now.AddMinutes(8) },
        ];
        // The first known science is being studied, with one of its four hours gone.
        if (player.Sciences.Count > 0)
            player.Works.Add(new() { Place = CityWork.Academy, Seconds = 14_400, End = now.AddHours(3), Science = player.Sciences[0].Num });
    }

    /// <summary>The first troop is at home, the second has gathered for a while, the third has just set out for the farthest wood.</summary>
    static void SendTroopsOut(Game game, Player player)
    {
        // The fourth farm in the list.
        game.Marches.Order(player, 2, ResourcePoints.All.Where(point => point.FBType == FieldBuildItem.Farm).ElementAt(3).AbsPos);
        // Dated back before Settle is called below, so that Settle finds ten minutes gone by. An
        // order that led to no outing is passed over.
        player.OutingOf(2)?.Since -= TimeSpan.FromMinutes(10);
        game.Marches.Order(player, 3, ResourcePoints.All.Last(point => point.FBType == FieldBuildItem.Wood).AbsPos);
        player.OutingOf(3)?.Since -= TimeSpan.FromSeconds(6);
        game.Marches.Settle(player);
    }

    /// <summary>The second leader was beaten a while ago.</summary>
    static void StirEnemies(Game game, Player player)
    {
        // First throws if the player has no leader of level 2, so the enemies must have been set
        // up before.
        var leader = player.Enemies.First(enemy => enemy is { Kind: EnemyKind.Leader, Level: 2 });
        (leader.IsHere, leader.ChangesAt) = (false, game.Clock.Now.AddMinutes(85));
    }

    /// <summary>It is the third day of a festival, whose rebels have come. Rewards wait.</summary>
    static void JoinEvents(Game game, Player player)
    {
        // One full span of Events.Days and two more days lie behind, so today is the third day of
        // the next.
        player.FirstDay = game.Clock.Today.AddDays(-Events.Days - 2);
        // Rounds that were reckoned from the old first day are dropped before Settle looks at the
        // new one. The deeds come after it.
        player.EventRounds.Clear();
        game.Events.Settle(player);
        game.Tasks.Did(player, "haul", 260_000);
        game.Tasks.Did(player, "decorate", 3);
        player.AnnalsTold = 2;
    }

    /// <summary>One study is over and one runs; one scout is out, and the box is full.</summary>
    static void ReadAndScout(Game game, Player player)
    {
        // Heroes in troops and special ones can't be spared. Twenty more are skipped so that the
        // best stay free.
        var readers = player.Heroes.Where(hero => hero.TroopsNum == 0 && !Growth.IsSpecial(hero.HeroNum)).Skip(20).Take(2);
        // The studies take 4 and 8 hours. Moved back by five, the first ended an hour ago and the
        // second has three hours left.
        foreach (var (at, hero) in readers.Index())
            game.Library.Seat(player, hero, at + 1, 4 + 4 * at).End -= TimeSpan.FromHours(5);
        (player.StationLevel, player.StationExperience, player.Intel) = (12, 80, Scouts.BoxAt);
        player.ScoutTrips = [new() { Scout = 1, Seconds = 1476, End = game.Clock.Now.AddMinutes(14) }];
    }

    /// <summary>One batch waits, one is under way, and the other groups are free.</summary>
    static void LightForges(Game game, Player player) => player.SmithyBatches =
    [
        new() { Group = 1, Material = SmithyRules.FirstBasic, Count = 40, End = game.Clock.Now },
        new() { Group = 2, Material = SmithyRules.LastBasic, Count = 40, End = game.Clock.Now.AddMinutes(12) },
    ];

    /// <summary>Their union has just begun to fight for the last small city that isn't theirs, and there is time to look round first.</summary>
    static void LaySiege(Game game, Player player)
    {
        // LeadUnion has run before, so there is a union.
        var union = game.Unions.Of(player)!;
        // HoldPlaces has already granted a city to the union; the check of the holder keeps that
        // one out, and the other check a city already under siege.
        var place = game.Realm.Places.LastOrDefault(place =>
            place.faceType == LandFaceType.City && game.Realm.HolderOf(place.LandFaceId) != union.Id && game.Sieges.At(place.LandFaceId) is null);
        // A union that already has a siege doesn't get another.
        if (place is null || game.Sieges.Of(union.Id).Any())
            return;
        // A city that nobody holds still needs a defender, so the first other union steps in.
        // There must be one.
        var enemy = game.Unions.Find(game.Realm.HolderOf(place.LandFaceId)) ?? game.Unions.All.First(other => other != union);
        game.Sieges.Begin(place.LandFaceId, union.Id, enemy.Id, game.Clock.Now + Sieges.Longest);
    }

    /// <summary>A union of 50 with applications waiting. Further rich lords make do with the invented lords who are left.</summary>
    static void LeadUnion(Game game, Player player)
    {
        const int Members = 50, Applicants = 4;
        // A player who already has a union keeps it as it is.
        if (game.Unions.Of(player) != null)
            return;
        // Made into a list at once: when the union is raised some of these lords are no longer
        // unbound, and the applicants are picked from the same list afterwards.
        var free = game.Unions.Unbound(new()).Where(lord => lord.IsInvented).ToList();
        var name = game.Unions.All.Any(union => union.Name == "Dawnwatch") ? $"Dawn {player.Id}" : "Dawnwatch";
        // The first four are kept back to apply, and up to 49 others join the player. With 30 free
        // lords, 26 join.
        var union = InventedUnions.Raise(game, name, [player, .. free.Skip(Applicants).Take(Members - 1)]);
        (union.NeedsApplication, union.Sign, union.MapColor, union.KnockedAt) = (true, 5, 2, game.Clock.Now);
        union.Applications.AddRange(free.Take(Applicants).Select(lord => new UnionCall(lord.Id, game.Clock.Now)));
        (union.Master.Contribution, union.Master.HelpedAt) = (3600, game.Clock.Now);
    }

    /// <summary>The first rows of each tree are known, one science is under research and one ready for it; there are goods and gifts.</summary>
    static void EnrichUnion(Game game, Player player)
    {
        const int researched = 5021, ready = 5022, main = 5031;
        var (union, now) = (game.Unions.Of(player)!, game.Clock.Now);
        // Sciences already there mean that the union has been enriched before, or has its own; it
        // is left alone.
        if (union.Sciences.Count > 0 || game.UnionSciences.Next(union, ready) == null)
            return;
        foreach (var (id, level) in new[] { (5011, 3), (5012, 5), (researched, 2), (ready, 2), (6011, 2), (6012, 1), (7011, 2) })
            union.Sciences[id] = new() { Level = level };
        // Only after the levels are set does Next give the step that follows level 2. Its full
        // points make the science ready.
        union.Sciences[ready].Points = game.UnionSciences.Next(union, ready)!.NeedPoints;
        // This one has points but no level yet, which is why the gifts below leave it out.
        union.Sciences[main] = new() { Points = 400 };
        (union.MainScience, union.Research) = (main, new(researched, now.AddHours(2)));
        union.Stores = new() { [1] = 2_345_678, [2] = 860_000, [3] = 412_000, [4] = 96_500 };
        // Between 3 and 22 of each: the fourth item gets 4.
        foreach (var (at, item) in game.UnionShop.Goods.Index())
            union.Shop[item] = 3 + at * 7 % 20;
        player.UnionCredit = 12_400;
        // One gift for each known science, three hours apart, the first of them now and the
        // seventh 18 hours ago.
        foreach (var (at, id) in union.Sciences.Keys.Where(id => id != main).Index())
            game.UnionGifts.ForResearch(union, game.UnionSciences.Known(union, id)!, now.AddHours(-3 * at));
        game.UnionGifts.ForLeader(union, player, now);
    }

    /// <summary>The fund and a month card are bought, the pass is under way, and the last levels' gifts are still on offer.</summary>
    static void GoShopping(Game game, Player player)
    {
        OfferKey[] bought = [new(OfferKinds.RubyPack, 1, 1), new(OfferKinds.Fund, 1, 1), new(OfferKinds.MonthCard, 1, 1), new(OfferKinds.GiftPack, 1, 2)];
        // Keys for which the tables have no offer drop out here. Each sale is told to every shop.
        foreach (var offer in bought.Select(game.Tables.Offer).OfType<PayInfo>())
            game.Offers.Shops.ForEach(shop => shop.Sold(player, offer));
        (player.HasFirstChargeReward, player.ChargeTiersClaimed, player.FundRowsClaimed) = (true, 2, [1, 2]);
        (player.FriendshipPoints, player.SignInDays, player.SignedInOn) = (640, 3, game.Clock.Today.AddDays(-1));
        // Has to come first, since the next line counts on the pass being there.
        game.AdventurePass.Settle(player);
        (player.Pass!.Experience, player.Pass.FreeClaimed) = (340, 2);
        // Levels 14, 15 and 16, offered 190 minutes ago, 95 minutes ago and now.
        for (var level = Level - 2; level <= Level; level++)
            game.LimitedGifts.Offer(player, level, game.Clock.Now.AddMinutes((level - Level) * 95));
    }

    // ---- mails, reports, letters ----

    static void FillPost(Game game, Player player)
    {
        // Brings in the mails that are due, so that the first six can be marked as read and
        // emptied.
        game.Mails.Settle(player);
        player.Mails.Take(6).ToList().ForEach(mail => mail.IsRead = mail.IsEmpty = true);

        var others = game.Players.Values.Where(other => other.IsInvented).ToList();
        // Three battles and three harvests for each invented lord, each an hour older than the one
        // before. Without such lords the loop doesn't run, so the remainder below never divides by
        // zero.
        for (var at = 0; at < others.Count * 3; at++)
        {
            game.Reports.Add(player, SampleBattle(game, player, others[at % others.Count], at));
            player.Harvests.Add(new()
            {
                Kind = Harvest.Gathered, At = game.Clock.Now.AddHours(-at), IsRead = at > 0,
                Heroes = [.. player.Heroes.Take(3).Select(hero => hero.HeroNum)], Goods = [new(at % 4 + 1, 12_000 + at * 500)],
            });
        }
        foreach (var other in others)
        {
            game.Letters.Send(other, player, game.Replies.AnswerOf(other, player, Replies.First));
            game.SmallTalk.SpeakTo(player, Channel.World);
        }
    }

    /// <summary>The lord's first troop, attacking and attacked in turn, against troops of growing strength.</summary>
    static Battle SampleBattle(Game game, Player player, Player other, int at)
    {
        // Needs the first troop as GatherHeroes has manned it.
        var own = FightTroop.Of(game, player, troop: 1);
        // The middle number climbs from 6 to 24 in steps of two and starts again at the eleventh
        // battle; index 4 asks for (2, 14, 1). The table must have each of these keys.
        var theirs = FightTroop.Of(game.Tables, game.Tables.btAiInfosDic[new(at % 3 + 1, 6 + at * 2 % 20, 1)]);
        var attacks = at % 2 == 0;
        // The sides are swapped here just as in the report below, so that each lord's name stands
        // with their own troop's losses.
        var fight = Fight.Between(game.Tables, attacks ? own : theirs, attacks ? theirs : own, seed: at);
        return new()
        {
            Id = (ulong)(100 - at), Place = new(12 + at, 30 - at), At = game.Clock.Now.AddHours(-at), IsRead = at > 2,
            Attacker = game.Reports.WithUnion(BattleSide.Of(attacks ? player : other, fight.Attacker)),
            Defender = game.Reports.WithUnion(BattleSide.Of(attacks ? other : player, fight.Defender)),
            Result = (int)fight.Result, Lines = fight.Lines,
        };
    }
}
