/*
 * Moves ready soldiers from the city to placed heroes. Conscript reads a list of drafts, one hero
 * with one kind of soldier each, and WhyNot checks the whole list before Give touches anything, so
 * a refusal leaves city and heroes as they were. Give relies on those checks and makes none of its
 * own. The client gets the heroes' new state before the answer, which is -1 or the count and ids
 * of the heroes served.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Soldiers go from the city to the heroes of a troop: all that one request asks for, or none.</summary>
public sealed class Conscription(Game game) : Feature(game)
{
    const int Refused = -1, BytesOfDraft = 16;

    sealed record Draft(Hero Hero, int Type, int Level, int Count)
    {
        /// <summary>Another kind takes the place of those that the hero has led.</summary>
        public int Kept => (Hero.SoldierT, Hero.SoldierLv) == (Type, Level) ? Hero.SoldierCount : 0;
    }

    public override void Register(Requests on) => on.On("CSLogic_HeroAddSoldier", Conscript);

    void Conscript(Player player, ProtocolBytes request)
    {
        // The four ints are read in the order hero, type, level, count, 16 bytes a draft. An
        // unknown hero stays null here until WhyNot turns it away.
        var drafts = request.GetList(BytesOfDraft, () => new Draft(player.HeroOf(request.GetInt())!, request.GetInt(), request.GetInt(), request.GetInt()));
        if (Refuses(player, WhyNot(player, drafts)))
        {
            player.Send("SCLogic_HeroAddSoldierBack", Refused);
            return;
        }
        drafts.ForEach(draft => Give(player, draft));
        Heroes.SendState(player, [.. drafts.Select(draft => draft.Hero)]);
        player.BattleMap?.Refilled(player, drafts.Select(draft => draft.Hero.TroopsNum));
        Game.Tasks.Did(player, "conscript", drafts.Sum(draft => draft.Count));
        player.Send("SCLogic_HeroAddSoldierBack", [drafts.Count, .. drafts.Select(draft => draft.Hero.HeroId)]);
    }

    static string? WhyNot(Player player, List<Draft> drafts)
    {
        if (drafts.Count == 0 || drafts.Exists(draft => draft.Count < 1))
            return "{征兵数量不能为零}";
        // This must come before the checks below, which read the hero's troop, level and soldiers
        // and would fail on null.
        if (drafts.Select(draft => Lineup.WhyNotPlaced(draft.Hero)).FirstOrDefault(reason => reason is not null) is { } absent)
            return absent;
        if (player.WhyNotRefill([.. drafts.Select(draft => draft.Hero.TroopsNum)]) is { } away)
            return away;
        if (drafts.DistinctBy(draft => draft.Hero).Count() < drafts.Count)
            return "{每位英雄只能带一种士兵}";
        // Kept soldiers use up room, those of another kind don't: with a limit of 100 and 30 kept,
        // 70 more may come, but 100 of a new kind.
        if (drafts.Exists(draft => draft.Count > Limits.HeroSoldiers(draft.Hero.HeroLv, draft.Hero.AdvLv) - draft.Kept))
            return "{英雄带不了这么多士兵}";
        // Drafts of one kind are added up, since two heroes asking for 60 each would pass one by
        // one with only 100 in the city. Soldiers that this request will send back are not
        // counted.
        var lacking = drafts.GroupBy(draft => (draft.Type, draft.Level))
            .Any(kind => kind.Sum(draft => draft.Count) > Army.Count(player, kind.Key.Type, kind.Key.Level, SoldierState.Ready));
        return lacking ? "{城中没有这么多士兵}" : null;
    }

    void Give(Player player, Draft draft)
    {
        // Kept is worked out from the hero on each reading, so it is taken once, before the hero
        // changes.
        var (hero, kept) = (draft.Hero, draft.Kept);
        // True only when the kind changes. A hero with 40 who drafts 25 of the same kind leads 65;
        // with another kind, the 40 go back to the city and he leads 25.
        if (hero.SoldierCount > kept)
            Game.Army.Add(player, hero.SoldierT, hero.SoldierLv, SoldierState.Ready, hero.SoldierCount);
        Game.Army.Take(player, draft.Type, draft.Level, SoldierState.Ready, draft.Count);
        (hero.SoldierT, hero.SoldierLv, hero.SoldierCount) = (draft.Type, draft.Level, kept + draft.Count);
    }
}
