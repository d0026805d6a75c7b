namespace Marrowgate.Shared;

/// <summary>The notice for the login screen and for the board in the city, as the notice service answers.</summary>
public sealed record NoticeJson(int isExistNotice, int noticeId, string noticeTitle = "", string noticeContent = "");
