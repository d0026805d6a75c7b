using System.Numerics;

namespace Marrowgate.Client;

// The mask, and what stands above it. Targets are looked up in every frame, so one that is built anew is raised again.
public sealed partial class NewGuidanceManager
{
    /// <summary>Above the troop heads, which the main screen raises by itself.</summary>
    const int TargetOrder = 11, GuideOrder = 12;
    public const int CarriedOrder = 13;
    const float BoxGap = 6, ArrowGap = 4, ArrowWay = 10, ArrowBeat = 5, DragSeconds = 1.4f;
    /// <summary>What is left of the mask while the guide speaks of the whole screen.</summary>
    const float LightMask = 0.45f;

    /// <param name="Find">Two targets with a box are a place and the card that is to be dragged there.</param>
    sealed record Aim(Func<Node?[]> Find, bool HasBox = false, bool TakesPointer = true)
    {
        /// <summary>What a tap in the box does, for figures on the map: the land that takes their taps lies under the mask.</summary>
        public Action? Tapped { get; init; }
        /// <summary>What the guide must not cover, where the target is a whole screen.</summary>
        public Func<Node?[]>? Seen { get; init; }
        /// <summary>The player watches it move, and needs to see what lies around it.</summary>
        public bool IsWatched { get; init; }
    }

    /// <summary>The targets that are raised.</summary>
    public readonly List<Node> GuidanceObjList = [];
    public Node maskImg = null!, boxObj = null!;
    Node arrow = null!;
    Aim? aim;
    float secondsWithoutTarget;

    void FindPointer()
    {
        (maskImg, boxObj, arrow) = (Node.Need("MaskImg"), Node.Need("BoxUnit"), Node.Need("Arrow"));
        maskImg.Need<Button>("").Clicked += ToJump;
        boxObj.Need<Button>("").Clicked += () => aim?.Tapped?.Invoke();
        boxObj.Raise(GuideOrder);
        arrow.Raise(GuideOrder, takesPointer: false);
        pointerUnitObj.Raise(GuideOrder, takesPointer: false);
    }

    // ---- what the chapters ask for ----

    void StartGuidance(Func<Node?> o, int MusicNum, Vector3 pos, bool HasBox = true) => StartGuidance(new Aim(() => [o()], HasBox), MusicNum, pos);

    void StartGuidance(Aim targets, int MusicNum, Vector3 pos)
    {
        Take(targets);
        Say(MusicNum, pos);
    }

    /// <summary>Speaks first, with the lit things above the mask, and then points.</summary>
    IEnumerator<Wait> StartGuidanceIE(Func<Node?> o, int MusicNum, Vector3 pos, Aim? lit, bool maySkip)
    {
        Take(lit);
        yield return Wait.For(Listen(Say(MusicNum, pos), maySkip));
        Take(new(() => [o()], HasBox: true));
    }

    /// <summary>To be looked at, not touched.</summary>
    static Aim AddHighLight(Func<Node?> target) => new(() => [target()], TakesPointer: false);

    static Aim Watch(Func<Node?[]> figures) => new(figures, TakesPointer: false) { IsWatched = true };

    void Take(Aim? next)
    {
        DestroyAllGuidanceObj();
        (aim, secondsWithoutTarget) = (next, 0);
    }

    void DestroyAllGuidanceObj()
    {
        GuidanceObjList.ForEach(target => target.Lower());
        GuidanceObjList.Clear();
        boxObj.Active = arrow.Active = false;
    }

    void EndGuidance()
    {
        Take(null);
        Line = 0;
        maskImg.Active = pointerUnitObj.Active = false;
    }

    /// <summary>The main screen's way between city and field has been taken: a second tap must not lead back.</summary>
    public void StopCityBtn()
    {
        if (MainPanel.instance is { } main && GuidanceObjList.Contains(main.CityBtn.Node))
            DestroyAllGuidanceObj();
    }

    // ---- every frame ----

    protected override void Step()
    {
        if (Line != 0 || maskImg.Active)
            Show();
    }

