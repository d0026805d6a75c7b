using Marrowgate.Client;
using Marrowgate.Desktop;
using Marrowgate.Engine;

Resources.OpenBuiltIn(Folders.Program, everything: args is ["gallery" or "scene", ..]);
if (args is ["gallery", ..]) return Gallery.Run(args[1..]);

Settings.Open(Folders.Data);
// "scene NAME" opens a screen of the gallery in the window, to try it out by hand.
var scene = args is ["scene", var name] ? GalleryScene.All.Single(scene => scene.Name == name) : null;
using var window = new MainWindow(scene is null ? GameScene.Load : () => Stage.Current.Load(scene.Build));
window.Run();
return 0;
