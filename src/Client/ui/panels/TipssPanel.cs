namespace Marrowgate.Client;

/// <summary>
/// The yes/no dialog. Each question has its own; one that comes while another is open waits until that is answered.
/// A button without callbacks closes the dialog; callbacks close it themselves.
/// </summary>
public sealed class TipssPanel : PanelBase<TipssPanel>
{
    /// <summary>What a screen has raised, such as the tavern's buttons, would else lie over the answers.</summary>
    internal const int AboveAllRaised = 100;

    Button YesBtn = null!, NoBtn = null!;
    bool onlyYes, quits;
    Matter? matter;

    /// <summary>They get the arguments that the dialog was opened with; the first is the message.</summary>
    public Action<object[]>? OnClickYes, OnClickNo;
    public readonly List<int> ParamList = [];

    internal override bool OthersWait => true;

    // ---- ways to open it; with arguments for the callbacks: PanelMgr.OpenPanel_Res<TipssPanel> ----

    /// <summary>Asks; either answer closes the dialog, then runs its action.</summary>
    public static void Ask(string question, Action yes, Action? no = null)
    {
        PanelMgr.instance.OpenPanel_Res<TipssPanel>("", question);
        if (instance is not { } dialog)
            return;
        dialog.OnClickYes = _ => { dialog.ClosePanel(); yes(); };
        dialog.OnClickNo = _ => { dialog.ClosePanel(); no?.Invoke(); };
    }

    /// <summary>A notice with one button.</summary>
    public static void Tell(string message)
    {
        PanelMgr.instance.OpenPanel_Res<TipssPanel>("", message);
        if (instance is { } dialog)
            dialog.ShowYesBtn();
    }

    /// <summary>What never stands there twice, nor behind something weightier.</summary>
    public enum Matter
    {
        /// <summary>The player wants to leave. Not asked over another question: that key was meant for it.</summary>
        Quit,
        /// <summary>Takes the place of all questions. Notices are read first: one of them may say why.</summary>
        ConnectionLost,
        /// <summary>Takes the place of everything, and nothing comes after it.</summary>
        ForcedQuit,
    }

    /// <summary>The new dialog; null when there is no need for one.</summary>
    public static TipssPanel? Open(Matter matter, params object[] args)
    {
        var questions = PanelMgr.instance.OfClass<TipssPanel>();
        if (questions.Exists(q => matter == Matter.Quit || q.matter >= matter))
            return null;
        Close(questions.FindAll(q => matter == Matter.ForcedQuit || !q.IsNotice));
        PanelMgr.instance.OpenPanel_Res<TipssPanel>("", args);
        if (instance is not { } dialog)
            return null;
        dialog.matter = matter;
        if (matter == Matter.ForcedQuit)
            dialog.ShowYesBtn();        // there is nothing to choose
        if (matter != Matter.Quit)
            dialog.ShowQuit();
        return dialog;
    }

    /// <summary>What was said about it no longer holds.</summary>
    public static void Close(Matter matter) => Close(PanelMgr.instance.OfClass<TipssPanel>().FindAll(q => q.matter == matter));

    /// <summary>The open one last, so that none of the others shows for a moment.</summary>
    static void Close(List<TipssPanel> dialogs)
    {
        for (int i = dialogs.Count - 1; i >= 0; i--)
            dialogs[i].ClosePanel();
    }

    bool IsNotice => onlyYes && matter is null;

    // ---- the dialog ----

    public override void Init(params object[] args)
    {
        base.Init(args);
        layer = PanelLayer.Tips;
    }

    public override void OnShowing()
    {
        skin.Raise(AboveAllRaised);
        YesBtn = skin.Need<Button>("YesBtn");
        NoBtn = skin.Need<Button>("NoBtn");
        YesBtn.Answers = NoBtn.Answers = true;
        YesBtn.Clicked += () => Answer(OnClickYes);
        NoBtn.Clicked += () => Answer(OnClickNo);
        skin.Need<Text>("Content").Content = (string)args[0];
        if (onlyYes)
            ShowYesBtn();
        if (quits)
            ShowQuit();
    }

    /// <summary>Turns the question into a notice with one button.</summary>
    public void ShowYesBtn()
    {
        onlyYes = true;
        if (skin == null)
            return;
        YesBtn.Costs = false;
        YesBtn.Node.Position = YesBtn.Node.Position with { X = 0 };
        NoBtn.Node.Active = false;
    }

    /// <summary>For a question that can only be left together with the game: the last button says so.</summary>
    public void ShowQuit()
    {
        quits = true;
        if (skin == null)
            return;
        var leaves = onlyYes ? YesBtn : NoBtn;
        leaves.Node.Need<Text>("Text").Content = "{退出游戏}";
        YesBtn.Costs = false;
        leaves.Costs = true;
    }

    void Answer(Action<object[]>? callbacks)
    {
        Enter();        // the callbacks find this dialog in "instance", whoever waits behind it
        if (callbacks is null)
            ClosePanel();
        else
            callbacks(args);
    }
}
