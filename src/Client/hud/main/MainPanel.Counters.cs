namespace Marrowgate.Client;

// The numbers on the main screen: the lord, the stores, and how many works are under way.
public sealed partial class MainPanel
{
    public void UpdateHeadDate()
    {
        var me = Player.Instance;
        HeadTran.Need<Text>("VipBtn/VipLvText").Content = "{城主声望}";
        HeadTran.Need<Text>("BoomText").Content = $"{me.BoomValue:N0}";
        HeadTran.Need<Text>("CultureText").Content = $"{me.CultureValue:N0}";
        HeadTran.Need<Text>("VitImg/VitText").Content = $"{me.Vit:N0}{Function.OutOf(me.MaxVit, " / ")}";
        HeadTran.Need<Image>("VitImg").Fill = Function.Share(me.Vit, me.MaxVit);
        HeadTran.Need<Image>("HeadImg").Sprite = $"Hero/HeadImg_Min/{me.HeadImgNum}";
        HeadTran.Need<Image>("HeadImg/HeadBox").Sprite = $"Prop/m_{me.HeadBoxNum}";
    }

    public void UpdateResourceDate()
    {
        var me = Player.Instance;
        ShowStock("Food", Function.ConverToW(me.FoodCount));
        ShowStock("Wood", Function.ConverToW(me.WoodCount));
        ShowStock("Stone", Function.ConverToW(me.StoneCount));
        ShowStock("Iron", Function.ConverToW(me.IronCount));
        ShowStock("Gold", Function.ConverToW(me.Gold));
        ShowStock("Rubine", $"{me.Rubine:N0}");
    }

    void ShowStock(string kind, string count) => ResourceTran.Need<Text>($"{kind}Icon/{kind}Text").Content = count;

    /// <summary>Works under way, and how many there could be. An upgrade that stops a facility takes both it and a builder.</summary>
    public void ShowBuildListCout()
    {
        var standing = WorkPlaces.Facilities.Select(Player.Instance.BuildOf).Where(facility => facility is { BulidLv: > 0 }).ToList();
        int busy = Function.Instance.GetBuildIngList().Count + standing.Count(facility => WorkPlaces.StateOf(facility) != WorkPlaces.State.Idle);
        BuildListInfo.Need<Text>("Text").Content = $"{{工作队列}}: {busy} / {Limits.BuildQueues + standing.Count}";
        BuildListInfo.Need("TipImg").Active = false;
    }
}
