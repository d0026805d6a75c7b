namespace Marrowgate.Client;

// A picture of the screen with the new account on it. A guest's password can be read there, so it lies among the secrets.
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

    /// <summary>Earlier versions left the pictures in a folder of their own, for anybody to look at.</summary>
    static void HideOldPictures()
    {
        string folder = Path.Combine(Stage.Current.Host.DataFolder, "accounts");
        if (!Directory.Exists(folder))
            return;
        try
        {
            foreach (string path in Directory.GetFiles(folder, "Marrowgate_*"))
                Hide(path);
            if (!Directory.EnumerateFileSystemEntries(folder).Any())
                Directory.Delete(folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{folder} can't be cleared: {error.Message}");
        }
    }

    /// <summary>The plain file goes only when the other one can be read.</summary>
    static void Hide(string path)
    {
        string name = Path.GetFileName(path);
        byte[] picture = File.ReadAllBytes(path);
        Secrets.Store(name, picture);
        if (Secrets.Read(name)?.SequenceEqual(picture) == true)
            File.Delete(path);
    }
}

/// <summary>Where a device with a photo album would put the picture into it. A desktop has none.</summary>
public sealed class SavePicture : Component
{
    public static void SavePhoto(string readAddr) { }
}
