/*
 * Saves the screen as a JPEG, in a routine because the capture has to wait for the end of the
 * frame.
 */
using System.Globalization;

namespace Marrowgate.Client;

public sealed partial class Root
{
    /// <summary>Keeps a picture of the whole screen in the data folder.</summary>
    public void SaveScreenFun() => Run(SaveScreen());

    static IEnumerator<Wait> SaveScreen()
    {
        yield return Wait.EndOfFrame;
        var host = Stage.Current.Host;
        var path = Path.Combine(host.DataFolder, PictureName());
        File.WriteAllBytes(path, host.ScreenshotJpeg());
        Log.Note("保存截图成功！" + path);
    }

    /// <summary>
    /// The invariant culture keeps digits and calendar the same on every device.
    /// </summary>
    internal static string PictureName() => string.Create(CultureInfo.InvariantCulture, $"Marrowgate_{DateTime.Now:yyyyMMddHHmmss}.jpg");
}
