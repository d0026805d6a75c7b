/*
 * Runs sieges from Begin to Finish and answers what players ask of them. World.Sieges is the list
 * that lasts, and maps holds the battle of each siege in it, rebuilt by StartWorld. SettleWorld
 * moves the battles on and finishes those whose time is up; a dissolved union's sieges are
 * finished at once. Requests find the battle either by the player's union, before they join, or by
 * the map they are on, once they have. Finish closes the map, settles who holds the place, and
 * then sends news and rewards.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Sieges Sieges => The<Sieges>(); }

/// <summary>Sieges from their beginning to their end: who may enter, their orders, and who gets the place.</summary>
public sealed class Sieges(Game game) : Feature(game)
{
    /// <summary>Those that a rich player finds at the start last longer.</summary>
    public static readonly TimeSpan Duration = TimeSpan.FromMinutes(10), Longest = 3 * Duration;
    const string NoSiege = "{这里没有你的联盟参加的争夺战}";

    /// <summary>
    /// By the id of the place, so a place has one siege at a time. An entry must come and go
    /// together with its siege in World.Sieges: SettleWorld looks up the map without checking that
    /// it is there.
    /// </summary>
    readonly Dictionary<int, SiegeMap> maps = [];

    public SiegeMap? At(int place) => maps.GetValueOrDefault(place);
    /// <summary>
    /// Evaluated while it is read, straight from maps. Whoever finishes sieges from it must copy it
    /// first, as FinishAllOf does.
    /// </summary>
    public IEnumerable<Siege> Of(int union) => maps.Values.Select(map => map.Siege).Where(siege => siege.Involves(union));

    public override void Register(Requests on)
    {
        on.On("CSLogic_CityFightRoomInfo", (player, request) => DescribeRoom(player, request.GetInt()));
        on.On("CSLogic_JoinCityFight", (player, request) => Join(player, request.GetInt(), request.GetIds()));
        on.On("CSLogic_GetAllCityFightInfo", (player, request) => Show(player, request.GetInt()));
        on.On("CSLogic_QuitCityFight", (player, request) => Leave(player, MapOf(player, request.GetInt())));
        on.On("CSLogic_CFFightOver", (player, request) =>
        {
            // Both are read before the map is looked up, in the order in which the message holds
            // them: place, then fight.
            var (place, fight) = (request.GetId(), request.GetId());
            MapOf(player, place)?.WasShown(player, fight);
        });
        on.On("CSLogic_CFRequestTroopsMove", (player, request) =>
        {
            // In this message the troop comes before the place, so it must be read before
            // Commanded takes the place from the same request. In the three orders below the place
            // comes first.
            var troop = request.GetInt();
            Commanded(player, request)?.OrderMarch(player, troop, request.GetCell());
        });
        on.On("CSLogic_CFTrakOther", (player, request) => Commanded(player, request)?.OrderChase(player, request.GetInt(), TroopsMoveKey.Read(request)));
        on.On("CSLogic_CFCloseMove", (player, request) => Commanded(player, request)?.OrderStop(player, request.GetInt()));
        on.On("CSLogic_CFTroopsBackHome", (player, request) => Commanded(player, request)?.OrderHome(player, request.GetInt()));
        on.On("CSLogic_HeroDetailInfo", (player, request) => DescribeHero(player, request.GetULong(), request.GetInt()));

        // The realm learns of sieges through this function. The two unions' ids must differ, as
        // ToDictionary throws on a repeated key. Before the battle the counts are those of the
        // invented lords who would take part.
        Game.Realm.SiegeAt = place => At(place) is { Siege: var siege } map
            ? new(siege.End, new[] { siege.Attacker, siege.Defender }.ToDictionary(union => union, union => map.TroopsOf(union).Count()))
            : null;
        Game.Unions.Left += (_, lord) => LeaveAny(lord);
        Game.Unions.Dissolved += FinishAllOf;
    }

    // ---- time ----

    public override void StartWorld()
    {
        // Must come before Open, which relies on finding the place, as do TitleOf and Finish later
        // on.
        Game.World.Sieges.RemoveAll(siege => Game.Realm.Find(siege.Place) is null);
        Game.World.Sieges.ForEach(Open);
    }

    void Open(Siege siege) => maps[siege.Place] = new(Game, siege, Game.Realm.Find(siege.Place)!);

    public void Begin(int place, int attacker, int defender, DateTime end)
    {
        var siege = new Siege { Place = place, Attacker = attacker, Defender = defender, End = end };
        Game.World.Sieges.Add(siege);
        Open(siege);
        // After a time without the server, a siege may be over before it is opened. If sign-up
        // closed at 12:00 and the server is back at 12:30, the end was 12:10: nobody is told of a
        // beginning, and SettleWorld finishes it.
        if (end <= Game.Clock.Now)
            return;
        foreach (var union in UnionsOf(siege))
        {
            Game.Unions.Light(union, UnionTip.Territory);
            Chat.Announce(Game.Unions.Online(union), $"{TitleOf(siege)}: {{战斗已经开始}}");
        }
        Game.WorldMap.ShowSiegeChange(UnionsOf(siege));
    }

    string TitleOf(Siege siege) => Game.Realm.Find(siege.Place)!.LandFaceName + " {争夺战}";

    public override void SettleWorld()
    {
        var now = Game.Clock.Now;
        // A copy, because Finish removes the siege from the list.
        foreach (var siege in Game.World.Sieges.ToList())
        {
            siege.End = Game.Clock.EndOf(siege.End, (int)Longest.TotalSeconds);
            // A battle that no player has entered isn't run, but its siege still ends on time. One
            // that has begun is run no further than its end: settled at 12:13 with an end of
            // 12:10, it stops at 12:10, so later fights and seconds in the centre don't count.
            if (maps[siege.Place] is { HasBegun: true } map)
                map.Run(now < siege.End ? now : siege.End);
            if (now >= siege.End)
                Finish(siege);
        }
    }

    /// <summary>
    /// Holds those that still exist, so fewer than two after a dissolution. WinnerOf relies on
    /// that.
    /// </summary>
    List<Union> UnionsOf(Siege siege) => [.. Game.Unions.All.Where(union => siege.Involves(union.Id))];

    // ---- the room in front of it ----

    /// <summary>The siege at that place, if the player's union fights in it. If not, they are told.</summary>
    (SiegeMap Map, Union Union)? Admitting(Player player, int place)
    {
        if (Game.Unions.Of(player) is { } union && At(place) is { } map && map.Siege.Involves(union.Id))
            return (map, union);
        player.Tip(NoSiege);
        return null;
    }

    void DescribeRoom(Player player, int place)
    {
        // The pattern doesn't match null, so this returns when Admitting has refused and already
        // told the player.
        if (Admitting(player, place) is not var (map, own))
            return;
        var message = player.Message("SCLogic_CityFightRoomInfo");
        // The enemy is written first, the player's own union second. Both exist while the siege
        // runs, since dissolving either one finishes it.
        foreach (var union in new[] { Game.Unions.Find(map.Siege.EnemyOf(own.Id))!, own })
        {
            new JoinCityFightUnionInfo
            {
                unionId = union.Id, unionName = union.Name, active = Game.Unions.PowerOf(union), troopsCount = map.TroopsOf(union.Id).Count(), UnionSign = union.Sign,
            }.Write(message);
        }
        message.AddIds(PlaceRewards.ForTakingPart(Game.Realm.Find(place)!));
        // Lords of the player's own side alone, one entry for each, with the power of all heroes
        // in their troops summed. Garrisons are on the system's side, so each troop here has a
        // lord.
        message.AddList([.. map.TroopsOf(own.Id).GroupBy(troop => troop.Lord!)], troops => new JoinCityFightPlayerInfo
        {
            userId = troops.Key.Id, headNum = troops.Key.HeadPicture, headFrameNum = troops.Key.HeadFrame, userName = troops.Key.Name,
            troopsScore = troops.SelectMany(troop => troop.Heroes).Sum(Fame.PowerOf),
        }.Write(message));
        player.Send(message);
    }

    void Join(Player player, int place, List<int> troops)
    {
        // The checks run in this order and the first that refuses ends the request. For a player
        // who is already on this map null is passed instead of their battle, so that only a
        // different battle is handed to LeadsBack.
        if (Admitting(player, place) is not var (map, union)
            || BattleMap.LeadsBack(player, player.BattleMap == map ? null : player.BattleMap)
            || Refuses(player, BattleMap.WhyNotBring(player, troops, map)))
            return;
        // The troops must be on the map before the reply goes out: Show looks for the player there
        // when their client asks for the whole map.
        map.Enter(player, union.Id, troops);
        Game.Tasks.Did(player, "siege");
        player.Send("SCLogic_TakeInCityFight", place);
    }

    // ---- on the map ----

    static SiegeMap? MapOf(Player player, int place) => player.BattleMap is SiegeMap map && map.Siege.Place == place ? map : null;

    static SiegeMap? Commanded(Player player, ProtocolBytes request)
    {
        // Takes the next number of the request as the place, so callers must have read whatever
        // stands before it. The place must be the one where the player is fighting; if not, they
        // are told and the order is dropped.
        var map = MapOf(player, request.GetInt());
        return Refuses(player, map is null ? "{这支队伍不在战场上}" : null) ? null : map;
    }

    /// <summary>A siege may have begun while they were away, and their troops have fought on.</summary>
    public override void Enter(Player player)
    {
        if (Game.Unions.Of(player) is { } union && Of(union.Id).Any())
            Unions.Light(player, UnionTip.Territory);
        if (player.BattleMap is not SiegeMap map)
            return;
        // Someone who has just come back hasn't got the map yet, so changes to it would mean
        // nothing to them. Show makes them a watcher again along with the full state.
        map.Unwatch(player);
        map.LeadBack(player);
    }

    /// <summary>The siege may have ended while the map was opening.</summary>
    static void Show(Player player, int place)
    {
        if (MapOf(player, place) is { } map)
        {
            map.Show(player);
            return;
        }
        player.Tip(NoSiege);
        player.Send("SCLogic_CloseCFPanel");
    }

    void DescribeHero(Player player, ulong lord, int id)
    {
        // Looks through all troops of the player's battle, the enemy's too, and through any kind
        // of battle, not just sieges. A player in no battle is refused like one who asks for an
        // unknown hero.
        var troop = player.BattleMap?.Troops.FirstOrDefault(troop => troop.Key.UserId == lord && troop.Heroes.Exists(hero => hero.HeroId == id));
        if (!Refuses(player, troop is null ? "{这支队伍不在战场上}" : null))
            Game.Reports.Describe(player, new Squad(Game.Tables, troop!.ForFight(Game), troop.Heroes.Find(hero => hero.HeroId == id)!, attacks: false).Report());
    }

    static void LeaveAny(Player player)
    {
        if (player.BattleMap is SiegeMap map)
            Leave(player, map);
    }

    /// <summary>What they have earned stays theirs, and they may come back.</summary>
    static void Leave(Player player, SiegeMap? map)
    {
        // Without a map there is nothing to withdraw, but the client is still told to close its
        // panel.
        map?.Withdraw(player);
        player.Send("SCLogic_CloseCFPanel");
    }

    // ---- the end ----

    /// <summary>Whoever fought against the dissolved union is told why the siege ends so soon.</summary>
    void FinishAllOf(Union gone)
    {
        // Copied before the first Finish changes maps. The enemies are told before that as well,
        // and Distinct tells a union once even if it meets the dissolved one at several places.
        var (sieges, news) = (Of(gone.Id).ToList(), $"{gone.Name.AsTyped()}: {Unions.Gone}");
        foreach (var enemy in sieges.Select(siege => Game.Unions.Find(siege.EnemyOf(gone.Id))).OfType<Union>().Distinct())
        {
            Game.Unions.Log(enemy, news);
            Game.Unions.Online(enemy).ForEach(lord => lord.Tip(news));
        }
        sieges.ForEach(Finish);
    }

    void Finish(Siege siege)
    {
        var place = Game.Realm.Find(siege.Place)!;
        // Gone from both collections before anything else happens, so that from here on At and Of
        // no longer find this siege.
        maps.Remove(siege.Place, out var map);
        Game.World.Sieges.Remove(siege);
        // Noted before they are led off the map: they are left out of the announcement below and
        // get ShowResult instead.
        var present = map!.Players;
        present.ForEach(player => Leave(player, map));

        // Must be read before SetHolder, as must WinnerOf, which falls back on the present holder.
        // The texts, the tips and the first capture all compare the old holder with the winner.
        var holder = Game.Realm.HolderOf(siege.Place);
        var winner = WinnerOf(siege);
        Game.Realm.SetHolder(siege.Place, winner);
        foreach (var union in UnionsOf(siege))
        {
            // If union 7 takes the place from union 5, then 7 has captured it and 5 has lost it.
            // If 5 wins, it has held the place and 7 has failed to take it. At a place that nobody
            // held, the loser has failed to take it too.
            var outcome = union.Id != winner ? union.Id == holder ? "{失守}" : "{未能攻下}" : winner == holder ? "{守住了}" : "{攻下了}";
            var news = $"{TitleOf(siege)}: {outcome}";
            // A siege settled late is logged under the time when it ended. One cut short by a
            // dissolution has its end still ahead, so null is passed.
            Game.Unions.Log(union, news, siege.End < Game.Clock.Now ? siege.End : null);
            Chat.Announce(Game.Unions.Online(union).Except(present), news);
            if (winner != holder)
                Game.Unions.Light(union, UnionTip.Territory);
        }
        foreach (var union in new[] { siege.Attacker, siege.Defender })     // a lord who has fought is paid, though the union may be gone
            Reward(siege, place, union, hasWon: union == winner, isFirstCapture: holder == Realm.Nobody);
        present.ForEach(player => ShowResult(player, siege.Merits.Find(merit => merit.Lord == player.Id)!, winner));
        Game.WorldMap.ShowSiegeChange(UnionsOf(siege));
    }

    /// <summary>
    /// Who was the last to take the centre, or else holds the place. If one side has been dissolved, the other one has won, provided that
    /// any of its lords has fought: no place is had for nothing by founding an enemy and dissolving it.
    /// </summary>
    int WinnerOf(Siege siege)
    {
        // Matches when exactly one of the two unions is left. If none of its lords has earned
        // enough, the ordinary rule below decides.
        if (UnionsOf(siege) is [var left] && siege.Merits.Exists(merit => merit.Union == left.Id && EarnsReward(merit)))
            return left.Id;
        // Owner changes after a full claim, so standing in the centre at the end isn't enough. If
        // the owner is the system or its union is gone, the holder keeps the place; without a
        // holder it stays nobody's.
        return (Game.Unions.Find(siege.UnionOf(siege.Owner)) ?? Game.Unions.Find(Game.Realm.HolderOf(siege.Place)))?.Id ?? Realm.Nobody;
    }

    /// <summary>
    /// The sum counts, so either kind of points can be enough alone. A troop in the centre brings
    /// 50 every 5 seconds, about 600 in a minute.
    /// </summary>
    static bool EarnsReward(SiegeMerit merit) => merit.Kills + merit.Defence >= PlaceRewards.LeastScore;

    /// <summary>After the map has closed: that opens the city, which would cover it.</summary>
    void ShowResult(Player player, SiegeMerit merit, int winner)
    {
        var hasWon = merit.Union == winner;
        // The reward is empty because Reward sends the gifts by mail.
        Game.Props.GiveForFight(player, hasWon, [new(hasWon, "{结束时占有此地}"), new(EarnsReward(merit), "{积分达标,奖励由邮件送达}")], reward: []);
    }

    /// <summary>By their places among the lords of their own side, ranked as the map's list ranks them.</summary>
    void Reward(Siege siege, WorldMapLandFace place, int union, bool hasWon, bool isFirstCapture)
    {
        // Kills alone decide the rank; points for defence count towards the least score but move
        // nobody up. Equal kills keep the order of Merits, as the sort is stable.
        foreach (var (at, merit) in siege.Merits.Where(merit => merit.Union == union).OrderByDescending(merit => merit.Kills).Index())
        {
            // Invented lords get no mail but keep their rank: a player behind one invented lord is
            // at 1, not 0.
            if (Game.Lords.Reach(merit.Lord) is not { IsInvented: false } player)
                continue;
            // Ranks count from 0, so a LastPlace of 3 would cover 0, 1 and 2. The tiers must run
            // upwards and the last must cover everyone, or First throws.
            var tier = PlaceRewards.Tiers(place).First(tier => at < tier.LastPlace);
            var hasEarned = EarnsReward(merit);
            // Too low a score gives nothing, whether won or lost, though the mail still goes out
            // with the points. The extra for a first capture is for winners at a place that had no
            // holder.
            Prop[] gift = !hasEarned ? [] : !hasWon ? tier.Lost : isFirstCapture ? [.. tier.Won, .. PlaceRewards.FirstCapture(place)] : tier.Won;
            var text = $"{(hasWon ? "{mail.siege.won}" : "{mail.siege.lost}")}\n{{击杀积分}}: {merit.Kills:N0}\n{{驻守积分}}: {merit.Defence:N0}\n"
                + (hasEarned ? tier.Title : "{积分不足,没有奖励}");
            Game.Mails.Send(player, TitleOf(siege), text, Prop.Summed(gift));
        }
    }
}
