namespace Marrowgate.Client;

/// <summary>Covers a battle map until the server has said what is on it.</summary>
public sealed class FBLoadPanel : PanelBase<FBLoadPanel>
{
    const int Pictures = 3;
    const float Lingers = 0.2f, LongestWait = 15;

    /// <summary>The map is filled.</summary>
    bool CP;

    public override void OnShowing()
    {
        skin.Index = int.MaxValue;
        // It doesn't fade in: the map under it is still bare.
        foreach (var arrival in skin.GetAll<Arrival>())
            arrival.Finish();
        skin.Need<Image>("Icon").Sprite = $"FBIcon/{Function.Luck.Next(Pictures) + 1}";
        Run(IE(skin.Need<Image>("Img/Val")));
    }

    /// <summary>The cover goes as soon as its bar is full.</summary>
    public new void ClosePanel() => CP = true;

    IEnumerator<Wait> IE(Image valImg)
    {
        for (float waited = 0; !CP || valImg.Fill < 1; waited += Clock.Frame)
        {
            yield return Wait.Frame;
            valImg.Fill = MathF.Min(1, valImg.Fill + Clock.Frame);
            bool isNeeded = BattleMap.Opened<BattleMap>() is { } map && (CP || map.AwaitsSnapshot);
            if (isNeeded && (CP || waited < LongestWait))
                continue;
            if (isNeeded)
                GameMgr.Instance.XFTip("{战场没有回应，请离开后再试}");
            Close();
            yield break;
        }
        yield return Wait.Seconds(Lingers);
        Close();
    }
}
