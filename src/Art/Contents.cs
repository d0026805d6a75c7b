/*
 * Joins the picture and sound bundles that the themes declare into one array, built once when the
 * class is first used.
 */
using Marrowgate.Art.Battles;
using Marrowgate.Art.City;
using Marrowgate.Art.Field;
using Marrowgate.Art.Figures;
using Marrowgate.Art.Heroes;
using Marrowgate.Art.Interface;
using Marrowgate.Art.Login;
using Marrowgate.Art.Packing;
using Marrowgate.Art.Realm;
using Marrowgate.Art.Ruins;
using Marrowgate.Art.Shop;
using Marrowgate.Art.Signs;
using Marrowgate.Art.Sound;
using Marrowgate.Art.Things;
using Marrowgate.Art.Title;
using Marrowgate.Art.Trials;
using Marrowgate.Art.Wastes;

namespace Marrowgate.Art;

/// <summary>
/// A theme with one bundle is listed as it is, one with several is spread. Whatever a theme
/// declares, its bundles are missing here until they are added to the list.
/// </summary>
public static class Contents
{
    /// <summary>Each theme declares its own bundles: what is seen together lies together.</summary>
    public static readonly Bundle[] Bundles =
    [
        InterfacePictures.Bundle, TitlePictures.Bundle, LoginPictures.Bundle, .. ThingPictures.Bundles, .. HeroPictures.Bundles, SignPictures.Bundle,
        .. CityPictures.Bundles, .. FieldPictures.Bundles, .. SiegePictures.Bundles, .. RuinPictures.Bundles, .. RealmPictures.Bundles,
        ShopPictures.Bundle, TrialPictures.Bundle, WastePictures.Bundle, .. Figurines.Bundles, .. Sounds.Bundles,
    ];
}
