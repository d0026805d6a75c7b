namespace Marrowgate.Client;

// A picture of the screen with the new account on it, for players who forget.
public sealed partial class LoginPanel
{
    void SaveScreenCapture() => Run(SaveScreen());

    static IEnumerator<Wait> SaveScreen()
    {
        yield return Wait.EndOfFrame;
        string name = Root.PictureName();
        Secrets.Store(name, Stage.Current.Host.ScreenshotJpeg());
        SavePicture.SavePhoto(name);
    }
}

/// <summary>Where a device with a photo album would put the picture into it. A desktop has none.</summary>
public sealed class SavePicture : Component
{
    public static void SavePhoto(string readAddr) { }
}
