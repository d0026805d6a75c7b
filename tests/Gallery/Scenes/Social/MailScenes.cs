/*
 * Gallery scenes of the mail window, gathering reports and battle reports. Some scenes alter the
 * client's lists before the window opens, so that it draws them changed. Battle scenes use Newest,
 * which needs at least one battle in the client's log.
 */
using Marrowgate.Server;

namespace Marrowgate.Gallery;

/// <summary>Mails, and the reports of gathering and of battles.</summary>
sealed class MailScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("mail-empty", () => Opened()),
        InGame("mail-letter", () => Opened().OnSysBtn()),
        InGame("mail-claimed", () =>
        {
            Client.Player.Instance.MyMailList.ForEach(mail => mail.MailState = mail.MailGetState = 1);
            Opened().OnSysBtn();
        }, rich: true),
        InGame("mail-gathered", () =>
        {
            // Types run through 1 to 5 by position, so the sixth report has type 1 again and five
            // reports show each type once.
            foreach (var (at, report) in Client.Player.Instance.PlayerGatherInfoList.Index())
                (report.type, report.name) = (at % 5 + 1, "Isolde Fen");
            Opened();
        }, rich: true),
        InGame("mail-battle", () => Opened().BatMailOnClick(Newest), rich: true),
        InGame("report-log", () => new BattleView(Newest, Lord.Id, 0).Replay(), 2, rich: true),
        InGame("report-shared", () => Server.Game.Do(_ => Reports.Show(Lord, Lord.Battles[^1])), rich: true),
        InGame("report-hero", () => GameMgr.Instance.RequestBattleHeroInfo(0, Newest.grandId, 1, Newest.StatisticalsA[0].HeroNum), rich: true),
    ];

    /// <summary>
    /// The newest is the one with the highest grandId, whatever the order of the list.
    /// </summary>
    static Battlelog Newest => Client.Player.Instance.BattleLogList.MaxBy(report => report.grandId)!;

    static MailPanel Opened()
    {
        PanelMgr.instance.OpenPanel<MailPanel>("");
        return MailPanel.instance!;
    }
}
