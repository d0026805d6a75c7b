namespace Marrowgate.Engine;

/// <summary>Texts are translated when they change, not every frame: who doesn't change costs nothing.</summary>
public sealed partial class Stage
{
    List<Text> unread = [], reading = [];

    /// <summary>Gets each text whose content has changed, once, before it is drawn. It may write the content anew.</summary>
    public static Action<Text>? Translate { get; set; }

    internal static void Offer(Text text)
    {
        if (text.Unread)
            return;
        text.Unread = true;
        Current?.unread.Add(text);      // the first skins are read before there is a scene
    }

    void OfferTexts()
    {
        if (unread.Count == 0)
            return;
        (unread, reading) = (reading, unread);
        foreach (var text in reading)
        {
            if (text.Alive && !Root.Holds(text.Node))
                continue;     // a skin's template keeps its keys for its copies
            try
            {
                if (text.Alive)
                    Translate?.Invoke(text);
            }
            catch (Exception error)
            {
                Log.Error($"The text of {text.Node.Name}", error);
            }
            text.Unread = false;
        }
        reading.Clear();
    }
}
