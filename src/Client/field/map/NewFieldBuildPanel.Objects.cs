/*
 * Fills the map when it is loaded: a copied template with a FieldBuildForComponent for each active
 * item that has one, then a hidden army for each troop that isn't away. The components go into
 * fieldsComp, the list in which server news and taps later look for their site.
 */
namespace Marrowgate.Client;

// Puts on the map what has its fixed place there, and the player's troops.
public sealed partial class NewFieldBuildPanel
{
    public void LoadFieldBuildGameObj()
    {
        foreach (var item in FieldBuildMapMgr.instance.fbItems)
            if (item.IsActive && TemplateOf(item) is { } template)
                fieldsComp.Add(CreateBuild(item, template));
        // Sorted once all sites exist. A site at Y 300 has the key -300 and comes before one at
        // 100, whose higher index makes it the one in front when taps are resolved.
        MapItems.SortChildren(node => -node.Position.Y);

        foreach (var troop in Player.Instance.TroopsList)
            if (!IsAway(troop))
                CreateArmy(troop);
    }

    /// <summary>None for what is a part of the land.</summary>
    Node? TemplateOf(FieldBuildItem item) => item switch
    {
        SourceFieldBuildItem => SourceItem,
        BarbarinFieldBuildItem => BarBarinItem,
        RewardBoxFieldItem => RewardItem,
        FieldTower => TowerItem,
        PlayerMainCity => MainCity,
        _ => null,
    };

    FieldBuildForComponent CreateBuild(FieldBuildItem item, Node template)
    {
        var node = template.Row();
        node.Position = item.realPos;
        var build = node.Add<FieldBuildForComponent>();
        // ShowItem and Init take no arguments, so the item must be in place before they run.
        build.buildItem = item;
        build.ShowItem();
        if (item.itemDragonPath != "" && Skins.Create(item.itemDragonPath, node.Need("Dragons")) is { } figure)
            figure.Find("Img")?.Get<Image>()?.UseNaturalSize();
        if (item is RewardBoxFieldItem)
        {
            node.Need<Button>("BossBtn").Clicked += () =>
            {
                // Closes the open pane and drops the focus first, except in the tutorial, where
                // LeavePane does nothing.
                LeavePane();
                PanelMgr.instance.OpenPanel<NewFieldAiInfoPanel>("", item);
            };
            build.Init();
        }
        if (item is PlayerMainCity)
            node.Need<Text>("InfoImg/LvText").Content = Text.Literal(Player.Instance.PlayerName) + " {等级}" + Player.Instance.PlayerLv();
        return build;
    }

    /// <summary>It stays hidden until the server has said who waits for a fight.</summary>
    void CreateArmy(Troops troop)
    {
        // A troop at home stands at the main city, another at the site under it. Without a site
        // its Post stays as it was.
        var place = troop.TroopsState == TroopState.Home ? FieldBuildMapMgr.instance.MainCity : BuildUnder(troop)?.buildItem;
        if (place is not null)
            troop.Post = place.GetRightCenterRealPos();
        AddHiddenArmy(troop, troop.Post);
    }

    /// <summary>Whether the troop in focus gathers at this point.</summary>
    public bool IsFocusSourceBuild(SourceFieldBuildItem? item) => item is not null
        && Player.Instance.TroopsList.Exists(troop => troop.TroopsState == TroopState.Stationed && troop.TroopsNum == FocusTroopNum && item.IsInIt(GetStdAbsPos(troop.Post)));
}
