namespace Marrowgate.Client;

/// <summary>What answers no order, however soon after one it comes. Everything else may be what the player's last click waits for.</summary>
static class News
{
    /// <summary>Words to all, and what happens in sieges and ruins.</summary>
    static readonly string[] kinds = ["SCBroad_", "SCPart_CF", "SCPart_CityFight", "SCPart_TF"];

    static readonly HashSet<string> names =
    [
        // chat, letters and contacts
        "SCPart_PublicChat", "SCLogic_NewPrivateLetter", "SCLogic_NewChatPerson", "SCLogic_UpdateLinkInfo",
        // mail, reports and dots
        "SCLogic_GetNewMail", "SCLogic_NewFightGrand", "SCLogic_RedTip", "SCLogic_RedTipInfoBack", "SCLogic_EventRedTip", "SCLogic_FeatRedPoint",
        "SCLogic_TradeTeamRedPoint", "SCLogic_UnionRedTipInfo", "SCPart_UnionRedTipInfo",
        "SCLogic_NewUnionHelpNeed", "SCLogic_HightLightTip",
        // marches
        "SCLogic_TeamMoveInfo", "SCLogic_MoveTroopsInfoBack", "SCLogic_TroopsCreateMove", "SCLogic_TroopsMoveSynce", "SCLogic_CloseMove",
        "SCLogic_CFListTroopsInfo",
        "SCLogic_PFTroopMoveInfo", "SCLogic_PFTroopStopMove", "SCLogic_PFTroopStatePosInfo", "SCLogic_PFTrackStart", "SCLogic_PFTrackOver",
        // fights
        "SCLogic_FightRoundDate", "SCLogic_FightBattleInfoBack", "SCLogic_OneFightBattleInfoBack", "SCLogic_PosFightBattleInfoBack",
        "SCLogic_FightBattleClose", "SCLogic_PFFightInfoBack", "SCLogic_PFFightBattleInfo", "SCLogic_PFFightSmooth", "SCLogic_PFRemoveTroops",
        "SCLogic_UpdateTeamFbScore",
        // charms that end, and what open windows then ask by themselves; whoever only asks has ordered nothing
        "SCLogic_GetBuffInfo", "SCLogic_BuildUpTimeBack", "SCLogic_GetCureSoldierTimeBack", "SCLogic_GetRecruitSoldierTime", "SCLogic_GetTechInfo2",
    ];

    public static bool Contain(string name) => names.Contains(name) || Array.Exists(kinds, name.StartsWith);
}
