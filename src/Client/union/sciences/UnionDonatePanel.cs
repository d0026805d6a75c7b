/*
 * Shows one science and at most one of five views of what comes next: missing sciences, donations,
 * the start of research, its countdown, or the last level. ShowContent picks the view from the
 * shared states, wealth and sienceId, and the answers about donation counts and research lead back
 * to it. Init receives the tree's list, OnShowing binds the buttons and asks for the count, and
 * ShowContent draws nothing until that answer has filled wealth.
 */
using System.Globalization;

namespace Marrowgate.Client;

/// <summary>One science of the union: what it brings, and what it waits for: other sciences, donations, an officer or time.</summary>
public sealed partial class UnionDonatePanel : PanelBase<UnionDonatePanel>, ICloseUnionPanel
{
    /// <summary>
    /// Nodes below right that ShowContent hides before showing one of them. A view that isn't
    /// listed here would stay on screen beside the next.
    /// </summary>
    static readonly string[] Views = ["GotoSeince", "Donate", "Research", "ResearchIng", "NoticeText"];
    /// <summary>In the order of <see cref="wealth"/>.</summary>
    static readonly string[] CostItems = ["FoodItem", "WoodItem", "StoneItem", "IronItem", "IntegralItem"];

    /// <summary>The tree's list, whose states are replaced whenever it is loaded anew.</summary>
    List<ServerUnionSienceInfo> serverSienceInofs = [];
    /// <summary>
    /// Changing sienceId turns the whole panel to another science, because sinfo and info are
    /// derived from it.
    /// </summary>
    int sienceId, MyUnionLv = UnionRanks.Lowest, MainSienceId;
    /// <summary>The union's food, wood, stone, iron and points; null until the server has answered.</summary>
    long[]? wealth;
    Node left = null!, right = null!;
    /// <summary>
    /// The sprite the skin gave the main science button, kept so that ShowMainButton can put it
    /// back.
    /// </summary>
    string? plainButton;

    /// <summary>
    /// Looked up by id at each use instead of being kept, so a state replaced in the list is picked
    /// up.
    /// </summary>
    ServerUnionSienceInfo? sinfo => StateOf(sienceId);
    /// <summary>The next level.</summary>
    UnionScienceInfo? info => sinfo?.GetLvUp();

    ServerUnionSienceInfo? StateOf(int id) => serverSienceInofs.Find(state => state.SienceId == id);

    public override void Init(params object[] args)
    {
        base.Init(args);
        // The five arguments must fit in number, type and order; the second is ignored. If they
        // don't, the list stays empty and ShowContent has nothing to draw.
        if (args is [ServerUnionSienceInfo state, _, List<ServerUnionSienceInfo> states, int rank, int main])
            (sienceId, serverSienceInofs, MyUnionLv, MainSienceId) = (state.SienceId, states, rank, main);
    }

    public override void OnShowing()
    {
        (left, right) = (skin.Need("BackImg/Left"), skin.Need("BackImg/Right"));
        plainButton = left.Need<Image>("MainSienceBtn").Sprite;
        // The level 1 record gives an icon already before the server's answer allows the rest to
        // be drawn.
        left.Need<Image>("UnionSience/UnionSienceIcon").Sprite = UnionScienceInfo.GetLv1(sienceId)?.Icon;
        skin.Need<Button>("BackImg/BackBtn").Clicked += ClosePanel;
        left.Need<Button>("MainSienceBtn").Clicked += ToggleMain;
        right.Need<Button>("Research/ResearchBtn").Clicked += () => GameMgr.Ask("CSLogic_UpUnionScience", sienceId);
        BindDonations();
        Listen("SCLogic_DonateCountBack", OnDonateCount);
        Listen("SCLogic_UpUnionScienceBack", OnResearchStarted);
        Listen("SCLogic_SetMainScienceBack", OnMainScience);
        RequestDonateCount();
    }

    public void CloseUnionPanel() => ClosePanel();

    // ---- what the server says ----

    static void RequestDonateCount() => GameMgr.Ask("CSLogic_GetDonateCount");

    void OnDonateCount(ProtocolBytes message)
    {
        ReMainDonteCount = message.GetInt();
        // Reads one long for each entry of CostItems, which makes the length and order of that
        // array part of the message format.
        wealth = [.. CostItems.Select(_ => message.GetLong())];
        ShowCount();
        ShowContent();
    }

