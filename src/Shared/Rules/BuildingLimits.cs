namespace Marrowgate.Shared;

public static class BuildingLimits
{
    /// <summary>How many of a type of building or decoration a city may hold.</summary>
    public static int Most(int type) => type switch
    {
        4 or 5 or 6 or 7 or 10 or 17 => 4,
        >= 201 and <= 204 or >= 501 and <= 505 => 10,
        >= 301 and <= 306 or >= 601 and <= 605 => 20,
        >= 701 and <= 710 or >= 801 and <= 810 => 100,
        >= 401 and <= 409 => 200,
        _ => 1,
    };
}
