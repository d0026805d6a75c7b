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
        HeadTran.Need<Text>("VitImg/VitText").Content = $"{me.Vit:N0} / {me.MaxVit:N0}";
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

    // ---- works ----

    const int Builders = 2;

    static readonly BuildTypeEnum[] Barracks = [BuildTypeEnum.BuBingYing, BuildTypeEnum.BaChang, BuildTypeEnum.MaJiu, BuildTypeEnum.JiXieChang];

    /// <summary>Works under way, and how many there could be: builders, academy, barracks, and three facilities that only tell whether they are idle.</summary>
    public void ShowBuildListCout()
    {
        var me = Player.Instance;
        (BuildTypeEnum Type, int Idle)[] facilities =
            [(BuildTypeEnum.ChiHouYingDi, me.HasIdlePatrol), (BuildTypeEnum.TieJiangPu, me.HasIdleMake), (BuildTypeEnum.TuShuGuan, me.HasIdlePos)];

        int all = Builders + me.BuildList.Count(b => b.BulidLv > 0 && (b.BulidType == BuildTypeEnum.XueYuan || Barracks.Contains(b.BulidType) || facilities.Any(f => f.Type == b.BulidType)));
        int busy = me.BuildList.Count(b => b.UpReMainTime > 0);
        if (me.ScienceList.Exists(s => s.UpReMainTime > 0) || IsUpgrading(BuildTypeEnum.XueYuan))
            busy++;
        busy += facilities.Count(f => f.Idle == 0 && me.BuildList.Exists(b => b.BulidType == f.Type && b.BulidLv > 0));
        for (int kind = 1; kind <= Barracks.Length; kind++)
            if (me.StoreSoldierList.Exists(s => s.SoldierT == kind && s.SoldierState is 2 or 5) || IsUpgrading(Barracks[kind - 1]))
                busy++;

        BuildListInfo.Need<Text>("Text").Content = $"{{工作队列}}: {busy} / {all}";
        BuildListInfo.Need("TipImg").Active = false;
    }

    static bool IsUpgrading(BuildTypeEnum type) => Player.Instance.BuildList.Exists(b => b.BulidType == type && b.UpReMainTime > 0);
}
