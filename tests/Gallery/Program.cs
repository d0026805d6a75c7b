/*
 * Runs the gallery from the command line: it shows one scene in a window, starts a server with
 * habits, or goes through the chosen scenes off screen. Main picks the mode, and Paint handles all
 * that is neither --window nor --server, with Read sorting its arguments. One Offscreen then
 * serves all the scenes of a run, whether they are painted, only inspected, or handed to DamageRun
 * or ClickRun. The exit code is 0 for success, 1 for faults or a failed start, and 2 for arguments
 * that can't be read.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;

namespace Marrowgate.Gallery;

/// <summary>Writes a picture of every screen, or shows one in the window.</summary>
static class Program
{
    /// <summary>In place of the folder: the scenes are only inspected. Drawing is most of the work, so each language draws a share of them.</summary>
    const string NoPictures = "--check";
    /// <summary>In place of the folder, too: see <see cref="DamageRun"/>.</summary>
    const string Damage = "--damage";
    /// <summary>And so is this: see <see cref="ClickRun"/>. Each language tries a share of the scenes.</summary>
    const string Clicks = "--clicks";
    /// <summary>
    /// The number given with --language, less one, is the index here. Read checks for 1 to 5 and
    /// the shares of the scenes divide by the length, so a change in the count must reach Read and
    /// the usage text too.
    /// </summary>
    static readonly string[] Languages = ["zh-Hans", "zh-Hant", "en", "ja", "ko"];

    static int Main(string[] args)
    {
        NativeEnvironment.Fill();
        Resources.OpenBuiltIn(Folders.Program, everything: true);
        try
        {
            // The first two patterns need exactly two arguments. A lone --window falls through to
            // Paint, which prints the usage.
            return args switch
            {
                ["--window", var name] => TryOut(name),
                ["--server", var habits] => OtherServer.Run(Read(habits)),
                _ => Paint(args),
            };
        }
        catch (Exception error) when (FailedStart.Explains(error) || error is StartException or NoSuitableGraphicsDeviceException)
        {
            Console.Error.WriteLine($"The gallery can't start: {error.Message}");
            return 1;
        }
    }

    /// <summary>
    /// TryParse tells upper from lower case, and takes several names with commas between them, or a
    /// number.
    /// </summary>
    static Habit Read(string habits) => Enum.TryParse(habits, out Habit read) ? read
        : throw new FormatException($"no habit is called \"{habits}\". There are {string.Join(", ", Enum.GetNames<Habit>())}");

    static int TryOut(string name)
    {
        var scenes = GalleryScene.Choose([name]);
        // Choose can return several scenes for one name, so an exact match goes before the first
        // of them.
        var scene = scenes.Find(scene => scene.Name == name) ?? scenes[0];
        MainWindow.Show(() => Stage.Current.Load(scene.Build));
        return 0;
    }

    static int Paint(string[] args)
    {
        if (Read(args) is not var (folder, words, language, size))
        {
            Console.Error.WriteLine("Usage: ./gallery FOLDER|--check|--damage|--clicks [words to choose screens] [--language 1..5] [--size 1280x720]\n       ./gallery --server HABITS");
            return 2;
        }
        var chosen = GalleryScene.Choose(words);
        Faces.Language = Languages[language - 1];
        Settings.Set("LanguageNum", language);
        var data = Directory.CreateTempSubdirectory("marrowgate-gallery");
        try
        {
            // The screen is disposed when the try block is left, before the finally block deletes
            // the folder it was given.
            using var screen = new Offscreen(size, data.FullName);
            if (folder == Damage)
                return DamageRun.Over(screen, chosen) ? 0 : 1;
            // Cuts the list into five runs of neighbours. Of 12 scenes, language 1 gets indexes 0
            // to 2, language 2 gets 3 and 4, and language 5 gets 10 and 11; over all five
            // languages each scene comes up once.
            if (folder == Clicks)
                return ClickRun.Over(screen, chosen.Where((_, index) => index * Languages.Length / chosen.Count == language - 1)) ? 0 : 1;
            return Paint(screen, chosen, folder, isAll: words.Count == 0, language) ? 0 : 1;
        }
        finally
        {
            data.Delete(true);
        }
    }

    /// <summary>Returns whether nothing went wrong. What did stands in the log, and once more at the end, with its scene.</summary>
    static bool Paint(Offscreen screen, List<GalleryScene> scenes, string folder, bool isAll, int language)
    {
        var inspection = new Inspection();
        var faults = new ConcurrentQueue<string>();
        string shown = "";
        // The handler reads shown at the moment of the message, so shown must be set before a
        // scene is played. The queue is a concurrent one because messages may come from other
        // threads.
        Log.Written += (level, text) =>
        {
            if (level != Log.Level.Note)
                faults.Enqueue($"{shown}: {text}");
        };
        foreach (var (index, scene) in scenes.Index())
        {
            shown = scene.Name;
            // With --check, language 2 draws the scenes 1, 6, 11 and so on, and only plays the
            // others. With a folder every scene is drawn, since each needs its picture.
            bool isDrawn = folder != NoPictures || index % Languages.Length == language - 1;
            if (isDrawn)
                screen.Draw(scene);
            else
                screen.Play(scene);
            inspection.LookAt(scene, screen.Stage, isDrawn ? screen.Renderer.Picture : null);
            if (folder != NoPictures)
                Write(screen, Path.Combine(folder, scene.Name + ".png"));
            if (isDrawn)
                Inspection.ReadWords(screen);
        }
        shown = "all scenes";
        // Only a run over all scenes can tell that a screen is missing. What this logs is filed
        // under "all scenes", and still counts for the result.
        if (isAll)
            inspection.MissNoScreen();
        foreach (string fault in faults.Distinct())
            Console.Error.WriteLine($"Fault in {fault}");
        return faults.IsEmpty;
    }

    static void Write(Offscreen screen, string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, screen.Renderer.Png());
        Console.WriteLine(file);
    }

    static (string Folder, List<string> Words, int Language, Vector2 Size)? Read(string[] args)
    {
        var words = new List<string>();
        int language = 1;
        var size = Stage.LeastSize;
        for (int i = 0; i < args.Length; i++)
        {
            // An option at the very end gets an empty value, which fails to parse and so leads to
            // the usage text.
            string next = i + 1 < args.Length ? args[i + 1] : "";
            if (args[i] == "--language")
            {
                if (!int.TryParse(next, out language) || language is < 1 or > 5)
                    return null;
                i++;
            }
            else if (args[i] == "--size")
            {
                // "1280x720" splits into two numbers of at most 65535 each. A zero on either side
                // makes the product zero and is refused.
                if (next.Split('x') is not [var width, var height] || !ushort.TryParse(width, out ushort w) || !ushort.TryParse(height, out ushort h) || w * h == 0)
                    return null;
                (size, i) = (new(w, h), i + 1);
            }
            else
                words.Add(args[i]);
        }
        // The first word that belongs to no option is the folder or the mode, and the rest choose
        // scenes: "out arena --language 3" gives "out", ["arena"] and 3. A dash at its start is
        // allowed for the three modes only.
        if (words.Count == 0 || words[0].StartsWith('-') && words[0] is not (NoPictures or Damage or Clicks))
            return null;
        return (words[0], words[1..], language, size);
    }
}
