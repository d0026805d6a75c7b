namespace Marrowgate.Client;

// What the shared parts need of screens that are still being made. Each goes when the real one comes; until then it has
// no skin and doesn't open.

public sealed class MainPanel : PanelBase<MainPanel>
{
    public ulong actionCount;
    public void AddSourceAction(int SourceType) { }
}

public sealed class CityPanel : PanelBase<CityPanel>;
public sealed class PropInfoPanel : PanelBase;
public sealed class SelectPayPanel : PanelBase;
public sealed class WorldSpacePanel : PanelBase;
public sealed class ChallengeFLPanel : PanelBase;
public sealed class PFightPanel : PanelBase;
public sealed class CityFightPanel : PanelBase;
public sealed class TeamFightPanel : PanelBase;
public sealed class RoomInfoPanel : PanelBase;
public sealed class FBLoadPanel : PanelBase;
public sealed class RoomInfo;

public sealed class NewGuidanceManager : Component
{
    public static NewGuidanceManager? instance;
    public bool IsCloseGuidance;
    /// <summary>Whether the tutorial leads the player right now.</summary>
    public static bool Running => instance is { Alive: true, IsCloseGuidance: false };
    public void SendGetNewPlayerGuidanceNum() { }
}
