/*
 * Draws a fixed sheet of pictures, fills, texts, turned and masked parts and moving figures, to be
 * compared by eye. Build makes a canvas over the whole root and hands it to one method per
 * subject. These place their parts through Place, Picture and Write, which share one way of giving
 * positions, from the parent's upper left corner. Parts are nested by passing a part's Node as the
 * next parent, so its children move, turn and are clipped with it.
 */
using System.Numerics;

namespace Marrowgate.Gallery;

/// <summary>One of everything that can be drawn, to look at after a change in drawing or text.</summary>
static class DrawingSheet
{
    static readonly Colour Snow = new(0xF6, 0xF0, 0xE4), Ink = new(0x1B, 0x14, 0x10), Gold = new(0xF2, 0xD4, 0x8A);

    public static void Build(Node root)
    {
        var canvas = new Node("Canvas", root);
        canvas.Stretch(Vector2.Zero, Vector2.One);
        // The backdrop fills the whole 1280 by 720 sheet and comes first, so that everything after
        // it is drawn on top.
        Picture(canvas, "title/dusk", 0, 0, 1280, 720);
        Window(canvas);
        Fills(canvas);
        Texts(canvas);
        Turned(canvas);
        Masked(canvas);
        Figures(canvas);
    }

    /// <summary>Corner and size as in skins: from the upper left, y down.</summary>
    static Node Place(Node parent, float x, float y, float width, float height)
    {
        // Pivot and anchor both sit at the upper left corner, where y grows upwards. The sign of y
        // is therefore turned: a part at 40, 60 is anchored at 40, -60.
        var node = new Node("Part", parent) { Pivot = new(0, 1) };
        node.Stretch(new(0, 1), new(0, 1));
        node.Size = new(width, height);
        node.Anchored = new(x, -y);
        return node;
    }

    static Image Picture(Node parent, string sprite, float x, float y, float width, float height)
    {
        var image = Place(parent, x, y, width, height).Add<Image>();
        image.Sprite = sprite;
        return image;
    }

    /// <summary>
    /// A Colour cannot be a constant default value, so null stands for Snow, which suits dark
    /// grounds; writing on parchment passes Ink.
    /// </summary>
    static Text Write(Node parent, string content, float x, float y, float width, float height, float size = 16, bool bold = false, Colour? colour = null, Align align = Align.Left)
    {
        var text = Place(parent, x, y, width, height).Add<Text>();
        (text.Content, text.FontSize, text.Bold, text.Colour, text.Align) = (content, size, bold, colour ?? Snow, align);
        return text;
    }

    static void Window(Node canvas)
    {
        var window = Picture(canvas, "window", 40, 60, 600, 620).Node;
        Picture(window, "ribbon", 140, -24, 320, 48);
        Write(window, "弓兵营 Archery", 186, -24, 228, 44, 22, true, Gold, Align.Centre);
        string[] looks = ["primary", "secondary", "danger", "small"];
        // Four looks stand 136 apart and are 124 wide, at x 28, 164, 300 and 436, which leaves
        // gaps of 12. Beneath each one stands the same picture in grey.
        for (int i = 0; i < looks.Length; i++)
        {
            var button = Picture(window, $"button.{looks[i]}.normal", 28 + i * 136, 48, 124, looks[i] == "small" ? 36 : 48);
            Write(button.Node, i % 2 == 0 ? "升级" : "Upgrade", 0, 0, 124, button.Node.Height, 18, true, i == 0 ? Ink : Snow, Align.Centre);
            Picture(window, $"button.{looks[i]}.normal", 28 + i * 136, 108, 124, 36).Grey = true;
        }
        var parchment = Picture(window, "panel.parchment", 28, 160, 544, 190).Node;
        // The boxes are narrower than their sentences, so these samples show how lines break, with
        // spaces in English and without them in Chinese and Japanese.
        Write(parchment, "训练弓兵。等级越高，每批人数越多，训练也越快。", 18, 14, 200, 60, 14, colour: Ink);
        Write(parchment, "Trains archers. Each level lets you train more of them at once, they don’t “complain”.", 240, 14, 280, 60, 14, colour: Ink);
        Write(parchment, "訓練弓兵。等級越高，每批人數越多。", 18, 76, 264, 44, colour: Ink);
        Write(parchment, "弓兵を訓練します。レベルが上がると、一度に訓練できる数が増えます。", 18, 124, 240, 50, 14, colour: Ink);
        Write(parchment, "궁병을 훈련합니다. 레벨이 오를수록 한 번에 더 많이 훈련합니다.", 280, 80, 240, 50, colour: Ink);
        // Puts accented letters, colour, size and bold tags, a bare ampersand and a tag that is
        // not one of these into a single line.
        Write(parchment, "Łódź, façade <color=#952d36>1,250</color> <size=24>big</size> <b>bold</b> & <none>", 280, 130, 250, 44, colour: Ink);
    }

