/*
 * Runs the seats, each of them a row that is locked, idle, studying or finished. BindStudy opens
 * or locks the rows by the library's level; after that the state is kept in the widgets
 * themselves, not in a field. LearnExp checks the choice and sends it, GetLibraryExpBack starts
 * the countdown, ShowTime ends in ShowFinished, and RecvLibraryBack makes the seat idle again.
 * GetStudyBack brings the seats in line with the server's list. Changes among idle, studying and
 * finished pass through ShowState, which also stops the row's old countdown.
 */
namespace Marrowgate.Client;

// The seats at which heroes study. Messages call a seat "troop"; its row is named by its number.
public sealed partial class LibraryPanel
{
    /// <summary>Experience for an hour of study.</summary>
    int exp;

    Node? Seat(int troop) => trainPage.Find($"Groups/{troop}");
    /// <summary>
    /// The row's name must be a whole number, since it is also the seat number in the messages.
    /// </summary>
    static int NumberOf(Node row) => int.Parse(row.Name);
    static Slider TimeOf(Node row) => row.Need<Slider>("Info/Slider");
    /// <summary>
    /// The slider counts steps, not hours: if a step were 2 hours, a value of 3 would mean 6.
    /// </summary>
    static int HoursOf(Node row) => (int)TimeOf(row).Value * Studies.HoursAStep;
    /// <summary>
    /// The hero's card is the child of Add that isn't called "Image". Null means that no hero is
    /// chosen, and LearnExp relies on that.
    /// </summary>
    static Node? CardOf(Node row) => row.Need("Add").Children.LastOrDefault(child => child.Name != "Image");

    void BindStudy(Build library)
    {
        // Must be set before the loop, because OpenSeat already writes an offer that is reckoned
        // from it.
        exp = GetExp(library);
        foreach (var (at, row) in trainPage.Need("Groups").Children.Index())
        {
            // Rows count from 0. With 2 slots, rows 0 and 1 open, and row 2 names the first level
            // that gives more than 2.
            if (at < UnLockLv(library))
                OpenSeat(row);
            else
                LockSeat(row, library, SetUnLockTips(at, library));
        }
        Listen("SCLogic_GetLibraryExpBack", GetLibraryExpBack);
        Listen("SCLogic_GetStudy", GetStudyBack);
        Listen("SCLogic_RecvLibrary", RecvLibraryBack);
    }

    // ---- what the library's level allows ----

    static int UnLockLv(Build library) => LevelEffects.Of(library, BuildingEffect.StudySlots) ?? 0;
    static int GetExp(Build library) => LevelEffects.Of(library, BuildingEffect.StudyExperience) ?? 0;

    /// <summary>The level that opens a row, counted from 0.</summary>
    static int? SetUnLockTips(int unLock, Build bulid) => LevelEffects.FirstAbove(bulid, BuildingEffect.StudySlots, unLock);

    void OpenSeat(Node row)
    {
        row.Need<Button>("Add").Clicked += () =>
        {
            PanelMgr.instance.OpenPanel<HeroPanel>();
            // Handed over after OpenPanel, as there may be no instance before it. The number tells
            // which seat the chosen hero is for.
            HeroPanel.instance?.LibraryPanelTroop = NumberOf(row);
        };
        TimeOf(row).Changed += _ => ShowOffer(row);
        Initial(row);
    }

    void LockSeat(Node row, Build library, int? level)
    {
        row.Need("Start").Active = row.Need("Info/Slider").Active = row.Need("Add/Image").Active = false;
        row.Need("Build").Active = row.Need("Go").Active = true;
        row.Need<Button>("Add").Interactable = false;
        // No level means that none was found which opens this row, so the text names no condition.
        string condition = level is null ? "{未解锁}" : $"{{解锁条件}}:\n<color=#FF5858FF>{{图书馆}} {{等级}}{level}</color>";
        Describe(row, condition, Align.Centre, VerticalAlign.Bottom);
        row.Need<Button>("Go").Clicked += () =>
        {
            PanelMgr.instance.OpenPanel<CityUpLvPanel>("", library);
            Close();
        };
    }

    // ---- a free seat ----

    void Initial(Node row)
    {
        CardOf(row)?.Destroy();
        ShowState(row, StudyState.Idle, "{开始学习}");
        // Start learns in an idle seat and collects in a finished one, so its action is set anew
        // for each state. Adding with += would pile the actions up.
        row.Need<Button>("Start").Only(() => LearnExp(row));
        TimeOf(row).Bar!.Fill = 0;
        ShowOffer(row);
    }

    /// <summary>
    /// With exp 500 and 4 hours chosen, the offer is 2000 experience and a time of 04:00:00.
    /// </summary>
    void ShowOffer(Node row) =>
        Describe(row, $"{{可获得经验}}：{exp * HoursOf(row):N0}\n{{学习时间}}：{HoursOf(row):D2}:00:00", Align.Left, VerticalAlign.Middle);

    /// <summary>The list of heroes tells who was chosen. A seat whose study has begun meanwhile keeps its hero.</summary>
    public void CreatHeroToShow(int troop, Hero hero)
    {
        if (Seat(troop) is { } row && IsFree(row))
            ShowCard(row, hero);
    }

    /// <summary>
    /// Add can be pressed only in an idle seat: ShowState switches it by the state, and LockSeat
    /// turns it off.
    /// </summary>
    static bool IsFree(Node row) => row.Need<Button>("Add").Interactable;

