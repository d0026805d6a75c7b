/*
 * Keeps a player's food, wood, stone, iron, gold and rubies, and tells the client of changes.
 * Settle turns the minutes that have passed into resources, at rates that the building table gives
 * for each producing building. Other features add through Gain and spend through Pay,
 * FinishForRubies or PayRubine. The spending methods check first and take afterwards, so a refusal
 * leaves the stock untouched.
 */
using System.Globalization;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public readonly record struct Cost(long Food, long Wood, long Stone, long Iron = 0);

/// <summary>What lacked resources: the client opens its screen again once the player has enough.</summary>
public enum Asking { Build = 1, Upgrade = 2, Science = 3, Train = 5, Hospital = 6 }

public sealed partial class Player
{
    public long Food { get; set; } = 5000;
    public long Wood { get; set; } = 5000;
    public long Stone { get; set; } = 5000;
    public long Iron { get; set; } = 1000;
    /// <summary>
    /// Up to when production has been credited. It moves in whole minutes and so is mostly a little
    /// behind the last look.
    /// </summary>
    public DateTime ProducedAt { get; set; }
    public int Gold { get; set; } = 1000;
    public int Rubine { get; set; } = 500;
}

/// <summary>The four resources, what the city makes of them, gold and rubies.</summary>
public sealed class Treasury(Game game) : Feature(game)
{
    const int Farm = 4, LumberYard = 5, Quarry = 6, IronMine = 7;

    /// <summary>
    /// Without this the time would be that of year 1, and the first Settle would pay for all the
    /// centuries since.
    /// </summary>
    public override void Create(Player player) => player.ProducedAt = Game.Clock.Now;

    /// <summary>Whole minutes only: each one that ends is one push.</summary>
    public override void Settle(Player player)
    {
        // The cast drops the started minute: 160 seconds give 2. A clock that was set back gives
        // zero or less, and nothing happens.
        var minutes = (long)(Game.Clock.Now - player.ProducedAt).TotalMinutes;
        if (minutes < 1)
            return;
        // Moved by the minutes paid for, not to the present, so the remainder isn't lost: from
        // 10:00:00, looked at on 10:02:40, it goes to 10:02:00 and 40 seconds count towards the
        // next minute.
        player.ProducedAt = player.ProducedAt.AddMinutes(minutes);
        // Multiplied before it is divided, since these are whole numbers: 90 an hour for 2 minutes
        // is 180 / 60 = 3, while 90 / 60 * 2 would be 2.
        player.Food += PerHour(player, Farm) * minutes / 60;
        player.Wood += PerHour(player, LumberYard) * minutes / 60;
        player.Stone += PerHour(player, Quarry) * minutes / 60;
        player.Iron += PerHour(player, IronMine) * minutes / 60;
        player.Changed = true;
        SendResources(player);
    }

    long PerHour(Player player, int type) =>
        player.Buildings.Where(building => building.Type == type).Sum(building => (long)Effect(type, building.Level));

    /// <summary>The first number that the table gives for a building's level; for those that produce, what they make in an hour.</summary>
    double Effect(int type, int level)
    {
        // A level that the table lacks gives an empty text, which doesn't parse, so the building
        // makes 0 instead of failing.
        var effect = Game.Tables.BuildInfoDic.Find(row => row.Type == type && row.Lv == level)?.effect ?? "";
        // Takes what stands before the first plus sign, and of that what follows the last
        // underscore: "7_120+8_5" gives "7_120" and then "120".
        var value = effect.Split('+')[0].Split('_').Last();
        // Invariant, so that a decimal point is read alike whatever the machine's language.
        return double.TryParse(value, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    /// <summary>1 food, 2 wood, 3 stone, 4 iron, 5 rubies, 6 gold.</summary>
    public void Gain(Player player, int kind, int count)
    {
        switch (kind)
        {
            case 1: player.Food += count; break;
            case 2: player.Wood += count; break;
            case 3: player.Stone += count; break;
            case 4: player.Iron += count; break;
            case 5: player.Rubine += count; break;
            case 6: player.Gold += count; break;
        }
        // The four resources go out together, whichever of them grew; rubies and gold go out
        // singly, under 14 and 13.
        if (kind <= 4)
            SendResources(player);
        else
            player.Send("SCLogic_UpdatePlayerDate", kind == 5 ? 14 : 13, kind == 5 ? player.Rubine : player.Gold);
    }

    /// <summary>Asks the client to show what is missing, if something is.</summary>
    public bool Has(Player player, Cost cost, Asking asking, int id)
    {
        if (player.Food >= cost.Food && player.Wood >= cost.Wood && player.Stone >= cost.Stone && player.Iron >= cost.Iron)
            return true;
        // Sends the whole cost, not the part that is missing.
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
    public bool FinishForRubies(Player player, Cost cost, long seconds)
    {
        // Priced from the stock before anything is taken. With a cost of 1000 food and 400 in
        // stock, 600 are priced in rubies, and Take then uses up the 400.
        var price = RubinePrices.Time(seconds) + RubinePrices.Food(cost.Food - player.Food) + RubinePrices.Wood(cost.Wood - player.Wood)
            + RubinePrices.Stone(cost.Stone - player.Stone) + RubinePrices.Iron(cost.Iron - player.Iron);
        // Rubies come first, because this is the step that can fail; the resources are still whole
        // if it does.
        if (!PayRubine(player, price))
            return false;
        Take(player, cost);
        return true;
    }

    public bool PayRubine(Player player, int price)
    {
        if (player.Rubine < price)
        {
            player.Tip("{宝石不足}");
            return false;
        }
        player.Rubine -= price;
        player.Send("SCLogic_UpdatePlayerDate", 14, player.Rubine);
        return true;
    }

    void Take(Player player, Cost cost)
    {
        // The floor of 0 is for FinishForRubies, where the stock may be short of the cost. After
        // Pay it never comes into play.
        player.Food = Math.Max(0, player.Food - cost.Food);
        player.Wood = Math.Max(0, player.Wood - cost.Wood);
        player.Stone = Math.Max(0, player.Stone - cost.Stone);
        player.Iron = Math.Max(0, player.Iron - cost.Iron);
        SendResources(player);
    }

    void SendResources(Player player)
    {
        var message = player.Message("SCLogic_UpdatePlayerDate");
        // 8 announces the four resources, as 13 and 14 announce gold and rubies in the same
        // message.
        message.AddInt(8);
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
