namespace Marrowgate.Client;

public sealed partial class GameMgr
{
    /// <summary>
    /// The messages that the game manager hears from its first frame until a soft restart, whichever screen is open.
    /// Each theme's handlers stand in a file of their own.
    /// </summary>
    (string Name, MsgDistribution.Delegate Handler)[] Pushes =>
    [
        ("SCLogic_CloseWaitPanel", OnCloseWaitPanel),
        ("SCLogic_TakeInCityFight", OnReciveJoinCityFight),
        ("SCLogic_GoAheadInCityFight", OnReciveGoAheadCityFight),
        ("SCLogic_FeatRedPoint", FeatRedPointBack),
        ("SCLogic_RoomInfoBack", RoomInfoBack),
        ("SCLogic_TFGoAhead", OnReciveTeamFightGoAhead),
        ("SCLogic_LordPFGoAhead", LordPFGoAhead),
        ("SCLogic_PFPanelBack", OnRecivePFBack),
        ("SCLogic_ErrorTip", OnErrorTip),
        ("SCLogic_BehaviorAffirm", OnBehaviorAffirm),
        ("SCBroad_SystemBroad", OnSystemBroad),
        ("SCLogic_OpenSpecifiesPanel", OpenSpecifiesPanelBack),
        ("SCLogic_PlayOneSoundEffect", OnPlayOneSoundEffec),
        ("SCLogic_GetOtherPersonalInfoBack", GetOtherPersonalInfoBack),
        ("SCLogic_NeedAddRes", NeedAddRes),
        ("SCPart_PublicChat", OnPublicChat),
        ("SCBroad_WorldChat", OnWorldChat),
        ("SCLogic_ChatRecordBack", OnChatRecordBack),
        ("SCLogic_FightRoundDate", OnReciveRightRoundData),
        ("SCLogic_GetUserInfoBack", OnGetUserInfoBack),
        ("SCLogic_HeroDateBack", OnHeroDateBack),
        ("SCLogic_TroopsDateBack", OnTroopsDateBack),
        ("SCLogic_ScienceDateBack", OnScienceDateBack),
        ("SCLogic_PropDateBack", OnPropDateBack),
        ("SCLogic_BuildDateBack", OnBuildDateBack),
        ("SCLogic_DecBuildInfoBack", OnDecBuildInfoBack),
        ("SCLogic_StoreSkillDateBack", OnStoreSkillDateBack),
        ("SCLogic_StoreSoldierDateBack", OnStoreSoldierDateBack),
        ("SCLogic_UpdatePlayerDate", OnUpdatePlayerDate),
        ("SCLogic_UnionIdChange", OnUnionIdChange),
        ("SCLogic_GetNewHero", OnGetNewHero),
        ("SCLogic_CostHero", OnCostHero),
        ("SCLogic_UpdateHeroDate", OnUpdateHeroDate),
        ("SCLogic_UpdateHeroSkill", OnUpdateHeroSkill),
        ("SCLogic_UpdateHeroEquip", OnUpdateHeroEquip),
        ("SCLogic_GetNewTroops", OnGetNewTroops),
        ("SCLogic_UpdateTroops", OnUpdateTroops),
        ("SCLogic_GetNewScience", OnGetNewScience),
        ("SCLogic_UpdateScience", OnUpdateScience),
        ("SCLogic_GetNewProp", OnGetNewProp),
        ("SCLogic_FightGetNewProp", OnFightGetNewProp),
        ("SCLogic_CostProp", OnCostProp),
        ("SCLogic_GetNewBuild", OnGetNewBuild),
        ("SCLogic_UpdateBuild", OnUpdateBuild),
        ("SCLogic_UpdateBuildPos", OnUpdateBuildPos),
        ("SCLogic_GetNewDecBuild", OnGetNewDecBuild),
        ("SCLogic_UpdateDecBuild", OnUpdateDecBuild),
        ("SCLogic_GetNewStoreSkill", OnGetNewStoreSkill),
        ("SCLogic_UpdateStoreSkill", OnUpdateStoreSkill),
        ("SCLogic_GetStoreSoldier", OnGetStoreSoldier),
        ("SCLogic_CostStoreSoldier", OnCostStoreSoldier),
        ("SCLogic_UpdateStoreSoldier", OnUpdateStoreSoldier),
        ("SCLogic_GetGatherInfoBack", GetGatherMailBack),
        ("SCLogic_MailDateBack", OnMailDateBack),
        ("SCLogic_GetNewMail", OnGetNewMail),
        ("SCLogic_UpdateMailInfo", OnUpdateMailInfo),
        ("SCLogic_DeleteMail", OnDeleteMail),
        ("SCLogic_FightGrandInfo", OnFightGrandInfo),
        ("SCLogic_NewFightGrand", OnNewFightGrandInfo),
        ("SCLogic_ReadFightGrand", OnReadFightGrand),
        ("SCLogic_DeleteReadFightGrand", OnDeleteReadFightGrand),
        ("SCLogic_ReturnShowTask", OnReturnShowTask),
        ("SCLogic_NextShowTask", OnNextShowTask),
        ("SCLogic_GetTaskAward", OnGetTaskAwardBack),
        ("SCLogic_DayTaskActiveValue", OnDayTaskActiveValue),
        ("SCLogic_UpdateDayilyTaskActiveValue", OnUpdateDayilyTaskActiveValue),
        ("SCLogic_UpdateActiveTask", OnUpdateActiveTask),
        ("SCLogic_ChatContactPerson", ChatContactPersonBack),
        ("SCLogic_NewChatPerson", NewChatPersonBack),
        ("SCLogic_UpdateLinkInfo", UpdateLinkInfoBack),
        ("SCLogic_OldPrivateLetter", OldPrivateLetterBack),
        ("SCLogic_NewPrivateLetter", NewPrivateLetterBack),
        ("SCLogic_BuildIsOkBack", OnBuildIsOkBack),
        ("SCLogic_StudyScienceIsOkBack", OnStudyScienceIsOkBack),
        ("SCLogic_RecruitSoldierIsOkBack", OnRecruitSoldierIsOkBack),
        ("SCLogic_CureSoldierIsOkBack", OnCureSoldierIsOkBack),
        ("SCBroad_GameNotice", OnGameNotice),
        ("SCBroad_CancelGameNotice", OnCancelGameNotice),
        ("SCLogic_Alipay", OnAlipay),
        ("SCLogic_WechatPay", OnWechatPay),
        ("SCLogic_JoinQQAndroid", JoinQQAndroid),
        ("SCLogic_JoinQQIos", JoinQQIos),
        ("SCRoleKey", OnRoleKey),
        ("SCLogic_CloseAllUnionPanel", OnReciveCloseAllUnionPanel),
        ("SCPart_UnionIsDissolved", OnReciveUnionIsDissolved),
        ("SCLogic_UnionRedTipInfo", OnReciveUnionRedTip),
        ("SCPart_UnionRedTipInfo", OnReciveUnionRedTipPart),
        ("SCLogic_UnionSienceLvListBack", OnReciveUnionSienceList),
        ("SCPart_UnionSienceLvListBack", OnRecivePartUnionSienceList),
        ("SCLogic_GetShareTroopsInfo", GetShareTroopsInfoBack),
        ("SCLogic_GetShareBattleInfo", GetShareBattleInfo),
        ("SCLogic_UpdateStagecoach", UpdateStagecoachBack),
        ("SCLogic_GetOtherAllBuildInfo", OnReciveOtherPlayerAllBuildInfo),
        ("SCLogic_UpdateActiveCount", OnReciveUpdateActiveCount),
        ("SCLogic_GetBattelHeroInfoBack", OnReciveBattelHeroInfoBack),
    ];

    protected override void Started()
    {
        foreach (var (name, handler) in Pushes) NetMgr.srvConn.msgDist.AddListener(name, handler);
    }

    /// <summary>The game server has let the player in: from here on every frame goes under their own key.</summary>
    void OnRoleKey(ProtocolBytes proto)
    {
        proto.GetString();
        Data.Instance.ProtocolKey = proto.GetString();
        PanelMgr.instance.OpenPanel<LoadPanel>();

        var request = Request("CSLogic_GetUserInfo");
        request.AddShort(Me.ZoneId);
        NetMgr.srvConn.Send(request);
    }

    void OnCloseWaitPanel(ProtocolBytes proto) => PayResultMgr.CloseWaitPanel();
}
