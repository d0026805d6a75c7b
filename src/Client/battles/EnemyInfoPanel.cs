/*
 * Lists the groups of a garrison, which the opener passes as the first argument. Init keeps the
 * list, and OnShowing then writes the totals and one row for each group, with its hero cards.
 * SoldiersOf and ShowHeroes are static, so they work without this panel being open.
 */
namespace Marrowgate.Client;

/// <summary>The garrison of a ruin or of a lord's city, group by group. A hero's card opens his detail.</summary>
public sealed class EnemyInfoPanel : PanelBase<EnemyInfoPanel>
{
    List<EnemyInfo>? enemyInfos;

    /// <summary>"4,000/4,000": a garrison is whole at each attempt.</summary>
    public static string SoldiersOf(List<EnemyInfo> garrison)
    {
        // Widened before adding, because a sum of ints throws once it passes 2,147,483,647.
        long total = garrison.Sum(group => (long)group.TroopsNum);
        return $"{total:N0}/{total:N0}";
    }

    public override void Init(params object[] args)
    {
        base.Init(args);
        // No argument, or one of another type, gives null, and SetEnemyInfo then fills in nothing.
        enemyInfos = args.FirstOrDefault() as List<EnemyInfo>;
    }

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += Close;
        SetEnemyInfo();
    }

    void SetEnemyInfo()
    {
        if (enemyInfos is null)
            return;
        skin.Need<Text>("Bottom/Groups").Content = "{守军队伍数}:" + enemyInfos.Count;
        skin.Need<Text>("Bottom/Count").Content = "{守军总兵力}：" + SoldiersOf(enemyInfos);
        foreach (var (at, group) in enemyInfos.Index())
        {
            var row = skin.Need("List/V/C/Item").Row();
            row.Need<Text>("Text").Content = "{队伍}" + (at + 1);
            // A group that the table doesn't know keeps its row, with an empty name.
            row.Need<Text>("Name").Content = Data.Instance.btAiInfosDic.GetValueOrDefault(new(group.AIType, group.AIDiff, group.AIID))?.name ?? "";
            row.Need<Text>("Soldiers").Content = $"{group.TroopsNum:N0}";
            ShowHeroes(row.Need("Group"), group);
        }
    }

    public static void ShowHeroes(Node place, EnemyInfo group)
    {
        foreach (var hero in group.Heros)
            CloneObj.Instance.CloneHero(place, hero).Add<Button>().Clicked +=
                () => GameMgr.Instance.RequestAIHeroDetail(group.AIType, group.AIDiff, group.AIID, hero.HeroNum);
    }
}
