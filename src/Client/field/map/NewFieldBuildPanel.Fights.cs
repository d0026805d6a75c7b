/*
 * Shows the fights that the server reports, one at a time at each cell. DoOneFight pairs the
 * player's troop with whoever stands at the cell and hands the fight to AddOneFightMsg. An
 * accepted fight stays in fightMsgsDic until it ends, while nowFightingInfoDis holds those whose
 * routine has been started. FightActionItor readies both sides, plays the rounds and calls
 * EndFight, which removes the fight, reports it and starts the next one waiting for that cell.
 */
using static Marrowgate.Client.FieldV2Dirtion;

namespace Marrowgate.Client;

// The server decides a fight and waits until it has been shown. At each cell one is played after the other.
public sealed partial class NewFieldBuildPanel
{
    const float LongestReadying = 3;

    // ---- accepting ----

    /// <summary>A fight that can't be shown is reported as over at once.</summary>
    public void DoOneFight(FightActionInfo infA, FightActionInfo infB, Vector2Int FightPos)
    {
        // A repeated message is dropped without a report, since the fight it names is reported
        // when it ends.
        if (fightMsgsDic.ContainsKey(infA.FightGandId))
            return;
        ulong me = Player.Instance.UserId;
        // If neither side is the player, self becomes infA and the next test fails, so the fight
        // is reported as over.
        var (self, other) = infB.UserId == me ? (infB, infA) : (infA, infB);
        if (self.UserId != me || ArmyOf(self.TroopsNun) is not { } army || OpponentAt(FightPos) is not var (opponent, facing))
        {
            FightActionOver(infA.FightGandId);
            return;
        }
        // Its ring and buttons go; unseen, the focus would turn the next pan of the map into an order.
        if (FocusTroopNum == self.TroopsNun)
            FocusTroops(NoTroop);
        army.IsFighting = true;
        if (army.AlreadyOver)
            army.isReadyClose = false;
        army.Node.Active = true;
        AddOneFightMsg(new() { Self = self, Other = other, FightPos = FightPos, ifA = army, ifB = opponent, dirA = GetNeagtiveDir(facing), dirB = facing });
    }

    /// <summary>Who fights at a cell, and where they look.</summary>
    (IFightAction Figure, int Dir)? OpponentAt(Vector2Int cell)
    {
        if (BuildAt(cell) is not { } build)
            return RebelToFight(cell) is { } found ? (found, found.GetNextDir()) : null;
        var site = build.buildItem;
        // Fights at other kinds of building are not shown: the null makes DoOneFight report them
        // as over.
        if (site.FBType is not (FieldBuildItem.Fortress or FieldBuildItem.Leader))
            return null;
        // The first gate at distance 1 decides. With the site at (4, 3) and a gate at (5, 3) the
        // difference is (1, 0), so the defender looks to IntDirRightBottom and the troop the
        // opposite way.
        foreach (var gate in site.CanMovetoPos)
            if (Function.Instance.GetMehatunDistance(gate, site.AbsPos) == 1)
                return (build, (gate.X - site.AbsPos.X, gate.Y - site.AbsPos.Y) switch
                {
                    (1, _) => IntDirRightBottom,
                    (-1, _) => IntDirLeftUp,
                    (_, 1) => IntDirRightUp,
                    _ => IntDirLeftBottom,
                });
        return null;
    }

    /// <summary>Where several stand at a cell, a leader is fought before the enemies of events.</summary>
    RebelFieldItemCompt? RebelToFight(Vector2Int cell) =>
        rebelsComps.Concat(superRebels).Concat(activeRebels).FirstOrDefault(rebel => rebel.CreateAbsPos == cell);

    // ---- taking turns ----

    public void AddOneFightMsg(FightMsg? msg)
    {
        if (msg is null || fightMsgsDic.ContainsKey(msg.Self.FightGandId))
            return;
        PlayIfFree(msg);
        fightMsgsDic.Add(msg.Self.FightGandId, msg);
        MusicMgr.Instance.FightSound(true);
    }

    public void RemoveOneFightMsg(ulong fightId)
    {
        // The cell has to be free before PlayIfFree is asked below, or the next fight would go on
        // waiting.
        nowFightingInfoDis.Remove(fightId);
        if (!fightMsgsDic.Remove(fightId, out var ended))
            return;
        if (fightMsgsDic.Count == 0)
            MusicMgr.Instance.FightSound(false);
        FightActionOver(fightId);
        if (fightMsgsDic.Values.FirstOrDefault(fight => fight.FightPos == ended.FightPos) is { } next)
            PlayIfFree(next);
    }

    void PlayIfFree(FightMsg fight)
    {
        // A fight whose cell is taken just stays in fightMsgsDic until RemoveOneFightMsg picks it.
        if (!PosIsPlayingFighting(fight.FightPos))
            nowFightingInfoDis[fight.Self.FightGandId] = new() { FightingItor = Run(FightActionItor(fight)), fightMsg = fight };
    }

