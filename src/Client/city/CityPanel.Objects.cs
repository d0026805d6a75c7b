namespace Marrowgate.Client;

// Everything that stands in the city. A building's object is named by its id, a piece of decoration by its type and its
// number in the type's list, what is being placed by its type.
public sealed partial class CityPanel
{
    /// <summary>From these levels on a building is painted larger and richer.</summary>
    const int SecondGrade = 2, ThirdGrade = 10;

    const string Prefads = "PrefadsFile/Prefads/";

    bool hasStartedDrawing;
    /// <summary>Everything stands that the player had when the city was opened.</summary>
    public bool IsDrawn { get; private set; }
    /// <summary>The cell on which the next piece of decoration that is drawn there comes down.</summary>
    Vector2Int? landing;

    IEnumerator<Wait> ShowPageInfo()
    {
        var me = Player.Instance;
        foreach (var build in me.BuildList.ToArray())       // copies: the server goes on sending meanwhile
        {
            InitBuild(build);
            if (build.BulidType == BuildTypeEnum.ShiZhengTing)
                yield return Wait.Frame;
        }
        yield return Wait.Frame;
        foreach (var decoration in me.DecBuildList.ToArray())
            InitBuild(decoration);
        SetBulidTier();
        IsDrawn = true;

        if (LoadPanel.instance is { } loading)
            loading.CityLoadOK = true;
        if (MainPanel.instance is { } main)
            main.CityBtn.Interactable = true;
        IsNeedHighlight();
        UpdateStagecoachBack();
        Run(NPCMoveIE());
        GameMgr.Ask("CSLogic_GetCityInfo");
    }

    // ---- buildings ----

    public void AddNewBuild(Build B)
    {
        InitBuild(B);
        SetBulidTier();
    }

    void InitBuild(Build build)
    {
        if (WallParts(build) is { Length: > 0 } parts)
        {
            foreach (var part in parts)
                BuildTimeStateChange(part, build);
            return;
        }
        if (Function.Instance.GetBulidInfo((int)build.BulidType) is not { } info)
            return;
        RemoveObject($"{build.BulidId}");
        if (AddObject($"{build.BulidId}", PictureOf(build), new MapBulid(info, build)) is { } obj)
            BuildTimeStateChange(obj, build);
    }

    public static string PictureOf(Build build)
    {
        int grade = build.BulidLv >= ThirdGrade ? 3 : build.BulidLv >= SecondGrade ? 2 : 1;
        bool skinned = build.BulidType == BuildTypeEnum.ShiZhengTing && Data.Instance.CitySkinDic.ContainsKey(Player.Instance.MainCityFacade);
        return $"{(skinned ? Data.Instance.CitySkinDic[Player.Instance.MainCityFacade].icon : (int)build.BulidType)}_{grade}";
    }

    /// <summary>The object of a building; the gate and the watchtower are several parts of the wall.</summary>
    IEnumerable<Node> ObjectsOf(Build build) =>
        WallParts(build) is { Length: > 0 } parts ? parts : BulidObj.Find($"{build.BulidId}") is { } obj ? [obj] : [];

    // ---- decorations ----

    public void AddNewBuild(DecBuild B)
    {
        InitBuild(B);
        SetBulidTier();
    }

    /// <summary>Draws all pieces of a type anew. The cell (0, 0) means that a piece is in stock.</summary>
    void InitBuild(DecBuild decoration)
    {
        foreach (var obj in BulidObj.Children)
            if (obj.Name.StartsWith($"{decoration.DecType}_"))
                RemoveObject(obj);
        if (Function.Instance.GetBulidInfo(decoration.DecType) is not { } info)
            return;
        for (int i = 0; i < decoration.POSList.Count; i++)
        {
            var cell = decoration.POSList[i];
            if (cell == default)
                continue;
            var obj = AddObject($"{decoration.DecType}_{i}", $"{decoration.DecType}", new MapBulid(info, cell));
            if (obj is null || cell != landing)
                continue;
            landing = null;
            PlayBuildAnimator(obj, BuildEffect.Landing);
        }
    }

    // ---- objects ----

    Node? AddObject(string name, string picture, MapBulid plot)
    {
        string own = $"{Prefads}{plot.BT}";
        if (Skins.Create(Skins.Has(own) ? own : Prefads + "Building", BulidObj) is not { } obj)
            return null;
        obj.Name = name;
        PutOnGround(obj, plot);
        ShowPicture(obj, picture);
        MeshInfo.Instance.MapBulidList.Add(plot);
        obj.Need<LongPressCS>("").onClick = () => OnTap(obj);
        return obj;
    }

    static void ShowPicture(Node obj, string picture)
    {
        var image = obj.Need<Image>("Img");
        image.Sprite = "City/" + picture;
        image.UseNaturalSize();
        obj.Need<PlotShape>("").Fit(PlotOf(obj), image.Node.Height);        // it is tapped where it is seen
    }

    static void PutOnGround(Node obj, MapBulid plot)
    {
        obj.Need<Drag_Map>("").mapBulid = plot;
        obj.Position = MeshInfo.Instance.RetPost(plot.AbstractPost);
        var middle = MeshInfo.Instance.Way(plot.ToMiddle);
        foreach (string mark in new[] { "CanMove", "NotCanMove" })
            obj.Need<PlotShape>(mark).Fit(plot);
        foreach (string effect in new[] { "build", "Down", "Up", "MoveTip" })
            obj.Need(effect).Position = middle;
        obj.Need<Figure>("build").Source = $"build_{(plot.x <= 3 ? 3 : plot.x <= 5 ? 5 : 8)}";
        foreach (string effect in new[] { "Down", "Up" })
            obj.Need(effect).Scale = new(plot.x / 5f);
    }

    static MapBulid PlotOf(Node obj) => obj.Need<Drag_Map>("").mapBulid;

    void RemoveObject(string name)
    {
        if (BulidObj.Find(name) is { } obj)
            RemoveObject(obj);
    }

    static void RemoveObject(Node obj)
    {
        MeshInfo.Instance.MapBulidList.Remove(PlotOf(obj));
        obj.Destroy();
    }

    /// <summary>What lies higher on the screen is drawn first, and of two at one height the right one.</summary>
    public void SetBulidTier()
    {
        var ground = MeshInfo.Instance;
        var order = BulidObj.Children.Select(obj => (Object: obj, Middle: obj.Position + ground.Way(PlotOf(obj).ToMiddle)))
            .OrderByDescending(o => MathF.Round(o.Middle.Y, 1)).ThenByDescending(o => o.Middle.X).Select(o => o.Object).ToList();
        for (int i = 0; i < order.Count; i++)
            if (!ReferenceEquals(BulidObj.Children[i], order[i]))
                order[i].Index = i;
    }
}
