/*
 * Maps the screens of the client as a graph, in which each door leads from one screen to another
 * by the taps it names. DoorTests puts All and Lasting into one dictionary by To and walks back
 * along From until it reaches MainPanel, then takes the steps on the way forward. A screen may
 * therefore have only one door in both lists together, and its chain must end at MainPanel. A new
 * screen derived from PanelBase needs a door or a place in None or InStories, or the test for all
 * screens fails.
 */
namespace Marrowgate.Client.Tests;

/// <summary>
/// The way to a screen: taps on another one. They are parted by " > " and named by the end of their path, with a building called by its
/// type and # for any other id. A step in brackets is something that happens meanwhile; <see cref="DoorTests"/> knows them.
/// </summary>
sealed record Door(Type To, Type From, string Taps)
{
    /// <summary>
    /// Names the destination first and the screen it is opened from second, against the direction
    /// of the walk. Of&lt;AnnalsPanel, OAPanel&gt;("AnnBtn") says that AnnBtn on OAPanel opens
    /// AnnalsPanel; as OAPanel has a door of its own from MainPanel, the whole way is EventBtn,
    /// then AnnBtn. The compiler accepts any two types in either place, so a swapped pair shows
    /// only when the tests run.
    /// </summary>
    static Door Of<TTo, TFrom>(string taps) => new(typeof(TTo), typeof(TFrom), taps);

    /// <summary>The screens that no tap from the main screen is meant to open.</summary>
    public static readonly Type[] None =
    [
        typeof(LoginPanel), typeof(LoadPanel), typeof(MainPanel),       // the way in
        typeof(AuthenticationPanel), typeof(SystemBroadCS), typeof(WaitPanel),      // the server's identity check, its banner, and waiting for it
        typeof(A_Mode),
    ];

    /// <summary>Its door is the marker of a drawn fight on the field: <see cref="FightStoryTests"/> taps it.</summary>
    public static readonly Type[] InStories = [typeof(FightEqualPanel)];

