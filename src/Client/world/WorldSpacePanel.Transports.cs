namespace Marrowgate.Client;

// The pane of a fellow member, and that of the transport on its way there.
public sealed partial class WorldSpacePanel
{
    public Node FriendInfoPL = null!, MyTransHoresInfoPL = null!;

    void FriendCityPLInit(Node skinTrans) => FriendInfoPL = skinTrans.Need("FriendInfoPL");
    void MyTransHoresInfoPLInit(Node skinTrans) => MyTransHoresInfoPL = skinTrans.Need("MyTransHoresInfoPL");

    void RequestTranserInfo() { }
    public void OpenFriendInfoPL(WorldMapPlayerInfo playerInfo, bool isMap) => OnOpenRightPL(FriendInfoPL);
    void CloseFriendInfoPL() => SlideOut(FriendInfoPL);
    void CloseMyTransHoresInfoPL() => SlideOut(MyTransHoresInfoPL);
}
