namespace Marrowgate.Client;

// What the shared parts need of screens that are still being made. Each goes when the real one comes.

public sealed class MainPanel : PanelBase<MainPanel>
{
    public ulong actionCount;
    public void AddSourceAction(int SourceType) { }
}

public sealed class NewGuidanceManager : Component
{
    public static NewGuidanceManager? instance;
    public bool IsCloseGuidance;
    /// <summary>Whether the tutorial leads the player right now.</summary>
    public static bool Running => instance is { Alive: true, IsCloseGuidance: false };
    public void SendGetNewPlayerGuidanceNum() { }
}

public sealed class PropInfoPanel : PanelBase;
