/*
 * Keeps a player's reports of fights and harvests and tells the client of them. Write makes a
 * battle report; GoOn holds it in BattlesUnderWay while more fighting may be joined to it, and
 * Conclude moves it to Battles, the mail, which Add keeps within its cap. Show opens a report that
 * needn't be in the mail and remembers it in ShownBattles, where later requests for details find
 * it by its id. Harvests have a capped list of their own that is sent again whole after an
 * addition. The client reads messages field by field, so the order of the Add calls on a message
 * is part of the protocol.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What a troop has brought home.</summary>
public sealed class Harvest
{
    /// <summary>The kind of those that the player's own troops have gathered.</summary>
    public const int Gathered = 1;

    public string Place { get; init; } = "";
    public int Kind { get; init; }
    public DateTime At { get; init; }
    public List<int> Heroes { get; init; } = [];
    public List<Prop> Goods { get; init; } = [];
    public bool IsRead { get; set; }
}

public sealed partial class Player
{
    /// <summary>
    /// The mail, in the order of arrival, which needn't be the order of the battles' times.
    /// </summary>
    public List<Battle> Battles { get; set; } = [];
    /// <summary>Reports of what isn't decided yet. They are told at its end, or after a restart: the losses are booked already.</summary>
    public List<Battle> BattlesUnderWay { get; set; } = [];
    /// <summary>
    /// Oldest first, since each addition sorts the list by time again.
    /// </summary>
    public List<Harvest> Harvests { get; set; } = [];
    /// <summary>The last reports that were opened outside the mail. Their details may be asked for.</summary>
    internal readonly List<Battle> ShownBattles = [];
}

public sealed partial class World
{
    /// <summary>The ids below its start are those of the sample reports.</summary>
    public ulong LastBattleId { get; set; } = 1000;
}

public sealed partial class Game { public Reports Reports => The<Reports>(); }

/// <summary>Reports of battles and harvests.</summary>
public sealed class Reports(Game game) : Feature(game)
{
    const int MostBattles = 50, MostHarvests = 50, MostShown = 8;
    /// <summary>Where the client has a report from. Those in between are the targets of sharing.</summary>
    const int FromMail = 0, FromElsewhere = 100;

    public override void Register(Requests on)
    {
        on.On("CSLogic_ReadFightGrand", (player, request) => Read(player, Find(player, request)));
        on.On("CSLogic_ReadAllFightGrand", (player, _) => Read(player, player.Battles));
        on.On("CSLogic_DeleteReadFightGrand", (player, request) => Delete(player, Find(player, request)));
        on.On("CSLogic_DeleteReadAllFightGrand", (player, _) => Delete(player, player.Battles));
        on.On("CSLogic_ReadGatherInfo", ReadHarvests);
        on.On("CSLogic_DeleteGatherInfo", DeleteHarvests);
        on.On("CSLogic_GetBattelHeroInfo", SendFighter);
        on.On("CSLogic_DetailsGrand", SendDetails);
    }

    /// <summary>
    /// An unknown id gives an empty list, so reading or deleting it changes nothing and is still
    /// answered.
    /// </summary>
    static List<Battle> Find(Player player, ProtocolBytes request)
    {
        // Read once, outside the lambda: the request is consumed as it is read, and the lambda
        // runs for each battle.
        var id = request.GetULong();
        return player.Battles.FindAll(battle => battle.Id == id);
    }

    public override void Enter(Player player)
    {
        var battles = player.Message("SCLogic_FightGrandInfo");
        // The mail goes out before unfinished reports are concluded. The other way round, a
        // concluded one would be in this list and also be announced as new.
        battles.AddList(player.Battles, battle => AddTo(battles, battle));
        player.Send(battles);
        // Without a battle map nothing can add to these reports any more. ToList makes a copy,
        // because Conclude takes each one out of the list that is being walked.
        if (player.BattleMap is null)
            player.BattlesUnderWay.ToList().ForEach(battle => Conclude(player, battle));
        SendHarvests(player);
    }

    static void SendHarvests(Player player)
    {
        var harvests = player.Message("SCLogic_GetGatherInfoBack");
        harvests.AddList(player.Harvests, harvest =>
        {
            harvests.AddInt(harvest.IsRead ? 1 : 0);
            harvests.AddString(harvest.At.AsShown());
            harvests.AddIds(harvest.Heroes);
            harvests.AddProps(harvest.Goods);
            harvests.AddInt(harvest.Kind);
            harvests.AddString(harvest.Place);
        });
        player.Send(harvests);
    }

    // ---- battles ----

    /// <summary>The report of a fight that ends now or has ended at that time, with an id of its own.</summary>
    public Battle Write(FightOutcome fight, BattleSide attacker, BattleSide defender, Vector2Int place, DateTime? time = null) => new()
    {
        Id = ++Game.World.LastBattleId, Attacker = WithUnion(attacker), Defender = WithUnion(defender), Place = place, At = time ?? Game.Clock.Now,
        Result = (int)fight.Result, Lines = fight.Lines,
    };

    /// <summary>
    /// The union is written into the side, so the report keeps the id and name of that moment. A
    /// lord without a union gets his side back unchanged.
    /// </summary>
    public BattleSide WithUnion(BattleSide side) => Game.Unions.Of(side.Lord) is { } union ? side with { UnionId = union.Id, UnionName = union.Name } : side;

    /// <summary>The oldest makes room, read or not.</summary>
    public void Add(Player player, Battle battle)
    {
        // With 50 kept, all but the newest 49 go, which is one, and the new report makes 50 again.
        // Sorting by time matters because a report concluded late may be older than others in the
        // mail.
        if (player.Battles.Count >= MostBattles)
            Remove(player, [.. player.Battles.OrderBy(kept => kept.At).SkipLast(MostBattles - 1)]);
        player.Battles.Add(battle);
        var message = player.Message("SCLogic_NewFightGrand");
        AddTo(message, battle);
        player.Send(message);
    }

    /// <summary>Returns both fights as one report.</summary>
    public Battle GoOn(Player player, Battle? earlier, Battle battle)
    {
        // The earlier report leaves the list before the joined one enters, so one meeting has one
        // entry. The report returned is the one in the list, and it is what the next call or
        // Conclude must be given.
        if (earlier is not null)
        {
            player.BattlesUnderWay.Remove(earlier);
            battle = battle.After(earlier);
        }
        player.BattlesUnderWay.Add(battle);
        return battle;
    }

    /// <summary>
    /// Removing a battle that isn't in the list does nothing, so a report that was never under way
    /// can be concluded as well.
    /// </summary>
    public void Conclude(Player player, Battle battle)
    {
        player.BattlesUnderWay.Remove(battle);
        player.Changed = true;      // it may be another lord's victory that ends the meeting
        Add(player, battle);
    }

    /// <summary>
    /// Serves one report and the whole mail alike. Reports that were read before are marked and
    /// sent again without harm.
    /// </summary>
    static void Read(Player player, List<Battle> battles)
    {
        battles.ForEach(battle => battle.IsRead = true);
        var message = player.Message("SCLogic_ReadFightGrand");
        message.AddList(battles, battle =>
        {
            message.AddULong(battle.Id);
            message.AddInt(1);
        });
        player.Send(message);
    }

    /// <summary>
    /// Unread reports stay, even when the client names one by its id. FindAll also makes a new
    /// list, which Remove relies on when the whole mail is passed in.
    /// </summary>
    static void Delete(Player player, List<Battle> battles) => Remove(player, battles.FindAll(battle => battle.IsRead));

    /// <summary>
    /// The list given must not be player.Battles itself: the ids are written after the removal, and
    /// by then it would have lost them.
    /// </summary>
    static void Remove(Player player, List<Battle> battles)
    {
        player.Battles.RemoveAll(battles.Contains);
        var message = player.Message("SCLogic_DeleteReadFightGrand");
        message.AddList(battles, battle => message.AddULong(battle.Id));
        player.Send(message);
    }

    public static void AddTo(ProtocolBytes message, Battle battle)
    {
        // The attacker comes first, here and in the fighters' numbers at the end.
        foreach (var side in new[] { battle.Attacker, battle.Defender })
        {
            message.AddInts(side.Frame, side.Picture, side.UnionId);
            message.AddString(side.UnionName);
            message.AddString(side.Name);
        }
        message.AddULong(battle.Id);
        message.AddCell(battle.Place);
        message.AddString(battle.At.AsShown());
        message.AddULong(battle.Attacker.Lord);
        message.AddULong(battle.Defender.Lord);
        message.AddInts(battle.Result, battle.IsRead ? 1 : 0);
        // One flat row for each side: with two fighters it is 2, then all numbers of the first,
        // then all of the second.
        foreach (var side in new[] { battle.Attacker, battle.Defender })
            message.AddInts([side.Fighters.Count, .. side.Fighters.SelectMany(fighter => fighter.Numbers())]);
    }

    /// <summary>Opens a report at once that needn't be in the player's mail, as seen by the sharer or else by the player.</summary>
    public static void Show(Player player, Battle battle, ulong? sharer = null, int source = FromElsewhere)
    {
        // The newest stands last, so the ninth report pushes out the first, whose details can then
        // no longer be opened from here.
        player.ShownBattles.Add(battle);
        if (player.ShownBattles.Count > MostShown)
            player.ShownBattles.RemoveAt(0);
        var message = player.Message("SCLogic_GetShareBattleInfo");
        // A request with the source 0 is looked up in the mail, where this report needn't be. So 0
        // is replaced by 100, which leads to ShownBattles.
        message.AddInt(source == FromMail ? FromElsewhere : source);
        message.AddULong(sharer ?? player.Id);
        AddTo(message, battle);
        player.Send(message);
    }

    /// <summary>Says so when it is gone.</summary>
    static Battle? Opened(Player player, int source, ulong id)
    {
        // A report shown twice is in the list twice; the later one is taken.
        var battle = (source == FromMail ? player.Battles : player.ShownBattles).FindLast(battle => battle.Id == id);
        return Refuses(player, battle == null ? "{该战报已不存在}" : null) ? null : battle;
    }

    void SendDetails(Player player, ProtocolBytes request)
    {
        // Here the id comes before the source, while SendFighter reads the source first.
        var (id, source) = (request.GetULong(), request.GetInt());
        if (Opened(player, source, id) is { } battle)
            player.Send(DetailsOf(player, battle));
    }

    ProtocolBytes DetailsOf(Player player, Battle battle)
    {
        var message = player.Message("SCLogic_DetailsGrand");
        message.AddULong(battle.Id);
        message.AddList(battle.Lines, message.AddString);
        foreach (var side in new[] { battle.Attacker, battle.Defender })
        {
            message.AddList(side.Fighters, fighter =>
            {
                // A hero missing from the tables gets an empty name instead of being skipped, so
                // that the entries still match the count of the list.
                message.AddString(Game.Tables.HeroInfoDic.GetValueOrDefault(fighter.Hero)?.name ?? "");
                // Killed includes the victims of skills: 120 killed, 30 of them by skills, is sent
                // as 90 and 30.
                message.AddInts(fighter.Killed - fighter.KilledBySkills, fighter.KilledBySkills, fighter.SkillsUsed);
            });
        }
        return message;
    }

    /// <summary>A hero as they were in that battle.</summary>
    void SendFighter(Player player, ProtocolBytes request)
    {
        var battle = Opened(player, source: request.GetInt(), id: request.GetULong());
        var (side, number) = (request.GetInt(), request.GetInt());
        // Side 2 is the defender, and any other number means the attacker. Without a battle the
        // list is empty, and Opened has already told the player why, so only a wrong hero number
        // is answered below.
        var fighters = (side == 2 ? battle?.Defender : battle?.Attacker)?.Fighters ?? [];
        if (fighters.Find(fighter => fighter.Hero == number) is { } fighter)
            Describe(player, fighter);
        else if (battle != null)
            player.Tip(Requests.Senseless);
    }

    /// <summary>Opens the hero's detail.</summary>
    public void Describe(Player player, Fighter fighter)
    {
        if (!Game.Tables.HeroInfoDic.TryGetValue(fighter.Hero, out var info))
            return;
        var message = player.Message("SCLogic_GetBattelHeroInfoBack");
        message.AddInts([fighter.Hero, .. fighter.Values.All]);
        // What the hero had beyond the values of his level alone: 130 in the fight against 100 at
        // that level gives 30. Zip pairs by position, so both rows must keep the same order of
        // values.
        message.AddInts([.. fighter.Values.All.Zip(HeroValues.AtLevel(info, fighter.Level).All, (whole, own) => whole - own)]);
        message.AddInts([fighter.Skills.Count, .. fighter.Skills.SelectMany(skill => new[] { skill.ST, skill.SNum, skill.SLv, skill.Lock })]);
        message.AddIds(fighter.Equipment);
        player.Send(message);
    }

    // ---- harvests ----

    /// <summary>No message adds a single one.</summary>
    public static void Add(Player player, Harvest harvest)
    {
        // Sorted before it is cut to 50, so the oldest drops out, which may be the new harvest
        // itself if it is older than all the others.
        player.Harvests = [.. player.Harvests.Append(harvest).OrderBy(kept => kept.At).TakeLast(MostHarvests)];
        SendHarvests(player);
    }

    /// <summary>
    /// The request's content isn't looked at: all harvests are marked, and the client gets a bare
    /// confirmation.
    /// </summary>
    static void ReadHarvests(Player player, ProtocolBytes request)
    {
        player.Harvests.ForEach(harvest => harvest.IsRead = true);
        player.Send("SCLogic_ReadGatherInfo");
    }

    static void DeleteHarvests(Player player, ProtocolBytes request)
    {
        player.Harvests.Clear();
        player.Send("SCLogic_DeleteGatherInfo");
    }
}
