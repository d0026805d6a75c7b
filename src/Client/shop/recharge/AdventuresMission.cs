/*
 * Holds one mission as the server describes it, and SetInfo writes its progress and experience
 * into a row.
 */
namespace Marrowgate.Client;

/// <summary>A mission of the adventure pass.</summary>
public sealed class AdventuresMission
{
    public const int Done = 3, Claimed = 4;

    /// <summary>1 daily, 2 weekly.</summary>
    public int Type;
    public int ID, Status, NowProgress, MaxProgress, Exp;
    public string Name = "";

    /// <summary>
    /// Initialisers run in the order written, so this is the order of the fields in the message,
    /// with Type last. Moving one would give the wrong value to those after it.
    /// </summary>
    public static AdventuresMission Read(ProtocolBytes proto) => new()
    {
        ID = proto.GetInt(), Status = proto.GetInt(), Name = proto.GetString(),
        NowProgress = proto.GetInt(), MaxProgress = proto.GetInt(), Exp = proto.GetInt(), Type = proto.GetInt(),
    };

    public void SetInfo(Node row)
    {
        row.Need<Text>("Exp").Content = $"+{Exp:N0}";
        row.Need<Text>("Title").Content = Name;
        // Doubled braces come out as single ones in an interpolated string, so the label reaches
        // the text in its usual braces.
        row.Need<Text>("Bar/Progress").Content = $"{{进度}}:{NowProgress:N0}{Function.OutOf(MaxProgress)}";
        row.Need<Image>("Bar/Fill").Fill = Function.Share(NowProgress, MaxProgress);
    }
}
