namespace Marrowgate.Client;

/// <summary>The tutorial.</summary>
public sealed class NewGuidanceManager : Component
{
    public static NewGuidanceManager? instance;
    public bool IsCloseGuidance;
    /// <summary>Whether the tutorial leads the player right now.</summary>
    public static bool Running => instance is { Alive: true, IsCloseGuidance: false };
    public void SendGetNewPlayerGuidanceNum() { }
    /// <summary>Stops pointing at the main screen's way to the field.</summary>
    public void StopCityBtn() { }
}
