/*
 * Shows the scouts' station as the server last told it and sends the player's two orders, to start
 * a scout and to open the box. OnShowing binds the controls, listens and then asks for the state;
 * each answer passes through InvestigationInfoBack, which redraws the figures, the box and a row
 * for each scout. A busy scout's row runs a countdown, which ends by closing the panel or by
 * asking again. While the box is being opened, isOpening keeps a new state from disturbing its
 * animation.
 */
namespace Marrowgate.Client;

/// <summary>Sends out the scouts, whose intel fills a box. All of it is drawn anew from each state that the server tells.</summary>
public sealed class InvestigationPanel : PanelBase<InvestigationPanel>
{
    const int Help = 14;
    const string Waiting = "5010_1", Opening = "5010_2";
    const float OpeningSpeed = 1.5f;

    Node Line = null!;
    Figure boxAni = null!;
    Button box = null!;
    /// <summary>
    /// True from the click on a full box until its clip has ended. Meanwhile ShowBox renews only
    /// the count and the bar.
    /// </summary>
    bool isOpening;

    public override void OnShowing()
    {
        Line = skin.Need("List/Mask/Content/Line");
        boxAni = skin.Need<Figure>("BoxAward/BoxAni");
        box = skin.Need<Button>("BoxAward");
        skin.Need<Figure>("BoxAward/BoxImg").Stop();
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("TipBtn").Clicked += Opens<CurrencyIntroducePanel>(Help);
        box.Clicked += OpenBox;
        Listen("SCLogic_InvestigationInfoBack", InvestigationInfoBack);
        AskForState();
    }

    static void AskForState() => GameMgr.Ask("CSLogic_GetInvestigationInfo");

    void InvestigationInfoBack(ProtocolBytes proto)
    {
        var station = StationState.Read(proto);
        skin.Need<Text>("LvImg/Text").Content = $"{station.Level}";
        skin.Need<Text>("ExpSlider/ValText").Content = $"{station.Experience:N0}{Function.OutOf(station.NextLevelAt)}";
        skin.Need<Image>("ExpSlider/ValImg").Fill = Function.Share(station.Experience, station.NextLevelAt);
        // Efficiency is a fraction, so 0.25 shows as 25%. The division by 60 is one of whole
        // numbers and drops the rest: 150 seconds show as 2 minutes.
        skin.Need<Text>("Title2/ExploreEffect").Content =
            $"{{单次侦察时间}}:{station.BaseMinutes}{{分钟}}({{侦察效率}}+{station.Efficiency * 100:F0}%,{{实际侦查时间}}:{station.Seconds / 60}{{分钟}})";
        ShowBox(station);

        Line.Parent!.DestroyRows();
        // Goes through all scouts there can be, so that those still locked get a row, too.
        for (int scout = 1; scout <= Limits.ScoutLevels.Length; scout++)
            ShowScout(Line.Row($"{scout}"), scout, station);
    }

    // ---- the scouts ----

    void ShowScout(Node row, int scout, StationState station)
    {
        // The last state's countdown would go on writing to a row that has just been destroyed,
        // and would still close the panel or ask at its end.
        StopRoutine(ClockOf(scout));
        row.Need<Image>("Patrol/Img").Sprite = $"InvestigationPanel/{scout}";
        row.Need<Text>("NameText").Content = $"{{侦察员}}{scout}";
        // SecondsLeft has an entry for each unlocked scout. Scouts count from 1 and entries from
        // 0: with two entries, scout 2 reads entry 1 and scout 3 is locked.
        if (scout > station.SecondsLeft.Length)
        {
            ShowLocked(row, scout);
            return;
        }
        long left = station.SecondsLeft[scout - 1];
        var button = row.Need<Button>("InvestigationBtn");
        var price = row.Need<Text>("InvestigationBtn/Cost");
        price.Content = $"{station.Price:N0}";
        // Anything but Idle means at work, also when the time has run out; TimeIE deals with that.
        if (left == StationState.Idle)
        {
            row.Need<Text>("StateText").Content = "{空闲中}...";
            AddBtnSizeEffct(button);
            button.Clicked += () => GameMgr.Ask("CSLogic_StartInvestigation", scout);
        }
        else
        {
            row.Need<Text>("StateText").Content = "{工作中}...";
            row.Need("TimeSlider").Active = true;
            button.Interactable = false;
            row.Need<Text>("InvestigationBtn/Text").Content = Function.Greyed("{侦察}");
            price.Content = Function.Greyed($"{station.Price:N0}");
            Run(TimeIE(row.Need<Text>("TimeSlider/ValText"), row.Need<Image>("TimeSlider/ValImg"), left, station.Seconds), ClockOf(scout));
        }
    }

