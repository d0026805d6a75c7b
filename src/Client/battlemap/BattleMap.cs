namespace Marrowgate.Client;

/// <summary>Where a map's skin has what all maps share: the fragments BattleGround, BattleTroops and ChatStrip, a MapButton, two texts and a button.</summary>
public sealed record BattleMapParts(string Ground, string Troops, string Chat, string Mail, string Title, string Time, string Leave);

/// <summary>
/// What siege, team dungeon and small map share: troops that march as the server says, the player's orders, fights and the view.
/// A map adds its messages, and answers what is asked in this file. Positions count in units of <see cref="MapGrid"/>.
/// </summary>
public abstract partial class BattleMap : PanelBase, IChatPanel
{
    // ---- what each map says for itself ----

    protected abstract BattleMapParts Parts { get; }
    protected abstract GlobalMaskType MaskType { get; }

    public abstract void RequestMoveTo(int troopNum, Vector2Int cell);
    public abstract void RequestTrack(int troopNum, TroopsMoveKey target);
    /// <summary>The player's troops can be stopped and called home.</summary>
    public virtual bool CanRecall => true;
    /// <summary>It is where it would be called back to.</summary>
    public virtual bool IsAtHome(CityFightTroops troop) => false;
    public virtual void RequestCloseMove(int troopNum) { }
    public virtual void RequestBackHome(int troopNum) { }
    /// <summary>Asks whether the player really wants to leave, and says what it costs.</summary>
    protected abstract string LeaveQuestion { get; }
    protected virtual void RequestLeave() => MainPanel.instance?.OnClickCityFieldBtn();

    /// <summary>The cells that a troop would march over; none when there is no way.</summary>
    protected abstract List<IFiledItem> WayBetween(Vector2Int start, Vector2Int end);
    /// <summary>A tap that has hit no troop.</summary>
    protected virtual void OnTapGround(Vector2Int cell) { }
    protected virtual bool MayPick(CityFightTroops own) => own.StaterInfo.IsCanFightMove;

    /// <summary>A new troop, before it gets its soldiers and its badge.</summary>
    protected virtual void Prepare(CityFightTroops troop) { }
    /// <summary>Asked for every troop in every frame.</summary>
    protected virtual bool IsShown(CityFightTroops troop) => troop.TroopState != TroopState.Stalemate;
    protected virtual bool MayRefill(CityFightTroops own) => false;
    /// <summary>How many times as fast a troop hurries to where the server has it.</summary>
    protected virtual int SmoothScale => 4;
    /// <summary>What the enemy's pane asks the server for.</summary>
    public virtual int AIType => EnemyKind.Fortress;

    protected virtual int StateAfterBattle(CityFightTroops troop) => TroopState.Standing;
    /// <summary>Shows a fight. Both troops are on the map when it begins.</summary>
    protected abstract IEnumerator<Wait> FightItor(PFFightInfo fight, CityFightTroops attacker, CityFightTroops other);
    /// <summary>Tells the server that a fight has been shown.</summary>
    protected abstract void SendFightId(int fightId);

    // ---- the open maps ----

    static readonly List<BattleMap> open = [];

    public static bool IsAnyOpen => open.Count > 0;

    /// <summary>The open map of a kind, or null.</summary>
    public static T? Opened<T>() where T : BattleMap => open.FindLast(map => map is T) as T;

    internal override void Enter() => open.Add(this);

    internal override void Leave()
    {
        base.Leave();
        open.Remove(this);
    }

    // ---- opening and closing ----

    /// <summary>The layers of the map, from back to front.</summary>
    public Node MapImg = null!, BuildSlib = null!, WaysSlib = null!, TroopSlib = null!, EffectSlib = null!, ArtwordTrans = null!, ArmyBtnUI = null!;
    /// <summary>The main screen keeps its red dot in step.</summary>
    public Node? MailBtn;
    protected virtual bool MailBtnClearsTip => true;
    public Text FightNameText = null!, EndTimeTickText = null!;

    public Node chatClone => chatParent.Need("Text");
    public Node chatParent => skin.Need(Parts.Chat + "/ChatList/Content");
    public Node chatRedTip => skin.Need(Parts.Chat + "/ChatBtn/Tips");

    /// <summary>The server has yet to say what is on the map, and the cover lies over it.</summary>
    public bool AwaitsSnapshot { get; private set; } = true;

    public override void OnShowing()
    {
        CityPanel.instance?.ClosePanel();
        NewFieldBuildPanel.instance?.ClosePanel();
        FindLayers();
        BindView();
        BindPointer();
        BindTroopList();
        BindFrame();
        Run(SortLibItor());
        Run(FightBattelItor());
    }

    void FindLayers()
    {
        Content = skin.Need(Parts.Ground);
        (MapImg, BuildSlib, WaysSlib) = (Content.Need("MapImg"), Content.Need("BuildSlib"), Content.Need("WaysSlib"));
        (TroopSlib, EffectSlib) = (Content.Need("TroopSlib"), Content.Need("EffectSlib"));
        (ArtwordTrans, ArmyBtnUI) = (Content.Need("ArtwordTrans"), Content.Need("ArmyBtnUI"));
    }

    void BindFrame()
    {
        (FightNameText, EndTimeTickText) = (skin.Need<Text>(Parts.Title), skin.Need<Text>(Parts.Time));
        skin.Need<Button>(Parts.Leave).Clicked += AskToLeave;

        MailBtn = skin.Need(Parts.Mail);
        MailBtn.Need("RedTip").Active = MainPanel.instance?.MailBtn.Need("RedTip").Active == true;
        if (MailBtnClearsTip)
            MailBtn.Need<Button>("").Clicked += () => MailBtn.Need("RedTip").Active = false;
        MailBtn.Need<Button>("").Clicked += Opens<MailPanel>();
        BindChatStrip(this);
    }

    /// <summary>The question goes with the map, should the battle end meanwhile.</summary>
    void AskToLeave()
    {
        TipssPanel.Ask(LeaveQuestion, RequestLeave);
        if (TipssPanel.instance is { } question)
            UntilClosed(question.ClosePanel);
    }

    protected override void Step()
    {
        if (Content is null)
            return;
        StepTroops();
        UpdateStateUI();
        FingerMoveCheck();
    }

    public override void OnClosing()
    {
        CameraMoveAction?.Stop();
        CloseTrackTroopsChoose();
        CityFightEqualPanel.instance?.ClosePanel();
        MusicMgr.Instance.FightSound(false);
    }

    /// <summary>One whose body begins with a troop. It is dropped when that troop isn't on the map.</summary>
    protected void ListenToTroop(string message, Action<CityFightTroops, ProtocolBytes> handler) => Listen(message, proto =>
    {
        if (TroopOf(TroopsMoveKey.Read(proto)) is { } troop)
            handler(troop, proto);
    });

    /// <summary>The order to attack has another name on each map, and the same fields.</summary>
    protected static void AskToTrack(string message, int mapNum, int troopNum, TroopsMoveKey target)
    {
        var request = GameMgr.Request(message);
        request.AddInt(mapNum);
        request.AddInt(troopNum);
        target.Write(request);
        NetMgr.srvConn.Send(request);
    }

    /// <summary>The map is filled: the cover may go.</summary>
    protected void SnapshotShown()
    {
        AwaitsSnapshot = false;
        FBLoadPanel.instance?.ClosePanel();
    }

    /// <summary>Counts the battle's time down, in place of the countdown before.</summary>
    protected void ShowRemainTime(long seconds) => Run(Countdown.In(EndTimeTickText, seconds), nameof(ShowRemainTime));
}
