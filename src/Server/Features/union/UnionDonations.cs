using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Union
{
    public const long Capacity = 5_000_000;

    /// <summary>What pays for research, for the shop's goods and for pledges.</summary>
    public long Points { get; set; }
    /// <summary>Food, wood, stone and iron, by their item numbers.</summary>
    public Dictionary<int, long> Stores { get; set; } = [];

    public long Stored(int resource) => Stores.GetValueOrDefault(resource);
    public long RoomFor(int resource) => Math.Max(0, Capacity - Stored(resource));
    /// <summary>As much of it as there is room for.</summary>
    public void Store(int resource, long amount) => Stores[resource] = Stored(resource) + Math.Min(amount, RoomFor(resource));
}

public sealed partial class Player
{
    /// <summary>What their donations have earned, to be spent in the shop of any union.</summary>
    public long UnionCredit { get; set; }
    /// <summary>How many were made on <see cref="DonationDay"/>.</summary>
    public int Donations { get; set; }
    public DateTime DonationDay { get; set; }
}

public sealed partial class Game { public UnionDonations UnionDonations => The<UnionDonations>(); }

/// <summary>What members give to sciences and to the warehouse. Resources end up in the stores either way.</summary>
public sealed class UnionDonations(Game game) : Feature(game)
{
    public static readonly int[] Resources = [PropIds.Food, PropIds.Wood, PropIds.Stone, PropIds.Iron];
    const string Invalid = "{无效的设置}";

    public override void Register(Requests on)
    {
        Game.Unions.On("CSLogic_GetDonateCount", UnionRights.Anybody, (player, union, _) => SendCount(player, union));
        Game.Unions.On("CSLogic_RequestUnionSourcesMsg", UnionRights.Anybody, (player, union, _) => SendWarehouse(player, union));
        // These two are answered for those who have lost their union, too: buttons wait for it.
        on.On("CSLogic_DonateUnionScience", (player, request) => ToScience(player, request.GetInt(), (DonationKind)request.GetInt(), request.GetInt()));
        on.On("CSLogic_DonateRes", (player, request) => ToWarehouse(player, request.GetInt(), request.GetInt()));
    }

    public override void Enter(Player player)
    {
        if (Game.Unions.Of(player) != null && Left(player) > 0)
            Unions.Light(player, UnionTip.Donations);
    }

    public int Left(Player player) => UnionRules.DonationsADay - (player.DonationDay < Game.Clock.Today ? 0 : player.Donations);

    // ---- sciences ----

    void ToScience(Player player, int science, DonationKind kind, int count)
    {
        var union = Game.Unions.Allowing(player, UnionRights.Anybody);
        var gains = union == null ? [] : Fill(player, union, science, kind, count);
        player.Send("SCLogic_DonateScienceBack", [(int)kind, science, union?.PointsOf(science) ?? 0, Left(player), gains.Count, .. gains]);
        if (union != null && gains.Count == 0)
            Game.UnionSciences.SendTree(player, union);     // others may have got further than this member's screen
    }

    /// <summary>No more are taken than it needs to be full.</summary>
    List<int> Fill(Player player, Union union, int science, DonationKind kind, int count)
    {
        var next = Game.UnionSciences.Open(union, science);
        if (Refuses(player, count is < 1 or > UnionRules.DonationsADay || !Enum.IsDefined(kind) ? Invalid : next == null ? "{该科技现在不能捐献}" : null))
            return [];
        var (resource, amount) = next!.Donate;
        var most = Math.Min(count, kind == DonationKind.Rubies ? PayableInRubies(player) : Payable(player, resource, amount));
        var gains = new List<int>();
        for (var missing = next.NeedPoints - union.PointsOf(science); missing > 0 && gains.Count < most; missing -= gains[^1])
            gains.Add(DrawGain());
        if (gains.Count == 0)
            return gains;
        if (kind == DonationKind.Resources)
            Take(player, union, resource, amount, gains.Count);
        else if (!Game.Treasury.PayRubine(player, gains.Count * UnionRules.RubiesADonation))
            return [];
        Credit(player, union, gains.Count, gains.Sum());
        Game.UnionSciences.AddPoints(union, next, gains.Sum());
        return gains;
    }

    int DrawGain() => UnionRules.LeastGain * Game.Luck.Next(100) switch { < 1 => 10, < 4 => 5, < 16 => 2, _ => 1 };

    // ---- the warehouse ----

    void ToWarehouse(Player player, int resource, int count)
    {
        var union = Game.Unions.Allowing(player, UnionRights.Anybody);
        if (union != null && !Refuses(player, count is < 1 or > UnionRules.DonationsADay || !Resources.Contains(resource) ? Invalid : null))
            Stock(player, union, resource, count);
        SendWarehouse(player, union ?? new());
    }

    void Stock(Player player, Union union, int resource, int count)
    {
        var amount = UnionRules.DonationOf(resource);
        var fitting = (int)Math.Min(count, union.RoomFor(resource) / amount);
        if (Refuses(player, fitting == 0 ? "{联盟仓库已满}" : null) || Math.Min(fitting, Payable(player, resource, amount)) is not (> 0 and var made))
            return;
        Take(player, union, resource, amount, made);
        Credit(player, union, made, made * UnionRules.LeastGain);
    }

    // ---- paying and earning ----

    /// <summary>How many donations are left and can be paid. If none, the player is told why.</summary>
    int Payable(Player player, int resource, int amount)
    {
        var owned = resource switch { PropIds.Food => player.Food, PropIds.Wood => player.Wood, PropIds.Stone => player.Stone, _ => player.Iron };
        return Refuses(player, Left(player) == 0 ? "{捐献次数不足}" : owned < amount ? "{资源不足}" : null) ? 0 : (int)Math.Min(Left(player), owned / amount);
    }

    static int PayableInRubies(Player player) =>
        Refuses(player, player.Rubine < UnionRules.RubiesADonation ? "{宝石不足}" : null) ? 0 : player.Rubine / UnionRules.RubiesADonation;

    void Take(Player player, Union union, int resource, int amount, int count)
    {
        long Of(int kind) => kind == resource ? (long)amount * count : 0;
        (player.Donations, player.DonationDay) = (UnionRules.DonationsADay - Left(player) + count, Game.Clock.Today);
        Game.Treasury.Take(player, new(Of(PropIds.Food), Of(PropIds.Wood), Of(PropIds.Stone), Of(PropIds.Iron)));
        union.Store(resource, Of(resource));
    }

    void Credit(Player player, Union union, int count, int points)
    {
        player.UnionCredit += points;
        union.Points += points;
        Game.Unions.Contribute(player.Id, points);
        Game.Tasks.Did(player, "donate", count);
    }

    // ---- what the screens show ----

    static void AddWealth(ProtocolBytes message, Union union)
    {
        Array.ForEach(Resources, resource => message.AddLong(union.Stored(resource)));
        message.AddLong(union.Points);
    }

    /// <summary>The screen that asks takes its science from the tree, which other members have outrun since it was opened.</summary>
    void SendCount(Player player, Union union)
    {
        Game.UnionSciences.SendTree(player, union);
        var message = player.Message("SCLogic_DonateCountBack");
        message.AddInt(Left(player));
        AddWealth(message, union);
        player.Send(message);
    }

    void SendWarehouse(Player player, Union union)
    {
        var message = player.Message("SCLogic_UnionSourcesMsgBack");
        AddWealth(message, union);
        Array.ForEach(Resources, _ => message.AddLong(Union.Capacity));
        message.AddInt(Left(player));
        player.Send(message);
    }
}
