/*
 * Shows sieges that really run on the server, and the panels for joining one, for its gate and for
 * editing its map. Besiege starts a siege at the first place of a kind; OnMap then opens the map
 * and runs the scene's action when the snapshot has come. Orders and skipped time go to the server
 * before the map opens, so that it opens on their outcome.
 */
namespace Marrowgate.Gallery;

/// <summary>A siege as the server runs it, and the screens around its map.</summary>
sealed class SiegeScenes : Scenes
{
    /// <summary>
    /// Needs the tables in Data.Instance, which are set only when a scene is prepared. That is why
    /// the list below passes kinds and not places.
    /// </summary>
    static int PlaceOf(LandFaceType kind) => Data.Instance.landFaces.First(place => place.faceType == kind).LandFaceId;
    static CityFightPanel Map => CityFightPanel.instance!;

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("siege-room-empty", () => OpenRoom(Server.Game.Sieges.Of(Player.Instance.UnionId).First().Place), rich: true),
        InGame("siege-room", () =>
        {
            int place = Besiege(LandFaceType.City);
            // The siege is begun and the lord withdrawn from it again before the room opens.
            Server.Game.Do(game => game.Sieges.At(place)!.Withdraw(Lord));
            OpenRoom(place);
        }, rich: true),
        InGame("siege-cover", () =>
        {
            PanelMgr.instance.OpenPanel<CityFightPanel>("", Besiege(LandFaceType.City));
            PanelMgr.instance.OpenPanel<FBLoadPanel>();
        }, 0.5f, rich: true),
        OnMap("siege-city", LandFaceType.City),
        OnMap("siege-large-city", LandFaceType.LargeCity),
        OnMap("siege-capital", LandFaceType.MainCity),
        OnMap("siege-checkpoint", LandFaceType.CheckPoint),
        OnMap("siege-gate-garrison", LandFaceType.LargeCity, OpenGate),
        OnMap("siege-gate-empty", LandFaceType.CheckPoint, OpenGate),
        OnMap("siege-held", LandFaceType.City, taken: true),
        OnMap("siege-gate-held", LandFaceType.City, OpenGate, taken: true),
        InGame("siege-battle", () =>
        {
            int place = Besiege(LandFaceType.MainCity);
            SendOneByOne(place);
            Settings.Set("IsSimpleModel", 0);       // whole formations look more like a battle
            PanelMgr.instance.OpenPanel<CityFightPanel>("", place);
            Settings.Delete("IsSimpleModel");
        }, 2, rich: true),
        InGame("siege-editor", () =>
        {
            // The setting stands only while the panel opens and is deleted at once, so that later
            // scenes get an ordinary map.
            Settings.Set(CityFightPanel.EditorSetting, true);
            PanelMgr.instance.OpenPanel<CityFightPanel>("", PlaceOf(LandFaceType.City));
            Settings.Delete(CityFightPanel.EditorSetting);
            Map.Pick(default);
        }),
    ];

    static void OpenRoom(int place) => PanelMgr.instance.OpenPanel<CityFightJoinPanel>("", place);
    /// <summary>
    /// Reads the first door of the building in the centre, so it may be called only when the map is
    /// filled. OnMap sees to that.
    /// </summary>
    static void OpenGate() => PanelMgr.instance.OpenPanel<CityFightDoorPanel>("", Map.CenterBuild.build.Doors[0]);

    static int Besiege(LandFaceType kind)
    {
        SampleGame.Besiege(Server, Lord, PlaceOf(kind));
        return PlaceOf(kind);
    }

    /// <summary>In the end the first fights at the gate, and the others and an ally are on their way. The README shows it.</summary>
    static void SendOneByOne(int place)
    {
        // The troops leave at 0, 7 and 14 seconds, and the clock stops at 21 + 9 = 30. By then
        // they have had 30, 23 and 16 seconds.
        const int apart = 7, more = 9;
        for (int troop = 1; troop <= 3; troop++)
        {
            Server.Game.Do(game => game.Sieges.At(place)!.OrderMarch(Lord, troop, default));
            Server.Game.Skip(TimeSpan.FromSeconds(apart));
        }
        Server.Game.Skip(TimeSpan.FromSeconds(more));
    }

    static GalleryScene OnMap(string name, LandFaceType kind, Action? then = null, bool taken = false) => InGame(name, () =>
    {
        int place = Besiege(kind);
        // The gate is stormed before the panel opens, so the first snapshot already has the
        // outcome.
        if (taken)
            SampleGame.StormGate(Server, Lord, place);
        PanelMgr.instance.OpenPanel<CityFightPanel>("", place);
        Play(Map, WhenFilled(then));
    }, 1, rich: true);

    /// <summary>
    /// Without an action it still holds the picture back until the snapshot is there, because Play
    /// counts these steps.
    /// </summary>
    static IEnumerator<Wait> WhenFilled(Action? then)
    {
        while (Map.AwaitsSnapshot)
            yield return Wait.Frame;
        then?.Invoke();
    }
}
