namespace Marrowgate.Client;

/// <summary>
/// Draws a city on its map, whoever owns it. A building's object is named by its id, a piece of decoration by its type and its
/// number in the type's list, what is being placed by its type.
/// </summary>
public sealed partial class CityView
{
    /// <summary>From these levels on a building is painted larger and richer.</summary>
    const int SecondGrade = 2, ThirdGrade = 10;
    /// <summary>The only wall besides the plain one.</summary>
    const int LacquerWall = 11;
    /// <summary>The cross that moves an object would hide one of this size: there it hangs below, as a handle.</summary>
    const int SmallPlot = 2;
    const string Prefads = "PrefadsFile/Prefads/", Folder = "City/";

    readonly Node Di;
    readonly MeshInfo meshInfo;

    public readonly Node BulidObj;
    /// <summary>The watchtower and the city gate are parts of the wall, several for each.</summary>
    public readonly Node tower1, tower2, tower3, tower4, Door1, Door2;
    /// <summary>Told the object that is tapped.</summary>
    public Action<Node>? Tapped;

    public CityView(Node map, MeshInfo ground)
    {
        (Di, meshInfo, BulidObj) = (map, ground, map.Need("BulidObj"));
        (tower1, tower2) = (map.Need("CityObj2/tower1"), map.Need("CityObj2/tower2"));
        (tower3, tower4) = (map.Need("CityObj1/tower3"), map.Need("CityObj1/tower4"));
        (Door1, Door2) = (map.Need("CityObj2/Door1"), map.Need("CityObj1/Door2"));
        ground.Init(Plot.Ground, Plot.Ground, new(26.71875f, 19.125f), new(-868, 9));
        foreach (var townsman in map.GetAll<Stroller>())
            townsman.Ground = ground;
    }

    /// <summary>A building, a decoration or a skin as windows show it.</summary>
    public static string MenuPicture(int number) => $"CityPanel/BuildImg/Layout/{number}";
    /// <summary>A type of building as lists show it.</summary>
    public static string IconOf(int type) => $"CityPanel/BuildImg/Icon/{type}";

    /// <summary>A whole city over a few frames: the hall first, the decorations last.</summary>
    public IEnumerator<Wait> Draw(List<Build> builds, List<DecBuild> decorations, Action<Build> drawBuilding, Action<DecBuild> drawDecoration)
    {
        foreach (var build in builds.ToArray())       // copies: the server goes on sending meanwhile
        {
            drawBuilding(build);
            if (build.BulidType == BuildTypeEnum.ShiZhengTing)
                yield return Wait.Frame;
        }
        yield return Wait.Frame;
        foreach (var decoration in decorations.ToArray())
            drawDecoration(decoration);
        SetBulidTier();
    }

    /// <summary>Of a lord's wall, buildings and decorations.</summary>
    public static IEnumerable<string> PicturesOf(Player lord) =>
    [
        .. WallPictures.Select(part => WallFolder(lord.CityWallFacade) + part.Picture),
        .. lord.BuildList.Where(build => build.BulidType is not (BuildTypeEnum.JingJieTa or BuildTypeEnum.ChengMen) && IsKnown((int)build.BulidType))
            .Select(build => Folder + PictureOf(build, lord.MainCityFacade)),
        .. lord.DecBuildList.Where(decoration => IsKnown(decoration.DecType)).Select(decoration => Folder + decoration.DecType),
    ];

    static bool IsKnown(int type) => Data.Instance.bulidDic.ContainsKey(type);

    public static void PrepareSkins() => Skins.Prepare(Prefads + "Building");

    // ---- the wall ----

    static readonly (string Image, string Picture)[] WallPictures =
    [
        ("CityObj2/tower1/Img", "1"), ("CityObj2/tower2/Img", "1"), ("CityObj1/tower3/Img", "1"), ("CityObj1/tower4/Img", "1"),
        ("CityObj2/Door1/Img", "4-1"), ("CityObj1/Door2/Img", "4-2"),
        ("CityObj2/lan1", "2"), ("CityObj2/lan2", "3-2"), ("CityObj2/lan3", "5"),
        ("CityObj1/lan4", "6-1"), ("CityObj1/lan5", "8-2"), ("CityObj1/lan6", "8-1"),
    ];

    static string WallFolder(int wallSkin) => $"CityPanel/CityWall/Skin{(wallSkin == LacquerWall ? 1 : 0)}/";

    Node[] WallParts(Build build) => build.BulidType switch
    {
        BuildTypeEnum.JingJieTa => [tower1, tower2, tower3, tower4],
        BuildTypeEnum.ChengMen => [Door1, Door2],
        _ => [],
    };

    public void DressWall(int wallSkin)
    {
        foreach (var (image, picture) in WallPictures)
            Di.Need<Image>(image).Sprite = WallFolder(wallSkin) + picture;
    }

    // ---- buildings ----

    /// <summary>The object of a building; the gate and the watchtower have several.</summary>
    public Node[] ObjectsOf(Build build) =>
        WallParts(build) is { Length: > 0 } parts ? parts : BulidObj.Find($"{build.BulidId}") is { } obj ? [obj] : [];

