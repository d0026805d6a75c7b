using System.Numerics;

namespace Marrowgate.Client;

// The guide: what is said, for how long, and where the bubble stands.
public sealed partial class NewGuidanceManager
{
    const float BetweenSkips = 0.5f;
    const float SecondsToLook = 1.5f, SecondsForLetter = 0.055f, SecondsForSign = 0.16f;
    /// <summary>What the guide keeps from the window's edge, and from a target with its box and arrow.</summary>
    const float Edge = 12, Distance = 64;

    public Node pointerUnitObj = null!;
    Figure Role = null!;
    Text bubble = null!;
    Node skipHint = null!;
    Vector2 wish;
    /// <summary>The size of the window that the guide has found a place in; none while a new line waits for one.</summary>
    Vector2? placedIn;
    bool JumpSpeak;
    double LastClickTime = double.MinValue;

    /// <summary>The line in the bubble; 0 while the guide is away.</summary>
    public int Line { get; private set; }

    void FindGuide()
    {
        pointerUnitObj = Node.Need("PointerUnit");
        (Role, bubble, skipHint) = (pointerUnitObj.Need<Figure>("Role"), pointerUnitObj.Need<Text>("Text"), pointerUnitObj.Need("Skip"));
    }

    void SetTextType() => bubble.Fit = Root.instance.LanguageNum == Languages.English ? (14, 17) : null;

    public static string GetText(int MusicNum) =>
        Data.Instance.LanguageDic2.ContainsKey(MusicNum) ? Function.Instance.GetTramsWorld($"{{{MusicNum}}}") : "";

    static string GetNPNPate(int MusicNum) =>
        (Root.instance.LanguageNum is Languages.Simplified or Languages.Traditional ? "Audio/NPG/" : "Audio/NPG_R/") + MusicNum;

    // ---- speaking ----

    /// <summary>pos: where the guide would like to stand; a Z other than 0 turns the figure round.</summary>
    IEnumerator<Wait> StartSpeak(int MusicNum, Vector3 pos, Aim? lit = null)
    {
        const int marchingHome = 39;
        Take(lit);
        yield return Wait.For(Listen(Say(MusicNum, pos), maySkip: MusicNum != marchingHome, pause: MusicNum switch { 1 or 2 or 46 => 1, 3 or 47 => 0.5f, _ => 0 }));
    }

    /// <summary>Returns how long the line takes: as long as its voice or, without one, as it takes to read.</summary>
    float Say(int MusicNum, Vector3 pos)
    {
        (Line, wish, placedIn) = (MusicNum, new(pos.X, pos.Y), null);
        string words = bubble.Content = GetText(MusicNum), voice = GetNPNPate(MusicNum);
        skipHint.Active = false;
        Role.Node.Scale = Role.Node.Scale with { X = pos.Z == 0 ? Role.Node.Scale.Y : -Role.Node.Scale.Y };
        float seconds = MusicMgr.Instance.PlayHeroShot(voice, 1)
            ? Audio.LengthIfAny(voice)
            : SecondsToLook + words.Sum(sign => char.IsAscii(sign) ? SecondsForLetter : SecondsForSign);
        PlayRoleAnimation(seconds);
        Show();
        return seconds;
    }

    IEnumerator<Wait> Listen(float seconds, bool maySkip, float pause = 0)
    {
        (JumpSpeak, skipHint.Active) = (false, maySkip);
        LastClickTime = Clock.Now;      // who clicks on while the server is slow hasn't read this line yet
        for (float heard = 0; heard < seconds + pause && !(maySkip && JumpSpeak); heard += IsInterrupted ? 0 : Clock.Frame)
            yield return Wait.Frame;
        if (maySkip && JumpSpeak)
        {
            MusicMgr.Instance.StopHeroSpeak();
            PlayRoleAnimation(0);
        }
        JumpSpeak = skipHint.Active = false;
    }

    void ToJump()
    {
        if (Clock.Now - LastClickTime > BetweenSkips)
            (JumpSpeak, LastClickTime) = (true, Clock.Now);
    }

    void PlayRoleAnimation(float t) => Run(PlayRoleAnimationIE(t), nameof(PlayRoleAnimationIE));

    IEnumerator<Wait> PlayRoleAnimationIE(float PlayTime)
    {
        if (PlayTime > 0)
        {
            Role.Play("1", fades: true);
            yield return Wait.Seconds(PlayTime);
        }
        Role.Play("0", fades: true);
    }

    // ---- its place ----

    /// <summary>Beside the box, on the side of its wish, as far as the window allows. It stays there unless a target comes too close.</summary>
    void PlaceGuide(List<(Vector2 Min, Vector2 Max)> targets)
    {
        Vector2 half = pointerUnitObj.Size / 2, room = Vector2.Max(Vector2.Zero, Node.Size / 2 - half - new Vector2(Edge));
        if (placedIn == Node.Size && Covered(pointerUnitObj.Position, 0) == 0)
            return;
        placedIn = Node.Size;
        var near = aim is { HasBox: true } && targets is [var first, ..]
            ? Vector2.Clamp(wish, first.Min - half - new Vector2(Distance), first.Max + half + new Vector2(Distance))
            : wish;
        // Plain loops: each kind of query would have to be compiled while the player waits.
        List<float> xs = [near.X], ys = [near.Y];
        foreach (var (min, max) in targets)
        {
            xs.AddRange([min.X - half.X - Distance, max.X + half.X + Distance]);
            ys.AddRange([min.Y - half.Y - Distance, max.Y + half.Y + Distance]);
        }
        var (least, best) = (double.MaxValue, near);
        foreach (float x in xs)
            foreach (float y in ys)
            {
                var place = Vector2.Clamp(new(x, y), -room, room);
                double cost = Cost(place);
                if (cost < least)
                    (least, best) = (cost, place);
            }
        pointerUnitObj.Position = best;

        // To cover a target is worst, to crowd one comes next, and the way from the wish decides among the others.
        double Cost(Vector2 place) => Covered(place, 0) * 1e12 + Covered(place, Distance - 1) * 1e4 + Vector2.Distance(place, near);

        float Covered(Vector2 place, float around)
        {
            float covered = 0;
            foreach (var (min, max) in targets)
            {
                var shared = Vector2.Min(place + half + new Vector2(around), max) - Vector2.Max(place - half - new Vector2(around), min);
                covered += MathF.Max(0, shared.X) * MathF.Max(0, shared.Y);
            }
            return covered;
        }
    }
}
