/*
 * Turns a short text such as "-120" into a row of digit pictures under a parent node. GetArtWord
 * makes a node, gives it an ArtWord and calls Init, which stores the values and builds the row.
 * Later changes to text, size or colour type go through Change, which builds the whole row again.
 */
using System.Numerics;

namespace Marrowgate.Client;

public enum ArtWordType { GreenWord = 1, RedWord = 2 }

/// <summary>Makes the numbers that float over troops: losses in red, healing in green.</summary>
public sealed class ArtWordMgr : SingleFile<ArtWordMgr>
{
    /// <summary>The shape of one digit.</summary>
    public static readonly Vector2 NativeWorldSize = new(22, 32);

    /// <summary>Digits, "-", "+" and "x"; anything else is left out. The caller destroys it.</summary>
    public Node GetArtWord(string text, Node parent, ArtWordType artWordType, int fontSize)
    {
        var word = new Node("ArtWordPreb(Clone)", parent);
        word.Add<ArtWord>().Init(text, artWordType, fontSize);
        return word;
    }

    /// <summary>
    /// The sprite path for one sign, or null for a sign without a picture, which Build then drops.
    /// '7' gives "ArtWord/7" in green and "ArtWord/_7" in red; '+' becomes "ArtWord/add".
    /// </summary>
    internal static string? PictureOf(char sign, ArtWordType type)
    {
        string? name = sign switch { >= '0' and <= '9' or '-' or 'x' => $"{sign}", '+' => "add", _ => null };
        return name is null ? null : type == ArtWordType.GreenWord ? "ArtWord/" + name : "ArtWord/_" + name;
    }
}

/// <summary>A number, one picture for each digit, centred on its object.</summary>
public sealed class ArtWord : Component
{
    string _text = "";
    int _fontSize = 30;
    ArtWordType _artWordType = ArtWordType.GreenWord;

    public string text { get => _text; set => Change(ref _text, value); }
    /// <summary>The width of one digit.</summary>
    public int fontSize { get => _fontSize; set => Change(ref _fontSize, value); }
    public ArtWordType artWordType { get => _artWordType; set => Change(ref _artWordType, value); }
    public Colour color { get => Node.Tint; set => Node.Tint = value; }

    /// <summary>
    /// Sets the three fields directly, so the row is built once and not after each value, and is
    /// built even when the values equal the defaults.
    /// </summary>
    public void Init(string text, ArtWordType artType, int fontsz)
    {
        (_text, _artWordType, _fontSize) = (text, artType, fontsz);
        Build();
    }

    void Change<T>(ref T field, T value)
    {
        // An equal value costs nothing; any other destroys and remakes all digits.
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Build();
    }

    void Build()
    {
        Node.DestroyRows();
        var pictures = _text.Select(sign => ArtWordMgr.PictureOf(sign, _artWordType)).OfType<string>().ToList();
        // Keeps the shape 22 to 32: a font size of 44 gives digits of 44 by 64.
        var size = new Vector2(_fontSize, _fontSize * ArtWordMgr.NativeWorldSize.Y / ArtWordMgr.NativeWorldSize.X);
        Node.Size = size with { X = size.X * pictures.Count };
        for (int i = 0; i < pictures.Count; i++)
        {
            // Centres the row on 0: three digits 44 wide stand at -44, 0 and 44.
            var digit = new Node($"{i}", Node) { Size = size, Position = new((i - (pictures.Count - 1) / 2f) * size.X, 0) };
            digit.Add<Image>().Sprite = pictures[i];
        }
    }
}
