namespace Marrowgate.Client;

/// <summary>
/// A screen: this class and its skin. Init takes the arguments, before there is a skin; OnShowing finds the widgets and
/// wires them; OnClosing takes back what was registered. It lives only while it is open, and may close itself at any time.
/// </summary>
public abstract class PanelBase : Component
{
    /// <summary>The skin's name; there is no need to set it, it is the name of the class.</summary>
    public string skinPath = "";
    /// <summary>Its copy of the skin; there from OnShowing on.</summary>
    public Node skin = null!;
    public PanelLayer layer = PanelLayer.Panel;
    public object[] args = [];

    public virtual void Init(params object[] args) => this.args = args;
    public virtual void OnShowing() { }
    public virtual void OnShowed() => TranslateLanguage(skin);
    public virtual void OnClosing() { }
    /// <summary>Another panel of this class can be opened from here on.</summary>
    public virtual void OnClosed() { }

    public virtual void Close() => PanelMgr.instance.Close(this);
    public void ClosePanel() => Close();

    /// <summary>Other panels of this class wait until this one is closed, instead of not opening.</summary>
    internal virtual bool OthersWait => false;
    /// <summary>What it does on closing may close it again.</summary>
    internal bool IsClosing;

    // ---- what the panel registered elsewhere ----

    readonly List<Action> undo = [];

    /// <summary>Runs when the panel closes, also when it failed halfway.</summary>
    protected void UntilClosed(Action takeBack) => undo.Add(takeBack);

    /// <summary>Hears a message of the servers while the panel is open. The handler begins behind the <see cref="MessageHead"/>.</summary>
    protected void Listen(string message, MsgDistribution.Delegate handler)
    {
        var messages = NetMgr.srvConn.msgDist;
        messages.AddListener(message, MessageHead.Skipped(handler));
        UntilClosed(() => messages.DelListener(message, handler));
    }

    /// <summary>The buttons are off until the server has answered their request: with this reply, or with a refusal or a question in its place.</summary>
    protected static void AwaitReply(string reply, params Button[] buttons)
    {
        Allow(false);
        NetMgr.srvConn.msgDist.Await(reply, _ => Allow(true));

        void Allow(bool may)
        {
            foreach (var button in buttons.Where(button => button.Alive))
                button.Interactable = may;
        }
    }

    /// <summary>For a request whose reply doesn't come when the server refuses it by a tip alone, or asks first.</summary>
    protected void IfRefused(string reply, Action then) => NetMgr.srvConn.msgDist.Await(reply, isReply =>
    {
        if (!isReply && Alive)
            then();
    });

    /// <summary>Hears of a change of the player's while the panel is open.</summary>
    protected void Watch(string event_name, Event_Manage.Event_Handler handler)
    {
        Event_Manage.Instance.AddListener(event_name, handler);
        UntilClosed(() => Event_Manage.Instance.RemoveListener(event_name, handler));
    }

    /// <summary>Hears of a change of food, wood, stone or iron. The servers tell of one of them, or of all four at once.</summary>
    protected void WatchStock(Action show)
    {
        foreach (string change in (string[])["FoodCount_Event", "WoodCount_Event", "StoneCount_Event", "IronCount_Event", "MainTopObj_Event"])
            Watch(change, _ => show());
    }

    /// <summary>Keeps the skin's counter "Rubies" right.</summary>
    protected void WatchRubies()
    {
        Show();
        Watch("Rubine_Event", _ => Show());

        void Show() => skin.Need<Text>("Rubies/Text").Content = $"{Player.Instance.Rubine:N0}";
    }

    /// <summary>The panel's strip shows the latest lines while it is open, and its button opens the chat.</summary>
    protected void BindChatStrip(IChatPanel strip)
    {
        var lines = strip.chatParent.Add<RowAim>();
        strip.chatRedTip.Parent!.Need<Button>("").Clicked += () =>
        {
            strip.chatRedTip.Active = false;
            var chat = ChatPanel.Opened();
            if (lines.Row?.Get<StripLine>() is { } line)
                chat?.AnswerLine(line.Chat);
        };
        ChatManange.Instance.RegistChatPanel(strip);
        UntilClosed(() => ChatManange.Instance.RemoveChatPanel(strip));
    }

    /// <summary>For a list or a palette that has unfolded over the screen: a press elsewhere folds it. The button that opened it does so itself.</summary>
    protected void FoldsElsewhere(Node part, Node? opener = null)
    {
        Stage.Current.Pressed += Fold;
        UntilClosed(() => Stage.Current.Pressed -= Fold);

        void Fold(Pointer p)
        {
            if (part.Active && !part.Holds(p.Over) && opener?.Holds(p.Over) != true)
                part.Active = false;
        }
    }

    /// <summary>What a button does that opens another screen.</summary>
    protected static Action Opens<T>(params object[] args) where T : PanelBase, new() => () => PanelMgr.instance.OpenPanel<T>("", args);

    internal virtual void Enter() { }

    internal virtual void Leave()
    {
        foreach (var takeBack in undo)
            takeBack();
        undo.Clear();
    }

    /// <summary>Also when the whole scene goes.</summary>
    protected override void Destroyed() => Leave();

    /// <summary>Translates what stands below an object at once. What changes later is translated before it is drawn.</summary>
    public static void TranslateLanguage(Node parent)
    {
        foreach (var child in parent.Children)
            foreach (var text in child.GetAll<Text>())
                Function.Instance.TranslateText(text);
    }

    // ---- the answer of a button to a click ----

    static readonly float[] Pulse = [0.94f, 0.88f, 0.82f, 0.76f, 0.82f, 0.88f, 0.94f, 1];

    /// <summary>The button shrinks and grows back after each click.</summary>
    public virtual void AddBtnSizeEffct(Button button) => button.Clicked += () =>
    {
        if (button.Node.Scale.X >= 1)
            Run(BtnSizeEffect(button.Node));
    };

    public virtual void AddBtnSizeEffct(Node node)
    {
        if (node.Get<Button>() is { } button)
            AddBtnSizeEffct(button);
    }

    static IEnumerator<Wait> BtnSizeEffect(Node button)
    {
        foreach (float scale in Pulse)
        {
            if (button == null)
                yield break;
            button.Scale = new(scale);
            if (scale < 1)
                yield return Wait.Frame;
        }
    }
}

/// <summary>A screen that others reach while it is open.</summary>
public abstract class PanelBase<T> : PanelBase where T : PanelBase<T>
{
    /// <summary>The open panel of this class; null while there is none.</summary>
    public static T? instance { get; private protected set; }

    internal override void Enter() => instance = (T)this;

    internal override void Leave()
    {
        base.Leave();
        if (ReferenceEquals(instance, this))
            instance = null;
    }
}
