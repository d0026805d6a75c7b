namespace Marrowgate.Client;

// The city has more pictures than any other screen, and the player comes back to it from all of them.
public sealed partial class CityPanel
{
    static IEnumerable<Picture> GroundPictures => Skins.PicturesOf(nameof(CityPanel));
    static IEnumerable<Picture> BuildingPictures => Resources.Pictures(CityView.PicturesOf(Player.Instance));

    /// <summary>Of the field, which is one tap away.</summary>
    static IEnumerable<Picture> SitePictures => Resources.Pictures(FieldBuildItem.SitePictures);

    static float PixelsPerUnit => Stage.Current.PixelsPerUnit * Settings.Get("citySize", 1f);

    public static void ReadGroundAhead() => Pages.ReadAhead(GroundPictures, PixelsPerUnit);

    /// <summary>For when the player's data have come.</summary>
    public static void ReadBuildingsAhead()
    {
        Pages.ReadAhead(BuildingPictures, PixelsPerUnit);
        CityView.PrepareSkins();
    }

    /// <summary>Else the city would come back from a long fight piece by piece, the buildings last.</summary>
    static void KeepPictures() => Pages.KeepSmall(GroundPictures.Concat(BuildingPictures).Concat(SitePictures));

    /// <summary>Else the field would open with labels on bare ground.</summary>
    static void ReadSitesAhead() => Pages.ReadAhead(SitePictures, Pages.InSmallestSize);
}
