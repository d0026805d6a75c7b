namespace Marrowgate.Client;

// Messages and tables name screens. Only these open that way: each can do without arguments. A new one adds its line.
public sealed partial class PanelMgr
{
    static readonly Dictionary<string, Func<PanelBase>> Named = new()
    {
        ["CityPanel"] = () => new CityPanel(),
        ["CityUpLvPanel"] = () => new CityUpLvPanel(),
        ["NewFieldBuildPanel"] = () => new NewFieldBuildPanel(),
        ["WorldSpacePanel"] = () => new WorldSpacePanel(),
        ["ChallengeFLPanel"] = () => new ChallengeFLPanel(),
        ["ExpeditionPanel"] = () => new ExpeditionPanel(),
        ["JJCPanel"] = () => new JJCPanel(),
        ["PackPanel"] = () => new PackPanel(),
        ["VitPropUsingPanel"] = () => new VitPropUsingPanel(),
        ["WorkListPanel"] = () => new WorkListPanel(),
        ["AffairsPanel"] = () => new AffairsPanel(),
        ["CitySkinPanel"] = () => new CitySkinPanel(),
        ["HeroPanel"] = () => new HeroPanel(),
        ["HeroConvertExpPanel"] = () => new HeroConvertExpPanel(),
        ["PubPanel"] = () => new PubPanel(),
        ["ShopPanel"] = () => new ShopPanel(),
        ["VIPPanel"] = () => new VIPPanel(),
        ["VIPPropUsingPanel"] = () => new VIPPropUsingPanel(),
        ["TaskPanel"] = () => new TaskPanel(),
        ["MailPanel"] = () => new MailPanel(),
        ["ChatPanel"] = () => new ChatPanel(),
        ["UnionMainPanel"] = () => new UnionMainPanel(),
        ["JoinUnionPanel"] = () => new JoinUnionPanel(),
        ["CreateUnionPanel"] = () => new CreateUnionPanel(),
        ["AuthenticationPanel"] = () => new AuthenticationPanel(),
        ["WaitPanel"] = () => new WaitPanel(),
    };

    /// <summary>A name that isn't on the list opens nothing.</summary>
    public void OpenPanel(string panelName, string skinPath, params object[] args)
    {
        if (Named.TryGetValue(panelName, out var create))
            Open(panelName, create, skinPath, args);
    }
}
