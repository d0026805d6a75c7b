using System.Text.RegularExpressions;

namespace Marrowgate.Client;

// Texts come with short marks: 【12】 for a face, _caption_(3,15) for a link. Rich texts show them as pictures and links.
public sealed partial class Function
{
    [GeneratedRegex(@"【(\d*\.?\d+%?)】", RegexOptions.Singleline)]
    private static partial Regex Img_Regex();

    [GeneratedRegex(@"_([^_]*)_\((-?\d+),(-?\d+)\)\z")]
    private static partial Regex Url_Regex();

    /// <summary>Faces become pictures of one size. What a player wrote goes through Text.Literal first, so it brings no tags of its own.</summary>
    public string ReplaceImg(string str, int size = 23) => Img_Regex().Replace(str, mark =>
        int.TryParse(mark.Groups[1].Value, out int face) && face is (>= 1 and <= 32) or 100001 or 100002
            ? $"<quad name={mark.Groups[1].Value} size={size} width=1 />" : mark.Value);

    /// <summary>The mark at the very end becomes a link. What looks like one in a name or a description stays text.</summary>
    public string ReplaceUrl(string str) => Url_Regex().Replace(str, "<a href=$2_$3>$1</a>");

    /// <summary>One character on each line.</summary>
    public string StringVertical(string val) => string.Join("\r\n", val.ToCharArray());

    /// <summary>Makes a text a link: it can be clicked and is underlined.</summary>
    public void TextAdd_Line_Link(Text? text, Action val)
    {
        if (text == null)
            return;
        var line = text!.Node.Copy(text.Node);
        line.Name = "Underline";
        line.Stretch(System.Numerics.Vector2.Zero, System.Numerics.Vector2.One);
        var stroke = line.Need<Text>("");
        float width = text.NaturalSize.X;
        stroke.Content = "_";
        stroke.Content = new string('_', Math.Max(1, (int)MathF.Round(width / stroke.NaturalSize.X)));

        text.Node.Add<Text_Onclick>().onClick += val;
    }
}
