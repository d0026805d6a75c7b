/*
 * Shows the library's two pages, the scouts' station and the hospital as gallery scenes. Where the
 * lord's ordinary state does not give the wanted picture, it is changed on the server first and
 * the panel opened afterwards.
 */
using Marrowgate.Server;

namespace Marrowgate.Gallery;

/// <summary>Library, scouts' station and hospital.</summary>
sealed class LibraryScenes : Scenes
{
    public override IEnumerable<GalleryScene> All =>
    [
        InGame("library-study", () => PanelMgr.instance.OpenPanel<LibraryPanel>("", LibraryPanel.StudyPage), rich: true),
        InGame("library-practice", () => PanelMgr.instance.OpenPanel<LibraryPanel>("", LibraryPanel.TrainingPage), rich: true),
        InGame("scouts-rich", () => PanelMgr.instance.OpenPanel<InvestigationPanel>(), rich: true),
        InGame("scouts-new", () =>
        {
            // Level, experience, intel and trips are set together, leaving a first-level station
            // with an empty list of trips although the scene is a rich one.
            Server.Game.Do(_ => (Lord.StationLevel, Lord.StationExperience, Lord.Intel, Lord.ScoutTrips) = (1, 10, Scouts.IntelATrip, []));
            PanelMgr.instance.OpenPanel<InvestigationPanel>();
        }, rich: true),
        InGame("hospital-empty", () => PanelMgr.instance.OpenPanel<HospitalPanel>()),
        InGame("hospital-healing", () => PanelMgr.instance.OpenPanel<HospitalPanel>(), rich: true),
        InGame("hospital-wounded", () =>
        {
            Server.Game.Do(game =>
            {
                // Six different pairs of kind and tier, 1,757 wounded in all. Kinds 1 and 2 come
                // in two tiers each, so the list holds several rows for one kind.
                foreach (var (kind, tier, count) in new[] { (1, 1, 620), (1, 3, 240), (2, 2, 410), (3, 5, 380), (4, 4, 95), (2, 1, 12) })
                    game.Army.Add(Lord, kind, tier, SoldierState.Wounded, count);
            });
            PanelMgr.instance.OpenPanel<HospitalPanel>();
        }),
    ];
}
