/*
 * Draws heroes from three pools and sells the scrolls that two of them take. Draw asks WhyNotDraw,
 * pays, rolls each hero with DrawOne, and then sends the new state before the result. The player
 * keeps two waiting times, for the free draw and the half price, and two counters that guarantee
 * good heroes. Pools 1 and 3 share those counters, while the gold pool neither reads nor changes
 * them. SendInfo reports all of this, and runs after each successful draw or purchase as well as
 * on request.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>
    /// The next free draw is open once this is no longer in the future. The default lies in the far
    /// past, so it reads as open.
    /// </summary>
    public DateTime FreeDrawAt { get; set; }
    public DateTime HalfPriceAt { get; set; }
    /// <summary>Draws until a hero of at least four stars, and until one of five.</summary>
    public int DrawsToFour { get; set; } = Tavern.FourStars;
    public int DrawsToFive { get; set; } = Tavern.FiveStars;
}

public sealed partial class Game { public Tavern Tavern => The<Tavern>(); }

/// <summary>Recruits heroes. Pools 1 and 3 take scrolls and hold 3 to 5 stars, pool 2 takes gold and holds 2 to 4.</summary>
public sealed class Tavern(Game game) : Feature(game)
{
    /// <summary>
    /// Both the reset values of the counters and the numbers in the text of Describe, so the
    /// promise and the rule change together.
    /// </summary>
    public const int FourStars = 10, FiveStars = 50;
    const int FirstScrolls = 10, HoursWithoutTavern = 24, FreePool = 1, GoldPool = 2, FeaturedPool = 3;
    const string NoSuchDeal = "{酒馆不提供这种交易}";

    /// <summary>
    /// Each list must add up to 100, or First in DrawOne finds nothing for a high roll and throws:
    /// 3 + 17 + 80 and 5 + 25 + 70.
    /// </summary>
    static readonly (int Stars, int Percent)[] ScrollChances = [(5, 3), (4, 17), (3, 80)], GoldChances = [(4, 5), (3, 25), (2, 70)];

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetPubInfo", (player, _) => SendInfo(player));
        on.On("CSLogic_GetHeroCard", Draw);
        on.On("CSLogic_BuyReel", BuyScrolls);
    }

    public override void Create(Player player) => Props.Change(player, Scrolls.Prop, FirstScrolls);

    public override void Settle(Player player)
    {
        player.FreeDrawAt = Game.Clock.EndOf(player.FreeDrawAt, HoursWithoutTavern * 3600);
        player.HalfPriceAt = Game.Clock.EndOf(player.HalfPriceAt, Days.Seconds);
    }

    // ---- the pools ----

    static (int Stars, int Percent)[] ChancesOf(int pool) => pool == GoldPool ? GoldChances : ScrollChances;

    static string Describe(int pool)
    {
        var chances = string.Join('\n', ChancesOf(pool).Select(chance => $"<size=24>{chance.Stars} ★     <b>{chance.Percent}%</b></size>"));
        // The doubled braces come out as single ones, because this string is interpolated and the
        // others aren't.
        var rule = pool == GoldPool ? "{2星英雄将自动转化为技能经验}" : $"{{每{FourStars}次招募必得4星或5星英雄，每{FiveStars}次必得5星英雄。}}";
        return $"{chances}\n\n{rule}" + (pool == FeaturedPool ? "\n\n{5星英雄有一半机会直接从本周的两位名将中选出。}" : "");
    }

    IEnumerable<HeroInfo> WithStars(int stars) => Game.Tables.HeroInfoDic.Values.Where(info => info.rare == stars && info.CanBeOwned);

    /// <summary>Two others each week.</summary>
    HeroInfo[] Featured()
    {
        var five = WithStars(5).ToList();
        // Whole weeks since 1 January 1970, a Thursday, so the pair changes on Thursdays at
        // midnight of the game's clock.
        var week = (int)((Game.Clock.Now - DateTime.UnixEpoch).TotalDays / 7);
        // With five heroes, week 0 takes places 0 and 1, week 1 takes 2 and 3, week 2 takes 4 and
        // 0. Fewer than two are returned as they are, which also avoids a remainder by zero.
        return five.Count < 2 ? [.. five] : [five[2 * week % five.Count], five[(2 * week + 1) % five.Count]];
    }

    // ---- drawing ----

    void Draw(Player player, ProtocolBytes request)
    {
        var (free, count, pool) = (request.GetFlag(), request.GetInt(), request.GetInt());
        // Pay runs only if nothing speaks against the draw. It can still fail, as WhyNotDraw
        // doesn't look at the gold.
        if (Refuses(player, WhyNotDraw(player, free, count, pool)) || !Pay(player, free, count, pool))
        {
            player.Send("SCLogic_GetHeroCardBack", 1);
            return;
        }
        // ToList rolls exactly once. Left lazy, each later pass over the heroes would draw again
        // and move the counters.
        var drawn = Enumerable.Range(0, count).Select(_ => DrawOne(player, pool)).ToList();
        Game.Heroes.Join(player, drawn);
        Game.Tasks.Did(player, "recruit", count);
        foreach (var hero in drawn.Where(info => info.rare == 5))
            Game.Chat.Announce(player, $"{{招募到}} {hero.name}");
        SendInfo(player);
        player.Send("SCLogic_GetHeroCardBack", [0, count, .. drawn.Select(info => info.HeroNum)]);
    }

    /// <summary>Who has pressed "free" too early doesn't pay a scroll instead.</summary>
    string? WhyNotDraw(Player player, bool free, int count, int pool) =>
        count is not (1 or 5) || pool is < FreePool or > FeaturedPool || free && (count, pool) != (1, FreePool) ? NoSuchDeal
        : player.Heroes.Count + count > player.MaxHeroes ? "{英雄已满，请先腾出位置}"
        : free && player.FreeDrawAt > Game.Clock.Now ? "{免费招募的时间还没到}"
        : !free && pool != GoldPool && player.CountOf(Scrolls.Prop) < count ? "{招贤令不足}"
        : null;

    bool Pay(Player player, bool free, int count, int pool)
    {
        if (!free)
            return pool == GoldPool ? Game.Treasury.PayGold(player, Scrolls.GoldForDraw * count) : Game.Props.Take(player, Scrolls.Prop, count);
        // Without any hours from the building the wait is 24 hours.
        var hours = Game.Effects.Best(player, (int)BuildTypeEnum.JiuGuan, BuildingEffect.FreeRecruitHours);
        player.FreeDrawAt = Game.Clock.Now.AddHours(hours > 0 ? hours : HoursWithoutTavern);
        return true;
    }

    HeroInfo DrawOne(Player player, int pool)
    {
        // A roll of 10 on a scroll pool: 10 - 3 = 7, then 7 - 17 = -10, so four stars. That makes
        // 0 to 2 five stars, 3 to 19 four, and the rest three.
        var luck = Game.Luck.Next(100);
        var stars = ChancesOf(pool).First(chance => (luck -= chance.Percent) < 0).Stars;
        if (pool != GoldPool)
        {
            // From 10, the tenth draw without a better hero reaches 0 and is raised to four stars.
            // Max keeps a five that was rolled.
            if (--player.DrawsToFour <= 0)
                stars = Math.Max(stars, 4);
            if (--player.DrawsToFive <= 0)
                stars = 5;
            // A five restarts both counters, a four only the first.
            if (stars >= 4)
                player.DrawsToFour = FourStars;
            if (stars == 5)
                player.DrawsToFive = FiveStars;
        }
        // The other half draws from all five-star heroes, the featured two included. With ten of
        // them, the two together come up in 50 + 50 × 2/10 = 60 percent of the fives.
        var heroes = pool == FeaturedPool && stars == 5 && Game.Luck.Next(2) == 0 ? Featured() : [.. WithStars(stars)];
        return heroes[Game.Luck.Next(heroes.Length)];
    }

    // ---- scrolls ----

    string? WhyNotBuy(Player player, bool half, int count) =>
        count < 1 || count > (half ? 1 : Scrolls.MostAtOnce) ? NoSuchDeal
        : half && player.HalfPriceAt > Game.Clock.Now ? "{今天的半价招贤令已经买过了}"
        : null;

    void BuyScrolls(Player player, ProtocolBytes request)
    {
        var (half, count) = (request.GetFlag(), request.GetInt());
        // Half price needs no count, since WhyNotBuy allows just one scroll for it.
        if (Refuses(player, WhyNotBuy(player, half, count)) || !Game.Treasury.PayRubine(player, half ? Scrolls.Price / 2 : Scrolls.Price * count))
            return;
        // Only after the payment, so a player who can't pay keeps the offer.
        if (half)
            player.HalfPriceAt = Game.Clock.Now.AddDays(1);
        Game.Props.Give(player, [new(Scrolls.Prop, count)]);
        SendInfo(player);
    }

    public void SendInfo(Player player)
    {
        var message = player.Message("SCLogic_PubInfoBack");
        message.AddInt(player.DrawsToFour);
        message.AddLong(Game.Clock.SecondsTo(player.FreeDrawAt));
        message.AddLong(Game.Clock.SecondsTo(player.HalfPriceAt));
        for (var pool = FreePool; pool <= FeaturedPool; pool++)
            message.AddString(Describe(pool));
        var featured = Featured();
        // A place without a featured hero is sent as 0.
        message.AddInts(featured.ElementAtOrDefault(0)?.HeroNum ?? 0, featured.ElementAtOrDefault(1)?.HeroNum ?? 0, player.DrawsToFive);
        player.Send(message);
    }
}
