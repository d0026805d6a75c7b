using static Marrowgate.Art.Kit.Brush;
using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

public sealed partial class Portrait
{
    void Dress()
    {
        bool armoured = h.Calling is Calling.Commander or Calling.Veteran || h.Calling == Calling.Blade && h.Number % 2 == 0;
        float broad = h.Woman ? 84 : 100;
        if (armoured && h.Rarity >= 4)
        {
            using var cape = Shape(-broad - 12, 200, -broad - 6, 120, -60, 84, 0, 80, 60, 84, broad + 6, 120, broad + 12, 200);
            b.Piece(cape, Mix(h.Second, Ink, 0.1f), 1.8f);
        }
        using var body = Shape(-broad, 210, -broad + 2, 136, -broad + 24, 106, -34, 88, 0, 112, 34, 88, broad - 24, 106, broad - 2, 136, broad, 210);
        b.Piece(body, h.Cloth, 2);
        b.Inside(body, () =>
        {
            if (armoured)
                Plates();
            else
                Folds(broad);
        });
        Collar(armoured);
        if (armoured)
            Shoulders(broad);
        if (h.Calling == Calling.Rider)
            FurCollar();
        if (h.Calling == Calling.Noble)
            Brocade(broad);
        if (h.Calling == Calling.Blade && h.Other)
            Scarf();
        if (Shaven)
            for (int i = 0; i <= 14; i++)
            {
                float a = MathF.PI * i / 14, x = -58 * MathF.Cos(a), y = 98 + 62 * MathF.Sin(a);
                using var bead = Oval(x, y, 7, 7);
                b.Piece(bead, Mix(WoodLight, Vermilion, 0.3f), 1.3f);
            }
    }

    void Scarf()
    {
        using var scarf = Shape(-44, 82, -24, 74, 0, 92, 24, 74, 44, 82, 52, 104, 30, 120, 0, 126, -30, 120, -52, 104);
        b.Piece(scarf, h.Second, 1.8f);
        for (int i = 0; i < 3; i++)
            b.Fill(Stroke(0.6f, 3, 0.6f, -46 + i * 5, 92 + i * 8, 0, 106 + i * 7, 46 - i * 5, 92 + i * 8), Mix(h.Second, Ink, 0.5f), 0.5f);
    }

    void Folds(float broad)
    {
        foreach (int s in new[] { -1, 1 })
            for (int i = 0; i < 3; i++)
                b.Fill(Stroke(0.6f, 4.5f, 1, s * (broad - 34 - i * 9), 112 + i * 7, s * (broad - 28 - i * 12), 150, s * (broad - 22 - i * 16), 205), Mix(h.Cloth, Ink, 0.55f), 0.4f);
        b.Soft(Shape(-broad + 8, 130, -broad + 30, 106, -44, 98, -56, 120), Mix(h.Cloth, Snow, 0.5f), 0.45f, 5);
    }

    void Plates()
    {
        using var chest = Shape(-56, 210, -58, 122, -30, 106, 0, 118, 30, 106, 58, 122, 56, 210);
        b.Piece(chest, Mix(h.Metal, h.Cloth, 0.2f), 1.6f);
        Lamellae(chest, h.Metal, 9, 15);
        if (h.Rarity >= 4)
        {
            using var mirror = Oval(0, 152, 20, 20);
            b.Piece(mirror, Mix(Brass, BrassLight, 0.4f), 1.6f);
            b.Fill(Oval(0, 152, 13, 13), h.Cloth);
            b.Fill(Oval(0, 152, 6, 6), BrassLight);
        }
    }

    void Collar(bool armoured)
    {
        Vector3 edge = h.Calling == Calling.Noble ? BrassLight : Mix(h.Second, ParchmentLight, armoured ? 0.1f : 0.25f);
        using var under = Shape(-26, 84, 0, 116, 26, 84, 34, 90, 3, 130, -3, 130, -34, 90);
        b.Piece(under, Snow, 1.3f);
        b.Fill(Stroke(10, 12.4f, 11, -31, 82, -16, 110, 4, 132), Ink);
        b.Fill(Stroke(8, 10, 9, -31, 82, -16, 110, 4, 132), edge);
        if (armoured)
        {
            b.Fill(Stroke(10, 12.4f, 11, 31, 82, 16, 110, -6, 134), Ink);
            b.Fill(Stroke(8, 10, 9, 31, 82, 16, 110, -6, 134), edge * 0.88f);
            return;
        }
        b.Fill(Stroke(10, 12.8f, 14, 31, 82, 14, 112, -26, 160, -52, 214), Ink);
        b.Fill(Stroke(8, 10.4f, 11.6f, 31, 82, 14, 112, -26, 160, -52, 214), edge * 0.92f);
    }

    void Shoulders(float broad)
    {
        foreach (int s in new[] { -1, 1 })
        {
            using var guard = Shape(s * 44, 98, s * 66, 92, s * (broad + 2), 108, s * (broad + 12), 142, s * (broad - 4), 156, s * 62, 140);
            b.Piece(guard, h.Metal, 1.8f);
            Lamellae(guard, h.Metal, 8.5f, 14);
            b.Outline(Curve(s * 44, 98, s * 66, 92, s * (broad + 2), 108, s * (broad + 12), 142), 3, h.Rarity >= 4 ? BrassLight : Mix(h.Cloth, Snow, 0.2f));
            b.Outline(guard, 1.6f);
        }
    }

    void FurCollar()
    {
        var fur = h.Number % 3 == 0 ? Mix(Parchment, Snow, 0.5f) : Mix(WoodLight, Earth, 0.35f);
        Fur(fur, 16, 8, 150, 30, 112, 62, 104, 92, 128);
        Fur(fur, 16, 2, 152, -30, 112, -62, 104, -92, 128);
    }

    void Brocade(float broad)
    {
        foreach (int s in new[] { -1, 1 })
        {
            using var ring = Oval(s * (broad - 36), 142, 15, 15);
            b.Outline(ring, 2.4f, BrassLight);
            b.Fill(Oval(s * (broad - 36), 142, 8, 8), BrassLight, 0.9f);
            b.Fill(Oval(s * (broad - 36), 142, 4, 4), h.Cloth);
        }
    }
}