    /// <summary>
    /// One lord goes through all of these in a single run, so a door that changes his state for the
    /// others belongs in Lasting. Only screens from which no other door in this list leads are
    /// visited for themselves; the rest are passed on the way. Doors are found by type, so one may
    /// stand before the door it builds on. A step matches the end of a path, and "1/AddSoliderBtn"
    /// names the parent to tell equal buttons apart. The way to ShareBattlePanel adds up to five
    /// taps: WorldBtn, JingJiChangBtn, LogBtn, FindReportBtn, Report.
    /// </summary>
    public static readonly Door[] All =
    [
        // ---- the main screen ----
        Of<AffairsPanel, MainPanel>("AffairsBtn"),
        Of<PackPanel, MainPanel>("PackBtn"),
        Of<WorkListPanel, MainPanel>("BuildListInfo/GoBtn"),
        Of<TaskPanel, MainPanel>("TaskBtn"),
        Of<OAPanel, MainPanel>("EventBtn"),
        Of<AnnalsPanel, OAPanel>("AnnBtn"),

        // ---- the city ----
        Of<CityPanel, NewFieldBuildPanel>("CityBtn"),
        Of<CityBuildPanel, MainPanel>("BulidBtn"),
        Of<CityInfoPanel, MainPanel>("MaJiu > MenuBtn/InfoBtn"),
        Of<CityUpLvPanel, MainPanel>("TieKuang > UpLvBtn"),
        Of<CitySkinPanel, MainPanel>("ShiZhengTing > FunctionBtn"),
        Of<NoticePanel, MainPanel>("#/NoticeBtn"),
        Of<TrainPanel, MainPanel>("MaJiu > FunctionBtn"),
        Of<AddSpeedPanel, TrainPanel>("SpeedUpBtn"),
        Of<HospitalPanel, MainPanel>("YiYuan > FunctionBtn"),
        Of<TechPanel, MainPanel>("XueYuan > FunctionBtn"),
        Of<TechInfoPanel, TechPanel>("#"),
        Of<InvestigationPanel, MainPanel>("ChiHouYingDi > FunctionBtn"),
        Of<SmithyPanel, MainPanel>("TieJiangPu > FunctionBtn"),
        Of<LibraryPanel, MainPanel>("TuShuGuan > FunctionBtn"),
        Of<PubPanel, MainPanel>("JiuGuan > FunctionBtn"),
        Of<GetHeroPanel, PubPanel>("DrawOne"),
        Of<ArchivePanel, PubPanel>("PoolDesBtn"),
        Of<ArchiveInfoPanel, ArchivePanel>("4_5"),

        // ---- heroes ----
        Of<HeroPanel, MainPanel>("FormationBtn"),
        Of<CurrencyIntroducePanel, HeroPanel>("FormationPage/TipBtn"),
        Of<ExchangeHeroPanel, HeroPanel>("ExchangeBtn"),
        Of<HeroConvertExpPanel, HeroPanel>("AddSkillExpBtn"),
        Of<ConscriptPanel, MainPanel>("1/AddSoliderBtn"),
        Of<HeroInfoPanel, HeroPanel>("Card1/1"),
        Of<HeroFetterPanel, HeroInfoPanel>("FetterBtn"),
        Of<HeroRecommendPanel, HeroInfoPanel>("RecommendBtn"),
        Of<HeroExpPanel, HeroInfoPanel>("AddExpBtn"),
        Of<HeroAdvancePanel, HeroInfoPanel>("AdvanceBtn"),
        Of<SkillLvUpPanel, HeroInfoPanel>("Skill0"),
        Of<DecomposeSkillPanel, ArchiveInfoPanel>("DecomposeBtn"),
        Of<SkillPanel, MainPanel>("SkillBtn"),
        Of<SkillInfoPanel, SkillPanel>("1_10"),
        Of<SkillResearchPanel, SkillInfoPanel>("FunBtn"),

        // ---- shops ----
        Of<ShopPanel, MainPanel>("ShangDian > FunctionBtn"),
        Of<FriendShopPanel, MainPanel>("ShangDian > FunctionBtn1"),
        Of<PropInfoPanel, FriendShopPanel>("PropPos/#"),
        Of<StagePanel, MainPanel>("YiZhan > FunctionBtn"),
        Of<VIPPanel, MainPanel>("VipBtn"),
        Of<VIPShopPanel, VIPPanel>("ShopBtn"),
        Of<VIPPropUsingPanel, VIPPanel>("Bar/AddBtn"),
        Of<Shop_MoneyPanel, MainPanel>("ResourceTran/AddBtn"),
        Of<SelectPayPanel, Shop_MoneyPanel>("1/BuyBtn"),
        Of<GetPropPanel, SelectPayPanel>("AliPay"),
        Of<LimitTimeGiftPanel, MainPanel>("LimitGiftBtn"),

        // ---- other lords ----
        Of<ChatPanel, MainPanel>("ChatBtn"),
        Of<MailPanel, MainPanel>("MailBtn"),
        Of<BattelLogPanel, MailPanel>("BattleMailList/Mask/Content/# > ReplayBtn"),
        Of<ShareTroopsPanel, HeroPanel>("ShareBtn"),
        Of<SharePanel, ShareTroopsPanel>("SendBtn"),
        Of<PersonalInfoPanel, MainPanel>("HeadTran/HeadImg"),
        Of<HeadSelectPanel, PersonalInfoPanel>("ChangeHeadBtn"),
        Of<VitPropUsingPanel, PersonalInfoPanel>("VitPlusBtn"),
        Of<RankListPanel, PersonalInfoPanel>("RankPageBtn > UnionBoomValue/RankBtn"),
        Of<ActiveRankPanel, PersonalInfoPanel>("RankPageBtn > ActiveValue/RankBtn"),
        Of<OtherPersonalInfoPanel, ActiveRankPanel>("RankObj/Head"),
        Of<OtherPlayerCityPanel, OtherPersonalInfoPanel>("LookBuildBtn"),

        // ---- unions ----
        Of<UnionMainPanel, MainPanel>("UnionBtn"),
        Of<ChooseUnionSignPanel, UnionMainPanel>("UnionSignChangeBtn"),
        Of<UnionMebPanel, UnionMainPanel>("UnionMebListFun"),
        Of<UnionJurisdictionPanel, UnionMebPanel>("NoticeBtn"),
        Of<UnionMebLvSetPanel, UnionMebPanel>("Item5/ItemContent/# > LvUpDwonBtn"),
        Of<UnionExamineMebPanel, UnionMainPanel>("UnionExamineFun"),
        Of<UnionInvitationPanel, UnionMainPanel>("UnionInvitationFun"),
        Of<UnionMebRankPanel, UnionMainPanel>("UnionRankFun"),
        Of<OtherUnionListPanel, UnionMainPanel>("UnionOtherList"),
        Of<UnionInfoPanel, OtherPersonalInfoPanel>("ViewBtn"),
        Of<OtherUnionMebPanel, UnionInfoPanel>("MebsBtn"),
        Of<UnionGiftPanel, UnionMainPanel>("UnionGiftBtn"),
        Of<UnionWarehousePanel, UnionMainPanel>("UnionWarehouseBtn"),
        Of<UnionShopPanel, UnionMainPanel>("UnionShoopBtn"),
        Of<UnionLogsPanel, UnionMainPanel>("UnionLogBtn"),
        Of<UnionSiencePanel, UnionMainPanel>("UnionScienceBtn"),
        Of<UnionDonatePanel, UnionSiencePanel>("Sience_#/BtnMask"),
        Of<UnionMinorPanel, UnionMainPanel>("UnionManorBtn"),
        Of<CityFightRewardPanel, UnionMinorPanel>("JoinRewardDeatilBtn"),
        Of<CityFightJoinPanel, UnionMinorPanel>("CanJoin/JoinBtn"),
        Of<TipssPanel, UnionMainPanel>("QuitUnionBtn"),

        // ---- the field and the world ----
        Of<NewFieldBuildPanel, MainPanel>("CityBtn"),
        Of<NewSourceInfoPanel, MainPanel>("UseTeamContent/2/HeadImg"),
        Of<NewFieldAiInfoPanel, NewFieldBuildPanel>("BossBtn"),
        Of<BattelHeroInfo, NewFieldAiInfoPanel>("Hero1"),
        Of<WorldSpacePanel, MainPanel>("WorldBtn"),
        Of<ExpeditionPanel, WorldSpacePanel>("TanSuoBtn"),
        Of<ExpeditionStarPanel, ExpeditionPanel>("Level1"),
        Of<ExpeditionRankingPanel, ExpeditionPanel>("RankBtn"),
        Of<ExpeditionShopPanel, ExpeditionPanel>("ShopBtn"),
        Of<ChallengeFLPanel, WorldSpacePanel>("ChanllegeBtn"),
        Of<EnemyInfoPanel, ChallengeFLPanel>("Area1/3 > Soldier/ShowBtn"),
        Of<JJCPanel, WorldSpacePanel>("JingJiChangBtn"),
        Of<TroopsConfigPanel, JJCPanel>("SetDefBtn"),
        Of<ShareBattlePanel, JJCPanel>("LogBtn > FindReportBtn > Report"),
        Of<FightRetPanel, JJCPanel>("Other1/ChallengeBtn"),
        Of<FBTeamPanel, WorldSpacePanel>("GrupRuinsBtn"),
    ];

