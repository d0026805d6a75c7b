namespace Marrowgate.Client;

/// <summary>What one item is, and how many of it the player owns. Opened with a <see cref="Prop"/>; a tap anywhere closes it.</summary>
public sealed class PropInfoPanel : PanelBase<PropInfoPanel>
{
    public override void OnShowing()
    {
        skin.Need<Button>("").Clicked += ClosePanel;
        if (args.FirstOrDefault() is not Prop prop || Function.Instance.GetPropInfo(prop.PropId) is not { } info)
            return;
        GameMgr.Instance.InitPropObj(skin.Need("BG/Prop"), prop, ShowCount: false).Need<Button>("").Only(ClosePanel);
        skin.Need<Text>("BG/Name/Text").Content = info.name;
        bool isOnCaravans = Data.Instance.Tables.goodsInfos.Exists(goods => goods.id == prop.PropId);
        skin.Need<Text>("BG/CountText").Content = isOnCaravans ? "" : Function.Owned(Player.Instance.CountOf(prop.PropId));
        skin.Need<Text>("BG/Des/Viewport/Text").Content = info.des;
    }
}
