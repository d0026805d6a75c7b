using static Marrowgate.Art.Kit.Pigment;

namespace Marrowgate.Art.Heroes;

public enum Calling { Commander, Scholar, Blade, Rider, Noble, Wanderer, Veteran, Artisan }

/// <summary>What a face does at one moment. Blink and Talk run from 0 to 1; the rest is added to the hero's own look.</summary>
public sealed record Acting(float Blink = 0, float Talk = 0, float Round = 0, float Brow = 0, float Frown = 0, float Smile = 0, float Tilt = 0, float Turn = 0);

/// <summary>All that makes one hero look like nobody else. Everything follows from the number.</summary>
public sealed record Hero(int Number)
{
    public Acting Acting { get; init; } = new();
    int Pick(int salt, int count) => (int)(Chance.At(Number, salt, 77) * count);
    float Between(int salt, float low, float high) => low + (high - low) * Chance.At(Number, salt, 78);

    public bool Woman => (Number + Number / 8 * 3 + Number / 16) % 5 is 1 or 3;
    /// <summary>Each calling has two ways to dress its head.</summary>
    public bool Other => (Number / 8 + Number / 32) % 2 == 1;
    public Calling Calling => (Calling)((Number * 3 + Number / 8 * 5) % 8);
    public int Age => Calling == Calling.Veteran ? 2 : (Number * 7 + Number / 5) % 5 is 0 or 3 ? 1 : 0;
    /// <summary>The stars in the hero table: 2 to 5.</summary>
    public int Rarity => Calling is Calling.Noble ? Math.Min(4 + Pick(1, 3), 5) : "223333334455"[Pick(2, 12)] - '0';
    public float Turn => (Number % 2 == 0 ? 1 : -1) * Between(3, 0.10f, 0.17f) + Acting.Turn;

    public Vector3 Skin => Mix(Mix(Hex(0xF0CDA8), Hex(0xC98E62), Between(4, 0, Woman ? 0.55f : 1)), Hex(0xE2AE84), 0.25f);
    public float Width => Between(5, Woman ? 0.92f : 0.95f, Woman ? 0.99f : 1.04f);
    public float Jaw => Between(6, Woman ? 0.68f : 0.78f, Woman ? 0.82f : Age == 0 ? 0.92f : 1.05f);
    public float Chin => Between(7, -5, Woman ? -1 : 3);
    public float EyeTilt => Between(8, 0.6f, 4.6f);
    public float EyeOpen => Between(9, Woman ? 8.4f : 6.6f, Woman ? 9.8f : 8.0f) - (Age == 2 ? 0.9f : 0) - 5 * Acting.Blink;
    public float BrowWeight => Between(10, Woman ? 3.2f : 5.2f, Woman ? 4.2f : 7.6f);
    public float BrowAngle => Between(11, Woman ? -0.9f : 0.2f, Woman ? 1.3f : 4.4f) + Acting.Frown;
    public float NoseWidth => Between(12, Woman ? 6.6f : 8.8f, Woman ? 7.8f : 11.2f);
    public float Smile => Between(13, Woman ? 1.6f : 0.2f, Woman ? 3.4f : 2.8f) + Acting.Smile;
    public int Beard => Woman || Age == 0 && Pick(14, 3) > 0 ? 0 : Age == 2 ? 3 + Pick(15, 2) : 1 + Pick(16, 4);
    public int HairStyle => (Number / 9 + Number / 16) % 4;
    public float Tilt => Between(21, -3.5f, 3.5f) + Acting.Tilt;
    /// <summary>0 nothing, 1 a scar, 2 an eye patch.</summary>
    public int Mark => Calling is Calling.Blade or Calling.Veteran or Calling.Commander && !Woman ? Number % 7 == 6 ? 2 : Number % 3 == 1 ? 1 : 0 : 0;

    public Vector3 Hair => Age == 2 ? Mix(Hex(0xD9D4C8), Hex(0x8F8A84), Between(18, 0, 0.6f)) : Mix(Hex(0x241C1C), new[] { Hex(0x2A2430), Hex(0x4A2E20), Hex(0x3A2A26), Hex(0x1E2028) }[Pick(19, 4)], 0.75f);
    public Vector3 Iris => new[] { Hex(0x4A2E1C), Hex(0x3A2418), Hex(0x5E3C22), Hex(0x2E2420), Hex(0x3A3440) }[Pick(20, 5)];

    static readonly Vector3[] Cloths = [Vermilion, Indigo, Jade, Mix(VermilionDark, Indigo, 0.45f), Mix(Brass, WoodLight, 0.35f), IndigoDark, JadeDark, VermilionDark, Mix(Indigo, ParchmentLight, 0.45f), Mix(Wood, VermilionDark, 0.4f)];
    public Vector3? Dyed { get; init; }
    public Vector3 Cloth => Dyed ?? Cloths[(Number * 3 + Number / 10) % Cloths.Length];
    public Vector3 Second => Cloths[(Number * 7 + 4) % Cloths.Length] is var c && c == Cloth ? ParchmentLight : c;
    public Vector3 Metal => Rarity >= 5 ? Mix(Brass, BrassLight, 0.4f) : Rarity >= 3 ? Mix(Hex(0x9AA0A6), Brass, 0.25f) : Mix(Hex(0x7C7F84), Wood, 0.25f);

    static readonly string[] Families = ["Bai", "Cang", "Dou", "Fei", "Gan", "Heng", "Jing", "Kuang", "Lin", "Mu", "Ning", "Ou", "Pei", "Rong", "Su", "Tao", "Wen", "Xing", "Yan", "Zuo"];
    static readonly string[] Given = ["Aru", "Boyan", "Chenli", "Daiyu", "Esen", "Fulan", "Guyin", "Haoran", "Jinsu", "Kelan", "Liwei", "Mingxi", "Nuoan", "Qiaolu", "Ruoshi", "Shulan", "Tiemu", "Wanqi", "Xiyan", "Yunhe", "Zhaolu"];
    public string Name => $"{Families[(Number * 7 + 3) % Families.Length]} {Given[(Number * 11 + 5) % Given.Length]}";
}
