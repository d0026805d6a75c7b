using Marrowgate.Client;
using Marrowgate.Desktop;
using Marrowgate.Engine;

Resources.OpenBuiltIn(Folders.Program, everything: args is ["gallery" or "scene", ..]);
if (args is ["gallery", ..]) return Gallery.Run(args[1..]);

Settings.Open(Folders.Data);
// "scene NAME" opens a screen of the gallery in the window, to try it out by hand.
if (args is ["scene", var name])
{
    var scene = GalleryScene.All.Single(scene => scene.Name == name);
    using var sample = new MainWindow(() => Stage.Current.Load(scene.Build));
    sample.Run();
    return 0;
}

Resources.ReadAhead();
using var server = new OwnServer(args.FirstOrDefault());
try
{
    using var window = new MainWindow(() =>
    {
        Ip_address.Setup = server.Setup;
        GameScene.Load();
    });
    window.Run();
}
catch (StartException error)
{
    Log.Error(error.Message);
    return 1;
}
NetMgr.srvConn.AppClose();
return 0;
