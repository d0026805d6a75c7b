/*
 * Applies server messages to the sites on the map: level, visibility, state mark, and a leader's
 * soldiers and waiting time. A list message runs through ReadEach with the same reader as its
 * single-entry message, then reports to TargetsArrived. Each entry finds its object through
 * BuildOf, which searches fieldsComp, so an entry whose object isn't there changes nothing. A
 * fortress or leader that can't be attacked any more is passed to GiveUpOn.
 */
namespace Marrowgate.Client;

// What the server says of resource points, fortresses and monster leaders. An entry is read whole before its object is looked for.
public sealed partial class NewFieldBuildPanel
{
    FieldBuildForComponent? BuildOf(int kind, int number) => fieldsComp.Find(build => build.buildItem.FBType == kind && build.buildItem.Num == number);

    /// <summary>
    /// The size must equal what the reader consumes per entry: five ints make 20 bytes, three make
    /// 12. A count of zero reads nothing.
    /// </summary>
    static void ReadEach(ProtocolBytes proto, int entryBytes, Action<ProtocolBytes> read)
    {
        for (int left = proto.GetCount(entryBytes); left > 0; left--)
            read(proto);
    }

    // ---- resource points ----

    void OnReciveSourcesInfoBack(ProtocolBytes proto)
    {
        ReadEach(proto, 20, ReadSource);
        TargetsArrived(SourceTargets);
    }

    void OnReciveOneSourceInfoBack(ProtocolBytes proto) => ReadSource(proto);

    void ReadSource(ProtocolBytes proto)
    {
        int number = proto.GetInt();
        int kind = proto.GetInt();
        int shown = proto.GetInt();
        int level = proto.GetInt();
        int state = proto.GetInt();
        if (BuildOf(kind, number) is not { } build)
            return;
        if (build.buildItem is SourceFieldBuildItem point)
        {
            var mark = build.Node.Need("StateImg");
            // Compared before the writes below, or old and new would always match. A point at
            // level 3 with its mark off that gets level 3 and state 1 is news.
            bool isNews = (point.SourceLv, mark.Active) != (level, state != 0);
            build.SetLevel(level);
            mark.Active = state != 0;
            if (NewSourceInfoPanel.instance is { } pane && pane.item == point)
                pane.OnNews(isNews);
        }
        build.Node.Active = shown != 0;
    }

    /// <summary>
    /// Here the kind comes before the number, the reverse of ReadSource.
    /// </summary>
    void OnReiciveAllSourceLv(ProtocolBytes proto) => ReadEach(proto, 12, entry =>
    {
        int kind = entry.GetInt();
        int number = entry.GetInt();
        int level = entry.GetInt();
        BuildOf(kind, number)?.SetLevel(level);
    });

    // ---- fortresses ----

    void OnReciveBarbarinsInfosBack(ProtocolBytes proto)
    {
        ReadEach(proto, 12, ReadFortress);
        TargetsArrived(FortressTargets);
    }

    void OnReciveOneBarbarinsInfoBack(ProtocolBytes proto) => ReadFortress(proto);

    void ReadFortress(ProtocolBytes proto)
    {
        int number = proto.GetInt();
        int shown = proto.GetInt();
        int level = proto.GetInt();
        if (BuildOf(FieldBuildItem.Fortress, number) is not { } build)
            return;
        build.SetLevel(level);
        build.Node.Active = shown != 0;
        if (shown == 0)
            GiveUpOn(build.buildItem);
    }

    // ---- monster leaders ----

    void OnReciveBossInfoBack(ProtocolBytes proto)
    {
        ReadEach(proto, 28, entry => ReadLeader(entry, longSeconds: true));
        TargetsArrived(LeaderTargets);
    }

    void OnReciveOneBossInfoBack(ProtocolBytes proto) => ReadLeader(proto, longSeconds: false);

    void ReadLeader(ProtocolBytes proto, bool longSeconds)
    {
        int number = proto.GetInt();
        int boss = proto.GetInt();
        int shown = proto.GetInt();
        int most = proto.GetInt();
        int soldiers = proto.GetInt();
        // In the list the seconds are a long, so an entry has 5 * 4 + 8 = 28 bytes; the single
        // message sends them as an int.
        long seconds = longSeconds ? proto.GetLong() : proto.GetInt();
        if (BuildOf(FieldBuildItem.Leader, number) is not { buildItem: RewardBoxFieldItem box } build)
            return;
        (box.MaxSoilderCount, box.SoilderCount, box.JnirCount, box.flushTime) = (most, soldiers, 0, seconds);
        build.SetBoss(boss);
        build.Node.Active = shown != 0;
        // A leader with seconds left stays on the map but is no target. Shown with 90 seconds, he
        // is given up and FlushTime gets 90; hidden with 90, he is only given up.
        if (shown == 0 || seconds > 0)
            GiveUpOn(box);
        if (shown != 0 && seconds > 0)
            build.FlushTime(seconds);
    }

    void OnReciveAllBossId(ProtocolBytes proto) => ReadEach(proto, 8, entry =>
    {
        int number = entry.GetInt();
        int boss = entry.GetInt();
        BuildOf(FieldBuildItem.Leader, number)?.SetBoss(boss);
    });
}
