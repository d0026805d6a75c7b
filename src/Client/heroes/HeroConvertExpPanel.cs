namespace Marrowgate.Client;

/// <summary>Turns spare cards into skill experience.</summary>
public sealed class HeroConvertExpPanel : PanelBase<HeroConvertExpPanel>;
