/*
 * Holds the comparison that the other frame benches share: Compare times 30 frames of stage and
 * renderer against 30 rounds of BareCalls, and reports both and their ratio. BareCalls copies the
 * renderer's draw list once and replays it through a SpriteBatch into the same picture. Run
 * applies this to a sample screen and to the city, and has Idle count the memory and the draws of
 * a stage left alone.
 */
using System.Numerics;
using Marrowgate.Desktop;
using Marrowgate.Engine;
using Marrowgate.Gallery;
using Microsoft.Xna.Framework.Graphics;
using Rectangle = Microsoft.Xna.Framework.Rectangle;
using Xna = Microsoft.Xna.Framework;

namespace Marrowgate.Bench;

/// <summary>A frame of a full screen beside bare SpriteBatch calls for the same pictures, and a frame in which nothing changes.</summary>
static class FrameBench
{
    const int Frames = 30;

    public static void Run()
    {
        using var screen = new Offscreen(Stage.LeastSize, Path.GetTempPath());
        screen.Draw(new("sample", SampleScreen.Build));
        // Every eighth icon will move, and every sixteenth text will change.
        var moving = screen.Stage.Root.GetAll<Image>().Where(image => image.Sprite!.StartsWith("icon/")).Where((_, i) => i % 8 == 0).Select(image => image.Node).ToList();
        var counting = screen.Stage.Root.GetAll<Text>().Where((_, i) => i % 16 == 1).ToList();

        int frame = 0;
        void Move()
        {
            frame++;
            // Ten frames one way and ten back, so the icons stay near their places. The texts
            // change only in each tenth frame, three times in a round of 30.
            foreach (var node in moving)
                node.Position += new Vector2(frame % 20 < 10 ? 1 : -1, 0);
            if (frame % 10 == 0)
                foreach (var text in counting)
                    text.Content = $"{frame}";
        }
        var bare = new BareCalls(screen.Renderer);
        Compare("frame with ten things moving", Move);
        Compare("frame with everything drawn anew", () => { Move(); screen.Renderer.Forget(); });
        Idle(screen);

        screen.Draw(GalleryScene.All.Single(scene => scene.Name == "hud-rich"));
        // The local Compare reads this variable when it is called, so from here on it compares
        // with the city's calls.
        bare = BareCalls.ForAll(screen);
        Compare("frame of the city", () => { });

        void Compare(string name, Action change) => FrameBench.Compare(screen, bare, name, change);
    }

    /// <summary>
    /// The cost of the change counts on our side. Finish comes once after the 30 frames on either
    /// side, so its wait is spread over them.
    /// </summary>
    public static void Compare(Offscreen screen, BareCalls bare, string name, Action change)
    {
        var (ours, theirs) = Timing.Best(
            () => { for (int i = 0; i < Frames; i++) { change(); screen.Stage.Advance(); screen.Renderer.Draw(screen.Stage); } screen.Renderer.Finish(); },
            () => { for (int i = 0; i < Frames; i++) bare.Draw(); screen.Renderer.Finish(); });
        Report.Line(name, ours.TotalMilliseconds / Frames, "ms");
        Report.Line("bare calls for the same pictures", theirs.TotalMilliseconds / Frames, "ms");
        Report.Line(name + " against bare calls", ours / theirs, "times");
    }

    static void Idle(Offscreen screen)
    {
        int drawn = 0;
        void Rest(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                screen.Stage.Advance();
                if (screen.Renderer.Draw(screen.Stage))
                    drawn++;
            }
        }
        // The first 100 frames let the stage settle; their draws are then forgotten, and the count
        // of memory starts after them.
        Rest(100);
        drawn = 0;
        // Counts only what this thread allocates.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Rest(1000);
        Report.Line("memory taken by 1000 idle frames", GC.GetAllocatedBytesForCurrentThread() - before, "bytes");
        Report.Line("drawn of 1000 idle frames", drawn, "frames");
    }

    /// <summary>What is on the screen now, as plain calls in drawing order.</summary>
    public sealed class BareCalls(Renderer renderer)
    {
        readonly SpriteBatch batch = new(renderer.Device);
        /// <summary>
        /// Taken once, at construction: later changes on the stage don't reach the list, so callers
        /// make a new one for a new picture.
        /// </summary>
        readonly List<(Texture2D Texture, Rectangle To, Rectangle From, Xna.Color Colour)> calls = Read(renderer);

        /// <summary>The list holds only what the last frame has changed, so the whole picture is drawn first.</summary>
        public static BareCalls ForAll(Offscreen screen)
        {
            screen.Renderer.DrawWhole(screen.Stage);
            // Forgetting makes the next Draw put everything on the list again, not only what has
            // changed.
            screen.Renderer.Forget();
            screen.Renderer.Draw(screen.Stage);
            return new(screen.Renderer);
        }

        static List<(Texture2D, Rectangle, Rectangle, Xna.Color)> Read(Renderer renderer)
        {
            var calls = new List<(Texture2D, Rectangle, Rectangle, Xna.Color)>();
            foreach (var batch in renderer.List.Batches)
            {
                var texture = (Texture2D)batch.Ink.Sheet.Texture!;
                foreach (var quad in renderer.List.Quads.AsSpan(batch.First, batch.Count))
                {
                    // Corners A and C span the quad. Texture shares become pixels: with a sheet
                    // 512 wide, U from 0.25 to 0.375 gives u = 128 and a width of 192 - 128 = 64.
                    // The casts cut fractions off.
                    int u = (int)(quad.A.U * texture.Width), v = (int)(quad.A.V * texture.Height);
                    calls.Add((texture, new((int)quad.A.X, (int)quad.A.Y, (int)(quad.C.X - quad.A.X), (int)(quad.C.Y - quad.A.Y)),
                        new(u, v, (int)(quad.C.U * texture.Width) - u, (int)(quad.C.V * texture.Height) - v), new(quad.A.Colour)));
                }
            }
            return calls;
        }

        public void Draw()
        {
            // Draws into the renderer's own picture, so both sides fill the same surface. Begin
            // without arguments keeps the order of the calls, which overlapping pictures need.
            renderer.Device.SetRenderTarget(renderer.Picture);
            batch.Begin();
            foreach (var (texture, to, from, colour) in calls)
                batch.Draw(texture, to, from, colour);
            batch.End();
            renderer.Device.SetRenderTarget(null);
        }
    }
}
