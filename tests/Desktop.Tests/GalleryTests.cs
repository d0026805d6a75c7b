using System.Collections.Concurrent;
using Marrowgate.Engine;
using Marrowgate.Gallery;
using SkiaSharp;

namespace Marrowgate.Desktop.Tests;

/// <summary>Draws every screen of the gallery without a window.</summary>
public sealed class GalleryTests(GalleryTests.Studio studio) : IClassFixture<GalleryTests.Studio>
{
    public static TheoryData<string> Screens => [.. GalleryScene.All.Select(scene => scene.Name)];

    [Theory, MemberData(nameof(Screens))]
    public void Every_screen_can_be_drawn_and_finds_all_that_it_needs(string name)
    {
        var (png, errors) = studio.Draw(GalleryScene.All.Single(scene => scene.Name == name));
        Assert.Empty(errors);
        using var picture = SKBitmap.Decode(png);
        Assert.Equal((1280, 720), (picture.Width, picture.Height));
        Assert.True(picture.Pixels.Distinct().Count() > 100, "It is all but empty");
    }

    /// <summary>The graphics device belongs to one thread, while tests run on any.</summary>
    public sealed class Studio : IDisposable
    {
        readonly BlockingCollection<Action> work = [];
        readonly Thread thread;
        readonly string data = Directory.CreateTempSubdirectory("marrowgate").FullName;
        Offscreen screen = null!;

        public Studio()
        {
            thread = new(() => { foreach (var action in work.GetConsumingEnumerable()) action(); });
            thread.Start();
            Run(() =>
            {
                Resources.OpenBuiltIn(Folders.Program, everything: true);
                screen = new(Stage.LeastSize, data);
                return 0;
            });
        }

        T Run<T>(Func<T> action)
        {
            var done = new TaskCompletionSource<T>();
            work.Add(() =>
            {
                try
                {
                    done.SetResult(action());
                }
                catch (Exception error)
                {
                    done.SetException(error);
                }
            });
            return done.Task.GetAwaiter().GetResult();
        }

        public (byte[] Png, List<string> Errors) Draw(GalleryScene scene) => Run(() =>
        {
            var errors = new List<string>();
            void Listen(Log.Level level, string text)
            {
                if (level != Log.Level.Note)
                    errors.Add(text);
            }
            Log.Written += Listen;
            try
            {
                return (screen.Picture(scene), errors);
            }
            finally
            {
                Log.Written -= Listen;
            }
        });

        public void Dispose()
        {
            Run(() => { screen.Dispose(); return 0; });
            work.CompleteAdding();
            thread.Join();
            Directory.Delete(data, true);
        }
    }
}
