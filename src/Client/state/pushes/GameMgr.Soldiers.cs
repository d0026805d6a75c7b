/*
 * Keeps the player's stored soldiers, books of skill and sciences in step with the server. The
 * handlers change the lists of Me first and tell the screens afterwards, so that these draw the
 * new state. Soldiers come and go as amounts to add or subtract, whereas updates of books and
 * sciences bring values that replace the old ones. Changes of a science go out through
 * TellScience, which the timer answers use as well.
 */
namespace Marrowgate.Client;

// Soldiers in the barracks, books of skill, sciences.
public sealed partial class GameMgr
{
    Push[] SoldierPushes =>
    [
        new("SCLogic_GetStoreSoldier", OnGetStoreSoldier),
        new("SCLogic_CostStoreSoldier", OnCostStoreSoldier),
        new("SCLogic_UpdateStoreSoldier", OnUpdateStoreSoldier),
        new("SCLogic_GetNewStoreSkill", OnGetNewStoreSkill),
        new("SCLogic_UpdateStoreSkill", OnUpdateStoreSkill),
        new("SCLogic_GetNewScience", OnGetNewScience),
        new("SCLogic_UpdateScience", OnUpdateScience),
    ];

    /// <summary>
    /// Initializers run in the order they are written, so this order is that of the message: type,
    /// level, state, count. ReMainTime isn't among them; it comes with OnUpdateStoreSoldier or a
    /// timer answer.
    /// </summary>
    static StoreSoldier ReadStoreSoldier(ProtocolBytes p) => new()
    {
        SoldierT = p.GetInt(), SoldierLv = p.GetInt(), SoldierState = p.GetInt(), SoldierCount = p.GetInt(),
    };

    /// <summary>There is one record for each type, level and state.</summary>
    static StoreSoldier? FindSoldiers(int type, int level, int state) => Me.StoreSoldierList.Find(Are(type, level, state));
    static Predicate<StoreSoldier> Are(int type, int level, int state) => s => s.SoldierT == type && s.SoldierLv == level && s.SoldierState == state;

    /// <summary>
    /// The counts are gains: 50 known and 20 gained make 70. The search runs anew for each entry,
    /// so a second entry of the same kind in one message joins the first. An entry takes 16 bytes,
    /// four ints.
    /// </summary>
    void OnGetStoreSoldier(ProtocolBytes proto)
    {
        foreach (var gained in proto.GetList(16, ReadStoreSoldier))
        {
            if (FindSoldiers(gained.SoldierT, gained.SoldierLv, gained.SoldierState) is { } known)
                known.SoldierCount += gained.SoldierCount;
            else
                Me.StoreSoldierList.Add(gained);
        }
        Tell<AddSpeedPanel>(speed => speed.UpdateInfo());
        Tell<CityPanel>(city => city.IsNeedHighlight());
        Tell<MainPanel>(main => main.ShowBuildListCout());
    }

    /// <summary>
    /// The counts are losses. A record that falls to zero or below leaves the list, and its
    /// remaining time goes with it; soldiers that aren't known are skipped.
    /// </summary>
    void OnCostStoreSoldier(ProtocolBytes proto)
    {
        foreach (var spent in proto.GetList(16, ReadStoreSoldier))
        {
            if (FindSoldiers(spent.SoldierT, spent.SoldierLv, spent.SoldierState) is not { } known)
                continue;
            known.SoldierCount -= spent.SoldierCount;
            if (known.SoldierCount <= 0)
                Me.StoreSoldierList.Remove(known);
        }
        Tell<AddSpeedPanel>(speed => speed.UpdateInfo());
        Tell<CityPanel>(city => city.IsNeedHighlight());        // the batch that has just been trained may go after its soldiers have come
        Tell<MainPanel>(main => main.ShowBuildListCout());
    }

    void OnUpdateStoreSoldier(ProtocolBytes proto)
    {
        // An entry has three ints and a long, 20 bytes.
        for (int n = proto.GetCount(20); n > 0; n--)
        {
            // Arguments are evaluated from left to right, which gives type, level and state. The
            // long after them must be read even when no record matches, or the next entry would
            // begin in the middle of this one.
            var known = FindSoldiers(proto.GetInt(), proto.GetInt(), proto.GetInt());
            long left = proto.GetLong();
            if (known is not null)
                known.ReMainTime = left;
        }
        Tell<TrainPanel>(barracks => barracks.UpdateTime());
        Tell<AddSpeedPanel>(speed => speed.UpdateInfo());
        Tell<MainPanel>(main => main.ShowBuildListCout());
    }

    // ---- books of skill ----

    static StoreSkill ReadStoreSkill(ProtocolBytes p) => new()
    {
        ST = p.GetInt(), SNum = p.GetInt(), ResearchPro = p.GetInt(), UseCount = p.GetInt(), MaxUseCount = p.GetInt(),
    };

    void OnGetNewStoreSkill(ProtocolBytes proto) => Me.StoreSkillList.Add(ReadStoreSkill(proto));

    /// <summary>
    /// Only progress and uses are replaced; MaxUseCount stays as OnGetNewStoreSkill read it. For an
    /// unknown book the rest of the message is left unread, but the panel is told all the same.
    /// </summary>
    void OnUpdateStoreSkill(ProtocolBytes proto)
    {
        int type = proto.GetInt();
        int number = proto.GetInt();
        if (Function.Instance.GetStoreSkill(type, number) is { } skill)
        {
            skill.ResearchPro = proto.GetInt();
            skill.UseCount = proto.GetInt();
        }
        Tell<SkillPanel>(books => books.ChangSkillInfo(type, number));      // whoever asked may have closed before the reply
    }

    // ---- sciences ----

    static Science? FindScience(int number) => Me.ScienceList.Find(science => science.Num == number);

    void OnGetNewScience(ProtocolBytes proto)
    {
        var science = new Science { Num = proto.GetInt() };
        ReadScienceValues(science, proto);
        Me.ScienceList.Add(science);
        // With 0 as the old level, a science that arrives at level 1 or higher counts as raised,
        // and the bonuses are told.
        TellScience(science, oldLevel: 0);
        Tell<CityPanel>(city => city.IsNeedHighlight());
        Tell<MainPanel>(main => main.ShowBuildListCout());
    }

    void OnUpdateScience(ProtocolBytes proto)
    {
        if (FindScience(proto.GetInt()) is { } science)
        {
            // Must be taken before ReadScienceValues overwrites the level, or TellScience would
            // see no change.
            int old = science.Lv;
            ReadScienceValues(science, proto);
            TellScience(science, old);
        }
        Tell<AddSpeedPanel>(speed => speed.UpdateInfo());
        Tell<CityPanel>(city => city.IsNeedHighlight());
        Tell<MainPanel>(main => main.ShowBuildListCout());
    }

    /// <summary>
    /// The part that both science messages share behind the number, in the order of the message.
    /// The callers read the number first, to create or to find the science.
    /// </summary>
    static void ReadScienceValues(Science science, ProtocolBytes p)
    {
        science.Lv = p.GetInt();
        science.UpReMainTime = p.GetLong();
        science.CanHelp = p.GetInt();
        science.AllTime = p.GetInt();
    }

    /// <summary>
    /// The event goes out for a mere change of time, too; the bonuses are told only when the level
    /// differs, as from 3 to 4.
    /// </summary>
    static void TellScience(Science science, int oldLevel)
    {
        Log.Guard("TechChangeInfo", () => Event_Manage.Instance.DispatchListener("TechChangeInfo", [science]));
        if (science.Lv != oldLevel)
            TellBonuses();
    }
}