    static void Fills(Node canvas)
    {
        // The bars are filled by 0, 0.25, 0.5, 0.75 and 1, so both ends are covered. The icons
        // keep one fill, 0.7, and differ in the side it starts from, the cast running through the
        // values 0 to 4.
        for (int i = 0; i < 5; i++)
        {
            Picture(canvas, "bar.track", 680, 60 + i * 24, 200, 18);
            // Inset by 3 on all sides of its track: 194 by 12 within 200 by 18.
            var bar = Picture(canvas, "bar.jade", 683, 63 + i * 24, 194, 12);
            bar.Fill = i * 0.25f;
            var icon = Picture(canvas, "icon/food", 900 + i * 70, 60, 64, 64);
            (icon.Fill, icon.FillSide) = (0.7f, (Image.FillFrom)i);
        }
        var part = Picture(canvas, "title/dusk", 900, 130, 100, 60);
        part.Part = new(0.1f, 0.4f, 0.3f, 0.4f);
        var faint = Picture(canvas, "icon/ruby", 1010, 130, 64, 64);
        faint.Node.Alpha = 0.4f;
        Picture(canvas, "icon/ruby", 1080, 130, 64, 64).Node.Tint = new(90, 200, 255);
    }

    static void Texts(Node canvas)
    {
        // The same words in five sizes; the second and fourth are bold, and the mix of digits,
        // Chinese and Latin shows whether they share a baseline.
        for (int i = 0; i < 5; i++)
        {
            float[] sizes = [14, 16, 18, 22, 28];
            Write(canvas, "128.4万 / 42万 Level 6", 680, 200 + i * 34, 300, 34, sizes[i], i % 2 == 1).Shadow = Ink.WithAlpha(0.65f);
        }
        Write(canvas, "Outline 描边", 680, 370, 200, 40, 24, true).Outline = new(0x8E, 0x2F, 0x22);
        // The fields shrink from 160 to 130, 100 and 70, and the text keeps 8 free on either side.
        // Wrapping is off and the size may fall from 18 to 12, so the narrow ones show what
        // happens when the words no longer fit.
        for (int i = 0; i < 4; i++)
        {
            Picture(canvas, "input.normal", 960, 210 + i * 40, 160 - i * 30, 34);
            var text = Write(canvas, i % 2 == 0 ? "Barbarian stronghold" : "蛮族的堡垒在西边山谷里", 968, 210 + i * 40, 144 - i * 30, 34, 18);
            (text.Fit, text.Wrap) = ((12, 18), false);
        }
    }

