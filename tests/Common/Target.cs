using System.Numerics;
using System.Text.RegularExpressions;
using Marrowgate.Engine;

namespace Marrowgate.Tests;

/// <summary>Something that answers to the pointer, and a point of the screen at which the pointer reaches it.</summary>
sealed partial record Target(Node Node, Vector2 At)
{
    /// <summary>Where in its box a target is tried, as shares of it: a building's picture doesn't fill its box.</summary>
    static readonly Vector2[] Spots = [new(0.5f, 0.5f), new(0.5f, 0.8f), new(0.5f, 0.2f), new(0.1f, 0.5f), new(0.9f, 0.5f), new(0.03f, 0.03f)];

    /// <summary>These end the game or start it anew, and the run with it.</summary>
    static readonly string[] Exits = ["QuitBtn", "ChangeLoginBtn", "Language"];

    public string Path { get; } = PathOf(Node);

    /// <summary>The same for all rows of a list. Each building is a kind of its own, since its ring leads to other screens.</summary>
    public static string KindOf(Node node) => LongNumber().Replace(PathOf(node), "#");

    /// <summary>All that would answer to the pointer, were it neither covered nor off the screen.</summary>
    public static List<Node> Candidates(Node root)
    {
        var found = new List<Node>();
        Collect(root, found);
        return found;
    }

    /// <summary>The first that a player could point at now. Finding that out is dear, so callers put the candidates in order before.</summary>
    public static Target? FirstOf(IEnumerable<Node> candidates)
    {
        foreach (var node in candidates)
            if (PointOn(node) is { } point)
                return new(node, point);
        return null;
    }

    static void Collect(Node node, List<Node> found)
    {
        if (!node.Active || node.Parent?.Name == "SettingPage" && Exits.Contains(node.Name))
            return;
        if (Answers(node))
            found.Add(node);
        foreach (var child in node.Children)
            Collect(child, found);
    }

    static bool Answers(Node node)
    {
        foreach (var part in node.Parts)
            if (part is IClick or IPress or IDrag && part.Enabled && part is not Control { Interactable: false })
                return true;
        return false;
    }

    static Vector2? PointOn(Node node)
    {
        var screen = Stage.Current.Host.ScreenSize;
        foreach (var shape in node.Children.Where(child => child.Active).Take(2).Prepend(node))
            foreach (var spot in Spots)
            {
                var (min, max) = shape.Box;
                var point = shape.ToScreen(min + (max - min) * spot);
                if (point == Vector2.Clamp(point, Vector2.Zero, screen) && Reaches(point, node))
                    return point;
            }
        // A dimming covers the whole screen, whatever its box.
        return Reaches(Vector2.One, node) ? Vector2.One : null;
    }

    /// <summary>What would answer to the pointer there.</summary>
    public static string? Under(Vector2 point) => AnsweringAt(point) is { } node ? PathOf(node) : null;

    public static bool Reaches(Vector2 point, Node node) => ReferenceEquals(AnsweringAt(point), node);

    public static Node? AnsweringAt(Vector2 point)
    {
        var hit = HitTest.At(point);
        while (hit is not null && !Answers(hit))
            hit = hit.Parent;
        return hit;
    }

    static string PathOf(Node node) => node.Parent is { Parent.Parent: not null } parent ? $"{PathOf(parent)}/{node.Name}" : node.Name;

    [GeneratedRegex(@"\d{3,}(_\d+)+|(?<!BulidObj/\d*)\d{3,}")]
    private static partial Regex LongNumber();
}
