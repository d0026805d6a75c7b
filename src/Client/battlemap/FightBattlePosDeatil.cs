using System.Diagnostics.CodeAnalysis;

namespace Marrowgate.Client;

/// <summary>A drawn-out battle of two troops.</summary>
public sealed class FightBattleMsg
{
    public int fightType, FightId;
    public TroopsMoveKey Attacker, Other;
    /// <summary>Seconds that it still lasts.</summary>
    public long TickTime { get => Countdown.Left(end); set => end = Clock.Now + value; }
    double end;
    /// <summary>Null for one that isn't on the map.</summary>
    public CityFightTroops? AttackTroops, OtherTroops;
    public Vector2Int AttackPos, OtherPos;

    public bool Involves(TroopsMoveKey troop) => Attacker == troop || Other == troop;

    public const int Bytes = 52;

    /// <summary>As the team dungeon and the small map get it.</summary>
    public static FightBattleMsg Read(ProtocolBytes message) => new()
    {
        FightId = message.GetInt(), TickTime = message.GetLong(), Attacker = TroopsMoveKey.Read(message), Other = TroopsMoveKey.Read(message),
        AttackPos = message.GetCell(), OtherPos = message.GetCell(),
    };
}

/// <summary>A fight spot: all battles between the same two cells, and their marker.</summary>
public sealed class FightBattlePosDeatil
{
    public readonly List<FightBattleMsg> battleMsgs = [];
    readonly FightBattleMsg first;
    readonly Text TimeTickText;
    long shown = -1;

    public FightBattlePosDeatil(BattleMap map, Node fightTrans, FightBattleMsg battleMsg)
    {
        (Map, FightBattleTrans, Pos1, Pos2) = (map, fightTrans, battleMsg.AttackPos, battleMsg.OtherPos);
        first = battleMsg;
        TimeTickText = fightTrans.Need<Text>("TimeTickBackImg/TimeTickText");
        fightTrans.Position = (MapGrid.CentreOf(Pos1) + MapGrid.CentreOf(Pos2)) / 2;
        fightTrans.Need<Button>("MaskBtn").Clicked += OpenPanel;
        AddOneEqualPosBattelMsg(battleMsg);
    }

    public BattleMap Map { get; }
    public Node FightBattleTrans { get; }
    public Vector2Int Pos1 { get; }
    public Vector2Int Pos2 { get; }
    /// <summary>The player's side fought in its first battle.</summary>
    public bool isCanAddTroops => first.AttackTroops is { IsEnemy: false } || first.OtherTroops is { IsEnemy: false };
    /// <summary>The cell on which the player's side stands.</summary>
    public Vector2Int OwnCell => battleMsgs
        .SelectMany(battle => new[] { (Troop: battle.AttackTroops, Cell: battle.AttackPos), (Troop: battle.OtherTroops, Cell: battle.OtherPos) })
        .Where(side => side.Troop is { IsEnemy: false }).Select(side => side.Cell).FirstOrDefault(Pos1);
    public long NowFightBattelTime => battleMsgs.Count == 0 ? 0 : battleMsgs.Max(battle => battle.TickTime);

    public bool IsEqualPosFightBattle(FightBattleMsg battle) =>
        (battle.AttackPos, battle.OtherPos) == (Pos1, Pos2) || (battle.AttackPos, battle.OtherPos) == (Pos2, Pos1);

    public bool ContainsTroops(TroopsMoveKey key) => battleMsgs.Exists(battle => battle.Involves(key));
    public bool ContainsFightId(int fightId) => battleMsgs.Exists(battle => battle.FightId == fightId);
    public List<FightBattleMsg> GetAllPosBattlelMsgs() => [.. battleMsgs];

    public void AddOneEqualPosBattelMsg(FightBattleMsg battle)
    {
        battleMsgs.Add(battle);
        ShowTime();
    }

    public bool TryOverOneFightBattelMsg(int fightId, [NotNullWhen(true)] out FightBattleMsg? battle)
    {
        battle = battleMsgs.Find(any => any.FightId == fightId);
        if (battle is null)
            return false;
        battleMsgs.Remove(battle);
        ShowTime();
        return true;
    }

    public void SetTime(int fightId, long seconds)
    {
        battleMsgs.Find(battle => battle.FightId == fightId)?.TickTime = seconds;
        ShowTime();
    }

    /// <summary>A battle ends with its time: the server's word on it may come later, or never.</summary>
    public void Next()
    {
        ShowTime();
        while (battleMsgs.Find(battle => battle.TickTime < 1) is { } over)
            Map.RemoveFightBattle(over.FightId);
    }

    void ShowTime()
    {
        if (shown != NowFightBattelTime)
            TimeTickText.Content = Function.Instance.GetTimeTick(shown = NowFightBattelTime);
    }

    void OpenPanel()
    {
        CityFightEqualPanel.instance?.ClosePanel();     // it may show another spot
        PanelMgr.instance.OpenPanel<CityFightEqualPanel>("", this);
    }
}
