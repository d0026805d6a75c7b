/*
 * Opens a screen whose class is given as a string at run time. The name is looked up in a fixed
 * table of factories, and the factory goes to Open, the same method that the generic OpenPanel
 * uses, so duplicates, waiting and failing panels are treated alike on both ways. A name that is
 * not in the table creates nothing; it leads to a tip, unless a panel of that name is already
 * open.
 */
namespace Marrowgate.Client;

// Messages and tables name screens. Only these open that way: each can do without arguments. A new one adds its line.
public sealed partial class PanelMgr
{
    /// <summary>
    /// Each key must be the exact class name, case included. Open looks for an open panel under the
    /// key, but Show stores it under its type's name; if the two differed, a second panel would be
    /// created and take the first one's place in dict. The factories build a new panel for each
    /// opening.
    /// </summary>
    static readonly Dictionary<string, Func<PanelBase>> Named = new()
    {
        ["CityPanel"] = () => new CityPanel(),
        ["CityUpLvPanel"] = () => new CityUpLvPanel(),
        ["CitySkinPanel"] = () => new CitySkinPanel(),
        ["NewFieldBuildPanel"] = () => new NewFieldBuildPanel(),
        ["WorldSpacePanel"] = () => new WorldSpacePanel(),
        ["ChallengeFLPanel"] = () => new ChallengeFLPanel(),
        ["ExpeditionPanel"] = () => new ExpeditionPanel(),
        ["ExpeditionRankingPanel"] = () => new ExpeditionRankingPanel(),
        ["ExpeditionShopPanel"] = () => new ExpeditionShopPanel(),
        ["JJCPanel"] = () => new JJCPanel(),
        ["PackPanel"] = () => new PackPanel(),
        ["VitPropUsingPanel"] = () => new VitPropUsingPanel(),
        ["WorkListPanel"] = () => new WorkListPanel(),
        ["AffairsPanel"] = () => new AffairsPanel(),
        ["HospitalPanel"] = () => new HospitalPanel(),
        ["InvestigationPanel"] = () => new InvestigationPanel(),
        ["LibraryPanel"] = () => new LibraryPanel(),
        ["PubPanel"] = () => new PubPanel(),
        ["SmithyPanel"] = () => new SmithyPanel(),
        ["TechPanel"] = () => new TechPanel(),
        ["HeroPanel"] = () => new HeroPanel(),
        ["HeroConvertExpPanel"] = () => new HeroConvertExpPanel(),
        ["ExchangeHeroPanel"] = () => new ExchangeHeroPanel(),
        ["ShopPanel"] = () => new ShopPanel(),
        ["FriendShopPanel"] = () => new FriendShopPanel(),
        ["StagePanel"] = () => new StagePanel(),
        ["VIPPanel"] = () => new VIPPanel(),
        ["VIPPropUsingPanel"] = () => new VIPPropUsingPanel(),
        ["VIPShopPanel"] = () => new VIPShopPanel(),
        ["LimitTimeGiftPanel"] = () => new LimitTimeGiftPanel(),
        ["TaskPanel"] = () => new TaskPanel(),
        ["OAPanel"] = () => new OAPanel(),
        ["AnnalsPanel"] = () => new AnnalsPanel(),
        ["MailPanel"] = () => new MailPanel(),
        ["ChatPanel"] = () => new ChatPanel(),
        ["PersonalInfoPanel"] = () => new PersonalInfoPanel(),
        ["HeadSelectPanel"] = () => new HeadSelectPanel(),
        ["UnionMainPanel"] = () => new UnionMainPanel(),
        ["JoinUnionPanel"] = () => new JoinUnionPanel(),
        ["CreateUnionPanel"] = () => new CreateUnionPanel(),
        ["UnionMebPanel"] = () => new UnionMebPanel(),
        ["UnionMebRankPanel"] = () => new UnionMebRankPanel(),
        ["UnionExamineMebPanel"] = () => new UnionExamineMebPanel(),
        ["OtherUnionListPanel"] = () => new OtherUnionListPanel(),
        ["UnionInvitationPanel"] = () => new UnionInvitationPanel(),
        ["UnionJurisdictionPanel"] = () => new UnionJurisdictionPanel(),
        ["UnionLogsPanel"] = () => new UnionLogsPanel(),
        ["UnionGiftPanel"] = () => new UnionGiftPanel(),
        ["UnionShopPanel"] = () => new UnionShopPanel(),
        ["UnionMinorPanel"] = () => new UnionMinorPanel(),
        ["AuthenticationPanel"] = () => new AuthenticationPanel(),
        ["WaitPanel"] = () => new WaitPanel(),
    };

    /// <summary>What needs to be told more, a battle and the way into the game have no name here, and the player is told so.</summary>
    public void OpenPanel(string panelName, string skinPath, params object[] args)
    {
        // Open calls the factory only after checking dict, so naming a screen that is already open
        // creates no second one. A skinPath without a slash is replaced by the name: "ShopPanel"
        // with "" gets the skin "ShopPanel".
        if (Named.TryGetValue(panelName, out var create))
            Open(panelName, create, skinPath, args);
        else if (!IsOpen(panelName))
            TellNoWay();
    }

    /// <summary>
    /// Tells the player that this screen can't be opened from here. It needs GameMgr.Instance, but
    /// no PanelMgr.
    /// </summary>
    internal static void TellNoWay() => GameMgr.Instance.XFTip("{这个界面不能从这里打开}");
}
