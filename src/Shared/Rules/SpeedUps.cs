namespace Marrowgate.Shared;

/// <summary>Props that shorten a timer. Those of the first run serve for every kind of work, the others for one.</summary>
public static class SpeedUps
{
    public const int ForAll = 1200, ForBuilding = 1213, ForTraining = 1223, ForResearch = 1233, ForHealing = 1243;
    /// <summary>How "CSLogic_BuyAndUseProp" names the kind of work.</summary>
    public const int BoughtForBuilding = 1, BoughtForResearch = 2;

    static readonly int[] saved = [60, 300, 600, 900, 1800, 3600, 10800, 28800, 54000, 86400, 259200, 604800, 2592000];

    /// <summary>0 for a prop that is none.</summary>
    public static int Seconds(int prop) => prop switch
    {
        >= ForAll and < ForBuilding => saved[prop - ForAll],
        >= ForBuilding and <= 1252 => saved[(prop - ForBuilding) % 10],
        _ => 0,
    };

    /// <summary>All that serve for a work: its own run, given by its first id, then those for every work.</summary>
    public static IEnumerable<int> For(int run) => Enumerable.Range(run, 10).Concat(Enumerable.Range(ForAll, saved.Length));
}
