using Marrowgate.Engine;
using Marrowgate.Server.Tests;

namespace Marrowgate.Client.Tests;

/// <summary>For what the main screen does with the server's news, and where it leads.</summary>
public abstract class HudRun(bool rich = false) : CityRun(rich)
{
    protected static MainPanel Hud => MainPanel.instance!;
    protected static Node TaskRows => Hud.skin.Need("TaskTran/TaskList/TaskGroup/Mask/Content");

    protected static void Push(string name, params object[] fields) =>
        NetMgr.srvConn.msgDist.DispatchMsgEvent(TestClient.Message($"SCLogic_{name}", [0ul, .. fields]));
}
