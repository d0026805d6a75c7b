/*
 * Opens the library on one of its pages. Init keeps the wanted page, and OnShowing then finds the
 * widgets, binds both pages and shows the wanted one. ChangePage only switches what is visible, so
 * it can be called again without binding anything twice.
 */
namespace Marrowgate.Client;

/// <summary>The library. Opened with its page: 1 where heroes study, 2 where a troop trains against the computer.</summary>
public sealed partial class LibraryPanel : PanelBase<LibraryPanel>
{
    public const int StudyPage = 1, TrainingPage = 2;

    int openPage;
    Node trainPage = null!, battlePage = null!, trainBtn = null!, battleBtn = null!;

    static Player Me => Player.Instance;

    public override void Init(params object[] args)
    {
        base.Init(args);
        // Without arguments, or when the first isn't an int, the study page opens.
        openPage = args is [int page, ..] ? page : StudyPage;
    }

    public override void OnShowing()
    {
        // A library at level 0 counts as not built.
        if (Me.BuildOf(BuildTypeEnum.TuShuGuan) is not { BulidLv: > 0 } library)
        {
            GameMgr.Instance.XFTip("{请先建造图书馆}");
            Close();
            return;
        }
        (trainPage, battlePage) = (skin.Need("BG/TrainPage"), skin.Need("BG/BattlePage"));
        (trainBtn, battleBtn) = (skin.Need("BG/Left/Train"), skin.Need("BG/Left/Battle"));
        skin.Need<Button>("BG/BackBtn").Clicked += Close;
        trainBtn.Need<Button>("").Clicked += () => ChangePage(StudyPage);
        battleBtn.Need<Button>("").Clicked += () => ChangePage(TrainingPage);
        BindStudy(library);
        BindTraining();
        ChangePage(openPage);
        // Asked last, when BindStudy has the listener and the rows ready for the answer.
        GetTroopsStatus();
    }

    public void ChangePage(int page)
    {
        if (page is not (StudyPage or TrainingPage))
            return;
        trainPage.Active = trainBtn.Need("Select").Active = page == StudyPage;
        battlePage.Active = battleBtn.Need("Select").Active = page == TrainingPage;
    }
}
