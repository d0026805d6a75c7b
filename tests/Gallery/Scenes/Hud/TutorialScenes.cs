/*
 * Builds gallery scenes for the guide at several chapters and with its lines laid over one
 * another. Begin sets the chapter on the server's lord and then calls the guide; whatever a
 * chapter needs, such as an open panel or props, is prepared before that.
 */
namespace Marrowgate.Gallery;

/// <summary>The guide: speaking, pointing, and with all that there is to say.</summary>
sealed class TutorialScenes : Scenes
{
    /// <summary>
    /// Highest line number shown by tutorial-every-line, which counts from 1.
    /// </summary>
    const int Lines = 48;

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("tutorial-welcome", () => Begin(0)),
        InGame("tutorial-pointing", () => Begin(3)),
        InGame("tutorial-formation", () =>
        {
            PanelMgr.instance.OpenPanel<HeroPanel>();
            HeroPanel.instance!.ChangePage(HeroPanel.TroopsPage);
            HeroPanel.instance.ShowCardList();
            Begin(3);
        }),
        InGame("tutorial-spoils", () =>
        {
            Server.Game.Do(game => game.Props.Give(Lord, [new(1019, 2)]));
            Begin(5);
        }, rich: true),
        // One upon the other, so that each is inspected in the bubble.
        InGame("tutorial-every-line", () =>
        {
            Begin(0);
            Play(GameMgr.Instance, WhenAnswered(() =>
            {
                var unit = NewGuidanceManager.instance!.pointerUnitObj;
                for (int line = 1; line <= Lines; line++)
                    unit.Copy(unit.Parent!).Need<Text>("Text").Content = $"{{{line}}}";
            }));
        }),
    ];

    static void Begin(int chapter)
    {
        Server.Game.Do(_ => Lord.TutorialChapter = chapter);
        SampleGame.CallGuide();
    }
}
