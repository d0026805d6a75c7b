using Marrowgate.Desktop;
using Marrowgate.Desktop.Window;

using var window = new GameWindow(Opening.Build);
window.Run();
