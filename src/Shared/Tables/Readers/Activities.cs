/*
 * Turns rows of the activity tables into activities, shop entries and rank rewards. Each mission
 * reader builds one mission and a candidate activity from its row, and AddActivity gives back the
 * one already listed under that id or lists the candidate. Rows of one activity therefore need not
 * be adjacent, but the first one read supplies its description. Routine activities hold their
 * missions directly, grouped ones hold them by day and type.
 */
namespace Marrowgate.Shared;

public sealed partial class Tables
{
    /// <summary>
    /// TierOf turns the place into the text that rankNum is compared with; a place without a tier
    /// gets an empty list.
    /// </summary>
    public List<Prop> RankRewards(int ranking, int place) =>
        activityRanks.Find(tier => tier.id == ranking && tier.rankNum == ActivityRank.TierOf(place))?.props ?? [];

    /// <summary>Each row is one mission; the first row of an activity describes the activity itself.</summary>
    void ReadRoutineActivity(TableRow row)
    {
        // Parsed before the activity is listed, so a malformed reward cell throws without leaving
        // an activity that has no mission.
        var mission = Mission(row, 10);
        var activity = AddActivity(new ActivityInfo
        {
            id = row.StrictInt(0),
            type = 0,
            shopId = row.StrictInt(5),
            rankID = row.StrictInt(6),
            name = row.Text(7),
            icon = row.Text(8),
            des = row.Text(9),
        });
        activity.naMission.Add(mission);
    }

    /// <summary>
    /// Here the shop is in cell 3, the group in 4 to 6, the mission in 7 to 12, and icon,
    /// description and name in 13 to 15.
    /// </summary>
    void ReadFestivalActivity(TableRow row) => ReadGroupedActivity(row, type: 1, id: 2, group: 4);
    void ReadOpenServiceActivities(TableRow row) => ReadGroupedActivity(row, type: 2, id: 0, group: 3);

    /// <summary>Behind the id stands the shop; behind the group its mission, and then what describes the activity.</summary>
    void ReadGroupedActivity(TableRow row, int type, int id, int group)
    {
        var mission = Mission(row, group + 3);
        var activity = new ActivityInfo
        {
            id = row.StrictInt(id),
            type = type,
            shopId = row.StrictInt(id + 1),
            icon = row.Text(group + 9),
            des = row.Text(group + 10),
            name = row.Text(group + 11),
        };
        AddToGroup(AddActivity(activity), DayGroup(row, group), mission);
    }

    void ReadActivityStore(TableRow row) => activityStores.Add(new ActivityStore
    {
        id = row.StrictInt(0),
        name = row.Text(1),
        exProp = new Prop(row.StrictInt(2), 1),
        Limit = row.Int(3),
        needProp = ListCell.Props(row.Text(4)),
    });

    void ReadActivityRank(TableRow row) => activityRanks.Add(new ActivityRank
    {
        id = row.StrictInt(0),
        rankNum = row.Text(3),
        props = PropsIfSeveral(row.Text(4)),
    });

    /// <summary>The activity with this id that is in the list already, whatever its type, or the new one.</summary>
    ActivityInfo AddActivity(ActivityInfo activity)
    {
        var known = activityInfoList.Find(other => other.id == activity.id);
        if (known != null)
            return known;
        activityInfoList.Add(activity);
        return activity;
    }

    static void AddToGroup(ActivityInfo activity, FAType group, MissionInfo mission)
    {
        // Day and type alone identify a group, so the name comes from the first row of the group
        // and later names are dropped.
        var known = activity.faMission.Find(other => other.dayNum == group.dayNum && other.type == group.type);
        if (known == null)
            activity.faMission.Add(group);
        (known ?? group).missions.Add(mission);
    }

    static FAType DayGroup(TableRow row, int cell) =>
        new() { dayNum = row.StrictInt(cell), type = row.StrictInt(cell + 1), Name = row.Text(cell + 2) };

    /// <summary>
    /// Takes six cells in a row, beginning at the given one; callers count on that width when they
    /// place the cells behind it.
    /// </summary>
    static MissionInfo Mission(TableRow row, int cell) => new()
    {
        id = row.StrictInt(cell),
        name = row.Text(cell + 1),
        conditionType = row.StrictInt(cell + 2),
        conditionNum = row.StrictInt(cell + 3),
        conditionCount = row.StrictInt(cell + 4),
        rewards = PropsIfSeveral(row.Text(cell + 5)),
    };
}
