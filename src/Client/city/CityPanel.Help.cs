namespace Marrowgate.Client;

// Buttons over buildings that ask the union for help, and the one that gives it.
public sealed partial class CityPanel
{
    const string RequestHelpBtn = "RequestHelpBtn";

    // ---- giving ----

    void NewUnionHelpNeed(ProtocolBytes proto)
    {
        if (FirstObject(BuildTypeEnum.LianMengZhongXin) is { } centre)
            BinBtn(centre, RingType.Help);
    }

    static void SendUnionHelp(Node centre)
    {
        GameMgr.Ask("CSLogic_UnionHelp");
        centre.Find("HelpBtn")?.Destroy();
    }

    // ---- asking ----

    void OnCanHelpCure(ProtocolBytes proto) => HospitalHelpSet(proto.GetInt());

    /// <summary>1: the healing may ask for help. A button that stands for an upgrade stays either way.</summary>
    public void HospitalHelpSet(int Ret)
    {
        foreach (var hospital in All(BuildTypeEnum.YiYuan))
        {
            if (ObjectOf(hospital) is not { } obj)
                continue;
            if (Ret == 1)
                BinBtn(obj, RingType.AskForCureHelp, hospital);
            else if (!UpgradeMayAsk(hospital))
                obj.Find(RequestHelpBtn)?.Destroy();
        }
    }

    static bool UpgradeMayAsk(Build build) => build.UpReMainTime != 0 && build.CanHelp != 0;

    /// <summary>
    /// A tap on the button or on its building; true when it asked for help and is done with. For what is decided now: a hospital's
    /// button may have been made for a healing and stand for an upgrade since.
    /// </summary>
    bool OnClickBuildAndSendRequestHelp(Node obj, Build build)
    {
        if (obj.Find(RequestHelpBtn) is not { Active: true })
            return false;
        if (build.BulidType == BuildTypeEnum.YiYuan && !UpgradeMayAsk(build))
        {
            GameMgr.Ask("CSLogic_ApplyUnionHelp", (int)HelpKind.Healing, 0);
            HospitalHelpSet(0);
            return true;
        }
        GameMgr.Ask("CSLogic_ApplyUnionHelp", (int)HelpKind.Upgrade, build.BulidId);
        foreach (var part in ObjectsOf(build))      // four towers ask for one upgrade
            part.Find(RequestHelpBtn)?.Destroy();
        return true;
    }
}
