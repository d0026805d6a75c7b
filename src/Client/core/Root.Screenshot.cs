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
        var name = string.Create(CultureInfo.InvariantCulture, $"Marrowgate_{DateTime.Now:yyyyMMddHHmmss}.jpg");
        var path = Path.Combine(host.DataFolder, name);
        File.WriteAllBytes(path, host.ScreenshotJpeg());
        Log.Note("保存截图成功！" + path);
    }
}
