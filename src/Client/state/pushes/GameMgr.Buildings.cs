/*
 * Keeps the player's lists of buildings and decorations in step with the server, and tells the
 * open screens after each change. A building is a record of its own, found by its id; a decoration
 * has one record for its type, which holds the bought count and all positions. Changes of a
 * building's level go through TellBuilding, which compares the old level with the new one to
 * choose what else must follow. A decoration that has gained a position leads on to PlaceNext.
 */
namespace Marrowgate.Client;

// Buildings and decorations.
public sealed partial class GameMgr
{
    Push[] BuildingPushes =>
    [
        new("SCLogic_GetNewBuild", OnGetNewBuild),
        new("SCLogic_UpdateBuild", OnUpdateBuild),
        new("SCLogic_UpdateBuildPos", OnUpdateBuildPos),
        new("SCLogic_GetNewDecBuild", OnGetNewDecBuild),
        new("SCLogic_UpdateDecBuild", OnUpdateDecBuild),
    ];

    /// <summary>
    /// Null for an unknown id. The update handlers then return and leave the rest of the message
    /// unread.
    /// </summary>
    static Build? FindBuild(int id) => Me.BuildList.Find(build => build.BulidId == id);
    static DecBuild? FindDecoration(int type) => Me.DecBuildList.Find(decoration => decoration.DecType == type);

    void OnGetNewBuild(ProtocolBytes proto)
    {
        // The members are read in the order they are written here, which is the order of the
        // message.
        var build = new Build
        {
            BulidId = proto.GetInt(), BulidType = (BuildTypeEnum)proto.GetInt(), BulidLv = proto.GetInt(), UpReMainTime = proto.GetLong(),
            CanHelp = proto.GetInt(), Post = ReadCell(proto), AllTime = proto.GetInt(),
        };
        Me.BuildList.Add(build);
        Tell<CityPanel>(city => city.AddNewBuild(build));
        Tell<MainPanel>(main => main.ShowBuildListCout());
    }

    void OnUpdateBuild(ProtocolBytes proto)
    {
        if (FindBuild(proto.GetInt()) is not { } build)
            return;
        // Kept before the record is overwritten, since TellBuilding needs both levels.
        int old = build.BulidLv;
        build.BulidLv = proto.GetInt();
        build.UpReMainTime = proto.GetLong();
        build.CanHelp = proto.GetInt();
        build.AllTime = proto.GetInt();
        TellBuilding(build, old);
    }

    /// <summary>
    /// Expects the record to hold the new level already. From 0 to 1 the bonuses are told and the
    /// building's function opens; from 4 to 5 only the city hall opens more; from 5 to 4 just the
    /// bonuses are told; with an equal level the screens are merely refreshed.
    /// </summary>
    void TellBuilding(Build build, int oldLevel)
    {
        bool rose = oldLevel < build.BulidLv;
        Tell<CityPanel>(city => city.UpdateBuildTimeInfo(build, rose));
        Tell<CityUpLvPanel>(upgrade => upgrade.ShowDesInfo());
        Tell<CityUpLvPanel>(upgrade => upgrade.ShowPageStateInfo());
        Tell<AddSpeedPanel>(speed => speed.UpdateInfo());
        Tell<CityPanel>(city => city.IsNeedHighlight());
        Tell<MainPanel>(main => main.ShowBuildListCout());
        if (build.BulidLv != oldLevel)
            TellBonuses();
        if (!rose)
            return;
        if (build.BulidType == BuildTypeEnum.ShiZhengTing)
        {
            Tell<MainPanel>(main => main.BulidBtn.Need("RedTip").Active = Function.Instance.HasNewBuildNeed());
            SZTLvUpOpenFunction();
        }
        if (build.BulidLv == 1)
            NewBuildOpenFunction((int)build.BulidType);
    }

    void OnUpdateBuildPos(ProtocolBytes proto)
    {
        if (FindBuild(proto.GetInt()) is not { } build)
            return;
        build.Post = ReadCell(proto);
        Tell<CityPanel>(city => city.UpodateBuildPosInfo(build));
    }

    void OnGetNewDecBuild(ProtocolBytes proto)
    {
        int type = proto.GetInt();
        var dec = FindDecoration(type);
        // The first purchase of a type creates its record; later ones raise the count in the same
        // record.
        if (dec is null)
            Me.DecBuildList.Add(dec = new() { DecType = type });
        dec.BuyCount = proto.GetInt();
        // Each position is two ints, so an entry takes 8 bytes.
        dec.POSList = proto.GetList(8, ReadCell);
        Tell<CityBuildPanel>(menu => menu.UpdateDecInfo(dec));
        MusicMgr.Instance.PlayOneShot("selectprop", 1);
    }

    void OnUpdateDecBuild(ProtocolBytes proto)
    {
        int type = proto.GetInt();
        if (FindDecoration(type) is not { } dec)
            return;
        // The list is replaced as a whole below, so its old length must be taken first. Only a
        // longer list means that one was put down; a move or a removal doesn't lead to PlaceNext.
        int before = dec.POSList.Count;
        dec.POSList = proto.GetList(8, ReadCell);
        Tell<CityBuildPanel>(menu => menu.UpdateDecInfo(dec));
        if (!IsOpen<CityPanel>())
            return;
        Tell<CityPanel>(city => city.AddNewBuild(dec));
        if (before < dec.POSList.Count)
            PlaceNext(dec);
    }

    /// <summary>Who has just put one down goes on with the next, or with buying more, unless they have opened something else meanwhile.</summary>
    static void PlaceNext(DecBuild dec)
    {
        if (PanelMgr.instance.HasWindow || Function.Instance.GetBulidInfo(dec.DecType) is not { } info)
            return;
        // With 3 bought and 2 placed, the third is offered for placing. With 3 of 3 placed and a
        // maximum of 5, the build menu opens at this type. With 5 of 5 nothing happens.
        if (dec.POSList.Count < dec.BuyCount)
            Tell<CityPanel>(city => city.InitBuild(info));
        else if (dec.BuyCount < Function.Instance.MaxBuildCount(dec.DecType))
            Open<CityBuildPanel>(info.type);
    }
}
