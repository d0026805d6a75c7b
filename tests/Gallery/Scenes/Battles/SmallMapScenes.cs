/*
 * Shows the small map of a stage, of another lord, and in the editor. OnMap starts a challenge
 * with troops 1 to 3 on the server, and WhenFilled waits for the panel and its snapshot before it
 * runs the scene's action.
 */
namespace Marrowgate.Gallery;

/// <summary>The small map, as the server runs it.</summary>
sealed class SmallMapScenes : Scenes
{
    static PFightPanel Map => PFightPanel.instance!;

    public override IEnumerable<GalleryScene> All =>
    [
        OnMap("smallmap-stage", SmallMapKind.Stage, 3),
        OnMap("smallmap-lord", SmallMapKind.Lord, 7, () => Map.TrackEnmyChooseTroops(1, default, BattleMap.ChooseAttack)),
        OnMap("smallmap-editor", SmallMapKind.Stage, 1, () => Map.Pick(default), inEditor: true),
    ];

    static GalleryScene OnMap(string name, SmallMapKind kind, int fortress, Action? then = null, bool inEditor = false) => InGame(name, () =>
    {
        Server.Game.Skip(TimeSpan.FromDays(1));     // all troops are home
        Settings.Set(CityFightPanel.EditorSetting, inEditor);
        SampleGame.Challenge(Server, Lord, kind, 3, fortress, 1, 2, 3);
        // The steps run on GameMgr, because the panel may not exist yet.
        Play(GameMgr.Instance, WhenFilled(then));
    }, 5, rich: true);

    static IEnumerator<Wait> WhenFilled(Action? then)
    {
        // The pattern also fails on null, so this waits for the panel to appear as well as for its
        // snapshot. The editor setting has to last until then.
        while (PFightPanel.instance is not { AwaitsSnapshot: false })
            yield return Wait.Frame;
        Settings.Delete(CityFightPanel.EditorSetting);
        then?.Invoke();
    }
}