    /// <summary>
    /// Run and StopRoutine must use the same name, or an old countdown couldn't be stopped.
    /// </summary>
    static string ClockOf(int scout) => $"Scout{scout}";

    static void ShowLocked(Node row, int scout)
    {
        row.Need<Image>("Patrol/Img").Grey = row.Need("Lock").Active = true;
        row.Need("InvestigationBtn").Active = false;
        var state = row.Need<Text>("StateText");
        // Scout 3 names the level in ScoutLevels[2]. The first scout gets no such line.
        state.Content = scout > 1 ? $"{{未解锁}}({{情报站}} {{等级}}{Limits.ScoutLevels[scout - 1]} {{解锁}})" : "";
        state.Node.Size = new(500, 34);
    }

    /// <summary>Counts down to 0, and a second later the scout is back. Of one who is overdue the server is asked.</summary>
    IEnumerator<Wait> TimeIE(Text text, Image image, long ReMainTime, int AllTime)
    {
        // The extra second is taken off again for display: 10 left runs from 11 and shows 10
        // first. An overdue -5 is raised to 0 and runs for 1, so the server is asked after a pause
        // and not at once.
        yield return Wait.For(Countdown.From(Math.Max(0, ReMainTime) + 1, running =>
        {
            long left = running - 1;
            text.Content = $"{{剩余时间}}:{Function.Instance.RetTime_Val(left)}";
            // The bar shows what is done: with 45 of 60 seconds left, it stands at 15 of 60.
            image.Fill = Function.Share(AllTime - left, AllTime);
        }));
        // This tests the time the server gave, not the one counted down: whoever had time left at
        // the start closes the panel.
        if (ReMainTime > 0)
            Close();
        else
            AskForState();
    }

    // ---- the box ----

    void ShowBox(StationState station)
    {
        skin.Need<Text>("BoxValText").Content = $"{{情报点}}\n({station.Intel:N0}{Function.OutOf(station.BoxAt)})";
        skin.Need<Image>("BoxAward/Schedule").Fill = Function.Share(station.Intel, station.BoxAt);
        if (isOpening)      // a scout was sent meanwhile
            return;
        bool full = station.Intel >= station.BoxAt;
        // The box can be clicked before it is full, too, since OpenBox then says what is lacking.
        box.Interactable = true;
        skin.Need("BoxAward/BoxImg").Active = !full;
        // OpenBox tells a full box by this figure being active.
        boxAni.Node.Active = skin.Need("Full").Active = full;
        // OpenBox has left the figure at OpeningSpeed.
        boxAni.Speed = 1;
        if (full)
            boxAni.Play(Waiting);
    }

    void OpenBox()
    {
        if (!boxAni.Node.Active)
        {
            GameMgr.Instance.XFTip("{情报点} {不足}");
            return;
        }
        (isOpening, box.Interactable) = (true, false);
        boxAni.Complete += AskForReward;
        boxAni.Speed = OpeningSpeed;
        boxAni.Play(Opening, times: 1);
    }

    void AskForReward(string clip)
    {
        // Without this, the next opening would add the handler a second time and ask twice. The
        // button stays off until ShowBox draws the next state.
        boxAni.Complete -= AskForReward;
        isOpening = false;
        GameMgr.Ask("CSLogic_GetInvestigationBoxAward");
    }
}
