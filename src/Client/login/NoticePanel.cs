namespace Marrowgate.Client;

/// <summary>Shows the notice of the day.</summary>
public sealed class NoticePanel : PanelBase<NoticePanel>;