    public void AddBuilding(Build build, int hallSkin)
    {
        if (WallParts(build).Length > 0 || Function.Instance.GetBulidInfo((int)build.BulidType) is not { } info)
            return;
        if (BulidObj.Find($"{build.BulidId}") is { } old)
            RemoveObject(old);
        AddObject($"{build.BulidId}", PictureOf(build, hallSkin), new MapBulid(info, build));
    }

    /// <summary>It has another level, or another skin.</summary>
    public void Repaint(Build build, int hallSkin)
    {
        if (BulidObj.Find($"{build.BulidId}") is { } obj)
            ShowPicture(obj, PictureOf(build, hallSkin));
    }

    /// <summary>A skin that the table doesn't know leaves the hall plain.</summary>
    public static string PictureOf(Build build, int hallSkin)
    {
        int grade = build.BulidLv >= ThirdGrade ? 3 : build.BulidLv >= SecondGrade ? 2 : 1;
        var skin = build.BulidType == BuildTypeEnum.ShiZhengTing ? Data.Instance.CitySkinDic.GetValueOrDefault(hallSkin) : null;
        return $"{skin?.icon ?? (int)build.BulidType}_{grade}";
    }

    // ---- decorations ----

    /// <summary>
    /// Brings all pieces of a type up to date. Those that keep their cell keep their object: a path has hundreds, and changes by
    /// one. The cell (0, 0) means that a piece is in stock.
    /// </summary>
    public void ShowDecorations(DecBuild decoration)
    {
        if (Function.Instance.GetBulidInfo(decoration.DecType) is not { } info)
            return;
        var standing = PiecesOf(decoration.DecType);
        foreach (var (at, cell) in decoration.POSList.Index())
        {
            string name = $"{info.BT}_{at}";
            if (standing.Remove(cell, out var obj))
                obj.Name = name;
            else if (cell != default)
                AddObject(name, $"{info.BT}", new MapBulid(info, cell));
        }
        foreach (var gone in standing.Values)
            RemoveObject(gone);
    }

    /// <summary>By the cells on which the server has them.</summary>
    public Dictionary<Vector2Int, Node> PiecesOf(int type)
    {
        var pieces = new Dictionary<Vector2Int, Node>();
        foreach (var obj in BulidObj.Children)
            if (PlotOf(obj) is { Home: { } cell } plot && plot.BT == type && !pieces.TryAdd(cell, obj))
                RemoveObject(obj);      // a list that named a cell twice
        return pieces;
    }

    // ---- objects ----

    public static MapBulid PlotOf(Node obj) => obj.Get<Drag_Map>()!.mapBulid;

    public Node? AddObject(string name, string picture, MapBulid plot)
    {
        string own = $"{Prefads}{plot.BT}";
        if (Skins.Create(Skins.Has(own) ? own : Prefads + "Building", BulidObj) is not { } obj)
            return null;
        obj.Name = name;
        PutOnGround(obj, plot);
        ShowPicture(obj, picture);
        meshInfo.MapBulidList.Add(plot);
        obj.Need<LongPressCS>("").onClick = () => Tapped?.Invoke(obj);
        return obj;
    }

    void ShowPicture(Node obj, string picture)
    {
        var image = obj.Need<Image>("Img");
        image.Sprite = Folder + picture;
        image.UseNaturalSize();
        obj.Need<PlotShape>("").Fit(meshInfo, PlotOf(obj), image.Node.Height);        // it is tapped where it is seen
    }

    void PutOnGround(Node obj, MapBulid plot)
    {
        obj.Need<Drag_Map>("").mapBulid = plot;
        obj.Position = meshInfo.RetPost(plot.AbstractPost);
        var middle = meshInfo.Way(plot.ToMiddle);
        foreach (string mark in new[] { "CanMove", "NotCanMove" })
            obj.Need<PlotShape>(mark).Fit(meshInfo, plot);
        foreach (string effect in new[] { "build", "Down", "Up", "MoveTip" })
            obj.Need(effect).Position = middle;
        if (plot.x <= SmallPlot)
            obj.Need("MoveTip").Position = new(0, -obj.Need("MoveTip").Height / 2);
        obj.Need<Figure>("build").Source = $"build_{(plot.x <= 3 ? 3 : plot.x <= 5 ? 5 : 8)}";
        foreach (string effect in new[] { "Down", "Up" })
            obj.Need(effect).Scale = new(plot.x / 5f);
    }

    public void RemoveObject(Node obj)
    {
        meshInfo.MapBulidList.Remove(PlotOf(obj));
        obj.Destroy();
    }

    /// <summary>
    /// Paths are drawn first, so that shadows fall on them. Then what lies higher on the screen, and of two at one height the right one.
    /// </summary>
    public void SetBulidTier() => BulidObj.SortChildren(obj =>
    {
        var plot = PlotOf(obj);
        var middle = obj.Position + meshInfo.Way(plot.ToMiddle);
        return (plot.IsFlat ? 0 : 1, -MathF.Round(middle.Y, 1), -middle.X);
    });
}
