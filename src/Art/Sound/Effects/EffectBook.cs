namespace Marrowgate.Art.Sound;

/// <summary>Every effect of the game by the name under which the screens play it.</summary>
public static class EffectBook
{
    public static IReadOnlyList<Effect> All { get; } = [.. Goods.All, .. Heroes.All, .. City.All, .. Surroundings.All];

    public static Effect Named(string name) => All.First(effect => effect.Name == name);
}
