using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A hero in a battle, in the order in which the numbers are sent.</summary>
public readonly record struct Fighter(
    int Place, int Hero, int Level, int Advance, int Soldiers, int SoldierKind, int SoldierLevel, int Experience,
    int Killed, int Healed, int Scratched, int Wounded, int Dead, int Left)
{
    public int[] Numbers() => [Place, Hero, Level, Advance, Soldiers, SoldierKind, SoldierLevel, Experience, Killed, Healed, Scratched, Wounded, Dead, Left];
}

public sealed record BattleSide(ulong Lord, string Name, int Picture, int Frame, List<Fighter> Fighters);

public sealed class Battle
{
    public ulong Id { get; init; }
    public BattleSide Attacker { get; init; } = null!;
    public BattleSide Defender { get; init; } = null!;
    public Vector2Int Place { get; init; }
    public DateTime At { get; init; }
    /// <summary>1 the attacker has won, -1 the defender, 3 nobody.</summary>
    public int Result { get; init; }
    public bool IsRead { get; set; }
}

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
    public List<Battle> Battles { get; set; } = [];
    public List<Harvest> Harvests { get; set; } = [];
}

public sealed partial class Game { public Reports Reports => The<Reports>(); }

/// <summary>Reports of battles and harvests.</summary>
public sealed class Reports(Game game) : Feature(game)
{
    const int MostHarvests = 50;

    public override void Register(Requests on)
    {
        on.On("CSLogic_ReadFightGrand", (player, request) => Read(player, Find(player, request)));
        on.On("CSLogic_ReadAllFightGrand", (player, _) => Read(player, player.Battles));
        on.On("CSLogic_DeleteReadFightGrand", (player, request) => Delete(player, Find(player, request)));
        on.On("CSLogic_DeleteReadAllFightGrand", (player, _) => Delete(player, player.Battles));
        on.On("CSLogic_ReadGatherInfo", ReadHarvests);
        on.On("CSLogic_DeleteGatherInfo", DeleteHarvests);
        on.On("CSLogic_GetBattelHeroInfo", SendFighter);
    }

    static List<Battle> Find(Player player, ProtocolBytes request)
    {
        var id = request.GetULong();
        return player.Battles.FindAll(battle => battle.Id == id);
    }

    public override void Enter(Player player)
    {
        var battles = player.Message("SCLogic_FightGrandInfo");
        battles.AddInt(player.Battles.Count);
        foreach (var battle in player.Battles)
            AddTo(battles, battle);
        player.Send(battles);
        SendHarvests(player);
    }

    static void SendHarvests(Player player)
    {
        var harvests = player.Message("SCLogic_GetGatherInfoBack");
        harvests.AddInt(player.Harvests.Count);
        foreach (var harvest in player.Harvests)
        {
            harvests.AddInt(harvest.IsRead ? 1 : 0);
            harvests.AddString(harvest.At.AsShown());
            harvests.AddInts([harvest.Heroes.Count, .. harvest.Heroes]);
            harvests.AddProps(harvest.Goods);
            harvests.AddInt(harvest.Kind);
            harvests.AddString(harvest.Place);
        }
        player.Send(harvests);
    }

    // ---- battles ----

    public void Add(Player player, Battle battle)
    {
        player.Battles.Add(battle);
        var message = player.Message("SCLogic_NewFightGrand");
        AddTo(message, battle);
        player.Send(message);
    }

    static void Read(Player player, List<Battle> battles)
    {
        battles.ForEach(battle => battle.IsRead = true);
        var message = player.Message("SCLogic_ReadFightGrand");
        message.AddInt(battles.Count);
        foreach (var battle in battles)
        {
            message.AddULong(battle.Id);
            message.AddInt(1);
        }
        player.Send(message);
    }

    static void Delete(Player player, List<Battle> battles)
    {
        var read = battles.FindAll(battle => battle.IsRead);
        player.Battles.RemoveAll(read.Contains);
        var message = player.Message("SCLogic_DeleteReadFightGrand");
        message.AddInt(read.Count);
        foreach (var battle in read)
            message.AddULong(battle.Id);
        player.Send(message);
    }

    public static void AddTo(ProtocolBytes message, Battle battle)
    {
        foreach (var side in new[] { battle.Attacker, battle.Defender })
        {
            message.AddInts(side.Frame, side.Picture, 0);
            message.AddString("");      // no union
            message.AddString(side.Name);
        }
        message.AddULong(battle.Id);
        message.AddInts(battle.Place.X, battle.Place.Y);
        message.AddString(battle.At.AsShown());
        message.AddULong(battle.Attacker.Lord);
        message.AddULong(battle.Defender.Lord);
        message.AddInts(battle.Result, battle.IsRead ? 1 : 0);
        foreach (var side in new[] { battle.Attacker, battle.Defender })
            message.AddInts([side.Fighters.Count, .. side.Fighters.SelectMany(fighter => fighter.Numbers())]);
    }

    /// <summary>A hero as they were in that battle.</summary>
    void SendFighter(Player player, ProtocolBytes request)
    {
        request.GetInt();
        var battle = Find(player, request).FirstOrDefault();
        var (side, number) = (request.GetInt(), request.GetInt());
        var fighters = (side == 2 ? battle?.Defender : battle?.Attacker)?.Fighters ?? [];
        if (fighters.Find(fighter => fighter.Hero == number) is not { Hero: > 0 } fighter || !Game.Tables.HeroInfoDic.TryGetValue(number, out var info))
            return;
        int Grown(int start, int value) => start + (int)(info.grow[value] * fighter.Level);
        player.Send("SCLogic_GetBattelHeroInfoBack", number, Grown(info.AttakeCount, 0), Grown(info.DefendCount, 1), Grown(info.DestroyCount, 2), Grown(info.SpeedCount, 3),
            0, 0, 0, 0, 1, info.CanGetSkillType0, info.CanGetSkillNum0, 1, 1, 0);
    }

    // ---- harvests ----

    /// <summary>No message adds a single one.</summary>
    public static void Add(Player player, Harvest harvest)
    {
        player.Harvests = [.. player.Harvests.Append(harvest).OrderBy(kept => kept.At).TakeLast(MostHarvests)];
        SendHarvests(player);
    }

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
