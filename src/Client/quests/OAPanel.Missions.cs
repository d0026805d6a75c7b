/*
 * Fills the right side with the missions of the chosen event and settles claimed rewards there.
 * GetActivityDetailBack writes the told progress into the mission objects, then lists them
 * directly for type 0 or goes through day and kind: ShowDays, ShowFAObjWithDayAndType,
 * ShowMissionWithType, ShowMissions. daySelect and typeSelect hold the chosen tabs, so the same
 * event told again keeps them. Answers are matched with leftSelect, as the player may have moved
 * on while they were under way.
 */
using static Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

// An event's missions: one list, or groups by day and kind.
public sealed partial class OAPanel
{
    Node DayTabs => faTrans.Need("Days");
    Node TypeTabs => faTrans.Need("Types");
    Node? daySelect, typeSelect;

    static bool HasReward(FAType group) => group.missions.Exists(mission => mission.state == Ready);

    void GetActivityDetailBack(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        string time = proto.GetString();
        long countTime = proto.GetLong();
        if (InfoOf(id) is not { } info)
            return;
        // Read before the check below, so that even an answer that comes too late to be shown
        // updates the missions.
        var named = ReadMissions(proto, info);
        if (leftSelect?.Name != $"{id}")        // the player has turned to something else
            return;
        bool isAgain = IsAgain($"{id}");
        ShowTabs(info.type != 0);
        refreshTime.Node.Active = countTime > 0;
        // Runs under its own name, by which a tap on a left row stops it.
        Run(CountDown(countTime), nameof(CountDown));
        title.Content = info.name;
        ReSetStatus(info, time);
        // Type 0 lists only the missions named in the answer; the other types list whole groups,
        // named or not.
        if (info.type == 0)
        {
            ClearRight(isAgain);
            ShowMissions(id, named);
        }
        else
            ShowDays(info, info.faMission.Where(group => group.missions.Exists(named.Contains)).Select(group => group.dayNum).DefaultIfEmpty().Max(), isAgain);
    }

    static List<MissionInfo> ReadMissions(ProtocolBytes proto, ActivityInfo info)
    {
        var named = new List<MissionInfo>();
        // Ids that the event doesn't know are skipped, so the result can be shorter than what was
        // sent.
        foreach (var (id, progress, state) in proto.GetList(12, p => (p.GetInt(), p.GetInt(), p.GetInt())))
        {
            if (info.MissionOf(id) is not { } mission)
                continue;
            (mission.finish, mission.state) = (progress, state);
            named.Add(mission);
        }
        return named;
    }

    IEnumerator<Wait> CountDown(long seconds) => Countdown.From(seconds, left => refreshTime.Content = "{重置时间} " + Function.Instance.RetTime_Val(left));

    // ---- days and kinds ----

    void ShowDays(ActivityInfo info, int lastOpenDay, bool isAgain)
    {
        // isAgain means that the right side last showed this same event, so daySelect was set by
        // it and can't be null here.
        ShowFAObjWithDayAndType(isAgain ? daySelect! : DayTabs.Children[0], info.id, info.faMission, isAgain);
        foreach (var tab in DayTabs.Children)
        {
            int day = int.Parse(tab.Name);
            // lastOpenDay is the highest day with a mission named in the answer, or 0 if there is
            // none. With 3, days 1 to 3 are open and day 4 is locked, even if nothing of day 2 was
            // named.
            bool locked = day > lastOpenDay;
            tab.Need("Lock").Active = locked;
            tab.Need("RedTip").Active = !locked && info.faMission.Exists(group => group.dayNum == day && HasReward(group));
            tab.Need<Button>("").Only(locked ? () => GameMgr.Instance.XFTip("{未解锁}") : () => ShowFAObjWithDayAndType(tab, info.id, info.faMission));
        }
    }

    void ShowFAObjWithDayAndType(Node dayTab, int id, List<FAType> list, bool isAgain = false)
    {
        Choose(daySelect = dayTab);
        var groups = list.FindAll(group => $"{group.dayNum}" == dayTab.Name);
        // A tap on a day comes with isAgain false, and so starts at the first kind and at the top
        // of the list.
        ShowMissionWithType(isAgain ? typeSelect! : TypeTabs.Children[0], groups, id, isAgain);
        foreach (var tab in TypeTabs.Children)
        {
            var group = GroupOf(tab, groups);
            tab.Need<Text>("Face/Text").Content = group.Name;
            tab.Need("RedTip").Active = HasReward(group);
            tab.Need<Button>("").Only(() => ShowMissionWithType(tab, groups, id));
        }
    }

    /// <summary>
    /// A day may lack a kind. The empty group then lets its tab be drawn like the others, without
    /// mark or rows.
    /// </summary>
    static FAType GroupOf(Node typeTab, List<FAType> groups) => groups.Find(group => $"{group.type}" == typeTab.Name) ?? new();

    void ShowMissionWithType(Node typeTab, List<FAType> list, int id, bool isAgain = false)
    {
        Choose(typeSelect = typeTab);
        ClearRight(isAgain);
        ShowMissions(id, GroupOf(typeTab, list).missions);
    }

    // ---- rows ----

    void ShowMissions(int id, List<MissionInfo> missions)
    {
        // Ready missions are moved to the top one after another, so they end up in reverse: with 3
        // and 5 ready, 5 stands above 3.
        foreach (var mission in missions.OrderBy(mission => (mission.state, mission.id)))
        {
            var row = PropTrans.Need("msObj").Row($"{mission.id}");
            row.Need<Text>("Title").Content = mission.name;
            // The doubled braces come out as single ones, as in the plain strings elsewhere.
            row.Need<Text>("Bar/Progress").Content = $"{{进度}}：{mission.finish:N0}/{mission.conditionCount:N0}";
            row.Need<Image>("Bar/Fill").Fill = Function.Share(mission.finish, mission.conditionCount);
            ShowGoods(row.Need("Goods/Content"), mission.rewards);
            ShowDone(row, mission.state == Claimed);
            // A claimed mission passes this test too; ShowDone has just switched its button off.
            ShowButton(row, "{领取}", mission.state != UnderWay, () => GetActivityReward(id, mission.id));
            if (mission.state == Ready)
                row.Index = 0;
        }
    }

    void GetActivityRewardBack(ProtocolBytes proto)
    {
        int id = proto.GetInt();
        int missionId = proto.GetInt();
        if (InfoOf(id) is not { } info || info.MissionOf(missionId) is not { } mission)
            return;
        // Set before the check of the left row, so that the claim is remembered when the player
        // comes back to this event.
        mission.state = Claimed;
        if (leftSelect?.Name != $"{id}")
            return;
        if (info.faMission.Find(group => group.missions.Contains(mission)) is { } own && !HasReward(own))
            DropMarks(info, own);
        // The row is missing when another day or kind is on show.
        if (PropTrans.Find($"{missionId}") is { } row)
            ShowDone(row, true);
    }

    /// <summary>The player may have turned to another day before the answer came.</summary>
    void DropMarks(ActivityInfo info, FAType emptied)
    {
        // The kind tabs stand for the chosen day only; on another day the same tab belongs to a
        // different group.
        if (daySelect?.Name == $"{emptied.dayNum}")
            TypeTabs.Find($"{emptied.type}/RedTip")?.Active = false;
        // Another kind may still have a reward: if day 2 has kinds 1 and 2 and only kind 1 is
        // emptied, the day keeps its mark.
        DayTabs.Find($"{emptied.dayNum}/RedTip")?.Active = info.faMission.Exists(group => group.dayNum == emptied.dayNum && HasReward(group));
    }
}