    void Show()
    {
        bool isAside = IsInterrupted;
        var targets = isAside ? [] : Visible(aim?.Find);
        secondsWithoutTarget = aim is not null && targets.Count == 0 && !isAside ? secondsWithoutTarget + Clock.Frame : 0;
        maskImg.Active = !isAside && secondsWithoutTarget <= Patience;
        pointerUnitObj.Active = maskImg.Active && Line != 0;
        maskImg.Alpha = aim is null or { IsWatched: true } ? LightMask : 1;
        if (!targets.SequenceEqual(GuidanceObjList))
        {
            if (GuidanceObjList.Count == 0)
                placedIn = null;        // it came after its line had begun
            DestroyAllGuidanceObj();
            GuidanceObjList.AddRange(targets);
            targets.ForEach(target => target.Raise(TargetOrder, aim!.TakesPointer));
        }

        var boxes = (aim?.Seen is { } seen ? Visible(seen) : targets).ConvertAll(BoundsOf);
        PlaceGuide(boxes);
        if (aim is not { HasBox: true } || boxes is not [var first, ..])
            return;
        Frame(first.Min - new Vector2(BoxGap), first.Max + new Vector2(BoxGap), targets[0]);
        if (targets.Count == 2)
            ShowDrag((boxes[1].Min + boxes[1].Max) / 2, (boxes[0].Min + boxes[0].Max) / 2);
    }

    static List<Node> Visible(Func<Node?[]>? find) => [.. (find?.Invoke() ?? []).OfType<Node>().Where(node => node.Visible)];

    /// <summary>Buildings and figures are mere points: a part of theirs has the size.</summary>
    public static Node FaceOf(Node target) => target.Size == Vector2.Zero ? target.Find("ClickBound") ?? target.Find("Img") ?? target : target;

    /// <summary>Where its texts and captions are, as wide as their words.</summary>
    static IEnumerable<(Vector2 Min, Vector2 Max)> WordsOf(Node node) =>
        node.Components.OfType<Text>().Where(text => text.Content != "").Select(BoundsOf)
            .Concat(node.Children.Where(child => child.Active).SelectMany(WordsOf));

    static (Vector2 Min, Vector2 Max) BoundsOf(Text text)
    {
        var (min, max) = text.Box;
        var spare = new Vector2(text.Align == Align.Centre ? MathF.Max(0, max.X - min.X - text.NaturalSize.X) / 2 : 0, 0);
        return (text.Node.To(Stage.Current.Root, min + spare), text.Node.To(Stage.Current.Root, max - spare));
    }

    /// <summary>With the caption that hangs over a button's edge: the box would strike it through.</summary>
    static (Vector2 Min, Vector2 Max) BoundsOf(Node target)
    {
        var face = FaceOf(target).RootBounds();
        return WordsOf(FaceOf(target))
            .Where(words => words.Max.Y > face.Min.Y - BoxGap && words.Min.Y < face.Max.Y + BoxGap)
            .Aggregate(face, (all, next) => (Vector2.Min(all.Min, next.Min), Vector2.Max(all.Max, next.Max)));
    }

    /// <summary>The arrow nods above the box; below it at the window's upper edge, or where the target's own words stand.</summary>
    void Frame(Vector2 min, Vector2 max, Node target)
    {
        boxObj.Active = arrow.Active = true;
        (boxObj.Position, boxObj.Size) = ((min + max) / 2, max - min);
        boxObj.TakesPointer = aim!.Tapped is not null;
        float away = ArrowGap + arrow.Height / 2 + ArrowWay * (1 + MathF.Sin((float)Clock.Now * ArrowBeat)) / 2;
        bool hasWordsAbove = WordsOf(target).Any(words => words.Max.Y > max.Y);
        bool isAbove = max.Y + Distance < Node.Height / 2 && !(hasWordsAbove && min.Y - Distance > -Node.Height / 2);
        (arrow.Position, arrow.Turn) = (new(boxObj.Position.X, isAbove ? max.Y + away : min.Y - away), isAbove ? 0 : 180);
    }

    void ShowDrag(Vector2 from, Vector2 to)
    {
        arrow.Position = Vector2.Lerp(from, to, (float)(Clock.Now % DragSeconds) / DragSeconds);
        arrow.Turn = float.RadiansToDegrees(MathF.Atan2(to.X - from.X, from.Y - to.Y));
    }
}
