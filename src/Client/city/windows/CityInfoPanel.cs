/*
 * Describes one building: picture, name, level, text and the values of its level. Init takes the
 * building, OnShowing looks up its table entry once, and ShowPageInfo fills the window from both.
 * The upgrade button closes this window and opens the upgrade window for the same building.
 */
namespace Marrowgate.Client;

/// <summary>What a building is good for, and what it gives at its level.</summary>
public sealed class CityInfoPanel : PanelBase<CityInfoPanel>
{
    Build bulid = null!;
    /// <summary>
    /// Stays null for a type without a table entry; name and description are then left empty.
    /// </summary>
    BuildInfo? bulidInfo;

    public override void Init(params object[] args)
    {
        base.Init(args);
        bulid = (Build)args[0];
    }

    public override void OnShowing()
    {
        skin.Need<Button>("CloseBtn").Clicked += ClosePanel;
        bulidInfo = Function.Instance.GetBulidInfo((int)bulid.BulidType);
        ShowPageInfo();
        // At the highest level both buttons disappear.
        skin.Need("UpBtn").Active = skin.Need("InfoBtn").Active = bulid.BulidLv < Limits.HighestBuildingLevel;
        skin.Need<Button>("UpBtn").Clicked += () =>
        {
            ClosePanel();
            PanelMgr.instance.OpenPanel<CityUpLvPanel>("", bulid);
        };
    }

    public void ShowPageInfo()
    {
        Yard.Show(skin.Need<Image>("Img"), bulid);
        skin.Need<Text>("Img/NameText").Content = skin.Need<Text>("Lv/txt").Content = $"{bulidInfo?.name} {{等级}}{bulid.BulidLv}";
        ShowInfo();
        skin.Need<Text>("Des/Mask/Text").Content = bulidInfo?.Des ?? "";
    }

    /// <summary>One that is still being built shows what its first level will give.</summary>
    public void ShowInfo()
    {
        var list = skin.Need("Info/Mask/Content");
        // Clears the rows of the last call, so that showing again does not double them.
        list.DestroyRows();
        // A level without a description gives an empty list.
        foreach (var (caption, value) in Function.Instance.GetBuildInfoDes((int)bulid.BulidType, Math.Max(1, bulid.BulidLv))?.DesDic ?? [])
        {
            var row = list.Need("Line").Row();
            row.Need<Text>("Title").Content = caption;
            row.Need<Text>("Val").Content = value;
        }
    }
}
