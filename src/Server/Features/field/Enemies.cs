using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Enemies Enemies => The<Enemies>(); }

/// <summary>Rebels, fortresses and monster leaders: who is there with which troops, and when they come and go.</summary>
public sealed partial class Enemies(Game game) : Feature(game)
{
    /// <summary>The rebel nearest to the city. It never leaves by itself: newcomers are sent to it.</summary>
    public const int AtTheGate = 2;
    /// <summary>What the table "AiInfo" adds to an <see cref="EnemyKind"/>.</summary>
    const int KindsInTable = 10;
    const int HallForMaster = 5;
    /// <summary>Farther to the side than this the view can't centre on a place: the banner would lead to a master under the HUD.</summary>
    const float WithinView = 980;
    static readonly TimeSpan restTime = TimeSpan.FromHours(1);

    public override void Register(Requests on)
    {
        on.On("CSLogic_RequestRebelsInfo", (player, _) => SendRebels(player));
        on.On("CSLogic_GetAiTroopsInfo", (player, request) => Describe(player, request.GetInt(), request.GetCell()));
        on.On("CSLogic_BossFlushOkSure", ConfirmReturn);
    }

    /// <summary>The farther from the city, the stronger. Two far rebel points are kept for the master and for events.</summary>
    public override void Create(Player player)
    {
        static List<FieldBuildItem> Sites(int type) => Field.Layout.fbItems.FindAll(item => item.FBType == type);
        var points = Sites(FieldBuildItem.RebelPoint);
        var kept = points.FindAll(site => Math.Abs(MapGrid.CentreOf(site.AbsPos).X) <= WithinView)[^2..];
        player.Enemies =
        [
            .. Sites(FieldBuildItem.Fortress).Select(site => New(EnemyKind.Fortress, site, Field.LevelOf(site))),
            .. Sites(FieldBuildItem.Leader).Select((site, rank) => New(EnemyKind.Leader, site, rank + 1)),
            .. points.Except(kept).Select((site, rank) => New(EnemyKind.Rebel, site, rank + 1)),
            New(EnemyKind.RebelMaster, kept[0], 1, isHere: false),
            New(EnemyKind.EventRebel, kept[1], 1, isHere: false),
        ];
    }

    Enemy New(int kind, FieldBuildItem site, int level, bool isHere = true)
    {
        var enemy = new Enemy { Kind = kind, Number = site.Num, Level = level, IsHere = isHere };
        enemy.ChangesAt = Game.Clock.Now + (isHere ? StayOf(enemy) : AbsenceOf(enemy));
        return enemy;
    }

    // ---- coming and going ----

    /// <summary>Each rebel point has its own pace, so that they don't all change at once.</summary>
    static TimeSpan? StayOf(Enemy enemy) => enemy.Kind switch
    {
        EnemyKind.Rebel when enemy.Number != AtTheGate => TimeSpan.FromMinutes(20 + 3 * enemy.Number),
        EnemyKind.RebelMaster => TimeSpan.FromHours(1),
        _ => null,
    };

    static TimeSpan? AbsenceOf(Enemy enemy) => enemy.Kind switch
    {
        EnemyKind.Rebel => TimeSpan.FromMinutes(enemy.Number == AtTheGate ? 1 : 4),
        EnemyKind.Fortress => TimeSpan.FromMinutes(10),
        EnemyKind.Leader => TimeSpan.FromHours(enemy.Level),
        EnemyKind.RebelMaster => TimeSpan.FromHours(5),
        _ => null,
    };

    /// <summary>Comes after the marches. An enemy neither leaves nor rests while a troop is out against it.</summary>
    public override void Settle(Player player)
    {
        var now = Game.Clock.Now;
        foreach (var enemy in player.Enemies)
        {
            if ((enemy.IsHere ? StayOf(enemy) : AbsenceOf(enemy)) is { } longest && enemy.ChangesAt > now + longest)       // the machine's clock was set back
                (enemy.ChangesAt, player.Changed) = (now + longest, true);
            enemy.RestedAt = Game.Clock.EndOf(enemy.RestedAt, (int)restTime.TotalSeconds);
            var isDue = enemy.ChangesAt <= now;
            var isRested = enemy.Left.Count > 0 && enemy.RestedAt <= now;
            if (!(isDue || isRested) || (enemy.IsHere && player.AttackersOf(enemy).Any()))
                continue;
            if (isDue && enemy.IsHere)
                Leave(player, enemy, enemy.ChangesAt!.Value);
            if (enemy.ChangesAt <= now && (enemy.Kind != EnemyKind.RebelMaster || player.HallLevel >= HallForMaster))
                Come(player, enemy, now + StayOf(enemy));
            if (isRested && enemy.Left.Count > 0)
                Rest(player, enemy);
        }
    }

    /// <summary>An event sends its rebels, who stay until then or until they are beaten.</summary>
    public void SendEventRebel(Player player, DateTime until) => Come(player, player.Enemies.First(enemy => enemy.Kind == EnemyKind.EventRebel), until);

    void Come(Player player, Enemy enemy, DateTime? until)
    {
        (enemy.IsHere, enemy.ChangesAt, enemy.Left) = (true, until, []);
        enemy.Returns++;
        if (enemy.Kind is EnemyKind.RebelMaster or EnemyKind.EventRebel)
            enemy.Level = player.HallLevel;
        Announce(player, enemy);
    }

    /// <summary>Its last troop has lost.</summary>
    public void Beat(Player player, Enemy enemy, DateTime time)
    {
        var goods = TroopsOf(enemy) is [_, ..] troops ? Spoils.Draw(Spoils.Of(Game.Tables, enemy, troops), Game.Luck) : [];
        Leave(player, enemy, time);
        Game.Props.Give(player, goods);
        Game.Tasks.Did(player, enemy.Roams ? "defeat_rebel" : enemy.Kind == EnemyKind.Fortress ? "defeat_fortress" : "defeat_leader");
        if (enemy.Kind == EnemyKind.Leader && Game.Unions.Of(player) is { } union)
            Game.UnionGifts.ForLeader(union, player, time);
    }

    void Leave(Player player, Enemy enemy, DateTime time)
    {
        (enemy.IsHere, enemy.ChangesAt, enemy.Left) = (false, time + AbsenceOf(enemy), []);
        Announce(player, enemy);
    }

    void Rest(Player player, Enemy enemy)
    {
        enemy.Left = [];
        SendOne(player, enemy);
    }

    // ---- troops ----

    /// <summary>All its rows of the table, in the order in which they fight.</summary>
    public List<BTAIInfo> TroopsOf(Enemy enemy)
    {
        var rows = new List<BTAIInfo>();
        while (Game.Tables.btAiInfosDic.TryGetValue(new(KindsInTable + enemy.Kind, enemy.Level, rows.Count + 1), out var row))
            rows.Add(row);
        return enemy.Roams && rows.Count > 0 ? [rows[(enemy.Number + enemy.Returns) % rows.Count]] : rows;
    }

    /// <summary>Those that are still to be beaten; none of an enemy that is away.</summary>
    public List<BTAIInfo> Standing(Enemy? enemy) => enemy is { IsHere: true } ? TroopsOf(enemy).FindAll(troop => enemy.LeftOf(troop) > 0) : [];

    /// <summary>What a troop has lost stays lost for a while, so that several attacks can wear an enemy down.</summary>
    public static void Weaken(Enemy enemy, int troop, int left, DateTime time) => (enemy.Left[troop], enemy.RestedAt) = (left, time + restTime);

    public static int FullStrength(BTAIInfo troop) => troop.soldNum * troop.bTAiHeroInfos.Count;
}
