using System.Globalization;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The bag: ids from 1000 up.</summary>
    public List<Prop> Props { get; set; } = [];
    public int CountOf(int prop) => Props.Find(other => other.PropId == prop)?.PropCount ?? 0;
}

public sealed partial class Game { public Props Props => The<Props>(); }

/// <summary>The bag: what comes into it, what leaves it, what using a prop does.</summary>
public sealed class Props(Game game) : Feature(game)
{
    const int FirstInBag = 1000;

    public override void Register(Requests on)
    {
        on.On("CSLogic_UseProp", (player, request) => Use(player, request.GetInt(), request.GetInt()));
        on.On("CSLogic_BuyAndUseResProp", (player, request) => BuyAndApply(player, request.GetInt()));
        on.On("CSLogic_BuyVitProp", (player, request) => BuyAndApply(player, request.GetInt()));
        on.On("CSLogic_GetSelectProp", (player, _) => player.Send("SCLogic_GetSelectPropBack", 0));
    }

    public override void Create(Player player) => player.Props =
    [
        new(SpeedUps.ForAll, 20), new(SpeedUps.ForAll + 1, 10), new(SpeedUps.ForAll + 5, 2), new(SpeedUps.ForBuilding + 2, 5),
        new(1019, 5), new(1026, 5), new(1033, 5), new(1040, 2), new(1412, 2),
    ];

    public override void Enter(Player player)
    {
        var list = player.Message("SCLogic_PropDateBack");
        list.AddProps(player.Props);
        player.Send(list);
    }

    // ---- for all features ----

    /// <summary>Gives a reward, which the client shows. Ids below 1000 are resources.</summary>
    public void Give(Player player, IReadOnlyCollection<Prop> reward)
    {
        if (reward.Count == 0)
            return;
        foreach (var prop in reward)
        {
            if (prop.PropId < FirstInBag)
                Game.Treasury.Gain(player, prop.PropId, prop.PropCount);
            else if (player.Props.Find(other => other.PropId == prop.PropId) is { } owned)
                owned.PropCount += prop.PropCount;
            else
                player.Props.Add(new(prop.PropId, prop.PropCount));
        }
        player.Send("SCLogic_GetNewProp", [reward.Count, .. reward.SelectMany(prop => new[] { prop.PropId, prop.PropCount })]);
    }

    public bool Take(Player player, int id, int count)
    {
        if (count < 1 || player.CountOf(id) < count)
            return false;
        var owned = player.Props.Find(other => other.PropId == id)!;
        owned.PropCount -= count;
        if (owned.PropCount == 0)
            player.Props.Remove(owned);
        player.Send("SCLogic_CostProp", 1, id, count);
        return true;
    }

    /// <summary>Takes the price of a prop that is used at once and never enters the bag.</summary>
    public bool Buy(Player player, int id) =>
        Game.Tables.PropInfoDic.TryGetValue(id, out var info) && info.price > 0 && Game.Treasury.PayRubine(player, info.price);

    // ---- using ----

    void Use(Player player, int id, int count)
    {
        if (!CanApply(id))
            player.Tip("{该道具不能直接使用}");
        else if (Take(player, id, count))
            Apply(player, id, count);
    }

    void BuyAndApply(Player player, int id)
    {
        if (CanApply(id) && Buy(player, id))
            Apply(player, id, 1);
    }

    static bool CanApply(int id) => id is >= 1001 and <= 1009 or >= 1019 and <= 1046 or >= 1412 and <= 1419;

    void Apply(Player player, int id, int count)
    {
        var amount = (int)Math.Min(int.MaxValue, (long)Amount(id) * count);
        switch (id)
        {
            case <= 1009:
                Game.Lord.GainVip(player, amount);
                break;
            case <= 1046:
                Game.Treasury.Gain(player, 1 + (id - 1019) / 7, amount);
                break;
            case <= 1415:
                Game.Lord.GainStamina(player, amount);
                break;
            default:
                Game.Lord.GainSkillExperience(player, amount);
                break;
        }
    }

    /// <summary>What one of them gives: the caption on its icon, with "," between the thousands.</summary>
    int Amount(int id) =>
        int.TryParse(Game.Tables.PropInfoDic.GetValueOrDefault(id)?.valuedes, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var amount) ? amount : 0;
}
