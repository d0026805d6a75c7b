/*
 * Lists the bundles of sound and renders what they hold: an effect or a piece becomes a Recording,
 * which File encodes in memory. The work sits in lambdas, so nothing is rendered until a bundle's
 * Sounds is called.
 */
using Marrowgate.Art.Packing;

namespace Marrowgate.Art.Sound;

/// <summary>Everything that is heard, under the paths of the game.</summary>
public static class Sounds
{
    const string TapSound = "tap";

    /// <summary>
    /// AsOrdered keeps the listed order although rendering runs in parallel. The effects leave out
    /// the tap because the title bundle holds it.
    /// </summary>
    public static readonly Bundle[] Bundles =
    [
        new("sounds/title", nameof(Sound)) { BuiltIn = true, Sounds = () => [Effect(EffectBook.Named(TapSound)), Music(Pieces.Dusk)] },
        new("sounds/effects", nameof(Sound)) { Sounds = () => EffectBook.All.Where(effect => effect.Name != TapSound).AsParallel().AsOrdered().Select(Effect) },
        new("sounds/music", nameof(Sound)) { Sounds = () => new[] { Pieces.Morning, Pieces.Evening }.AsParallel().AsOrdered().Select(Music) },
    ];

    static SoundFile Effect(Effect effect) => File($"Audio/SoundEffect/{effect.Name}", effect.Render());

    static SoundFile Music(Piece piece) => File($"Audio/{piece.Name}", Performer.Play(piece));

    static SoundFile File(string path, Recording recording)
    {
        using var file = new MemoryStream();
        OpusFile.Write(file, recording);
        return new(path, (float)recording.Length / Clock.Rate, recording.Channels.Length, file.ToArray());
    }
}
