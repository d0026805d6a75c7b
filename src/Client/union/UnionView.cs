namespace Marrowgate.Client;

/// <summary>How unions and their lords look, on whichever screen.</summary>
static class UnionView
{
    public static string Sign(int number) => $"UnionPanel/UnionSignIcon/Body/{number}";
    public static string Condition(bool byApplication) => byApplication ? "{需要申请}" : "{任何人均可加入}";
    public static string Notice(string notice) => notice == UnionRules.DefaultNotice ? notice : Text.Literal(notice);

    public static void ShowHead(Node head, UnionMebData lord) => LordView.ShowHead(head, lord.headBodyNum, lord.headBoderNum);

    /// <summary>A row with "Name" and the LordFigures "Figures".</summary>
    public static void ShowLord(Node row, UnionMebData lord)
    {
        row.Need<Text>("Name").Content = Text.Literal(lord.roleName);
        row.Need<Text>("Figures/Boom").Content = $"{lord.BoomValue:N0}";
        row.Need<Text>("Figures/Culture").Content = $"{lord.CultureValue:N0}";
        row.Need<Text>("Figures/Populace").Content = $"{lord.Populace:N0}";
    }

    /// <summary>Begins a letter in the chat, for which the screen makes room.</summary>
    public static void WriteTo(UnionMebData? master, PanelBase from)
    {
        if (master is not { userId: not 0 })
            return;
        if (master.userId == Player.Instance.UserId)
        {
            GameMgr.Instance.XFTip("{不能发送私信给自己}");
            return;
        }
        if (ChatPanel.Opened() is not { } chat)
            return;
        chat.CreatPrivateLetter(master.userId, master.roleName, 0);
        from.Close();
    }

    /// <summary>Says so when a notice holds a word that is not allowed.</summary>
    public static bool RefusesNotice(string notice)
    {
        bool refused = Function.Instance.IsLimit(notice);
        if (refused)
            GameMgr.Instance.XFTip("{联盟公告包含敏感字符}");
        return refused;
    }
}
