/*
 * Offers calls to add, update and delete mails and battle logs, whose bodies are empty. The
 * argument's type picks between the two forms of UpdateOneMail.
 */
namespace Marrowgate.Client;

/// <summary>Mails and reports.</summary>
public sealed class MailPanel : PanelBase<MailPanel>
{
    public void AddSysMail(Mail mail, bool isFirst) { }
    public void UpdateOneMail(Mail mail) { }
    public void UpdateOneMail(Battlelog battlelog) { }
    public void DeleteMailBack(List<ulong> NeedDelMailIdList) { }
    public void AddBattleLog(Battlelog battlelog, bool First) { }
    public void DeleteBattleLogBack(List<Battlelog> LogList) { }
    public void GatherMailOnClick() { }
    public void UpdateMailRedTip() { }
}
