namespace Marrowgate.Client;

public sealed partial class GameMgr
{
    /// <summary>
    /// Starts the client anew without ending the program: after a lost connection, and for another language or account.
    /// Everything that belongs to the scene goes with it; what lives outside it and belongs to one login is replaced here.
    /// </summary>
    public void ResetLoadGame()
    {
        Chat.Drafts.LoseSent();
        NetMgr.srvConn.AppClose();
        NetMgr.srvConn = new Connection();
        Data.Instance = new Data();
        Player.Instance = new Player();
        ChatManange.Instance = new ChatManange { DraftsOfLords = Chat.DraftsOfLords };
        Event_Manage.Instance = new Event_Manage();
        FieldBuildMapMgr.instance = new FieldBuildMapMgr();
        LoadRes.UnLoadABRes();
        GameScene.Load();
    }
}
