namespace Marrowgate.Client;

/// <summary>A mark on a card that is named by a hero's number. When it appears, that hero makes their entrance.</summary>
public sealed class StartsFeature : Component
{
    /// <summary>The entrance hides the card, which should be seen to land first.</summary>
    const float SecondsToLand = 0.55f;

    protected override void Started() => After(SecondsToLand, () => HeroFeatureMrg.instance?.StartFeature(CloneObj.IdOf(Node.Parent!)));
}