    /// <summary>These leave the lord in another state, so each is gone through by a lord of its own.</summary>
    public static readonly Door[] Lasting =
    [
        Of<UNLockSkillPanel, MainPanel>("(a hero is ripe) > FormationBtn > Card1/1 > Skill2"),
        Of<FunctionTipPanel, MainPanel>("(a day passes) > (the hall is at 3) > ShiZhengTing > UpLvBtn > CityUpLvPanel/UpLvBtn > (a day passes) > (some seconds pass)"),
        Of<UseResTipPanel, MainPanel>("(a day passes) > (the hall is at 3) > (the stores are empty) > ShiZhengTing > UpLvBtn > CityUpLvPanel/UpLvBtn"),
        Of<UseResPanel, UseResTipPanel>("YesBtn"),
        Of<JoinUnionPanel, TipssPanel>("YesBtn > UnionBtn"),
        Of<CreateUnionPanel, JoinUnionPanel>("CreateUnionBtn"),
        Of<PFightPanel, ExpeditionStarPanel>("StartBtn"),
        Of<RoomInfoPanel, FBTeamPanel>("JoinBtn"),
        Of<TeamFightPanel, RoomInfoPanel>("ReadyBtn > (some seconds pass)"),
        Of<FBLoadPanel, CityFightJoinPanel>("RBottom/JoinBtn"),
        Of<CityFightPanel, CityFightJoinPanel>("RBottom/JoinBtn"),
        Of<CityFightDoorPanel, CityFightPanel>("(some seconds pass) > TroopInfo"),
        Of<CityFightEqualPanel, CityFightPanel>("(some seconds pass) > (a fight begins) > MaskBtn"),
    ];
}
