/*
 * Gives resource points, fortresses, the leader's chest, towers and cities their own size, picture
 * and numbers. Each class passes its kind and size to FieldBuildItem, whose names, figures and hit
 * tests build on them, and overrides itemImgPath. Levels are set after construction; pictures and
 * yields are computed on each read, so they follow a change of level at once.
 */
namespace Marrowgate.Shared;

/// <summary>A resource point: farm, wood, quarry or mine.</summary>
public sealed class SourceFieldBuildItem(Vector2Int absPos, int fbType) : FieldBuildItem(absPos, new(3, 3), fbType)
{
    public int SourceLv = 1;

    public int BaseCollectionSpeed => FBType switch { Farm or Wood or Quarry => 30, Mine => 10, _ => 0 };
    /// <summary>
    /// Levels 1 to 6 count as themselves, and from there each level adds 2, up to 12 at level 9. A
    /// level outside 1 to 9 gives 1.
    /// </summary>
    public int BaseCollectionTime => SourceLv switch { >= 1 and <= 6 => SourceLv, 7 => 8, 8 => 10, 9 => 12, _ => 1 };
    /// <summary>
    /// A farm of level 7 holds 30 * 3600 * 7 * 8 = 6,048,000. The level counts twice, directly and
    /// through BaseCollectionTime.
    /// </summary>
    public int MaxCollectionCount => BaseCollectionSpeed * 3600 * SourceLv * BaseCollectionTime;

    public string RadioHeadUI => "FieldBuilds/UI_1/" + Goods;
    public override string itemImgPath => Pictures + Goods;

    string Goods => FBType switch { Wood => "woods", Quarry => "stones", Mine => "irons", _ => "foods" };
}

public sealed class BarbarinFieldBuildItem(Vector2Int absPos) : FieldBuildItem(absPos, new(2, 2), Fortress)
{
    public int BarbarinLv = 1;
    public int MaxSoilderCount, SoilderCount;
    /// <summary>The lightly wounded.</summary>
    public int JnirCount;

    public override string itemImgPath => Pictures + (BarbarinLv is >= 6 and <= 9 ? "barbarnBig" : "barbarnSmall");
}

/// <summary>The chest that a monster leader guards.</summary>
public sealed class RewardBoxFieldItem(Vector2Int absPos) : FieldBuildItem(absPos, new(2, 2), Leader)
{
    public int RewardLv = 1;
    /// <summary>The leader's hero number.</summary>
    public int BossId = 1;
    /// <summary>Seconds until the leader returns.</summary>
    public long flushTime;
    public bool isNeadShowHead = true;
    public int MaxSoilderCount, SoilderCount;
    /// <summary>The lightly wounded.</summary>
    public int JnirCount;

    public override string itemImgPath => Pictures + "bx";
}

public sealed class FieldTower(Vector2Int absPos, Vector2Int itemSize) : FieldBuildItem(absPos, itemSize, Tower)
{
    public override string itemImgPath => Pictures + "Tower";
}

public sealed class PlayerMainCity(Vector2Int absPos, Vector2Int itemSize) : FieldBuildItem(absPos, itemSize, City)
{
    /// <summary>Whoever draws the city says which skin it wears.</summary>
    public Func<CitySkinInfo?> Skin = () => null;

    /// <summary>
    /// Skin is asked on each read, so a new skin shows without a notice to the item. Without one
    /// the picture is "1", which SitePictures lists.
    /// </summary>
    public override string itemImgPath => Pictures + (Skin()?.icon ?? 1);
}
