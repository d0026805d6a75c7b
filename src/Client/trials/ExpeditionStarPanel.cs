/*
 * Opens on one stage with what the road already knows of it, then asks the server for the rest.
 * Init stores the three arguments before OnShowing uses them to draw the title, the stars and the
 * first reward's mark. GetLevelsInfo fills in conditions, rewards and enemies from the answer. The
 * start button sends the troops chosen through PlayerHeroGroup, with which the panel is registered
 * until it closes.
 */
namespace Marrowgate.Client;

/// <summary>One stage of the expedition: its stars, rewards and defenders, and the troops that are sent against it.</summary>
public sealed class ExpeditionStarPanel : PanelBase<ExpeditionStarPanel>, IGetPlayerGroups
{
    const string Rows = "Scroll View/Viewport/Content";

    int levelIndex, levelStar;
    bool isFirst;

    public Node heroGroupTrans => skin.Need("BG/Info/Bottom/HeroGroup");

    /// <summary>
    /// Expects the stage's number, its stars and whether the first victory is still to come, in the
    /// order that ExpeditionPanel.Choose passes them. The casts unbox, so another type, even a long
    /// for an int, throws.
    /// </summary>
    public override void Init(params object[] args)
    {
        base.Init(args);
        (levelIndex, levelStar, isFirst) = ((int)args[0], (int)args[1], (bool)args[2]);
    }

    public override void OnShowing()
    {
        skin.Need<Text>("BG/Left/Text").Content = "{关卡}-" + levelIndex;
        skin.Need<Button>("BG/CloseBtn").Clicked += Close;
        var start = skin.Need<Button>("BG/Info/StartBtn");
        AddBtnSizeEffct(start);
        start.Clicked += RequestReciveStatus;
        skin.Need("BG/Info/Reward/FirstAward/HasGetImg").Active = !isFirst;
        ExpeditionLevel.ShowStars(skin.Need("BG/Left/Star"), levelStar);

        Listen("SCLogic_GetLevelsInfo", GetLevelsInfo);
        PlayerHeroGroup.Instance.RegistGHGPanel(this);
        UntilClosed(() => PlayerHeroGroup.Instance.RemoveGHGPanel(this));
        RequestLevelInfo();
    }

    void RequestLevelInfo() => GameMgr.Ask("CSLogic_GetLevelInfo", levelIndex);

    void RequestReciveStatus()
    {
        // With no troops only a hint appears. Otherwise the stage and the count go ahead of the
        // troops.
        var troops = PlayerHeroGroup.Chosen(this);
        if (troops.Count == 0)
            GameMgr.Instance.XFTip("{请选择出战队伍}");
        else
            GameMgr.Ask("CSLogic_PFTryFight", [levelIndex, troops.Count, .. troops]);
    }

    void GetLevelsInfo(ProtocolBytes message)
    {
        var stage = StageDetail.Read(message);
        // Conditions are counted from 0 and their nodes from 1, so the first goes to Task1.
        foreach (var (at, condition) in stage.Conditions.Index())
            skin.Need<Text>($"BG/Left/Task/Task{at + 1}").Content = condition;
        ShowReward("FirstAward", stage.FirstReward);
        ShowReward("SweepAward", stage.SweepReward);
        ListPane.Refill(skin.Need($"BG/Info/Enemy/{Rows}/Item"), stage.Enemies, (row, troop) =>
        {
            row.Need<Text>("Title/Text").Content = $"{troop.TroopsNum:N0}";
            EnemyInfoPanel.ShowHeroes(row.Need("Group"), troop);
        });
    }

    void ShowReward(string name, List<Prop> reward)
    {
        var place = skin.Need($"BG/Info/Reward/{name}/Prop/{Rows}");
        // Clearing first keeps a repeated answer from showing the rewards twice.
        place.DestroyRows();
        reward.ForEach(prop => GameMgr.Instance.InitPropObj(place, prop, true));
    }
}
