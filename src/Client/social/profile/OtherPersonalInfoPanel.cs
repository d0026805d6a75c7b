/*
 * Shows the facts about one player and runs the buttons that act on that player. Init takes the
 * OtherPlayerInfo that the opener passes as first argument, and OnShowing then binds the buttons
 * and draws from it, so Init has to come first. Blocking changes lists that the client keeps,
 * while an invitation or a report goes out through GameMgr.AskAbout with the player's id.
 */
namespace Marrowgate.Client;

/// <summary>Who another player is, and what can be done about them: write, visit, invite, block, report.</summary>
public sealed class OtherPersonalInfoPanel : PanelBase<OtherPersonalInfoPanel>
{
    const string Blocked = "ShieldList";

    OtherPlayerInfo Info = null!;

    Node ReportPage => skin.Need("ReportPage");
    /// <summary>
    /// Looked up anew at each read, so SwitchBlock sees the old state before its change and the new
    /// one after it.
    /// </summary>
    bool IsBlocked => Function.Holds(Data.Instance.ShieldList, Info.OtherId);

    public override void Init(params object[] args)
    {
        base.Init(args);
        Info = (OtherPlayerInfo)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("SendMailBtn").Clicked += WriteLetter;
        skin.Need<Button>("LookBuildBtn").Clicked += Visit;
        skin.Need<Button>("ShieldBtn").Clicked += SwitchBlock;
        skin.Need<Button>("CopyBtn").Clicked += CopyId;
        skin.Need<Button>("InvitationBtn").Clicked += () => GameMgr.AskAbout("CSLogic_InviteUnion", Info.OtherId);
        skin.Need<Button>("ViewBtn").Clicked += ViewUnion;
        skin.Need<Button>("ReportBtn").Clicked += () => ReportPage.Active = true;
        skin.Need<Button>("ReportPage/NoBtn").Clicked += () => ReportPage.Active = false;
        skin.Need<Button>("ReportPage/YesBtn").Clicked += Report;
        ShowBlock();
        ShowFacts();
    }

    /// <summary>
    /// Of the two union buttons just one shows: with a UnionID of 7 it is ViewBtn, with 0 it is
    /// InvitationBtn.
    /// </summary>
    void ShowFacts()
    {
        skin.Need<Text>("Name").Content = Info.OtherName;
        skin.Need<Text>("Id/Val").Content = $"{Info.OtherId}";
        skin.Need<Text>("Boom/Count").Content = $"{Info.BoomValue:N0}";
        skin.Need<Text>("Power/Count").Content = $"{Info.TroopPower:N0}";
        skin.Need<Text>("Culture/Count").Content = $"{Info.CultureValue:N0}";
        skin.Need<Text>("Union/Val").Content = LordView.Union(Info.UnionName);
        skin.Need<Text>("Area/Val").Content = Info.AreaName;
        LordView.ShowHead(skin.Need("Head"), Info.HeadIconNum, Info.HeadFrameNum);
        (skin.Need("ViewBtn").Active, skin.Need("InvitationBtn").Active) = (Info.UnionID != 0, Info.UnionID == 0);
    }

    void WriteLetter()
    {
        Close();
        ChatPanel.Opened()?.CreatPrivateLetter(Info.OtherId, Info.OtherName);
    }

    void Visit()
    {
        GameMgr.Instance.RequestOtherPlayerCityInfo(Info.OtherId);
        Close();
    }

    void ViewUnion()
    {
        PanelMgr.instance.OpenPanel<UnionInfoPanel>("", Info.UnionID);
        Close();
    }

    void CopyId()
    {
        Stage.Current.Host.Clipboard = $"{Info.OtherId}";
        GameMgr.Instance.XFTip("{编号已复制}");
    }

    /// <summary>
    /// The list in memory and the local one under "ShieldList" must change together, as IsBlocked
    /// reads only the first.
    /// </summary>
    void SwitchBlock()
    {
        if (IsBlocked)
        {
            Function.RemoveFrom(Data.Instance.ShieldList, Info.OtherId);
            Function.Instance.RemoveLocalIntList(Blocked, Info.OtherId);
        }
        else
        {
            Data.Instance.ShieldList.Add(Info.OtherId);
            Function.Instance.AddLocalIntList(Blocked, Info.OtherId);
        }
        // IsBlocked is already the new state here, so the tip tells what has just been done.
        GameMgr.Instance.XFTip(IsBlocked ? "{已屏蔽该玩家}" : "{已解除对该玩家的屏蔽}");
        ShowBlock();
    }

    /// <summary>
    /// The label names what the next click will do, not the present state: a blocked player gets
    /// the word for unblocking.
    /// </summary>
    void ShowBlock() => skin.Need<Text>("ShieldBtn/Text").Content = IsBlocked ? "{解除}" : "{屏蔽}";

    void Report()
    {
        // The answers keep the order of the toggles: with only Toggle2 on, the request carries 0,
        // 1, 0.
        var reasons = Enumerable.Range(1, 3).Select(number => ReportPage.Need<Toggle>($"Toggle{number}").On).ToList();
        if (!reasons.Contains(true))
        {
            // The report page stays open, so the player can still choose a reason.
            GameMgr.Instance.XFTip("{请选择一个举报理由}");
            return;
        }
        GameMgr.AskAbout("CSLogic_ReportPlayer", Info.OtherId, [.. reasons.Select(chosen => chosen ? 1 : 0)]);
        ReportPage.Active = false;
    }
}