    static void ShowCard(Node row, Hero hero)
    {
        CardOf(row)?.Destroy();
        var card = CloneObj.Instance.CloneCard(row.Need("Add"), hero);
        card.Need<Button>("").Enabled = false;
        card.Need("Troop").Active = false;      // the row says what he is doing
    }

    static void LearnExp(Node row)
    {
        if (CardOf(row) is { } card)
            StartGetExp(row, CloneObj.IdOf(card));
        else
            GameMgr.Instance.XFTip("{请先选择英雄}");
    }

    static void StartGetExp(Node row, int hero)
    {
        if (HoursOf(row) == 0)
        {
            GameMgr.Instance.XFTip("{请设置学习时间}");
            return;
        }
        // The seat stays idle until the server answers, and GetLibraryExpBack then starts the
        // clock.
        GameMgr.Ask("CSLogic_GetLibraryExp", NumberOf(row), HoursOf(row), hero);
        MusicMgr.Instance.PlayOneShot("startcure", 1);
    }

    // ---- a study ----

    void StartClock(Node row, long time, long allT, int _exp)
    {
        // ShowState comes first because it stops the routine of this name. After Run it would stop
        // the new countdown.
        ShowState(row, StudyState.Studying, Function.Greyed("{学习中}"));
        Run(ShowTime(time, allT, row, _exp), ClockOf(row));
    }

    /// <summary>
    /// One name for each row, such as "Study3", lets the seats count down independently.
    /// </summary>
    static string ClockOf(Node row) => $"Study{row.Name}";

    IEnumerator<Wait> ShowTime(long time, long allT, Node row, int _exp)
    {
        yield return Wait.For(Countdown.From(time, running =>
        {
            // The text is one second behind the count, so that the last step, at 1, shows 0 left
            // and a full bar. With allT 3600 and running 901, the bar gets 2700 of 3600.
            long left = running - 1;
            TimeOf(row).Bar!.Fill = Function.Share(allT - left, allT);
            Describe(row, $"{{剩余时间}}：{Function.Instance.RetTime_Val(left)}", Align.Centre, VerticalAlign.Middle);
        }));
        // Keep this last: ShowState, called from there, stops the routine of this very name.
        ShowFinished(row, _exp);
    }

    void ShowFinished(Node row, int _exp)
    {
        ShowState(row, StudyState.Finished, "{领取}");
        Describe(row, $"{{可获得经验}}：{_exp:N0}", Align.Centre, VerticalAlign.Bottom);
        row.Need<Button>("Start").Only(() => RecvLibrary(NumberOf(row)));
    }

    /// <summary>Also ends the countdown that the row had.</summary>
    void ShowState(Node row, StudyState state, string action)
    {
        StopRoutine(ClockOf(row));
        var time = TimeOf(row);
        // This may raise Changed, which writes the offer into the row. Callers therefore set their
        // own text after ShowState.
        time.Value = 0;
        time.Node.Active = state != StudyState.Finished;
        // Hours and hero can be changed only while the seat is idle.
        time.Interactable = time.Knob!.Active = row.Need("Info/Slider/Steps").Active = row.Need<Button>("Add").Interactable = state == StudyState.Idle;
        row.Need("Done").Active = state == StudyState.Finished;
        row.Need<Button>("Start").Interactable = state != StudyState.Studying;
        row.Need<Text>("Start/Text").Content = action;
    }

    static void Describe(Node row, string words, Align across, VerticalAlign down)
    {
        var text = row.Need<Text>("Info/Des");
        (text.Content, text.Align, text.VerticalAlign) = (words, across, down);
    }

    // ---- messages ----

    static void GetTroopsStatus() => GameMgr.Ask("CSLogic_GetStudy");
    static void RecvLibrary(int troops) => GameMgr.Ask("CSLogic_RecvLibrary", troops);

    void GetStudyBack(ProtocolBytes proto)
    {
        // A record takes 28 bytes, five ints of 4 and a long of 8. Whoever adds a field must
        // change this number too.
        for (int n = proto.GetCount(28); n > 0; n--)
        {
            int troop = proto.GetInt();
            int heroId = proto.GetInt();
            long left = proto.GetLong();
            int gain = proto.GetInt();
            var state = (StudyState)proto.GetInt();
            int all = proto.GetInt();
            // Skipped only after all six fields are read, or the next record would start in the
            // middle of this one.
            if (Seat(troop) is not { } row)
                continue;
            if (state != StudyState.Idle && Function.Instance.GetHero(heroId) is { } hero)
                ShowCard(row, hero);
            if (state == StudyState.Finished)
                ShowFinished(row, gain);
            else if (state == StudyState.Idle && !IsFree(row))      // in a free seat, hero and hours may have been chosen
                Initial(row);
            else if (state == StudyState.Studying)
                StartClock(row, left, all, gain);
        }
    }

    void GetLibraryExpBack(ProtocolBytes proto)
    {
        int troop = proto.GetInt();
        // Here the time left is an int, while the list in GetStudyBack has a long.
        int left = proto.GetInt();
        int all = proto.GetInt();
        int gain = proto.GetInt();
        if (Seat(troop) is { } row)
            StartClock(row, left, all, gain);
    }

    void RecvLibraryBack(ProtocolBytes proto)
    {
        if (Seat(proto.GetInt()) is not { } row)
            return;
        Initial(row);
        MusicMgr.Instance.PlayOneShot("endcure", 1);
    }
}
