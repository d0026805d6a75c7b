using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>For what the main screen does with the server's news, and where it leads.</summary>
public abstract class HudRun(bool rich = false) : CityRun(rich)
{
    protected static MainPanel Hud => MainPanel.instance!;
    protected static Node TaskRows => Hud.skin.Need("TaskTran/TaskList/TaskGroup/Mask/Content");

    protected static void Push(string name, params object[] fields)
    {
        var message = new ProtocolBytes($"SCLogic_{name}");
        message.AddULong(0);
        foreach (object field in fields)
        {
            if (field is string text)
                message.AddString(text);
            else if (field is long wide)
                message.AddLong(wide);
            else if (field is float share)
                message.AddFloat(share);
            else if (field is System.Numerics.Vector2 point)
                message.AddPoint(point);
            else
                message.AddInt((int)field);
        }
        NetMgr.srvConn.msgDist.DispatchMsgEvent(message);
    }

    protected void Wait(float seconds)
    {
        for (int frame = 0; frame < seconds * 20; frame++)
            stage.Advance(0.05f);
    }
}
