using System.Numerics;

namespace Marrowgate.Client;

public sealed partial class GameMgr
{
    /// <summary>More don't fit below the upper edge. What comes in the same frame waits until these rise.</summary>
    const int MostTipsAtRest = 3;
    readonly Queue<string> waitingTips = [];
    int tipsOfFrame;

    /// <summary>A line of text that floats up and away. The ones before it make room.</summary>
    public void XFTip(string TipContent)
    {
        if (waitingTips.Count == 0 && tipsOfFrame++ < MostTipsAtRest)
            ShowTip(TipContent);
        else if (!waitingTips.Contains(TipContent))
            waitingTips.Enqueue(TipContent);
    }

    void ShowWaitingTips()
    {
        tipsOfFrame = 0;
        while (waitingTips.Count > 0 && Stage.Find("Canvas/Tips")?.Children.Count(tip => tip.Get<TipsUpMove>() is { IsResting: true }) < MostTipsAtRest)
            ShowTip(waitingTips.Dequeue());
    }

    static void ShowTip(string TipContent)
    {
        const float place = 200, overlap = 15;
        if (Stage.Find("Canvas/Tips") is not { } parent || Skins.Create("TipPref", parent) is not { } tip)
            return;
        var text = tip.Need<Text>("Text");
        text.Content = TipContent;
        Function.Instance.TranslateText(text);
        float moreLines = MathF.Max(0, text.NaturalSize.Y - text.Node.Height);
        tip.Height += moreLines;
        foreach (var older in parent.Children)
            if (older.Active && older.Name == "TipPref(Clone)")
                older.Position += new Vector2(0, tip.Height - overlap);
        tip.Position = new(0, place + moreLines / 2);
        tip.Active = true;
        tip.Raise(TipssPanel.AboveAllRaised + 1, takesPointer: false);      // a refusal must be read also while the next question is open
    }
}
