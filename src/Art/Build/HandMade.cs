/*
 * Collects the drawn pictures and recorded sounds under the content folder and puts them into
 * painted bundles. The constructor lists the files, and Take removes from those lists whatever the
 * given bundle index already names. Rest packs what is left, so it must be called after Take has
 * seen all bundles. Both hand their files to a Selection, which hashes them at once and later
 * writes them, either merged into a copy of a bundle or alone.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using Marrowgate.Art.Packing;
using Marrowgate.Art.Sound;
using Marrowgate.Engine;

namespace Marrowgate.Art.Build;

/// <summary>
/// Files that someone drew or recorded: content/pictures/PATH.png and content/sounds/PATH.opus win over what the painters make
/// for the same path. A picture keeps the size on the screen of the one that it replaces, whatever its pixels; a new one
/// counts a pixel as a unit.
/// </summary>
public sealed class HandMade(string root)
{
    /// <summary>
    /// The keys are paths without their ending, as in the indexes of the bundles. Take removes from
    /// both dictionaries, so they shrink as the bundles go by.
    /// </summary>
    readonly Dictionary<string, string> _pictures = ContentFiles.In(root, "pictures", "*.png").ToDictionary(file => file.Path, file => file.File);
    readonly Dictionary<string, string> _sounds = ContentFiles.In(root, "sounds", "*.opus").ToDictionary(file => file.Path, file => file.File);

    /// <summary>The files that replace something in this bundle. Each is given once.</summary>
    public Selection Take(BundleIndex index) =>
        new(Remove(_pictures, [.. _pictures.Keys.Where(index.Pictures.ContainsKey)]), Remove(_sounds, [.. _sounds.Keys.Where(index.Sounds.ContainsKey)]));

    /// <summary>What replaced nothing gets a bundle of its own.</summary>
    public FilePack? Rest()
    {
        // The selection shares the two dictionaries themselves, so what Take has removed before
        // this is not in it.
        var rest = new Selection(_pictures, _sounds);
        // The new index knows no pictures, so Write gives each of these its own pixel size.
        return rest.Hash == "" ? null : FilePack.Of("handmade", [.. _pictures.Keys, .. _sounds.Keys], zip => rest.Write(zip, new BundleIndex()));
    }

    /// <summary>
    /// The paths come as a finished list, since the dictionary changes while they are walked. Each
    /// is a key of it, so a file is found for each.
    /// </summary>
    static Dictionary<string, string> Remove(Dictionary<string, string> from, List<string> paths) =>
        paths.ToDictionary(path => path, path => { from.Remove(path, out var file); return file!; });

    public sealed class Selection(Dictionary<string, string> pictures, Dictionary<string, string> sounds)
    {
        /// <summary>Empty when there are no files.</summary>
        public string Hash { get; } = HashOf([.. pictures, .. sounds]);

        /// <summary>Copies the bundle with these files in it.</summary>
        public void Merge(string bundle, Stream stream)
        {
            // Old pages are copied whole, even with a replaced picture on them: only the index
            // entry moves to a new page. The old index and the replaced sounds are left out
            // because Write adds entries with those names.
            using var old = ZipFile.OpenRead(bundle);
            using var zip = new ZipArchive(stream, ZipArchiveMode.Create);
            foreach (var entry in old.Entries.Where(entry => entry.FullName != BundleIndex.EntryName && !sounds.Keys.Any(path => entry.FullName == $"{path}.opus")))
            {
                using var from = entry.Open();
                BundleFile.Add(zip, entry.FullName, from.CopyTo);
            }
            Write(zip, BundleFile.ReadIndex(bundle));
        }

        public void Write(ZipArchive zip, BundleIndex index)
        {
            var drawn = pictures.Select(picture => (Path: picture.Key, Picture: Read(picture.Value))).ToList();
            var places = BundleFile.AddPages(zip, index, [.. drawn.Select(picture => picture.Picture)]);
            // Pictures and places are paired by position alone, so neither list may be reordered
            // in between.
            foreach (var ((path, picture), place) in drawn.Zip(places))
            {
                // A picture of 200 by 100 pixels that replaces one shown at 100 by 50 gets W 200
                // and H 100, while the last two values stay 100 and 50.
                var replaced = index.Pictures.GetValueOrDefault(path) ?? new(0, 0, 0, 0, 0, picture.Width, picture.Height);
                index.Pictures[path] = replaced with { Page = place.Page, X = place.X, Y = place.Y, W = picture.Width, H = picture.Height };
            }
            foreach (var (path, file) in sounds)
            {
                var opus = File.ReadAllBytes(file);
                var (seconds, channels) = OpusFile.Measure(opus);
                index.Sounds[path] = new($"{path}.opus", seconds, channels);
                BundleFile.Add(zip, $"{path}.opus", stream => stream.Write(opus));
            }
            // The index goes last, when the loops above have entered each picture and sound in it.
            BundleFile.Add(zip, BundleIndex.EntryName, index.Write);
        }

        /// <summary>
        /// Redraws the picture so that all have the same pixel format, whatever the PNG held. A
        /// file that can't be decoded stops the build with its name.
        /// </summary>
        static SKBitmap Read(string file)
        {
            using var picture = SKBitmap.Decode(file) ?? throw new InvalidDataException($"{file} is no picture.");
            var copy = new SKBitmap(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
            using var canvas = new SKCanvas(copy);
            canvas.DrawBitmap(picture, 0, 0, SKSamplingOptions.Default);
            return copy;
        }

        /// <summary>
        /// Paths count as well as bytes, so a renamed file changes the hash. No files give the
        /// empty text that Rest and Packer.Put test for.
        /// </summary>
        static string HashOf(List<KeyValuePair<string, string>> files)
        {
            if (files.Count == 0)
                return "";
            using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
            foreach (var (path, file) in files)
            {
                hash.AppendData(System.Text.Encoding.UTF8.GetBytes(path));
                hash.AppendData(File.ReadAllBytes(file));
            }
            return Sources.Short(hash.GetHashAndReset());
        }
    }
}
