using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The entrance of a great hero: the portrait slides in from the left, the card joins it, and both are gone again.</summary>
public sealed class HeroFeatureMrg : Component
{
    const float Unit = 72;
    /// <summary>Above what the tavern raises while it plays.</summary>
    const int InFront = 20;
    const float SecondsToCard = 0.25f, SecondsWithCard = 1.55f, SecondsOfSlide = 0.4f;
    static readonly Vector2 Outside = new Vector2(-11, -0.51f) * Unit, Inside = Outside with { X = -2.5f * Unit };

    public static HeroFeatureMrg? instance { get; private set; }
    public bool IsStart { get; set; }

    Node Bg => Node.Need("Bg");
    Node HeroImg => Node.Need("HeroImg");
    Node QImg => Node.Need("QImg");

    protected override void Created() => instance = this;

    public void StartFeature(int HeroNum)
    {
        if (IsStart)
            return;
        HeroImg.Need<Image>("").Sprite = OwnOr($"{HeroNum}", $"Hero/Img/{HeroNum}");
        QImg.Need<Image>("").Sprite = OwnOr($"Q{HeroNum}", $"Hero/HeroImg/Card_1/{HeroNum}");
        HeroImg.Position = Outside;
        IsStart = HeroImg.Active = Bg.Active = true;
        Node.Raise(InFront);
        Run(Slide());
        Run(WaitEnd());
    }

    /// <summary>A server's art may have pictures just for this.</summary>
    static string OwnOr(string own, string usual) => Resources.HasPicture($"Hero_SSR/{own}") ? $"Hero_SSR/{own}" : usual;

    IEnumerator<Wait> Slide()
    {
        var start = Clock.Now;
        for (float left = 1; left > 0;)
        {
            yield return Wait.Frame;
            left = Math.Max(0, 1 - (float)(Clock.Now - start) / SecondsOfSlide);
            HeroImg.Position = Vector2.Lerp(Inside, Outside, left * left * left);
        }
    }

    IEnumerator<Wait> WaitEnd()
    {
        yield return Wait.Seconds(SecondsToCard);
        QImg.Active = true;
        yield return Wait.Seconds(SecondsWithCard);
        IsStart = HeroImg.Active = QImg.Active = Bg.Active = false;
    }
}
