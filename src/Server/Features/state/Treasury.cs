using Marrowgate.Shared;

namespace Marrowgate.Server;

public readonly record struct Cost(long Food, long Wood, long Stone, long Iron = 0)
{
    /// <summary>The resources among these goods.</summary>
    public static Cost Of(List<Prop> goods)
    {
        long Sum(int kind) => goods.Where(stack => stack.PropId == kind).Sum(stack => (long)stack.PropCount);
        return new(Sum(PropIds.Food), Sum(PropIds.Wood), Sum(PropIds.Stone), Sum(PropIds.Iron));
    }
}

public sealed partial class Player
{
    public long Food { get; set; } = 5000;
    public long Wood { get; set; } = 5000;
    public long Stone { get; set; } = 5000;
    public long Iron { get; set; } = 1000;
    public int Gold { get; set; } = 1000;
    public int Rubine { get; set; } = 500;
}

public sealed partial class Game { public Treasury Treasury => The<Treasury>(); }

/// <summary>The four resources, gold and rubies.</summary>
public sealed class Treasury(Game game) : Feature(game)
{
    /// <summary>All four in one message, so that the client celebrates once.</summary>
    public void Gain(Player player, Cost goods)
    {
        player.Food += goods.Food;
        player.Wood += goods.Wood;
        player.Stone += goods.Stone;
        player.Iron += goods.Iron;
        SendResources(player);
    }

    /// <summary>By the ids of the items that stand for them.</summary>
    public void Gain(Player player, int kind, int count)
    {
        switch (kind)
        {
            case PropIds.Food:
                player.Food += count;
                break;
            case PropIds.Wood:
                player.Wood += count;
                break;
            case PropIds.Stone:
                player.Stone += count;
                break;
            case PropIds.Iron:
                player.Iron += count;
                break;
            case PropIds.Gold:
                player.Gold = player.Gold.Plus(count);
                break;
            case PropIds.Rubies:
                player.Rubine = player.Rubine.Plus(count);
                break;
        }
        if (kind <= PropIds.Iron)
            SendResources(player);
        else if (kind == PropIds.Gold)
            player.Send(PlayerValue.Gold, player.Gold);
        else
            player.Send(PlayerValue.Rubies, player.Rubine);
    }

    /// <summary>Asks the client to show what is missing, if something is.</summary>
    public bool Has(Player player, Cost cost, Asking asking, int id)
    {
        if (player.Food >= cost.Food && player.Wood >= cost.Wood && player.Stone >= cost.Stone && player.Iron >= cost.Iron)
            return true;
        player.Send("SCLogic_NeedAddRes", (int)cost.Food, (int)cost.Wood, (int)cost.Stone, (int)cost.Iron, (int)asking, id);
        return false;
    }

    public bool Pay(Player player, Cost cost, Asking asking, int id)
    {
        if (!Has(player, cost, asking, id))
            return false;
        Take(player, cost);
        return true;
    }

    /// <summary>Takes what is there of the cost, and rubies for the rest and for the time.</summary>
    /// <param name="hasEnded">For a work under way, which may end by itself while the player is asked.</param>
    public bool FinishForRubies(Player player, Cost cost, long seconds, Func<bool>? hasEnded = null)
    {
        var price = RubinePrices.Time(seconds) + RubinePrices.Food(cost.Food - player.Food) + RubinePrices.Wood(cost.Wood - player.Wood)
            + RubinePrices.Stone(cost.Stone - player.Stone) + RubinePrices.Iron(cost.Iron - player.Iron);
        if (!PayRubine(player, price, hasEnded))
            return false;
        Take(player, cost);
        return true;
    }

    public bool PayGold(Player player, int price)
    {
        if (player.Gold < price)
        {
            player.Tip("{金币不足}");
            return false;
        }
        player.Gold -= price;
        player.Send(PlayerValue.Gold, player.Gold);
        return true;
    }

    /// <summary>Asks first when it is much. After a yes the request comes once more, so nothing may have been changed before this.</summary>
    public bool PayRubine(Player player, int price, Func<bool>? hasEnded = null)
    {
        if (player.Rubine < price)
        {
            player.Tip("{宝石不足}");
            return false;
        }
        if (!Game.Questions.MaySpend(player, price, hasEnded))
            return false;
        player.Rubine -= price;
        player.Send(PlayerValue.Rubies, player.Rubine);
        return true;
    }

    /// <summary>For whoever has made sure that it is there.</summary>
    public void Take(Player player, Cost cost)
    {
        player.Food = Math.Max(0, player.Food - cost.Food);
        player.Wood = Math.Max(0, player.Wood - cost.Wood);
        player.Stone = Math.Max(0, player.Stone - cost.Stone);
        player.Iron = Math.Max(0, player.Iron - cost.Iron);
        SendResources(player);
    }

    void SendResources(Player player)
    {
        var message = player.Message(PlayerValue.Resources);
        AddResources(player, message);
        player.Send(message);
    }

    public static void AddResources(Player player, ProtocolBytes message)
    {
        message.AddLong(player.Food);
        message.AddLong(player.Wood);
        message.AddLong(player.Stone);
        message.AddLong(player.Iron);
    }
}