    public void TreeChanged(int mainScience)
    {
        // Only the main science is handed over, as the states are read from the list that Init
        // received.
        MainSienceId = mainScience;
        ShowContent();
    }

    void OnResearchStarted(ProtocolBytes message)
    {
        int id = message.GetInt();
        long seconds = message.GetLong();
        if (StateOf(id) is not { } state)
            return;
        // The setter turns the seconds into an end time, so the remaining time runs down by
        // itself.
        state.ReMainTime = seconds;
        ShowContent();
        UnionSiencePanel.Instance?.CheckLvUp();
    }

    // ---- the main science ----

    void ToggleMain() => GameMgr.Ask("CSLogic_SetUnionInfo", UnionSetting.MainScience, sienceId == MainSienceId ? 0 : sienceId);

    void OnMainScience(ProtocolBytes message)
    {
        MainSienceId = message.GetInt();
        UnionSiencePanel.Instance?.SetMainScience(MainSienceId);
        ShowMainButton();
    }

    void ShowMainButton()
    {
        var (button, isMain) = (left.Need("MainSienceBtn"), sienceId == MainSienceId);
        button.Active = MyUnionLv >= UnionRights.ChooseScience;
        button.Need<Image>("").Sprite = isMain ? "UnionPanel/SiencePanel/HighLightSience" : plainButton;
        button.Need<Text>("Text").Content = isMain ? "{取消集中}" : "{设置集中}";
    }

    // ---- the science ----

    public void ShowContent()
    {
        // A countdown left running would go on writing to its hidden view and close the panel at
        // its end, even with another science on show.
        StopRoutine(nameof(TimeTickItor));
        Array.ForEach(Views, view => right.Need(view).Active = false);
        // At level 0 there is no record for the present level, so the next one supplies name and
        // icon. A science with neither leaves the views hidden.
        if (wealth is null || sinfo is not { } state || (state.GetUSI() ?? info) is not { } current)
            return;
        // Gives up the lag of the bar: marks still in flight then find it up to date and change
        // nothing.
        shownExp = state.SienceExp;
        ShowMainButton();
        ShowScience(state, current);
        ShowEffect(state, current);
        // The order decides: running research comes before full points, and full points before
        // missing sciences, which therefore hold back only donations. A required science that
        // isn't in the list counts as missing, because comparing null with a level is false.
        if (info is not { } next)
            ShowMaxContent();
        else if (state.ReMainTime != 0)
            ShowDoResearch(state, next);
        else if (state.SienceExp >= next.NeedPoints)
            ShowFillDonate(next);
        else if (next.LvToNowNeedScience.FindAll(need => !(StateOf(need.id)?.SienceLv >= need.lv)) is [_, ..] missing)
            ShowNoAbleCondition(missing.Select(need => UnionScienceInfo.Get(need.id, need.lv)).OfType<UnionScienceInfo>());
        else
            ShowDonateContent(next);
    }

    void ShowScience(ServerUnionSienceInfo state, UnionScienceInfo science)
    {
        skin.Need<Text>("BackImg/FunTitle").Content = left.Need<Text>("Name").Content = science.ScienceName;
        left.Need<Image>("UnionSience/UnionSienceIcon").Sprite = science.Icon;
        left.Need<Text>("Describ/DescribText").Content = science.Describ;
        var meter = left.Need("LvProgress/BackGround");
        TechPanel.ShowLevel(meter.Need<Image>("LvHandle"), meter.Need<Text>("LvProgressText"), state.SienceLv, science.GetMaxCount());
    }

    void ShowEffect(ServerUnionSienceInfo state, UnionScienceInfo science)
    {
        // At level 0 the effect is 0, so the increase shown is the whole effect of level 1.
        float now = state.GetUSI()?.FunNum ?? 0;
        right.Need<Text>("Lv/NowLvText").Content = $"{{等级}}{state.SienceLv}";
        right.Need<Text>("Fun/FunNameText").Content = (info ?? science).FunName;
        right.Need<Text>("Fun/NowFunText").Content = Effect(now);
        right.Need("Lv/UPLvText").Active = right.Need("Lv/Div").Active = right.Need("Fun/UpFunText").Active = info is not null;
        if (info is not { } next)
            return;
        right.Need<Text>("Lv/UPLvText").Content = $"{{等级}}{next.Lv}";
        // Shows what the level adds, not the new total: from 0.06 to 0.08 reads "+2.0%".
        right.Need<Text>("Fun/UpFunText").Content = Effect(next.FunNum - now);
    }

