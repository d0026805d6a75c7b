/*
 * Animates a drawn card from face down to revealed. LayDown must come first, as it sets Hero,
 * whose rarity steers the effects; Lift then turns the card onto its edge, and Reveal swaps the
 * faces and opens it out. Cards of four stars and more also tremble, keep their glow, and throw
 * rays and sparks.
 */
using System.Numerics;

namespace Marrowgate.Client;

/// <summary>One card of a draw. The more stars its hero has, the more light it makes before and after it is turned.</summary>
public sealed class DrawnCard : Component
{
    const int LeavesExperience = 2, Rare = 4, Famous = 5, SparksForStar = 6;
    const float SecondsToEdge = 0.12f, SecondsToFace = 0.4f, SecondsOfSparks = 0.9f, SecondsOfRays = 2.5f;
    /// <summary>How much larger it is while it stands on its edge.</summary>
    const float Lifted = 0.12f;

    public HeroInfo Hero { get; private set; } = null!;

    public void LayDown(HeroInfo hero)
    {
        Hero = hero;
        Node.Need<Image>("").Sprite = $"Hero/HeroImg/Card_1/{hero.HeroNum}";
        Node.Need<Text>("HeroName").Content = hero.name;
        Node.Need<Image>("Aura").Sprite = $"card.aura.{Math.Clamp(hero.rare, 1, Famous)}";
        CloneObj.ShowStars(Node.Need("StarLsit"), hero.rare, hero.rare);
        ShowFace(false);
    }

    void ShowFace(bool up)
    {
        Node.Need<Image>("").Drawn = Node.Need("HeroName").Active = Node.Need("StarLsit").Active = up;
        Node.Need("CardImg").Active = !up;
    }

    /// <summary>After so many seconds it stands on its edge. A rare one glows and trembles until then.</summary>
    public void Lift(float seconds) => Run(Motion.Over(seconds, share =>
    {
        // (1 - share) * seconds is the time left, so turned stays 0 until the last 0.12 seconds
        // and then climbs to 1, where the cosine makes the width 0.
        float turned = Math.Max(0, 1 - (1 - share) * seconds / SecondsToEdge);
        Node.Scale = new(MathF.Cos(turned * MathF.PI / 2), 1 + Lifted * turned);
        if (Hero.rare < Rare)
            return;
        Node.Need("Aura").Alpha = share;
        // The swing grows with share, up to 1 for four stars and 2 for five.
        Node.Turn = MathF.Sin(share * seconds * 50) * share * (Hero.rare - Rare + 1);
    }), nameof(Lift));

    /// <param name="rays">The template of the light behind a rare card.</param>
    public void Reveal(Node rays)
    {
        // Otherwise Lift could still write the scale and turn that are set from here on.
        StopRoutine(nameof(Lift));
        ShowFace(true);
        Node.Turn = 0;
        Node.Need("WFG").Active = Hero.rare == Famous;
        Node.Need("ToExp").Active = Hero.rare == LeavesExperience;
        Run(Motion.Over(SecondsToFace, Land));
        if (Hero.rare < Rare)
            return;
        Shine(rays.Row());
        // Four stars give 24 sparks and five give 30, evenly round the circle, with reaches of 1,
        // 0.86 and 0.72 in turn.
        for (int spark = 0, sparks = Hero.rare * SparksForStar; spark < sparks; spark++)
            Throw(Node.Need("Spark").Row(), spark * MathF.Tau / sparks, 1 - spark % 3 * 0.14f);
    }

    void Land(float share)
    {
        // Starts with no width and a height of 1.12, just where Lift ends, and settles at 1.
        float left = 1 - Motion.Out(share), size = 1 + Lifted * (1 - share * share);
        Node.Scale = new((1 - left * left) * size, size);
        Node.Need("Flash").Alpha = (1 - share) * (1 - share);
        Node.Need("Aura").Alpha = Hero.rare >= Rare ? 1 : 1 - share;
    }

    void Shine(Node rays)
    {
        rays.Need<Image>("").Sprite = $"card.rays.{Math.Min(Hero.rare, Famous)}";
        // The rays aren't children of the card, so its centre is translated into their parent's
        // coordinates.
        rays.Position = Node.To(rays.Parent!, Vector2.Zero);
        Run(Motion.Over(SecondsOfRays, share =>
        {
            // Full size comes after a fifth of the time: 0.8 for four stars, 1 for five.
            rays.Scale = new(Motion.Out(Math.Min(1, share * 5)) * Hero.rare / Famous);
            rays.Turn = -40 * Motion.Out(share);
        }));
    }

    void Throw(Node spark, float angle, float reach) => Run(Motion.Over(SecondsOfSparks, share =>
    {
        spark.Position = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Node.Size * reach * (0.5f + 0.5f * Motion.Out(share));
        spark.Scale = new(reach * (1 - share * share));
        spark.Turn = 180 * share;
    }));
}
