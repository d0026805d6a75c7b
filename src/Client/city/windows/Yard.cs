using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Shows a building in a window as it stands in the city now, in its grade and skin.</summary>
static class Yard
{
    const float Nearest = 2, Foot = 14, Above = 8;

    /// <summary>Gate and tower are parts of the wall, which has no grades.</summary>
    static bool HasGrades(Build build) => build.BulidType is not (BuildTypeEnum.ChengMen or BuildTypeEnum.JingJieTa);

    static string PictureOf(Build build) => $"City/{CityView.PictureOf(build, Player.Instance.MainCityFacade)}";

    /// <summary>view holds the fragment "Yard". What has no grades has a view instead.</summary>
    public static void Show(Image view, Build build)
    {
        var yard = view.Node.Need("Yard");
        yard.Active = HasGrades(build);
        view.Sprite = yard.Active ? null : CityView.MenuPicture((int)build.BulidType);
        var building = yard.Need<Image>("Building");
        building.Sprite = yard.Active ? PictureOf(build) : null;
        if (building.Picture is not { } picture)
            return;
        var fit = (yard.Size - new Vector2(0, Foot + Above)) / picture.Size;
        building.Node.Size = picture.Size * MathF.Min(Nearest, MathF.Min(fit.X, fit.Y));
        building.Node.Anchored = new(0, Foot);
    }
}
