/*
 * Keeps pieces in the order they were added and wraps each in its own colour tag only when the
 * text is read.
 */
using System.Text;

namespace Marrowgate.Client;

/// <summary>A text made of coloured pieces.</summary>
public sealed class ColorString
{
    readonly List<(string, Colour)> data = [];

    public void AddString(string str, Colour color) => data.Add((str, color));

    /// <summary>
    /// Two hex digits a channel, alpha last: 255, 88, 88, 255 gives ff5858ff.
    /// </summary>
    public static string ColorToStr(Colour color) => $"{color.R:x2}{color.G:x2}{color.B:x2}{color.A:x2}";

    public override string ToString()
    {
        var text = new StringBuilder();
        foreach (var (str, color) in data)
            text.Append($"<color=#{ColorToStr(color)}>{str}</color>");
        return text.ToString();
    }

    public static implicit operator string(ColorString? text) => text?.ToString() ?? "";
}
