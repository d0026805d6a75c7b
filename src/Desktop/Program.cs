using Marrowgate.Client;
using Marrowgate.Desktop;
using Marrowgate.Engine;

Resources.OpenBuiltIn(Folders.Program);
Settings.Open(Folders.Data);
using var window = new MainWindow(GameScene.Load);
window.Run();