    public void FightActionOver(ulong fightId) => GameMgr.Instance.FightActionOver(fightId);

    /// <summary>Others wait for its cell.</summary>
    public bool TryEndFight(FightMsg? msg) => msg is not null && (PosIsFightBattle(msg.FightPos)
        || fightMsgsDic.Values.Any(other => other.FightPos == msg.FightPos && other.Self.FightGandId != msg.Self.FightGandId));

    public bool PosIsPlayingFighting(Vector2Int pos) => nowFightingInfoDis.Values.Any(playing => playing.fightMsg?.FightPos == pos);
    /// <summary>Those that wait count, too.</summary>
    public int GetFightPosCount(Vector2Int pos) => fightMsgsDic.Values.Count(fight => fight.FightPos == pos);
    public bool PosIsFighReadytting(Vector2Int pos) => GetFightPosCount(pos) > 0;
    public bool TroopHasFights(int troopNum) => fightMsgsDic.Values.Any(fight => fight.Self.TroopsNun == troopNum);

    // ---- playing ----

    public IEnumerator<Wait> FightActionItor(FightMsg msg)
    {
        msg.ifA.ReadyFightAction(msg.Self);
        msg.ifB.ReadyFightAction(msg.Other);
        // If the clock reads 10, the first check from 13 on gives up on a side that is not ready.
        // The fight is then still played, but with isTryEnded set, so mustHurry holds from the
        // first round.
        double patience = Clock.Now + LongestReadying;
        while (!(msg.ifB.ReadyOver && msg.ifA.ReadyOver))
        {
            yield return Wait.EndOfFrame;
            if (Clock.Now < patience)
                continue;
            msg.isTryEnded = true;
            break;
        }
        yield return Wait.EndOfFrame;
        MusicMgr.Instance.FightSound(true);
        // It has stepped aside and turned meanwhile.
        if (msg.ifB is RebelFieldItemCompt rebel)
            msg.dirA = GetNeagtiveDir(rebel.GetNextDir());
        // BadgeOf gives null for a building and for a figure that is no longer alive, so either
        // side may have no badge to move.
        BadgeOf(msg.ifA)?.MakeRoom(msg.dirA);
        BadgeOf(msg.ifB)?.MakeRoom(GetNeagtiveDir(msg.dirA));
        yield return Wait.For(PlayRounds(msg));
        EndFight(msg);
    }

    static ArmySide? BadgeOf(IFightAction side) => side switch
    {
        FieldArmyItem { Alive: true } army => army.ArmyUI.Get<ArmySide>(),
        RebelFieldItemCompt { Alive: true } rebel => rebel.ArmyUI.Get<ArmySide>(),
        _ => null,
    };

    /// <summary>
    /// mustHurry is a callback and not a value, because isTryEnded and the queue for the cell can
    /// change while the rounds are played.
    /// </summary>
    IEnumerator<Wait> PlayRounds(FightMsg fight) => Duellist.Play(
        new(fight.Self.roundInfos, () => fight.ifA.PlayFightAnimation(fight.dirA), round => fight.ifA.PlayFightWordAction(fight.dirA, round)),
        new(fight.Other.roundInfos, () => fight.ifB.PlayFightAnimation(fight.dirB), round => fight.ifB.PlayFightWordAction(fight.dirB, round)),
        mustHurry: () => fight.isTryEnded || TryEndFight(fight));

    void EndFight(FightMsg fight)
    {
        var self = fight.Self;
        if (self.FightResult == FightActionInfo.Undecided)
            JoinQueue(fight.FightPos, self.TroopsNun);
        MainPanel.instance?.ShowFightState(self.FightResult, self.TroopsNun);
        BadgeOf(fight.ifA)?.ComeBack();
        BadgeOf(fight.ifB)?.ComeBack();
        // The fight leaves both dictionaries before the sides get their results, so TroopHasFights
        // no longer counts it when EndFightAction runs.
        RemoveOneFightMsg(self.FightGandId);
        fight.ifA.EndFightAction(self.FightResult);
        fight.ifB.EndFightAction(fight.Other.FightResult);
    }

    /// <summary>Nobody watches a minimised window: the fights that are being played end at once.</summary>
    void OnPaused(bool paused)
    {
        if (!paused)
            return;
        // The loop needs a copy, since EndFight takes entries out of the dictionary and may add
        // the next fight of the same cell.
        foreach (var playing in nowFightingInfoDis.Values.ToList())
        {
            // Left running, the routine would come to its own EndFight and end the same fight
            // twice.
            playing.FightingItor?.Stop();
            if (playing.fightMsg is { } fight)
                EndFight(fight);
        }
    }
}
