using System.Numerics;

namespace Marrowgate.Client;

/// <summary>One icon on its way to a counter of the main screen. It gets faster and smaller as it goes.</summary>
public sealed class SourceTransInfo
{
    /// <summary>Units per second of progress time.</summary>
    public static int SourceActionSpeed = 40;
    public static float minScale = 0.7f, MaxScale = 1.4f;

    public Node? Target, sourceIcon;
    /// <summary>In the units of the icon's parent.</summary>
    public Vector2 startPos, endPos;
    public float nowTime;
    /// <summary>Each step adds one more frame time to the progress than the step before.</summary>
    public float Count;
    /// <summary>1 food, 2 wood, 3 stone, 4 iron, 5 rubies, 6 gold.</summary>
    public int SourceType = 1;
    public SphareLerp sLerp = null!;
    public float _minNeadTime = -1;
    public bool isFirstOver = true;
    public int dirInt = 1;
    public Vector2 NormalVec;

    public float minNeadTime => _minNeadTime > 0 ? _minNeadTime : _minNeadTime = Vector2.Distance(startPos, endPos) / SourceActionSpeed;
    public bool isOver => sourceIcon == null || Vector2.Distance(sourceIcon!.Position, endPos) <= 1 || nowTime >= minNeadTime;

    internal void Next(float deltTime)
    {
        sourceIcon!.Active = true;
        Count++;
        nowTime += Count * deltTime;
        float share = nowTime / minNeadTime;
        sourceIcon.Position = sLerp.Lerp(share);
        sourceIcon.Scale = new(float.Lerp(MaxScale, minScale, Math.Clamp(share, 0, 1)));
    }

    /// <summary>Once, on arrival: the counter pulses, and every second icon is heard.</summary>
    public void OverSound()
    {
        if (!isFirstOver)
            return;
        isFirstOver = false;
        if (sourceIcon != null)
            sourceIcon!.Position = endPos;
        if (MainPanel.instance is not { } main)
            return;
        if (++main.actionCount % 2 == 0 && Sound is { } sound)
            MusicMgr.Instance.PlayOneShot(sound, 1);
        main.AddSourceAction(SourceType);
    }

    string? Sound => SourceType switch { 1 or 2 or 3 => "getstone", 4 => "getiron", 5 => "getrubin", 6 => "getgold", _ => null };
}

/// <summary>The icons of one reward.</summary>
public sealed class SourceMoveActionInfo
{
    public List<SourceTransInfo> sourceTransInfos = [];

    public bool isOver => sourceTransInfos.TrueForAll(icon => icon.isOver);

    public void Next(float deltTime)
    {
        foreach (var icon in sourceTransInfos)
            if (icon.isOver)
                icon.OverSound();
            else
                icon.Next(deltTime);
    }

    public void Over()
    {
        foreach (var icon in sourceTransInfos)
            if (icon.sourceIcon != null)
                icon.sourceIcon!.Destroy();
        sourceTransInfos.Clear();
    }
}

/// <summary>Seconds for which each counter of the main screen still pulses.</summary>
public sealed class SourceScaleInfo
{
    public float ActionFoodTime, ActionWoodTime, ActionStoneTime, ActionIronTime, ActionRebineTime, ActionGoldTime;
}
