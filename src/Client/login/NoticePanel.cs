namespace Marrowgate.Client;

/// <summary>Shows the current notice: by itself at start-up, and from the notice board in the city.</summary>
public sealed class NoticePanel : PanelBase<NoticePanel>
{
    const int FromBoard = 1;

    /// <summary>Only what was opened from the board counts as read.</summary>
    public int OpenType;
    int shownId;

    public override void Init(params object[] args)
    {
        base.Init(args);
        OpenType = args is [int type] ? type : 0;
    }

    public override void OnShowing()
    {
        var notice = GameMgr.Instance.MyNotice;
        shownId = notice.Id;
        skin.Need<Text>("Title").Content = notice.Title;
        skin.Need<Text>("TxtRect/Mask/Content").Content = notice.Content;
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
    }

    public override void OnClosing()
    {
        if (OpenType != FromBoard)
            return;
        Settings.Set("NoticeId", shownId);
        var notice = GameMgr.Instance.MyNotice;
        if (notice.Id != shownId)
            return;     // a newer one came meanwhile, and is still unread
        notice.NeedHightLight = false;
        CityPanel.instance?.DestryNoticeBtn();
    }
}
