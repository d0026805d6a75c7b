using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Shows a building in a window as it stands in the city now, in its grade and skin.</summary>
static class Yard
{
    const float Nearest = 2, Foot = 14, Above = 8;

    /// <summary>view holds the fragment "Yard". Gate and tower are parts of the wall, which has no grades: they have a view instead.</summary>
    public static void Show(Image view, Build build)
    {
        var yard = view.Node.Need("Yard");
        yard.Active = build.BulidType is not (BuildTypeEnum.ChengMen or BuildTypeEnum.JingJieTa);
        view.Sprite = yard.Active ? null : CityView.MenuPicture((int)build.BulidType);
        var building = yard.Need<Image>("Building");
        building.Sprite = yard.Active ? $"City/{CityView.PictureOf(build, Player.Instance.MainCityFacade)}" : null;
        if (building.Picture is not { } picture)
            return;
        var fit = (yard.Size - new Vector2(0, Foot + Above)) / picture.Size;
        building.Node.Size = picture.Size * MathF.Min(Nearest, MathF.Min(fit.X, fit.Y));
        building.Node.Anchored = new(0, Foot);
    }
}
