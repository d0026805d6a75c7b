/*
 * Overwrites the remaining time of a building, a science or soldiers with the server's count and
 * tells the screens. No level or number of soldiers changes here, even when nothing is left to
 * count. A building or science that isn't known ends its handler at once.
 */
namespace Marrowgate.Client;

// Answers to "is it done?": the seconds that the server still counts. Normally it counts none, and the change comes by itself; else the work goes on.
public sealed partial class GameMgr
{
    Push[] TimerPushes =>
    [
        new("SCLogic_BuildIsOkBack", OnBuildIsOkBack),
        new("SCLogic_StudyScienceIsOkBack", OnStudyScienceIsOkBack),
        new("SCLogic_RecruitSoldierIsOkBack", OnRecruitSoldierIsOkBack),
        new("SCLogic_CureSoldierIsOkBack", OnCureSoldierIsOkBack),
    ];

    void OnBuildIsOkBack(ProtocolBytes proto)
    {
        if (FindBuild(proto.GetInt()) is not { } build)
            return;
        // An overdue count of -3 becomes 0, so the test for 0 below covers it.
        build.UpReMainTime = Math.Max(0, proto.GetLong());
        Tell<MainPanel>(main => main.ShowBuildListCout());
        if (build.UpReMainTime == 0)
            return;
        Tell<CityPanel>(city => city.UpdateBuildTimeInfo(build, UpLv: false));
        Tell<CityUpLvPanel>(upgrade => upgrade.ShowPageStateInfo());
    }

    void OnStudyScienceIsOkBack(ProtocolBytes proto)
    {
        if (FindScience(proto.GetInt()) is not { } science)
            return;
        long left = proto.GetLong();
        science.UpReMainTime = left;
        Tell<MainPanel>(main => main.ShowBuildListCout());
        if (left <= 0)
            return;
        Tell<CityPanel>(city => city.GoOn(CityPanel.Research, left));
        // The current level stands in as the old one: listeners hear of the new time, but no
        // bonuses are told.
        TellScience(science, science.Lv);
    }

    void OnRecruitSoldierIsOkBack(ProtocolBytes proto)
    {
        int type = proto.GetInt();
        long left = proto.GetLong();
        // Other records of the same type may have another state; the time belongs to those in the
        // barracks. The city hears of it even when there are none.
        if (Me.StoreSoldierList.Find(s => s.SoldierT == type && s.IsInBarracks()) is { } soldiers)
            soldiers.ReMainTime = left;
        Tell<CityPanel>(city => city.GoOn(type, left));
        if (left > 0)
            Tell<TrainPanel>(barracks => barracks.UpdateTime());
    }

    void OnCureSoldierIsOkBack(ProtocolBytes proto)
    {
        long left = proto.GetLong();
        // Healing has one common time: with 120 left, each healing record gets 120.
        foreach (var soldiers in Me.StoreSoldierList)
            if (soldiers.IsHealing())
                soldiers.ReMainTime = left;
        Tell<CityPanel>(city => city.GoOn(CityPanel.Healing, left));
    }
}
