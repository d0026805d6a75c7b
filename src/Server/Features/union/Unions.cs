using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Unions Unions => The<Unions>(); }

/// <summary>What every feature needs of unions: who is in which, who may do what, and how members come, go and are told.</summary>
public sealed class Unions(Game game) : Feature(game)
{
    public const string NoRight = "{权限不足}", NoMember = "{你还没有加入联盟}", Gone = "{该联盟已解散}";
    const int Places = 60, LogLines = 100;
    static readonly TimeSpan missedAfter = TimeSpan.FromDays(7);

    /// <summary>After a lord has come or gone. A union that is dissolved loses all its members first.</summary>
    public event Action<Union, Player>? Joined, Left;
    public event Action<Union>? Dissolved;

    public IReadOnlyList<Union> All => Game.World.Unions;
    public Union? Find(int id) => Game.World.Unions.Find(union => union.Id == id);
    public Union? Of(ulong lord) => Game.World.Unions.Find(union => union.Member(lord) != null);
    public Union? Of(Player lord) => Of(lord.Id);
    /// <summary>What stands in a message where there is no union.</summary>
    public string None { get; set; } = "";
    public string NameOf(ulong lord) => Of(lord)?.Name ?? None;

    /// <summary>To look at; <see cref="Lords.Reach"/> those who are to get something.</summary>
    public IEnumerable<Player> LordsOf(Union union) => union.Members.Select(member => Game.Lords.Find(member.Lord)).OfType<Player>();
    public List<Player> Online(Union union) => [.. LordsOf(union).Where(lord => lord.Session != null)];
    /// <summary>The members whom somebody plays, settled and ready to be given something.</summary>
    public List<Player> Reach(Union union) => [.. LordsOf(union).Where(lord => !lord.IsInvented).ToList().Select(lord => Game.Lords.Reach(lord.Id)!)];

    public long PowerOf(Union union) => LordsOf(union).Sum(lord => lord.Prosperity);
    public int PlacesIn(Union union) => Places + (int)Game.UnionSciences.ValueOf(union, UnionRules.PlacesScience);
    public bool HasRoom(Union union) => union.Members.Count < PlacesIn(union);

    /// <summary>The lords without a union who have neither asked this one nor been asked by it.</summary>
    public IEnumerable<Player> Unbound(Union asking)
    {
        HashSet<ulong> bound =
            [.. All.SelectMany(union => union.Members, (_, member) => member.Lord), .. asking.Applications.Concat(asking.Invitations).Select(call => call.Lord)];
        return Game.Lords.All.Where(lord => !bound.Contains(lord.Id) && lord.Id != InventedLords.Absentee);
    }

    /// <summary>A clock that was ahead leaves times that are still to come. What happened then has happened now, or all that waits for it would wait, too.</summary>
    public override void SettleWorld()
    {
        foreach (var union in All)
        {
            union.Members.ForEach(member => member.Since = Game.Clock.EndOf(member.Since, 0));
            foreach (var call in union.Applications.Concat(union.Invitations))
                call.At = Game.Clock.EndOf(call.At, 0);
        }
    }

    // ---- rights ----

    /// <summary>Then any member may take the master's place.</summary>
    public bool MasterIsMissing(Union union) => Game.Lords.Find(union.Master.Lord) is not { } master || Game.Lords.AwayFor(master) >= missedAfter;

    /// <summary>The player's union, if they hold this one of the <see cref="UnionRights"/> there. If not, they are told why.</summary>
    public Union? Allowing(Player player, int right)
    {
        var union = Of(player);
        return Refuses(player, union == null ? NoMember : union.RankOf(player) < right ? NoRight : null) ? null : union;
    }

    /// <summary>Answers a request that only members with this right may make.</summary>
    public void On(string name, int right, Action<Player, Union, ProtocolBytes> handler) => Game.Requests.On(name, (player, request) =>
    {
        if (Allowing(player, right) is { } union)
            handler(player, union, request);
    });

