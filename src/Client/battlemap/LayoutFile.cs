using System.Text;

namespace Marrowgate.Client;

/// <summary>What the editors of battle maps write.</summary>
public static class LayoutFile
{
    /// <summary>Among the downloads, whole or not at all. Who edits is told which.</summary>
    public static void Save(string name, string layout)
    {
        try
        {
            WholeFile.Write(Path.Combine(LoadRes.GetStreamingAssetsPath(), name), Encoding.UTF8.GetBytes(layout));
            GameMgr.Instance.XFTip("{已保存}: " + name);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameMgr.Instance.XFTip("{错误}:" + error.Message);
        }
    }
}
