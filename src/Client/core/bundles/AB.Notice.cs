/*
 * Asks the server for a notice once a frame has passed, stores it in GameMgr's MyNotice and opens
 * the panel.
 */
using System.Text.Json;

namespace Marrowgate.Client;

public sealed partial class AB
{
    /// <summary>Shows the current notice over the login screen. Without one, or without an answer, nothing happens.</summary>
    IEnumerator<Wait> RequestNotice()
    {
        yield return Wait.Frame;
        var reply = Web.Post(Ip_address.Setup.NoticeUrl("/requestNotice/"));
        yield return Wait.For(reply);
        // A failed request, an unreadable reply and a flag other than 1 all end here, with
        // MyNotice untouched.
        if (!reply.IsCompletedSuccessfully || Parse(reply.Result) is not { isExistNotice: 1 } notice)
            yield break;

        GameMgr.Instance.MyNotice.Set(notice.noticeId, notice.noticeTitle, notice.noticeContent);
        PanelMgr.instance.OpenPanel<NoticePanel>("", 0);
    }

    static NoticeJson? Parse(string reply)
    {
        try
        {
            return JsonSerializer.Deserialize<NoticeJson>(reply.Trim());
        }
        catch (JsonException)
        {
            // Broken JSON counts as no notice, so the routine ends quietly.
            return null;
        }
    }
}
