using System.Numerics;

namespace Marrowgate.Gallery;

/// <summary>Writes a picture of every screen, or shows one in the window.</summary>
static class Program
{
    static readonly string[] Languages = ["zh-Hans", "zh-Hant", "en", "ja", "ko"];

    static int Main(string[] args)
    {
        Resources.OpenBuiltIn(Folders.Program, everything: true);
        try
        {
            return args is ["--window", var name] ? TryOut(name) : Paint(args);
        }
        catch (Exception error) when (error is FormatException or StartException)
        {
            Console.Error.WriteLine($"The gallery can't start: {error.Message}");
            return 1;
        }
    }

    static int TryOut(string name)
    {
        var scenes = GalleryScene.Choose([name]);
        var scene = scenes.Find(scene => scene.Name == name) ?? scenes[0];
        MainWindow.Show(() => Stage.Current.Load(scene.Build));
        return 0;
    }

    static int Paint(string[] args)
    {
        if (Read(args) is not var (folder, words, language, size))
        {
            Console.Error.WriteLine("Usage: ./gallery FOLDER [words to choose screens] [--language 1..5] [--size 1280x720]");
            return 2;
        }
        var chosen = GalleryScene.Choose(words);
        Faces.Language = Languages[language - 1];
        Settings.Set("LanguageNum", language);
        Directory.CreateDirectory(folder);
        var data = Directory.CreateTempSubdirectory("marrowgate-gallery");
        try
        {
            using var screen = new Offscreen(size, data.FullName);
            foreach (var scene in chosen)
                Write(screen, scene, Path.Combine(folder, scene.Name + ".png"));
            return 0;
        }
        finally
        {
            data.Delete(true);
        }
    }

    static void Write(Offscreen screen, GalleryScene scene, string file)
    {
        File.WriteAllBytes(file, screen.Picture(scene));
        Console.WriteLine(file);
    }

    static (string Folder, List<string> Words, int Language, Vector2 Size)? Read(string[] args)
    {
        var words = new List<string>();
        int language = 1;
        var size = Stage.LeastSize;
        for (int i = 0; i < args.Length; i++)
        {
            string next = i + 1 < args.Length ? args[i + 1] : "";
            if (args[i] == "--language")
            {
                if (!int.TryParse(next, out language) || language is < 1 or > 5)
                    return null;
                i++;
            }
            else if (args[i] == "--size")
            {
                if (next.Split('x') is not [var width, var height] || !ushort.TryParse(width, out ushort w) || !ushort.TryParse(height, out ushort h) || w * h == 0)
                    return null;
                (size, i) = (new(w, h), i + 1);
            }
            else
                words.Add(args[i]);
        }
        if (words.Count == 0 || words[0].StartsWith('-'))
            return null;
        return (words[0], words[1..], language, size);
    }
}
