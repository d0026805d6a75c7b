using Marrowgate.Shared;
using static Marrowgate.Shared.PropIds;

namespace Marrowgate.Server;

/// <summary>What there is to win at a city or pass. The greater the place, the more.</summary>
public static class PlaceRewards
{
    /// <summary>Who scores less in a siege gets nothing.</summary>
    public const int LeastScore = 100;

    /// <summary>What each player gets who ends a siege at this place in the score list or above.</summary>
    public sealed record Tier(string Title, int LastPlace, Prop[] Won, Prop[] Lost);

    static int Worth(WorldMapLandFace place) => place.faceType switch
    {
        LandFaceType.MainCity => 6,
        LandFaceType.LargeCity => 3,
        LandFaceType.City => 2,
        _ => 1,
    };

    /// <summary>For those who take a place that no union holds.</summary>
    public static Prop[] FirstCapture(WorldMapLandFace place) =>
        [new(Rubies, 100 * Worth(place)), new(Gold, 5_000 * Worth(place)), new(Summons, Worth(place)), new(Chest(place) + 1, 1)];

    /// <summary>The best first.</summary>
    public static Tier[] Tiers(WorldMapLandFace place) =>
    [
        TierOf(place, "{siege.tier.1}", 1, 8), TierOf(place, "{siege.tier.2}", 3, 6), TierOf(place, "{siege.tier.3}", 10, 4), TierOf(place, "{siege.tier.4}", int.MaxValue, 2),
    ];

    /// <summary>The items in the tiers; rubies can't be shown without a number.</summary>
    public static int[] ForTakingPart(WorldMapLandFace place) => [.. Tiers(place)[0].Won.Select(prop => prop.PropId).Where(id => id != Rubies)];

    /// <summary>What goes into the holder's stores each day. Each place is rich in one resource; a pass has no iron.</summary>
    public static Prop[] DailyYield(WorldMapLandFace place)
    {
        (int Id, int Amount)[] usual = [(Food, 12_000), (Wood, 12_000), (Stone, 8_000), (Iron, place.IsCity ? 3_000 : 0)];
        var richIn = place.LandFaceId % usual.Length + 1;
        return [.. usual.Where(kind => kind.Amount > 0).Select(kind => new Prop(kind.Id, kind.Amount * Worth(place) * (kind.Id == richIn ? 2 : 1)))];
    }

    static int Chest(WorldMapLandFace place) => CopperChest + Worth(place) / 2;

    static Tier TierOf(WorldMapLandFace place, string title, int lastPlace, int shares)
    {
        var amount = shares * Worth(place);
        Prop[] won = [new(Rubies, 10 * amount), new(Chest(place), shares / 2), new(Journal, amount), new(BambooSlips, amount / 2)];
        return new(title, lastPlace, won, [new(Rubies, 4 * amount), new(Journal, amount / 2)]);
    }
}
