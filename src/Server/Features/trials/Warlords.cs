/*
 * Lets each player challenge the lords of the world's cities in the order that StateOf lays down.
 * Of a player's progress only BeatenWarlords is kept; difficulty, garrison, lord and reward are
 * worked out afresh from the game's tables. A request names a city by its LandFaceId, Find looks
 * it up, and Start passes its garrison to SmallMaps with Ended as the callback. A victory adds the
 * id to BeatenWarlords, which may unlock a larger city.
 */
using Marrowgate.Shared;
using static Marrowgate.Shared.PropIds;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The cities whose lords they have beaten.</summary>
    public List<int> BeatenWarlords { get; set; } = [];
}

public sealed partial class Game { public Warlords Warlords => The<Warlords>(); }

/// <summary>The lords who sit in the world's cities, to be beaten once by each player: the towns of an area, its great city, at last the capital.</summary>
public sealed class Warlords(Game game) : Feature(game)
{
    public const int FromHall = OpensAt.Warlords;
    /// <summary>Types of "AiInfo".</summary>
    const int OfTowns = 51, OfCities = 52, OfCapital = 53;

    IEnumerable<WorldMapLandFace> Cities => Game.Tables.landFaces.Where(place => place.IsCity);

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetLordInfo", (player, _) => SendList(player));
        on.On("CSLogic_SingleLordDetails", (player, request) => Describe(player, request.GetInt()));
        on.On("CSLogic_LordStartFight", (player, request) => Start(player, request.GetInt(), request.GetIds()));
    }

    public override int? Reached(Player player, string goal) => goal == "lords" ? player.BeatenWarlords.Count : null;

    /// <summary>Its place among the cities of its size, from 1: the later, the harder.</summary>
    int DifficultyOf(WorldMapLandFace city) => Cities.Count(other => other.faceType == city.faceType && other.LandFaceId <= city.LandFaceId);

    /// <summary>
    /// The size picks the type, the place among equals the difficulty: of large cities with ids 4,
    /// 9 and 12, the one with 9 is fought at 2. Adding a city with a lower id moves the later ones
    /// of its size up a step, and so changes their garrisons and rewards.
    /// </summary>
    List<BTAIInfo> GarrisonOf(WorldMapLandFace city) =>
        Game.Tables.Garrison(city.faceType switch { LandFaceType.MainCity => OfCapital, LandFaceType.LargeCity => OfCities, _ => OfTowns }, DifficultyOf(city));

    /// <summary>The commander of the last group.</summary>
    int LordOf(WorldMapLandFace city) => GarrisonOf(city)[^1].bTAiHeroInfos[0].heroNum;

    /// <summary>
    /// The third large city pays 400 + 300 = 700 rubies and 30,000 gold, the third town 120 rubies
    /// and 6,000 gold. The capital's reward doesn't depend on the step.
    /// </summary>
    List<Prop> RewardOf(WorldMapLandFace city) => (city.faceType, DifficultyOf(city)) switch
    {
        (LandFaceType.MainCity, _) => [new(Rubies, 3000), new(Gold, 100_000), new(MoonChest, 1), new(Summons, 1)],
        (LandFaceType.LargeCity, var step) => [new(Rubies, 400 + 100 * step), new(Gold, 15_000 + 5000 * step), new(GoldChest, 1), new(BookOfWar, 1)],
        (_, var step) => [new(Rubies, 90 + 10 * step), new(Gold, 4500 + 500 * step), new(SilverChest, 1), new(Casebook, 1)],
    };

    LordState StateOf(Player player, WorldMapLandFace city)
    {
        // Picks the cities that must fall first: for the capital the large ones everywhere, for a
        // large city the towns of its own region.
        bool Guards(WorldMapLandFace other) => city.faceType switch
        {
            LandFaceType.MainCity => other.faceType == LandFaceType.LargeCity,
            LandFaceType.LargeCity => other.faceType == LandFaceType.City && other.RegionId == city.RegionId,
            _ => false,
        };
        // All is true for an empty set, so a town, which has no guards, is open until beaten, as
        // is a large city in a region without towns.
        return HasBeaten(player, city) ? LordState.Beaten : Cities.Where(Guards).All(guard => HasBeaten(player, guard)) ? LordState.Open : LordState.Locked;
    }

    static bool HasBeaten(Player player, WorldMapLandFace city) => player.BeatenWarlords.Contains(city.LandFaceId);

    /// <summary>Null, after a tip, for a place without a lord.</summary>
    WorldMapLandFace? Find(Player player, int number)
    {
        var city = Cities.FirstOrDefault(city => city.LandFaceId == number);
        return Refuses(player, city is null ? "{这座城还不能挑战}" : null) ? null : city;
    }

    void SendList(Player player)
    {
        var message = player.Message("SCLogic_GetLordInfo");
        message.AddList([.. Cities], city => message.AddInts(city.LandFaceId, (int)city.faceType, city.RegionId, HasBeaten(player, city) ? 1 : 0, LordOf(city)));
        player.Send(message);
    }

    /// <summary>
    /// Neither hall level nor order is checked here, so a player can look at a lord whom they may
    /// not fight yet.
    /// </summary>
    void Describe(Player player, int number)
    {
        if (Find(player, number) is not { } city)
            return;
        var holder = Game.Unions.Find(Game.Realm.HolderOf(number))?.Name ?? "{无}";
        var detail = new LordDetail(StateOf(player, city), holder, HasBeaten(player, city) ? 1 : 0, number, LordOf(city), RewardOf(city), GarrisonOf(city).ConvertAll(EnemyInfo.Of));
        player.Send("SCLogic_ChallengeLord", detail.Write);
    }

    /// <summary>
    /// The hall level comes first, so its tip wins over the others.
    /// </summary>
    string? WhyNotFight(Player player, WorldMapLandFace city) => player.HallLevel < FromHall ? "{市政厅16级后可挑战领主}" : StateOf(player, city) switch
    {
        LordState.Beaten => "{这位领主已被击败}",
        LordState.Locked => "{这座城还不能挑战}",
        _ => null,
    };

    public void Start(Player player, int number, List<int> troops)
    {
        if (Find(player, number) is { } city && !Refuses(player, WhyNotFight(player, city)))
            Game.SmallMaps.Start(player, SmallMapKind.Lord, number, troops, GarrisonOf(city), end => Ended(player, city, end.IsVictory));
    }

    void Ended(Player player, WorldMapLandFace city, bool isVictory)
    {
        // Relies on Start having refused a beaten city: the id is added without a further look,
        // and Reached counts the entries.
        if (isVictory)
            player.BeatenWarlords.Add(city.LandFaceId);
        Game.Props.GiveForFight(player, isVictory, [], isVictory ? RewardOf(city) : []);
        player.Send("SCLogic_UpdateChallengelord", city.LandFaceId, isVictory ? 1 : 0);
    }
}