    static void Turned(Node canvas)
    {
        var button = Picture(canvas, "button.secondary.normal", 700, 480, 180, 48).Node;
        // The pivot goes to the middle so that the button turns about its centre and not about its
        // corner. Its label is a child and turns with it.
        button.Pivot = new(0.5f);
        button.Turn = 15;
        Write(button, "Turned 旋转", 0, 0, 180, 48, 18, true, align: Align.Centre);
        var mirrored = Picture(canvas, "icon/horse", 920, 470, 64, 64).Node;
        mirrored.Pivot = new(0.5f);
        // A negative width factor mirrors the horse from left to right, while 1.5 enlarges it in
        // both directions.
        mirrored.Scale = new(-1.5f, 1.5f);
        Place(canvas, 1020, 460, 200, 80).Add<Road>().Sprite = "icon/right";
    }

    static void Masked(Node canvas)
    {
        var mask = Picture(canvas, "panel.dark", 680, 560, 300, 100).Node;
        // The mask is 88 high and the rows start at -24, 36 and 96, each 56 high. The first is cut
        // at the top, the second loses its last 4, and the third lies wholly outside and must not
        // appear.
        var inside = Place(mask, 6, 6, 288, 88);
        inside.Add<Mask>();
        for (int i = 0; i < 3; i++)
        {
            Picture(inside, "row.normal", 0, -24 + i * 60, 288, 56);
            Picture(inside, "icon/wood", 8, -20 + i * 60, 48, 48);
            Write(inside, "木材 Wood", 70, -24 + i * 60, 200, 56);
        }
        // Reaches past the right and lower edges even before it is turned, so it shows clipping of
        // a slanted picture.
        var turned = Picture(inside, "icon/sword", 200, 20, 96, 96).Node;
        turned.Pivot = new(0.5f);
        turned.Turn = 30;
    }

    /// <summary>A strip along which a picture repeats.</summary>
    sealed class Road : Mesh
    {
        protected internal override void Build(List<Vertex> vertices, List<int> triangles)
        {
            // Nine pairs of points, 25 apart, span the 200 given to the part. Across them the
            // picture's coordinate runs from 0 to 4, half a picture per step, so it appears four
            // times.
            for (int i = 0; i <= 8; i++)
            {
                float x = i * 25, y = -30 + MathF.Sin(i * 0.8f) * 20;
                vertices.Add(new(new(x, y + 12), Colour.White, new(i * 0.5f, 0)));
                vertices.Add(new(new(x, y - 12), Colour.White, new(i * 0.5f, 1)));
                // The first pair has no pair before it to be joined to.
                if (i == 0)
                    continue;
                int at = i * 2;
                // Point numbers count from zero, so the list must be empty on entry. Step 1 joins
                // points 0 to 3 by the triangles 0, 2, 3 and 0, 3, 1.
                triangles.AddRange([at - 2, at, at + 1, at - 2, at + 1, at - 1]);
            }
        }
    }

    static void Figures(Node canvas)
    {
        Colour[] armies = [new(0x3B, 0x8F, 0x74), new(0x35, 0x53, 0x7E), new(0xC8, 0x46, 0x34)];
        // Four kinds by three tiers, with the tier going 1, 3, 5. For i = 5 this plays
        // soldier_2_T3 with clip 2_2 at x 320, in the third colour.
        for (int i = 0; i < 12; i++)
            Play($"soldier_{i % 4 + 1}_T{i / 4 * 2 + 1}", $"{i % 4 + 1}_2", 100 + i * 44, 460, armies[i % 3]);
        Play("Box", "5013_2", 120, 570, Colour.White);
        Play("kill", "1", 230, 560, Colour.White);
        Play("FightEffect", "newAnimation", 320, 560, Colour.White);
        Play("worker", "1", 400, 580, Colour.White);
        Play("zhengshou", "3", 520, 570, Colour.White);

        void Play(string source, string clip, float x, float y, Colour cloth)
        {
            // The part has no size: x and y give only the point at which the figure stands.
            var figure = Place(canvas, x, y, 0, 0).Add<Figure>();
            (figure.Source, figure.Cloth) = (source, cloth);
            figure.Play(clip, -1);
        }
    }
}
