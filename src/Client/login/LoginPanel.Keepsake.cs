namespace Marrowgate.Client;

// A picture of the screen with the new account on it, for players who forget.
public sealed partial class LoginPanel
{
    void SaveScreenCapture()
    {
        // A window that is still fading in would be missing from the picture.
        foreach (var arrival in Stage.Current.Root.GetAll<Arrival>().Where(arrival => arrival.Node.Visible))
            arrival.Finish();
        Run(SaveScreen());
    }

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
