/*
 * Writes the arena's answers: standing, rivals, prizes, log, ranking and teams. The handlers in
 * Register call these methods once the player is enrolled in the ladder, and a challenge sends the
 * standing and the rivals again. Three of them also change the player: SendStanding notes the day
 * it showed, SendRivals notes whom the player may challenge, and SendLog clears the mark for
 * unread fights. Ranks come from the place in Ladder.Ranked, which counts from 0, so 1 is added
 * wherever one is shown.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

// What the arena's screen is told.
public sealed partial class Arena
{
    const int RanksShown = 50;

    int RatingOf(Player lord) => ArenaTeam.Of(Game, lord).Rating;

    void SendStanding(Player player)
    {
        // Settle sends the standing again when this day is past, so noting it here keeps that to
        // once a day. While it is null the comparison is false and Settle sends nothing.
        player.ArenaShownOn = Game.Clock.Today;
        // A lord who isn't in the list has index -1 and so gets rank 0.
        var rank = Ladder.Ranked().IndexOf(player) + 1;
        var message = player.Message("SCLogic_GetJJCInfoBack");
        // What is left counts the bought ones: with 2 bought and 3 fought it is 5 + 2 - 3 = 4,
        // beside the fixed 5 a day.
        message.AddInts(ChallengesLeft(player), ChallengesADay, player.ArenaLogIsNew ? 1 : 0, rank, Ladder.ScoreOf(player), RatingOf(player));
        message.AddProps(ArenaLadder.Daily.For(rank));
        player.Send(message);
    }

    static void AddLord(ProtocolBytes message, Player lord)
    {
        lord.AddHead(message);
        message.AddString(lord.Name);
    }

    void SendRivals(Player player, List<ulong> rivals)
    {
        // Challenge accepts only ids from this list, so it has to be the very one that is sent.
        player.ArenaRivals = rivals;
        // Taken once, so that the ranks in one message all come from the same order.
        var ranked = Ladder.Ranked();
        var message = player.Message("SCLogic_GetJJCOtherInfoBack");
        message.AddList(rivals, id =>
        {
            // The result isn't checked, so each id has to be that of a lord whom Game.Lords can
            // find.
            var rival = Game.Lords.Find(id)!;
            message.AddULong(id);
            AddLord(message, rival);
            message.AddInts(ranked.IndexOf(rival) + 1, RatingOf(rival), Ladder.ScoreOf(rival));
        });
        player.Send(message);
    }

    static void SendRewards(Player player, int kind)
    {
        var prizes = kind switch { 1 => ArenaLadder.Daily, 2 => ArenaLadder.Weekly, _ => null };
        // A kind other than 1 or 2 ends here with a tip, which is why prizes can't be null below.
        if (Refuses(player, prizes == null ? "{没有这种奖励}" : null))
            return;
        var message = player.Message("SCLogic_FindJJCAwardInfoBack");
        message.AddString(prizes!.Title);
        message.AddList(prizes.Rows(), row =>
        {
            message.AddString(row.Ranks);
            message.AddProps(row.Goods);
        });
        player.Send(message);
    }

    void SendLog(Player player)
    {
        player.ArenaLogIsNew = false;
        var message = player.Message("SCLogic_FindJJCLogBack");
        // The log is kept with the oldest first and shown with the newest first. The static call
        // makes a reversed view; the list's own Reverse would turn round the saved log itself.
        message.AddList(Enumerable.Reverse(player.ArenaLog).ToList(), fight =>
        {
            // The first bout stands for the whole fight and lends it id and time, so a fight needs
            // at least one. The ids of all its bouts follow at the end, for asking for a report.
            var first = fight.Bouts[0];
            var other = fight.WasChallenger ? first.Defender : first.Attacker;
            message.AddULong(first.Id);
            message.AddString(first.At.AsShown());
            message.AddInts(other.Picture, other.Frame);
            message.AddString(other.Name);
            message.AddString(other.UnionName);
            message.AddInt(fight.OthersRating);
            message.AddString(Verdict(fight));
            message.AddList(fight.Bouts, bout => message.AddULong(bout.Id));
        });
        player.Send(message);
    }

    static string Verdict(ArenaFight fight)
    {
        // Both flags are seen from the log's owner: when a challenger loses, the defender's entry
        // has false and true and reads as a defence won.
        var words = (fight.WasChallenger, fight.IsWon) switch
        {
            (true, true) => "{挑战得胜}",
            (true, false) => "{挑战落败}",
            (false, true) => "{守擂得胜}",
            (false, false) => "{守擂落败}",
        };
        // The three formats are for above, below and exactly zero: 12 becomes +12, -8 stays -8,
        // and 0 has no sign.
        return $"<color={(fight.IsWon ? "#7BC96F" : "#E5604D")}>{words} {fight.Points:+0;-0;0}</color>";
    }

    /// <summary>The best, and below them the player, if not among them.</summary>
    void SendRanking(Player player)
    {
        var message = player.Message("SCLogic_FindJJCRankBack");
        // Index is from 0, so below 50 means ranks 1 to 50. A player at index 79 follows as a 51st
        // row with rank 80; one among the best isn't repeated.
        message.AddList(Ladder.Ranked().Index().Where(entry => entry.Index < RanksShown || entry.Item == player).ToList(), entry =>
        {
            var (at, lord) = entry;
            message.AddULong(lord.Id);
            message.AddInt(at + 1);
            AddLord(message, lord);
            message.AddString(Game.Unions.NameOf(lord.Id));
            message.AddInts(RatingOf(lord), Ladder.ScoreOf(lord));
        });
        player.Send(message);
    }

    /// <summary>Three places for each troop that fights.</summary>
    void SendTeam(Player player, ulong id)
    {
        // An unknown lord, or one whom the ladder doesn't hold, gives no troops, and the client
        // still gets its answer, with a count of 0.
        var troops = Game.Lords.Find(id) is { } lord && Ladder.Holds(lord) ? ArenaTeam.Of(Game, lord).Troops : [];
        var message = player.Message("SCLogic_FindJJCTroopInfoBack");
        message.AddULong(id);
        // Written ahead of the places, so the loop has to write exactly one entry for each, filled
        // or not.
        message.AddInt(troops.Count * TroopEffects.Places);
        foreach (var troop in troops)
        {
            for (var place = 1; place <= TroopEffects.Places; place++)
            {
                // Heroes are found by their place, not by their order in the troop: with heroes at
                // 1 and 3 the message has a hero, a 0 and a hero.
                if (troop.Heroes.FirstOrDefault(hero => hero.FightPOSNum == place) is { } hero)
                    hero.WriteRival(message);
                else
                    message.AddInt(0);
            }
        }
        player.Send(message);
    }

    static void SendOwnTeam(Player player)
    {
        var message = player.Message("SCLogic_GetJJCDefInfoBack");
        // Heroes with troop number 0 are left out.
        message.AddList(ArenaTroops.Of(player).FindAll(hero => hero.TroopsNum != 0),
            hero => message.AddInts(hero.HeroId, hero.TroopsNum, hero.FightPOSNum, hero.SoldierT));
        player.Send(message);
    }
}
