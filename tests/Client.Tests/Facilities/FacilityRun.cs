using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A new lord at the city's facilities, shops and events, with what all their stories need.</summary>
public abstract class FacilityRun : HudRun
{
    /// <summary>Comes back to a city in which this building stands.</summary>
    protected void Have(BuildTypeEnum type, int level)
    {
        server.Game.Do(game =>
        {
            if (!lord.Buildings.Exists(building => building.Type == (int)type))
                game.Buildings.Grow(lord, 9);
            lord.Buildings.Find(building => building.Type == (int)type)!.Level = level;
        });
        Restart();
        RoundTrip();
    }

    protected void Refused(string tip, string request, params int[] numbers)
    {
        Wait(6);    // the last tip fades
        GameMgr.Ask(request, numbers);
        RoundTrip();
        Assert.Contains(Words(tip), Tips.Select(Words));
    }

    /// <summary>As the player reads them.</summary>
    protected static string Words(string raw) => Function.Instance.GetTramsWorld(raw) is var next && next != raw ? Words(next) : raw;
}
