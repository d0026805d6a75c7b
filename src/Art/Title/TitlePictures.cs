using Marrowgate.Art.Packing;

namespace Marrowgate.Art.Title;

/// <summary>What is seen before the game begins.</summary>
public static class TitlePictures
{
    public static readonly Bundle Bundle = new("title", nameof(Title))
    {
        BuiltIn = true,
        Pictures = () => [Dusk.Picture, Dusk.Lantern, .. Logo.Pictures],
        Figures = () => Dusk.Flags,
    };
}
