/*
 * Shows the smithy's pages as gallery scenes, full and empty. Open shows a page and clicks through
 * the given paths in order; OpenNew first cuts the player's goods down to a new smithy with a
 * little ore. Both work on the single SmithyPanel instance, so Click can be used only after the
 * panel has been opened.
 */
namespace Marrowgate.Gallery;

/// <summary>The four pages of the smithy, on its first day and for a lord who has everything.</summary>
sealed class SmithyScenes : Scenes
{
    const int Forging = 1, Dismantling = 2, Making = 3, Combining = 4;
    const string Pieces = "EPage/Main/LCont/Viewport/Content", Stuffs = "RMPage/LCont/Viewport/Content";

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("smithy-forge", () => Open(Forging, "EPage/TitleBtns/1", $"{Pieces}/3066"), rich: true),
        InGame("smithy-forge-empty", () => OpenNew(Forging)),
        InGame("smithy-forge-short", () => OpenNew(Forging, "EPage/TitleBtns/1", $"{Pieces}/3014")),
        InGame("smithy-dismantle", () => Open(Dismantling, $"{Pieces}/3030", "EPage/RShow/REArea/MaxBtn"), rich: true),
        InGame("smithy-dismantle-empty", () => OpenNew(Dismantling)),
        InGame("smithy-make", () =>
        {
            Open(Making);
            // This click comes a tenth of a second after opening, whereas taps passed to Open are
            // clicked in the same call.
            SmithyPanel.instance!.After(0.1f, () => Click("CMPage/Viewport/Content/3/Main/Prop/SV/Vport/Content/1603"));
        }, rich: true),
        InGame("smithy-make-new", () => OpenNew(Making)),
        InGame("smithy-combine", () =>
        {
            Open(Combining, $"{Stuffs}/Jade/SV/V/C/1616");
            // The server's message of success is sent by hand, so the result shows without any
            // combining having been done.
            Server.Game.Do(_ => Lord.Send("SCLogic_SynthesisMaterial", (int)SmithyJob.Combine, SmithyRules.Succeeded));
        }, rich: true),
        InGame("smithy-combine-iron", () => Open(Combining, $"{Stuffs}/Essence/SV/V/C/1600"), rich: true),
        InGame("smithy-combine-new", () => OpenNew(Combining)),
        InGame("smithy-help", () => Open(Forging, "BG/TipBtn"), rich: true),
    ];

    /// <summary>
    /// Calls the control's own handler without a pointer event, so this suits controls that
    /// implement IClick and do not read the event they are given.
    /// </summary>
    static void Click(string path) => ((IClick)SmithyPanel.instance!.skin.Need<Control>(path)).OnClick(null!);

    static void Open(int page, params string[] taps)
    {
        PanelMgr.instance.OpenPanel<SmithyPanel>("", page);
        Array.ForEach(taps, Click);
    }

    /// <summary>It has just been built, and the bag holds a first batch of ore.</summary>
    static void OpenNew(int page, params string[] taps)
    {
        // These lists are changed before Open, so that the page is filled from them. After the
        // clearing, the bag holds ten pieces of one ore and nothing else.
        Player.Instance.BuildList.Add(new() { BulidType = BuildTypeEnum.TieJiangPu, BulidLv = 1 });
        Player.Instance.PropList.Clear();
        Player.Instance.PropList.Add(new(SmithyRules.FirstBasic, 10));
        Open(page, taps);
    }
}
