namespace Marrowgate.Client;

// Answers to "is it done?": the seconds that the server still counts, normally none.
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
        if (FindBuild(proto.GetInt()) is { } build)
            build.UpReMainTime = proto.GetLong();
    }

    void OnStudyScienceIsOkBack(ProtocolBytes proto)
    {
        int number = proto.GetInt();
        if (Me.ScienceList.Find(s => s.Num == number) is { } science)
            science.UpReMainTime = proto.GetLong();
    }

    void OnRecruitSoldierIsOkBack(ProtocolBytes proto)
    {
        int type = proto.GetInt();
        if (Me.StoreSoldierList.Find(s => s.SoldierT == type && s.IsInBarracks()) is { } soldiers)
            soldiers.ReMainTime = proto.GetLong();
    }

    void OnCureSoldierIsOkBack(ProtocolBytes proto)
    {
        long left = proto.GetLong();
        foreach (var soldiers in Me.StoreSoldierList)
            if (soldiers.IsHealing())
                soldiers.ReMainTime = left;
    }
}
