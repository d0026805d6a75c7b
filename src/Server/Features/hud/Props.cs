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
    const int Purse = 1410;
    /// <summary>Of the bag. Rubies and gold lie there, too.</summary>
    const int ResourcePage = 1;
    const int MostInOneGo = 1_000_000_000;

    public override void Register(Requests on)
    {
        on.On("CSLogic_UseProp", (player, request) => Use(player, request.GetInt(), request.GetInt()));
        on.On("CSLogic_BuyAndUseResProp", (player, request) => BuyAndApply(player, request.GetInt(), IsPack));
        on.On("CSLogic_BuyVitProp", (player, request) => BuyAndApply(player, request.GetInt(), IsRefreshment));
        on.On("CSLogic_BuyExp", (player, request) => BuyAndApply(player, request.GetInt(), IsVipToken));
    }

    public override void Create(Player player)
    {
        Prop[] first =
        [
            new(SpeedUps.ForAll, 20), new(SpeedUps.ForAll + 1, 10), new(SpeedUps.ForAll + 5, 2), new(SpeedUps.ForBuilding + 2, 5),
            new(1019, 5), new(1026, 5), new(1033, 5), new(1040, 2), new(1412, 2),
        ];
        Array.ForEach(first, prop => Change(player, prop.PropId, prop.PropCount));
    }

    public override void Enter(Player player)
    {
        var list = player.Message("SCLogic_PropDateBack");
        list.AddProps(player.Props);
        player.Send(list);
    }

    // ---- for all features ----

    /// <summary>Gives a reward, which the client shows. Ids below 1000 are resources; a card becomes its hero, also when there is no room.</summary>
    public void Give(Player player, IReadOnlyCollection<Prop> reward)
    {
        // Heroes first: the screen that shows them would close that of the goods.
        Game.Heroes.Join(player, [.. reward.SelectMany(prop => Game.Heroes.OnCard(prop.PropId) is { } hero ? Enumerable.Repeat(hero, prop.PropCount) : [])]);
        GiveGoods(player, [.. reward.Where(prop => Game.Heroes.OnCard(prop.PropId) == null)]);
    }

    void GiveGoods(Player player, List<Prop> reward)
    {
        if (reward.Count == 0)
            return;
        Keep(player, reward);
        player.Send("SCLogic_GetNewProp", [reward.Count, .. reward.SelectMany(prop => new[] { prop.PropId, prop.PropCount })]);
    }

    /// <summary>Gives goods, which the client shows on the screen of victory or defeat.</summary>
    public void GiveForFight(Player player, bool isWon, List<Star> stars, IReadOnlyCollection<Prop> reward)
    {
        Keep(player, reward);
        var message = player.Message("SCLogic_FightGetNewProp");
        message.AddInt(isWon ? 1 : -1);
        message.AddList(stars, star =>
        {
            message.AddInt(star.IsWon ? 1 : 0);
            message.AddString(star.Condition);
        });
        message.AddProps([.. reward]);
        player.Send(message);
    }

    void Keep(Player player, IEnumerable<Prop> goods)
    {
        foreach (var prop in goods)
        {
            if (prop.PropId < PropIds.FirstInBag)
                Game.Treasury.Gain(player, prop.PropId, prop.PropCount);
            else
                Change(player, prop.PropId, prop.PropCount);
        }
    }

    /// <summary>Tells the player when there aren't so many.</summary>
    public bool Has(Player player, int id, int count)
    {
        if (count >= 1 && player.CountOf(id) >= count)
            return true;
        player.Tip("{道具不足}");
        return false;
    }

    public bool Take(Player player, int id, int count)
    {
        if (count < 1 || player.CountOf(id) < count)
            return false;
        Change(player, id, -count);
        player.Send("SCLogic_CostProp", 1, id, count);
        return true;
    }

    /// <summary>Puts things in or takes them out without a word to the client; <see cref="Enter"/> then shows it the whole bag.</summary>
    public static void Change(Player player, int id, int by)
    {
        var owned = player.Props.Find(other => other.PropId == id);
        if (owned == null)
            player.Props.Add(owned = new(id, 0));
        owned.PropCount = owned.PropCount.Plus(by);
        if (owned.PropCount == 0)
            player.Props.Remove(owned);
    }

    /// <summary>Takes the price of a prop that is used at once and never enters the bag.</summary>
    public bool Buy(Player player, int id)
    {
        if (Game.Tables.PropInfoDic.GetValueOrDefault(id) is not { price: > 0 and var price })
        {
            player.Tip("{该道具无法购买}");
            return false;
        }
        return Game.Treasury.PayRubine(player, price);
    }

    /// <summary>Gains travel as 32-bit numbers: of too many at once, some would be lost.</summary>
    public static bool FitsInOneGo(Player player, int amount, int count)
    {
        if ((long)amount * count <= MostInOneGo)
            return true;
        player.Tip("{一次不能使用这么多}");
        return false;
    }

    // ---- using ----

    static bool IsPack(int id) => id is >= ResourcePacks.First and <= ResourcePacks.Last;
    static bool IsVipToken(int id) => id is >= StoreRules.FirstVipProp and <= StoreRules.LastVipProp;
    static bool IsRefreshment(int id) => id is >= PropIds.FirstRefreshment and <= PropIds.LastRefreshment;

    /// <summary>What using so many of a prop does; null when it is used elsewhere, or not at all.</summary>
    Action<int>? EffectOf(Player player, int id) => id switch
    {
        _ when IsVipToken(id) => count => Game.Lord.GainVip(player, Amount(id) * count),
        >= 1010 and <= 1016 => count => Game.Treasury.Gain(player, PropIds.Rubies, Amount(id) * count),
        Purse => count => Game.Treasury.Gain(player, PropIds.Gold, Amount(id) * count),
        >= PropIds.FirstSkillScroll and <= PropIds.LastSkillScroll => count => Game.Lord.GainSkillExperience(player, Amount(id) * count),
        >= Chests.First and <= Chests.Last => count => Give(player, Chests.Open(id, count, Game.Luck)),
        _ when IsPack(id) => count => Game.Treasury.Gain(player, ResourcePacks.ResourceIn(id), Amount(id) * count),
        _ when IsRefreshment(id) => count => Game.Lord.GainStamina(player, Amount(id) * count),
        _ when Charms.IsCharm(id) => count => Game.Charms.Start(player, id, count),
        _ => null,
    };

    /// <summary>Tells the player when there is nothing left to gain by it.</summary>
    bool IsWasted(Player player, int id)
    {
        if (!IsVipToken(id) || !Game.Lord.HasHighestVip(player))
            return false;
        player.Tip("{声望已达最高等级}");
        return true;
    }

    int Amount(int id) => Game.Tables.PropInfoDic.GetValueOrDefault(id)?.Amount ?? 0;

    void Use(Player player, int id, int count)
    {
        if (Vouchers.IsVoucher(id))
        {
            Game.Vouchers.Offer(player, id, count);     // a quick player is ahead of the list of vouchers
            return;
        }
        if (EffectOf(player, id) is not { } effect)
        {
            player.Tip("{该道具不能直接使用}");
            return;
        }
        if (!Has(player, id, count) || IsWasted(player, id) || !FitsInOneGo(player, Amount(id), count))
            return;

        // Screens redraw on the later message. That of the packs works out from the new stock how many more are needed.
        if (IsPack(id))
        {
            effect(count);
            Take(player, id, count);
        }
        else
        {
            Take(player, id, count);
            effect(count);
        }
        // The bag shows no stock. Chests show what they held, and charms have a word of their own.
        if (Amount(id) > 0 && !Charms.IsCharm(id))
            player.Tip($"{{已使用}}: {Game.Tables.PropInfoDic[id].name} x{count}");
        CountUse(player, id, count);
    }

    void BuyAndApply(Player player, int id, Func<int, bool> isOnOffer)
    {
        if (!isOnOffer(id))
            player.Tip("{该道具无法购买}");
        else if (!IsWasted(player, id) && Buy(player, id))
        {
            EffectOf(player, id)!(1);
            CountUse(player, id, 1);
        }
    }

    public void CountUse(Player player, int id, int count)
    {
        Game.Tasks.Did(player, "use", count);
        if (Game.Tables.PropInfoDic[id].type == ResourcePage)
            Game.Tasks.Did(player, "fill", count);
    }
}
