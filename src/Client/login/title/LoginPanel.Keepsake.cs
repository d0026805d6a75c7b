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

    IEnumerator<Wait> SaveScreen()
    {
        yield return Wait.EndOfFrame;
        var host = Stage.Current.Host;
        string path = Path.Combine(host.DataFolder, "accounts", Root.PictureName());
        try
        {
            WholeFile.Write(path, host.ScreenshotJpeg());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be written: {error.Message}");
            yield break;
        }
        SavePicture.SavePhoto(path);
        yield return Wait.For(TellWhere(path));
    }

    /// <summary>Nobody reads a path while it floats away: this tip stays for as long as the account is on the screen.</summary>
    IEnumerator<Wait> TellWhere(string path)
    {
        var tip = skin.Need("Keepsake");
        tip.Need<Text>("Path").Content = path;
        tip.Active = true;
        tip.Raise(TipssPanel.AboveAllRaised + 1, takesPointer: false);      // not dimmed by the dialog that it speaks of
        while (AccountLoginPage.Active || TipssPanel.instance is not null)
            yield return Wait.Frame;
        tip.Active = false;
    }
}

/// <summary>Where a device with a photo album would put the picture into it. A desktop has none.</summary>
public sealed class SavePicture : Component
{
    public static void SavePhoto(string readAddr) { }
}
