/*
 * Carries what a visit to another player's city draws; OtherPlayerCityPanel reads it and keeps its
 * likes up to date.
 */
namespace Marrowgate.Client;

/// <summary>The city of another player.</summary>
public sealed class OtherPlayerBuildsInfo
{
    public List<Build> otherBuilds = [];
    public List<DecBuild> otherDecBuilds = [];
    public ulong OtherPlayerId;
    public int MainCityFacade, CityWallFacade;
    public string otherName = "";
    public bool isCanActive;
    public int activeCount;
}
