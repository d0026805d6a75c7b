/*
 * Tells the client which enemies are on the field and what they are made of. SendAll sends the
 * full lists, SendOne a single enemy, Announce one that has come or gone, and Describe fills the
 * pane of the enemy at a cell. Roaming enemies are written as RebelInfo, fortresses and leaders as
 * plain numbers. Most entries read the enemy's troops by index, so enemies without troops in the
 * table have to be left out before an entry is built.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

// What the map, the enemy's pane and the HUD are told.
public sealed partial class Enemies
{
    /// <summary>
    /// The third number of a leader's entry, the same whether he is here or away.
    /// </summary>
    const int Shown = 1;

    static int Flag(bool isSet) => isSet ? 1 : 0;

    /// <summary>Those of a kind that the table has troops for.</summary>
    List<Enemy> All(Player player, int kind) => player.Enemies.FindAll(enemy => enemy.Kind == kind && TroopsOf(enemy).Count > 0);

    public void SendAll(Player player)
    {
        SendRebels(player);
        // Not taken through All, as a fortress entry needs no troops.
        var fortresses = player.Enemies.FindAll(enemy => enemy.Kind == EnemyKind.Fortress);
        // The count, then three numbers for each: two fortresses make seven.
        player.Send("SCLogic_BarbarinsInfoBack", [fortresses.Count, .. fortresses.SelectMany(FortressEntry)]);

        var leaders = All(player, EnemyKind.Leader);
        var list = player.Message("SCLogic_BossInfoBack");
        list.AddList(leaders, leader =>
        {
            list.AddInts(LeaderEntry(leader));
            // A long in this list, but an int at the end of the message about one leader in
            // SendOne.
            list.AddLong(Game.Clock.SecondsTo(leader.ChangesAt));
        });
        player.Send(list);
    }

    void SendRebels(Player player)
    {
        var rebels = All(player, EnemyKind.Rebel).FindAll(rebel => rebel.IsHere);
        var list = player.Message("SCLogic_RebelsInfoBack");
        list.AddList(rebels, rebel => AddRebel(list, rebel, 0));
        player.Send(list);
        // These two kinds have messages of their own and aren't part of the rebels' list.
        foreach (var other in player.Enemies.Where(enemy => enemy is { Kind: EnemyKind.RebelMaster or EnemyKind.EventRebel, IsHere: true }))
            SendOne(player, other);
    }

    static int[] FortressEntry(Enemy fortress) => [fortress.Number, Flag(fortress.IsHere), fortress.Level];

    /// <summary>The place of a leader who is away stays on the map, with the time until he returns.</summary>
    int[] LeaderEntry(Enemy leader)
    {
        var troops = TroopsOf(leader);
        // The first hero of the last troop stands for the leader. The full strength counts all
        // troops, the soldiers left only those standing: of two troops of 1000, one beaten and one
        // with 400 left, this sends 2000 and 400.
        return [leader.Number, troops[^1].bTAiHeroInfos[0].heroNum, Shown, troops.Sum(FullStrength), Standing(leader).Sum(leader.LeftOf)];
    }

    /// <summary>In the list the last number is of no use; in the message about one rebel it says that it has gone.</summary>
    void AddRebel(ProtocolBytes message, Enemy rebel, int last)
    {
        // A roaming enemy is shown by its first troop alone, so there must be one.
        var troop = TroopsOf(rebel)[0];
        var master = troop.bTAiHeroInfos[0];
        new RebelInfo
        {
            // The maximum carries the soldiers that are left, not the full strength.
            rebelId = rebel.Number, rebelNum = rebel.Number, diffculty = rebel.Level, pos = rebel.Cell, masterNum = master.heroNum,
            maxSoilderCount = rebel.LeftOf(troop), soilderType = master.soldType, soilderLv = troop.soldLv, rebelName = NameOf(rebel, troop),
        }.Write(message, last);
    }

    /// <summary>
    /// Only an ordinary rebel has its level in the name. Fights and the queue use this too, so an
    /// enemy is called the same everywhere.
    /// </summary>
    public static string NameOf(Enemy enemy, BTAIInfo troop) => enemy.Kind == EnemyKind.Rebel ? $"{troop.name} {{等级}}{enemy.Level}" : troop.name;

    void SendOne(Player player, Enemy enemy)
    {
        // Set before the check below, so the player is marked even if nothing is sent.
        player.Changed = true;
        if (TroopsOf(enemy).Count == 0)
            return;
        var message = player.Message(enemy.Kind switch
        {
            EnemyKind.Fortress => "SCLogic_OneBarbarinInfoBack",
            EnemyKind.Leader => "SCLogic_OneBossInfoBack",
            EnemyKind.Rebel => "SCLogic_OneRebelsInfoBack",
            EnemyKind.RebelMaster => "SCLogic_OneRebelLeaderInfoBack",
            _ => "SCLogic_ActivitiesBlameBack",
        });
        // Here the last number is 1 for a rebel that has gone, where the list passes 0.
        if (enemy.Roams)
            AddRebel(message, enemy, Flag(!enemy.IsHere));
        else
            message.AddInts(enemy.Kind == EnemyKind.Fortress ? FortressEntry(enemy) : [.. LeaderEntry(enemy), (int)Game.Clock.SecondsTo(enemy.ChangesAt)]);
        player.SendToField(message);
    }

    /// <summary>It has come or gone. The master makes his entrance on the HUD.</summary>
    void Announce(Player player, Enemy enemy)
    {
        SendOne(player, enemy);
        // The first number is 0 for the entrance, and 1 in SendBanner for the banner alone. An
        // enemy without troops is left out, as in SendOne.
        if (enemy.Kind == EnemyKind.RebelMaster && TroopsOf(enemy).Count > 0)
            player.Send("SCLogic_RebelMasterInfo", 0, Flag(enemy.IsHere));
    }

    /// <summary>A HUD that opens while the master is there shows his banner, without the entrance.</summary>
    public void SendBanner(Player player)
    {
        if (All(player, EnemyKind.RebelMaster).Exists(master => master.IsHere))
            player.Send("SCLogic_RebelMasterInfo", 1, 1);
    }

    void ConfirmReturn(Player player, ProtocolBytes request)
    {
        var number = request.GetId();
        // A number that fits no leader gets no answer.
        if (player.Enemies.Find(enemy => enemy.Kind == EnemyKind.Leader && enemy.Number == number) is { } leader)
            SendOne(player, leader);
    }

    // ---- the enemy's pane ----

    void Describe(Player player, int kind, Vector2Int cell)
    {
        var message = player.Message("SCLogic_AiInfoBack");
        // The kind must match what the client believes is there, and at least one troop must
        // stand. Otherwise the short form below is sent, without spoils and stamina.
        if (player.EnemyAt(cell) is { } enemy && enemy.Kind == kind && Standing(enemy) is [_, ..] standing)
            AddDetails(message, enemy, standing, Attacks.IsBusy(player, enemy));
        else
        {
            message.AddInt(0);
            message.AddString("");
            message.AddInt(0);      // no troops: the pane closes
        }
        player.Send(message);
    }

    void AddDetails(ProtocolBytes message, Enemy enemy, List<BTAIInfo> standing, bool isFighting)
    {
        var troops = TroopsOf(enemy);
        message.AddInt(troops.Sum(FullStrength));
        // Losses are mentioned first, whatever the kind; only an enemy at full strength gets the
        // text about how to win the spoils.
        message.AddString(enemy.Left.Count > 0 ? "{敌军已有折损，一小时不战便会补足}" : enemy.Roams ? "{击败这支队伍即可获得战利品}" : "{击败全部守军才能获得战利品}");
        // Only the first standing troop can be marked as fighting, because Strike always picks
        // that one.
        message.AddList(standing, troop => AddTroop(message, troop, enemy.SoldiersOf(troop), enemy.NumberOf(troop), isFighting && troop == standing[0]));
        // Worked out from all troops, so the spoils shown don't shrink as troops are beaten.
        message.AddProps(Spoils.Of(Game.Tables, enemy, troops).ConvertAll(drop => drop.Goods));
        message.AddInt(enemy.Stamina);
    }

    /// <summary>One troop of an enemy's pane, with the soldiers that each hero has left.</summary>
    public static void AddTroop(ProtocolBytes message, BTAIInfo troop, IEnumerable<int> left, int number, bool isFighting)
    {
        var info = new AiTroopInfo
        {
            AIInfoType = troop.aiKey.type, Diffcult = troop.aiKey.diffcult, AIId = troop.aiKey.id, TroopNum = number, TroopState = isFighting ? AiTroopInfo.Fighting : 0,
        };
        // Heroes and soldiers are paired by their order, and the slot is the hero's index. Zip
        // stops at the shorter list, so a hero without a number of soldiers is left out.
        foreach (var (slot, (hero, soldiers)) in troop.bTAiHeroInfos.Zip(left).Index())
            info.aiInfos[slot] = new() { HeroNum = hero.heroNum, HeroLv = troop.heroLv, SoilderCount = soldiers, SoilderType = hero.soldType, SoilderLv = troop.soldLv };
        info.Write(message);
    }
}
