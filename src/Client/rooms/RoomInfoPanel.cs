namespace Marrowgate.Client;

/// <summary>One room and who is in it.</summary>
public sealed class RoomInfoPanel : PanelBase<RoomInfoPanel>
{
    public RoomInfo? info;
    public void RefreshPanelInfo() { }
}