    // ---- telling members ----

    /// <summary>Adds a line of `{key}`s and lords' names to the log, with the time before it.</summary>
    public void Log(Union union, string line, DateTime? at = null)
    {
        union.Log.Add($"{(at ?? Game.Clock.Now).AsShown()}  {line}");
        if (union.Log.Count > LogLines)
            union.Log.RemoveAt(0);
    }

    public static string RankLine(string name, int rank) => $"{name} {{的职位变为}} {UnionRanks.NameOf(rank)}";

    /// <summary>Sends an "SCPart_" message, which begins with its receivers, to the members who are online.</summary>
    public void Push(Union union, string name, Action<ProtocolBytes>? addBody = null) => Push(Online(union), name, addBody);

    static void Push(List<Player> receivers, string name, Action<ProtocolBytes>? addBody = null)
    {
        var message = new ProtocolBytes(name);
        message.AddList(receivers, receiver => message.AddULong(receiver.Id));
        addBody?.Invoke(message);
        receivers.ForEach(receiver => receiver.Send(message));
    }

    public void Light(Union union, UnionTip tip, int fromRank = UnionRanks.Lowest) =>
        Online(union).FindAll(member => union.RankOf(member) >= fromRank).ForEach(member => Light(member, tip));

    public static void Light(Player member, UnionTip tip) => member.Send("SCLogic_UnionRedTipInfo", (int)tip);

    /// <summary>Counts for the week's ranking.</summary>
    public void Contribute(ulong lord, int points) => Of(lord)?.Member(lord)!.Contribution += points;

    // ---- coming and going: the callers have checked that it may be ----

    public Union Found(Player master, string name)
    {
        var union = new Union { Id = ++Game.World.LastUnionId, Name = name };
        Game.World.Unions.Add(union);
        Log(union, $"{master.Name} {{创建了联盟}}");
        Seat(union, master, UnionRanks.Master);
        return union;
    }

    public void Admit(Union union, Player lord)
    {
        Light(union, UnionTip.Members);
        Log(union, $"{lord.Name} {{加入了联盟}}");
        Seat(union, lord, UnionRanks.Lowest);
        lord.Send("SCLogic_JoinUnionSuccess");
        lord.Tip("{你已加入联盟}");
    }

    void Seat(Union union, Player lord, int rank)
    {
        foreach (var any in All)
        {
            any.Applications.RemoveAll(call => call.Lord == lord.Id);
            any.Invitations.RemoveAll(call => call.Lord == lord.Id);
        }
        union.Members.Add(new() { Lord = lord.Id, Rank = rank, Since = Game.Clock.Now });
        SendMembership(lord);
        Joined?.Invoke(union, lord);
    }

    public void Release(Union union, ulong member)
    {
        var lord = Game.Lords.Reach(member);
        union.Members.RemoveAll(other => other.Lord == member);
        if (lord == null)
            return;
        SendMembership(lord);
        Left?.Invoke(union, lord);
    }

    public void Dissolve(Union union)
    {
        var online = Online(union);
        foreach (var member in union.Members.OrderBy(member => member.Rank).ToList())
            Release(union, member.Lord);
        Game.World.Unions.Remove(union);
        Push(online, "SCPart_UnionIsDissolved");
        online.ForEach(member => member.Tip(Gone));
        Dissolved?.Invoke(union);
    }

    /// <summary>Id and name of a lord's union, as many messages hold them: 0 and nothing without one.</summary>
    public void AddTo(ProtocolBytes message, ulong lord)
    {
        var union = Of(lord);
        message.AddInt(union?.Id ?? 0);
        message.AddString(union?.Name ?? None);
    }

    void SendMembership(Player lord)
    {
        var message = lord.Message("SCLogic_UnionIdChange");
        AddTo(message, lord.Id);
        lord.Send(message);
    }
}
