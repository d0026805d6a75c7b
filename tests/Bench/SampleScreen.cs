/*
 * Builds a fixed tree of nodes as a load for measuring. Build lays a ground and ten frames on the
 * root, and AddList fills each frame with a masked, scrolling column of rows. AddRow makes the
 * same parts for each row and varies only the icon and the figure by the row's number, so every
 * run gets the same screen.
 */
using System.Numerics;
using Marrowgate.Engine;

namespace Marrowgate.Bench;

/// <summary>A full screen: ten lists with eight rows each, 410 pictures and 160 texts.</summary>
static class SampleScreen
{
    public const int Lists = 10, Rows = 8;

    public static void Build(Node root)
    {
        var ground = Part(root, new(1280, 720), Vector2.Zero);
        Picture(ground, "title/dusk");
        for (int i = 0; i < Lists; i++)
        {
            // Two rows of five: x runs from -504 to 504 in steps of 252, y is 176 or -176, which
            // leaves 12 between frames of 240 x 340.
            var frame = Part(root, new(240, 340), new((i % 5 - 2) * 252, i < 5 ? 176 : -176));
            Picture(frame, "panel.dark");
            AddList(frame, Rows);
        }
    }

    public static Scroll AddList(Node frame, int rows)
    {
        var view = Part(frame, frame.Size - new Vector2(12), Vector2.Zero);
        view.Add<Mask>();
        // The pivot is at the list's upper end and lies at half the view's height, 164 of 328
        // here. Eight rows take 8 * 37 + 7 * 4 = 324, so they just fit.
        var list = new Node("Content", view) { Size = view.Size, Pivot = new(0.5f, 1), Position = new(0, view.Height / 2) };
        list.Add<Column>().Gap = new(0, 4);
        for (int i = 0; i < rows; i++)
            AddRow(list, i);
        var scroll = view.Add<Scroll>();
        scroll.Content = list;
        return scroll;
    }

    static void AddRow(Node list, int number)
    {
        string[] icons = ["food", "wood", "stone", "iron", "ruby", "sword", "bow", "horse"];
        var row = new Node($"{number}", list) { Size = new(list.Width, 37) };
        Picture(row, "row.normal");
        Picture(Part(row, new(30, 30), new(-94, 0)), "slot.2");
        // The icons repeat after eight rows: row 8 shows food again.
        Picture(Part(row, new(26, 26), new(-94, 0)), "icon/" + icons[number % icons.Length]);
        Picture(Part(row, new(54, 28), new(82, 0)), "button.small.normal");
        Picture(Part(row, new(14, 14), new(108, 12)), "badge.dot");
        Write(Part(row, new(60, 30), new(-42, 0)), "木材 Wood", 14);
        Write(Part(row, new(54, 28), new(82, 0)), $"{number * 128 + 12}", 14);
    }

    static Node Part(Node parent, Vector2 size, Vector2 at) => new("Part", parent) { Size = size, Position = at };
    static void Picture(Node node, string sprite) => node.Add<Image>().Sprite = sprite;

    static void Write(Node node, string content, float size)
    {
        var text = node.Add<Text>();
        (text.Content, text.FontSize, text.Wrap) = (content, size, false);
    }
}
