namespace Marrowgate.Client;

// The city has more pictures than any other screen, and the player comes back to it from all of them.
public sealed partial class CityPanel
{
    static IEnumerable<Picture> GroundPictures => Skins.PicturesOf(nameof(CityPanel));
    static IEnumerable<Picture> BuildingPictures => Resources.Pictures(CityView.PicturesOf(Player.Instance));

    /// <summary>Of the field, which is one tap away.</summary>
    static IEnumerable<Picture> SitePictures => Resources.Pictures(FieldBuildItem.SitePictures);

    /// <summary>The land of the field and of the world, piece by piece, with the places that are painted on it.</summary>
    static IEnumerable<Picture> LandPictures => LandOf(nameof(NewFieldBuildPanel)).Concat(LandOf(nameof(WorldSpacePanel)));

    static IEnumerable<Picture> LandOf(string map) => Skins.PicturesOf(map).GroupBy(picture => picture.Bundle)
        .Where(bundle => bundle.Any(picture => picture.Entry.LiesAlone)).SelectMany(bundle => bundle.DistinctBy(picture => picture.Entry.Page));

    static float PixelsPerUnit => Stage.Current.PixelsPerUnit * Settings.Get("citySize", 1f);

    public static void ReadGroundAhead() => Pages.ReadAhead(GroundPictures, PixelsPerUnit);

    /// <summary>For when the player's data have come.</summary>
    public static void ReadBuildingsAhead()
    {
        Pages.ReadAhead(BuildingPictures, PixelsPerUnit);
        CityView.PrepareSkins();
    }

    /// <summary>Else the city would come back from a long fight piece by piece, the buildings last.</summary>
    static void KeepPictures() => Pages.KeepSmall(GroundPictures.Concat(BuildingPictures).Concat(SitePictures).Concat(LandPictures));

    /// <summary>
    /// Else the field would open with labels on bare ground, and its land and that of the world arrive in squares. The land is read one
    /// piece at a time: what the player opens meanwhile needn't wait for it.
    /// </summary>
    static IEnumerator<Wait> ReadMapsAhead()
    {
        Pages.ReadAhead(SitePictures, Pages.InSmallestSize);
        foreach (var piece in LandPictures.ToList())
        {
            do
                yield return Wait.Frame;
            while (Pages.AreBeingRead);
            Pages.ReadAhead([piece], Pages.InSmallestSize);
        }
    }
}
