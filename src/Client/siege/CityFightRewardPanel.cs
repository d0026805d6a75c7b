/*
 * Asks the server for the rewards of one siege and draws a row for each rank in the answer.
 * OnShowing hides the notice, starts to listen and only then asks, so the handler is in place
 * before an answer can come. The handler fills the fields, and ShowPage draws from them.
 */
namespace Marrowgate.Client;

/// <summary>What each rank gets in the siege of a place, for winning and for losing. Opens with the number of the place.</summary>
public sealed class CityFightRewardPanel : PanelBase<CityFightRewardPanel>
{
    sealed record CityFightRewardItem(string rewardTitle, List<Prop> winProps, List<Prop> defaidProps);

    public int CityNum => (int)args[0];
    List<CityFightRewardItem> cityFightRewards = [];
    /// <summary>The score from which a player gets anything.</summary>
    int minRewardIntergral;
    Node Content = null!;
    Text NoticeText = null!;

    public override void OnShowing()
    {
        (Content, NoticeText) = (skin.Need("BgImg/RewardList/Mask/Content"), skin.Need<Text>("BgImg/NoticeText"));
        NoticeText.Node.Active = false;
        skin.Need<Button>("BgImg/BackBtn").Clicked += Close;
        Listen("SCLogic_CityFightRewardInfo", OnReciveCityFightReward);
        RequestCityFightReward();
    }

    void RequestCityFightReward() => GameMgr.Ask("CSLogic_CityFightRewardInfo", CityNum);

    void OnReciveCityFightReward(ProtocolBytes protocol)
    {
        minRewardIntergral = protocol.GetInt();
        // The arguments are read from left to right, which must match the order in the message:
        // title, props for winning, props for losing.
        cityFightRewards = protocol.GetList(12, () => new CityFightRewardItem(protocol.GetString(), protocol.GetProps(), protocol.GetProps()));
        ShowPage();
    }

    void ShowPage()
    {
        // Without this a second answer would add its rows below those of the first.
        Content.DestroyRows();
        foreach (var (title, won, lost) in cityFightRewards)
        {
            var row = Content.Need("Item").Row();
            row.Need<Text>("RankText").Content = title;
            won.ForEach(prop => GameMgr.Instance.InitPropObj(row.Need("WinReward/Mask/WContent"), prop, true));
            lost.ForEach(prop => GameMgr.Instance.InitPropObj(row.Need("DefaildReward/Mask/DContent"), prop, true));
        }
        // Doubled braces come out single, leaving {奖励领取条件} and {积分} in the text; N0 groups the
        // digits without decimals.
        NoticeText.Content = $"{{奖励领取条件}}:{minRewardIntergral:N0} {{积分}}";
        NoticeText.Node.Active = true;
    }
}
