using Marrowgate.Art.Packing;

namespace Marrowgate.Art.Signs;

/// <summary>Pictures that single screens ask for by a path of their own: painted words, numbers, ribbons, marks on the maps.</summary>
public static class SignPictures
{
    public static readonly Bundle Bundle = new("signs", nameof(Signs))
    {
        Pictures = () => [.. Numbers.All, .. Presence.All, .. Levels.All, .. Titles.All, .. Pools.All, .. MapMarks.All],
    };
}
