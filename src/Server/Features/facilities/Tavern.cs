using System.Security.Cryptography;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public DateTime FreeDrawAt { get; set; }
    public DateTime HalfPriceAt { get; set; }
    /// <summary>Draws until a hero of at least four stars, and until one of five.</summary>
    public int DrawsToFour { get; set; } = Tavern.FourStars;
    public int DrawsToFive { get; set; } = Tavern.FiveStars;
}

/// <summary>Recruits heroes. Pools 1 and 3 take scrolls and hold 3 to 5 stars, pool 2 takes gold and holds 2 to 4.</summary>
public sealed class Tavern(Game game) : Feature(game)
{
    public const int FourStars = 10, FiveStars = 50;
    const int Type = 18, Scroll = 1411, ScrollPrice = 400, GoldPrice = 1000, GoldPool = 2, FeaturedPool = 3;

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetPubInfo", (player, _) => SendInfo(player));
        on.On("CSLogic_GetHeroCard", Draw);
        on.On("CSLogic_BuyReel", BuyScrolls);
    }

    IEnumerable<HeroInfo> WithStars(int stars) => Game.Tables.HeroInfoDic.Values.Where(info => info.rare == stars && info.CanBeOwned);

    /// <summary>Two others each week.</summary>
    HeroInfo[] Featured()
    {
        var five = WithStars(5).ToList();
        var week = (int)((Game.Clock.Now - DateTime.UnixEpoch).TotalDays / 7);
        return five.Count < 2 ? [.. five] : [five[2 * week % five.Count], five[(2 * week + 1) % five.Count]];
    }

    void Draw(Player player, ProtocolBytes request)
    {
        var (free, count, pool) = (request.GetInt() == 1, request.GetInt(), request.GetInt());
        if (count is not (1 or 5) || pool is < 1 or > 3 || !Pay(player, free && count == 1 && pool == 1, count, pool))
        {
            player.Send("SCLogic_GetHeroCardBack", 1);
            return;
        }
        var drawn = Enumerable.Range(0, count).Select(_ => DrawOne(player, pool)).ToList();
        Game.Heroes.Join(player, drawn);
        Game.Tasks.Did(player, "recruit", count);
        foreach (var hero in drawn.Where(info => info.rare == 5))
            Game.Chat.Announce($"{player.Name} {{招募到}} {hero.name}");
        SendInfo(player);
        player.Send("SCLogic_GetHeroCardBack", [0, count, .. drawn.Select(info => info.HeroNum)]);
    }

    bool Pay(Player player, bool free, int count, int pool)
    {
        if (player.Heroes.Count + count > player.MaxHeroes)
        {
            player.Tip("{已达到最大数量}");
            return false;
        }
        if (free && player.FreeDrawAt <= Game.Clock.Now)
        {
            var hours = player.Buildings.Where(building => building.Type == Type).Select(building => Game.Effects.Of(building, BuildingEffect.FreeRecruitHours));
            player.FreeDrawAt = Game.Clock.Now.AddHours(hours.Where(wait => wait > 0).DefaultIfEmpty(24).Max());
            return true;
        }
        if (pool == GoldPool)
            return Game.Treasury.PayGold(player, GoldPrice * count);
        if (Game.Props.Take(player, Scroll, count))
            return true;
        player.Tip("{道具不足}");
        return false;
    }

    HeroInfo DrawOne(Player player, int pool)
    {
        var luck = RandomNumberGenerator.GetInt32(100);
        var stars = pool == GoldPool ? luck < 70 ? 2 : luck < 95 ? 3 : 4 : luck < 80 ? 3 : luck < 97 ? 4 : 5;
        if (pool != GoldPool)
        {
            if (--player.DrawsToFour <= 0)
                stars = Math.Max(stars, 4);
            if (--player.DrawsToFive <= 0)
                stars = 5;
            if (stars >= 4)
                player.DrawsToFour = FourStars;
            if (stars == 5)
                player.DrawsToFive = FiveStars;
        }
        var heroes = pool == FeaturedPool && stars == 5 && luck % 2 == 0 ? Featured() : [.. WithStars(stars)];
        return heroes[RandomNumberGenerator.GetInt32(heroes.Length)];
    }

    void BuyScrolls(Player player, ProtocolBytes request)
    {
        var (half, count) = (request.GetInt() == 1, request.GetInt());
        if (half && (count != 1 || player.HalfPriceAt > Game.Clock.Now) || count is < 1 or > 50)
            return;
        if (!Game.Treasury.PayRubine(player, half ? ScrollPrice / 2 : ScrollPrice * count))
            return;
        if (half)
            player.HalfPriceAt = Game.Clock.Now.AddDays(1);
        Game.Props.Give(player, [new(Scroll, count)]);
        SendInfo(player);
    }

    void SendInfo(Player player)
    {
        var message = player.Message("SCLogic_PubInfoBack");
        message.AddInt(player.DrawsToFour);
        message.AddLong(Game.Clock.SecondsTo(player.FreeDrawAt));
        message.AddLong(Game.Clock.SecondsTo(player.HalfPriceAt));
        for (var pool = 1; pool <= 3; pool++)
            message.AddString("");
        var featured = Featured();
        message.AddInts(featured.ElementAtOrDefault(0)?.HeroNum ?? 0, featured.ElementAtOrDefault(1)?.HeroNum ?? 0, player.DrawsToFive);
        player.Send(message);
    }
}
