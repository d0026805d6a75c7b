using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>
/// What players read on the buttons that can't be taken back, or that stand beside their opposite. Stories find buttons by their paths,
/// and players by these words: a tap on one that says something else fails the story.
/// </summary>
static class ButtonWords
{
    static readonly Dictionary<string, string[]> all = new()
    {
        ["YesBtn"] = ["确定", "退出游戏", "举报", "征兵", "补充资源"], ["NoBtn"] = ["取消"], ["SureBtn"] = ["确定"],

        ["BuyBtn"] = ["购买", "补货", "领取", "购买并使用"], ["BuyAndUseBtn"] = ["购买并使用"], ["UseBtn"] = ["使用"],
        ["TradeBuyGoodsBtn"] = ["买入"], ["TradeSellGoodsBtn"] = ["卖出"], ["SaleBtn"] = ["卖出"],
        ["DonateSourceBtn"] = ["捐献"], ["DonateRedStoneBtn"] = ["捐献"],

        ["UpLvBtn"] = ["升级"], ["ResearchBtn"] = ["研究"], ["HealingBtn"] = ["治疗"], ["SpeedUpBtn"] = ["加速"],
        ["AtOnceUpLvBtn"] = ["立即完成"], ["NowCompletBtn"] = ["立即完成"], ["HealNowBtn"] = ["立即完成"], ["SpeedResearchBtn"] = ["立即完成"],
        ["ConvertBtn"] = ["转化"], ["ConvertTwoBtn"] = ["双倍转化"], ["LevyBtn"] = ["征收", "可领取", "立即征收", "强征"],

        ["EquipOnBtn"] = ["穿戴", "替换", "卸下"], ["REBtn"] = ["分解装备"], ["RMBtn"] = ["合成", "合成材料"], ["WashBtn"] = ["洗点"],
        ["DecomposeBtn"] = ["分解卡牌", "可得技能"], ["RemoveSkillBtn"] = ["遗忘", "重置"], ["UNLockBtn"] = ["解锁"],

        ["AcceptBtn"] = ["同意"], ["RefuseBtn"] = ["拒绝"], ["RemoveBtn"] = ["移出联盟"], ["QuitUnionBtn"] = ["退出"], ["InvitationBtn"] = ["邀请"],
        ["HelpBtn"] = ["资源援助", "联盟帮助"],
        ["DeleteBtn"] = ["删除"], ["DeleteReadBtn"] = ["删除已读"], ["DelAllBtn"] = ["全部删除"], ["ShieldBtn"] = ["屏蔽", "解除"],

        ["TurnBackBtn"] = ["召回"], ["TroopBackBtn"] = ["召回"], ["CancelTHBtn"] = ["召回"], ["AllBackToHomeBtn"] = ["全部召回"], ["StayBtn"] = ["驻扎"],
        ["CollectionBtn"] = ["采集"], ["AttackBtn"] = ["攻击", "攻击消耗体力x"], ["InvestigationBtn"] = ["侦察"], ["ToCityBtn"] = ["发起攻击", "驻守城市"],
        ["ChallengeBtn"] = ["挑战"], ["SweepBtn"] = ["扫荡"],
    };

    /// <summary>Some show a picture or a price alone.</summary>
    public static void Check(Node tapped)
    {
        if (Stage.Receiver<IClick>(tapped) is not { } button || !all.TryGetValue(button.Name, out var words) || Root.instance is { LanguageNum: not Languages.Simplified })
            return;
        string said = string.Concat(button.GetAll<Text>().Where(text => text.Node.Visible).SelectMany(text => text.Content).Where(char.IsLetter));
        Assert.True(said == "" || words.Contains(said), $"Players find \"{said}\" on {button.Name}");
    }
}