    /// <summary>
    /// Three sciences have a plain number, one of them in seconds; for others the value is a
    /// fraction, and 0.05 reads "+5.0%". The invariant culture keeps the decimal point the same
    /// everywhere.
    /// </summary>
    string Effect(float value) => sienceId switch
    {
        UnionRules.HelpSecondsScience => string.Create(CultureInfo.InvariantCulture, $"+{value}{{秒}}"),
        UnionRules.HelpsScience or UnionRules.PlacesScience => string.Create(CultureInfo.InvariantCulture, $"+{value}"),
        _ => string.Create(CultureInfo.InvariantCulture, $"+{100 * value:0.0}%"),
    };

    // ---- what it waits for ----

    void ShowNoAbleCondition(IEnumerable<UnionScienceInfo> records)
    {
        right.Need("GotoSeince").Active = true;
        ListPane.Refill(right.Need("GotoSeince/ConditionList/ConditionListContent/ConditionItem"), records, (row, needed) =>
        {
            row.Need<Image>("Mask/SeinceIcon").Sprite = needed.Icon;
            row.Need<Text>("GotoNoticeText").Content = $"{{等级}}{needed.Lv}\n{needed.ScienceName}";
            row.Need<Button>("GotoBtn").Clicked += () =>
            {
                // The panel stays open and turns to the required science, which may in turn show
                // conditions of its own.
                sienceId = needed.Id;
                ShowContent();
            };
        });
    }

    void ShowFillDonate(UnionScienceInfo next)
    {
        // Ranks that can't start the research get the donation view, where full points show the
        // notice instead of the buttons.
        if (MyUnionLv < UnionRights.Research)
        {
            ShowDonateContent(next);
            return;
        }
        right.Need("Research").Active = true;
        // Must keep the order of CostItems and wealth, because one index serves all three.
        int[] costs = [next.NeedFoodCount, next.NeedWoodCount, next.NeedStoneCount, next.NeedIronCount, next.NeedUnionIntegral];
        foreach (var (at, cost) in costs.Index())
        {
            var item = right.Need($"Research/ResearchBgImg/NeedSourceListContent/{CostItems[at]}");
            item.Active = cost > 0;
            // A cost above the union's stock is shown in red. wealth can't be null here, since
            // ShowContent returns before this while it is.
            item.Need<Text>("CountText").Content = wealth![at] < cost ? $"<color=#FF2929FF>{Function.ConverToW(cost, beside: wealth[at])}</color>" : Function.ConverToW(cost);
        }
        right.Need<Text>("Research/ResearchBtn/TimeTickText").Content = Function.Instance.GetTimeTick(next.NeedTime);
    }

    void ShowMaxContent() => right.Need("NoticeText").Active = true;
    /// <summary>
    /// Run under a name so that ShowContent can stop it.
    /// </summary>
    void ShowDoResearch(ServerUnionSienceInfo state, UnionScienceInfo next) => Run(TimeTickItor(state, next.NeedTime), nameof(TimeTickItor));

    IEnumerator<Wait> TimeTickItor(ServerUnionSienceInfo state, int needTime)
    {
        var view = right.Need("ResearchIng");
        view.Active = true;
        yield return Wait.For(Countdown.Until(state.End, seconds =>
        {
            // The bar fills as time passes: with 600 seconds needed and 150 left, it shows the
            // share of 450 in 600.
            view.Need<Image>("ResearchIngBgImg/TimeProgress/TimeTickHandle").Fill = Function.Share(needTime - seconds, needTime);
            view.Need<Text>("ResearchIngBgImg/TimeTickText").Content = "{剩余时间}:" + Function.Instance.GetTimeTick(seconds);
        }));
        // Reached only when the countdown runs out, since ShowContent stops this routine before it
        // draws anything else.
        ClosePanel();
    }
}
