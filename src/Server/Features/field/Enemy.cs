using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Whoever holds one place of a lord's field. While it is away the record stays, and says when it returns.</summary>
public sealed class Enemy
{
    public int Kind { get; init; }
    /// <summary>That of its place in the layout.</summary>
    public int Number { get; init; }
    /// <summary>Its difficulty in the table "AiInfo".</summary>
    public int Level { get; set; }
    /// <summary>How often it has come back. The bands of a rebel point take turns.</summary>
    public int Returns { get; set; }
    public bool IsHere { get; set; }
    /// <summary>When it leaves or returns; null for never.</summary>
    public DateTime? ChangesAt { get; set; }
    /// <summary>The soldiers of those troops that have fought, by the troop's id in the table.</summary>
    public Dictionary<int, int> Left { get; set; } = [];
    /// <summary>When it has all its soldiers again.</summary>
    public DateTime RestedAt { get; set; }

    public bool Roams => Kind is not (EnemyKind.Fortress or EnemyKind.Leader);

    public FieldBuildItem Site => Field.Layout.fbItems.First(item => item.Num == Number && item.FBType == Kind switch
    {
        EnemyKind.Fortress => FieldBuildItem.Fortress,
        EnemyKind.Leader => FieldBuildItem.Leader,
        _ => FieldBuildItem.RebelPoint,
    });

    /// <summary>Messages name it, its fights and its queue by this cell.</summary>
    public Vector2Int Cell => Site.AbsPos;
    /// <summary>Where an attacker stands. A rebel steps aside for it.</summary>
    public Vector2Int Front => Roams ? Cell : Cell with { Y = Cell.Y - 1 };

    public int Stamina => Kind switch
    {
        EnemyKind.Rebel or EnemyKind.EventRebel => 5,
        EnemyKind.Fortress => 10,
        _ => 20,
    };

    /// <summary>What the panes call one of its troops.</summary>
    public int NumberOf(BTAIInfo troop) => Roams ? 1 : troop.aiKey.id;
    public int LeftOf(BTAIInfo troop) => Left.GetValueOrDefault(troop.aiKey.id, Enemies.FullStrength(troop));

    /// <summary>Between fights the ranks are evened out. The commander is the last without soldiers: the pane would count his troop as beaten.</summary>
    public int[] SoldiersOf(BTAIInfo troop) =>
        [.. troop.bTAiHeroInfos.Select(hero => (LeftOf(troop) + troop.bTAiHeroInfos.Count - hero.Pos) / troop.bTAiHeroInfos.Count)];
}

public sealed partial class Player
{
    public List<Enemy> Enemies { get; set; } = [];

    /// <summary>Also one that is away.</summary>
    public Enemy? EnemyAt(Vector2Int cell) => Enemies.Find(enemy => enemy.Site.IsInIt(cell));
}
