namespace Marrowgate.Client;

// The right half of the first page: the levy that takes its time, and the forced one.
public sealed partial class AffairsPanel
{
    const int Normal = 1, Forced = 2;
    /// <summary>The clips of the officer.</summary>
    const int Idle = 1, Counting = 2, Beaming = 3, Paying = 4;

    /// <summary>Null until the server has told it.</summary>
    Taxation? taxation;
    /// <summary>For each officer who is paying out, what he does afterwards.</summary>
    readonly Dictionary<int, int> afterPaying = [];

    Node Block(int pages) => ResourcePage.Need(pages == Normal ? "Levy/Levy" : "Levy/Levy_Q");
    Node LevyDot => Block(Normal).Need("LevyBtn/Tips");

    void BindLevies()
    {
        foreach (int pages in new[] { Normal, Forced })
        {
            var button = Block(pages).Need<Button>("LevyBtn");
            button.Clicked += () => LevyBtnOnClick(pages, pages == Forced ? LevyAction.Force : NormalAction);
            AddBtnSizeEffct(button);
            Block(pages).Need<Figure>("zhengshou").Complete += _ =>
            {
                if (afterPaying.Remove(pages, out int next))
                    PlayAnim(pages, next);
            };
        }
    }

    LevyAction NormalAction => taxation?.State switch
    {
        LevyState.Waiting => LevyAction.Hurry,
        LevyState.Ready => LevyAction.Collect,
        _ => LevyAction.Start,
    };

    void LevyBtnOnClick(int pages, LevyAction State)
    {
        GameMgr.Ask("CSLogic_Taxation", (int)State);
        if (State is LevyAction.Collect or LevyAction.Force)
            PlayAnim(pages, Paying);
        MusicMgr.Instance.PlayOneShot("getgold", 1);
        if (pages == Normal)
            LevyDot.Active = false;
    }

    /// <summary>The server answers within a frame or two: he finishes paying first, or nobody would see it.</summary>
    void PlayAnim(int Pages, int AnimVal)
    {
        if (AnimVal != Paying && afterPaying.ContainsKey(Pages))
        {
            afterPaying[Pages] = AnimVal;
            return;
        }
        if (AnimVal == Paying)
            afterPaying[Pages] = Idle;
        var officer = Block(Pages).Need<Figure>("zhengshou");
        if (AnimVal == Paying || officer.Clip != $"{AnimVal}")      // the same news may come again, with another price
            officer.Play($"{AnimVal}");
    }

    void TaxationBack(ProtocolBytes proto)
    {
        var told = Taxation.Read(proto);
        Block(Normal).Need<Text>("Info1").Content = $"{{普通征收}}{Left(told.Left, told.ADay)}";
        Block(Forced).Need<Text>("Info1").Content = $"{{强征}}{Left(told.ForcedLeft, told.ForcedADay)}";
        foreach (int pages in new[] { Normal, Forced })
            Block(pages).Need<Text>("Info2").Content = $"{{税收额}}\n{Function.ConverToW(told.Gold)}";
        ShowForced(told);
        if (Enum.IsDefined(told.State))
            ShowNormal(taxation = told);

        static string Left(int left, int aDay) => left < 0 ? "" : $"\n({left}{Function.OutOf(aDay, " / ")})";
    }

    void ShowNormal(Taxation told)
    {
        bool waiting = told.State == LevyState.Waiting;
        var button = Offer(Normal, told.State != LevyState.NoneLeft, costs: waiting);
        button.Need("Img").Active = button.Need("Cost").Active = waiting;
        button.Need("Text").Active = !waiting;
        button.Need<Text>("Cost/Text").Content = "{立即征收}";
        button.Need<Text>("Cost/Val").Content = $"{told.HurryPrice}";
        button.Need<Text>("Text").Content = told.State switch { LevyState.Ready => "{可领取}", LevyState.NoneLeft => "{不可征收}", _ => "{征收}" };
        LevyDot.Active = told.State is LevyState.Ready or LevyState.Possible;
        PlayAnim(Normal, waiting ? Counting : told.State == LevyState.Ready ? Beaming : Idle);

        StopRoutine(nameof(time_count));
        bool counts = Block(Normal).Need("Time").Active = waiting && told.Seconds > 0;
        if (counts)     // a server that says 0 will tell by itself what comes next
            Run(time_count(told.Seconds), nameof(time_count));
    }

    void ShowForced(Taxation told)
    {
        var button = Offer(Forced, told.CanForce, costs: true);
        button.Need("Img").Active = button.Need("Val").Active = button.Need("Cost").Active = told.CanForce;
        button.Need<Text>("Val").Content = $"{told.ForcePrice}";
        button.Need("Text").Active = !told.CanForce;
        PlayAnim(Forced, told.CanForce ? Beaming : Idle);
    }

    /// <summary>Returns the block's button.</summary>
    Node Offer(int pages, bool possible, bool costs)
    {
        var button = Block(pages).Need<Button>("LevyBtn");
        button.Node.Active = true;
        (button.Interactable, button.Costs) = (possible, costs);
        Block(pages).Need("IsLevy").Active = !possible;
        return button.Node;
    }

    /// <summary>At its end most servers say by themselves that the tax is ready. Unasked, another would let the player pay for what is free.</summary>
    IEnumerator<Wait> time_count(long LevyTime)
    {
        var time = Block(Normal).Need("Time");
        yield return Wait.For(Countdown.In(time.Need<Text>("Text"), LevyTime));
        yield return Wait.Seconds(1);
        time.Active = false;
        AskForAffairs();
    }
}
