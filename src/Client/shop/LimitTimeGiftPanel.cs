namespace Marrowgate.Client;

/// <summary>A gift that is on offer for a limited time.</summary>
public sealed class LimitTimeGiftPanel : PanelBase<LimitTimeGiftPanel>;
