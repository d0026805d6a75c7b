namespace Marrowgate.Client;

/// <summary>A report outside the mail: one that somebody shared, a fight of the arena or a training fight.</summary>
public sealed class ShareBattlePanel : PanelBase<ShareBattlePanel>
{
    public override void OnShowing()
    {
        var battle = BattleView.Of(args);
        skin.Need<Button>("CloseBtn").Clicked += Close;
        skin.Need<Button>("BattleMailPanel/ReplayBtn").Clicked += battle.Replay;
        battle.Draw(skin.Need("BattleMailPanel"), showsEmptyRanks: true);
    }
}
