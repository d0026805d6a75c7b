namespace Marrowgate.Shared;

/// <summary>
/// The requests that change nothing that is kept. After them the server compares no lord with their row, so they cost next to nothing, and
/// the client hears the button again at once. A test tells which one doesn't belong here any more.
/// </summary>
public static class ReadingRequests
{
    static readonly HashSet<string> names =
    [
        "HeatBeat",
        // city and facilities
        "CSLogic_GetAllBuildUpTime", "CSLogic_BuildUpTime", "CSLogic_GetCityInfo", "CSLogic_GetCitySkinInfo",
        "CSLogic_GetRecruitSoldierTime", "CSLogic_GetCureSoldierTime", "CSLogic_GetInvestigationInfo", "CSLogic_GetStudy",
        "CSLogic_GetTechInfo", "CSLogic_GetAffairsInfo", "CSLogic_GetMakeMaterial", "CSLogic_GetPubInfo", "CSLogic_GetSelectProp",
        // field and world
        "CSLogic_RequestFieldItemsInfo", "CSLogic_CloseFieldPanel", "CSLogic_RequestFieldBuildInfo", "CSLogic_RequestFightEqualInfos",
        "CSLogic_RequestRebelsInfo", "CSLogic_GetAiTroopsInfo", "CSLogic_GetUnionMebWorldInfo",
        "CSLogic_GetSysCityInfo", "CSLogic_CityFightRewardInfo",
        "CSLogic_GetTradingPostInfo", "CSLogic_GetUnionTradeTeamInfo", "CSLogic_CFJoinInfo", "CSLogic_UnionMinorInfo",
        // battles
        "CSLogic_CityFightRoomInfo", "CSLogic_GetAllCityFightInfo", "CSLogic_HeroDetailInfo", "CSLogic_PFAllMapInfo",
        "CSLogic_GetPFAiTroopsInfo", "CSLogic_GetTFAllInfo", "CSLogic_GetTFAiTroopsInfo", "CSLogic_GetFBTeamInfo",
        "CSLogic_FindOneTeamInfo", "CSLogic_GetRelicAiInfo", "CSLogic_GetBattelHeroInfo", "CSLogic_DetailsGrand",
        "CSLogic_GetJJCInfo", "CSLogic_GetJJCOtherInfo", "CSLogic_FindJJCAwardInfo", "CSLogic_FindJJCRank",
        "CSLogic_FindJJCTroopInfo", "CSLogic_GetJJCDefInfo", "CSLogic_FindJJCFightReport",
        "CSLogic_GetExpeditionInfo", "CSLogic_GetECurrNum", "CSLogic_GetLevelInfo", "CSLogic_GetERankList", "CSLogic_GetLordInfo",
        "CSLogic_SingleLordDetails",
        // union
        "CSLogic_GetIsJoinUnion", "CSLogic_GetOtherUnionInfo", "CSLogic_GetOtherUnionMebInfo", "CSLogic_GetUnionInfo",
        "CSLogic_GetUnionMebInfo", "CSLogic_GetUnionMenberInfo", "CSLogic_GetAbleApplyUnionList", "CSLogic_OpenApplyList",
        "CSLogic_GetAbleInviteObj", "CSLogic_RequestUnionLogMsg", "CSLogic_GetUnionRank", "CSLogic_GetUnionScience",
        "CSLogic_GetDonateCount", "CSLogic_RequestUnionSourcesMsg", "CSLogic_GetUnionGiftPanelInfo", "CSLogic_UnionGiftPanelClose",
        "CSLogic_GetUnionStoreInfo",
        // quests, events and shops
        "CSLogic_RequestActiveTaskInfo", "CSLogic_GetNPN", "CSLogic_GetOAInfo", "CSLogic_GetActivityDetail", "CSLogic_GetOATips",
        "CSLogic_GetActivityStore", "CSLogic_GetActivityRank", "CSLogic_GetChronicleXmlInfo", "CSLogic_GetLimitGiftInfo",
        "CSLogic_GetFeatInfo", "CSLogic_ShopMoneyInfo", "CSLogic_GetContinuousSignInfo", "CSLogic_GetVipDataInfo",
        "CSLogic_GetStoreInfo", "CSLogic_GetFriendStoreProp",
        // people
        "CSLogic_GetPersonalSetInfo", "CSLogic_GetHeadImgInfo", "CSLogic_GetRankDicData", "CSLogic_ActiveRankInfo",
        "CSLogic_GetShareTroopsInfo", "CSLogic_GetShareBattleInfo", "CSLogic_Translation", "CSLogic_RequestRedTip", "CSLogic_JoinQQ",
    ];

    public static IReadOnlySet<string> Names => names;

    public static bool Contain(ProtocolBytes request)
    {
        try
        {
            return names.Contains(request.GetName());
        }
        catch (InvalidDataException)
        {
            return false;       // it has no name, and is refused like any that is damaged
        }
    }
}
