/*
 * Lets heroes gain experience at the library's seats and shows practice fights against table
 * opponents. Start checks the seat and the hero, then Seat adds a Study to the player's list and
 * marks the hero; the study stays there after its End until Claim removes it and pays the
 * experience. Settle compares the list with what the client last heard and sends the idle flag and
 * the highlight only when they change. Start and Claim therefore call Settle after changing the
 * list.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>A hero at a seat of the library. He stays there until his experience is claimed.</summary>
public sealed class Study
{
    public int Seat { get; init; }
    public int HeroId { get; init; }
    public int Seconds { get; init; }
    public DateTime End { get; set; }
    /// <summary>
    /// Fixed when the study begins, so a later rise of the building doesn't change it.
    /// </summary>
    public int Experience { get; init; }
}

public sealed partial class Player
{
    public List<Study> Studies { get; set; } = [];
    /// <summary>What the client last heard of it.</summary>
    internal int LibraryIsIdle = 1;
}

public sealed partial class Game { public Library Library => The<Library>(); }

/// <summary>Heroes who study for experience, and the opponents that a troop can train against.</summary>
public sealed class Library(Game game) : Feature(game)
{
    const int Type = (int)BuildTypeEnum.TuShuGuan;

    /// <summary>Kinds of the table "AiInfo"; the others fight elsewhere.</summary>
    public static readonly int[] Opponents = [1, 2, 3];

    public override void Register(Requests on)
    {
        on.On("CSLogic_GetStudy", (player, _) => SendSeats(player));
        // Arguments are evaluated from left to right, so their order here is the order in the
        // message: seat, hours, hero.
        on.On("CSLogic_GetLibraryExp", (player, request) => Start(player, request.GetInt(), request.GetInt(), request.GetInt()));
        on.On("CSLogic_RecvLibrary", (player, request) => Claim(player, request.GetInt()));
        on.On("CSLogic_LibraryTraining", (player, request) => Train(player, request.GetInt(), new(request.GetInt(), request.GetInt(), request.GetInt())));
    }

    /// <summary>It costs and earns nothing, and its report isn't kept.</summary>
    void Train(Player player, int troop, BTAIKey opponent)
    {
        if (!Opponents.Contains(opponent.type) || !Game.Tables.btAiInfosDic.TryGetValue(opponent, out var row))
        {
            player.Tip("{没有这个演练对手}");
            return;
        }
        var own = FightTroop.Of(Game, player, troop);
        if (Refuses(player, troop <= 0 || own.Soldiers == 0 ? "{没有足够的士兵可派遣}" : null))
            return;
        var fight = Fight.Between(Game.Tables, own, FightTroop.Of(Game.Tables, row), Game.Luck.Next());
        Reports.Show(player, Game.Reports.Write(fight, BattleSide.Of(player, fight.Attacker), BattleSide.Of(row.name, fight.Defender), default));
    }

    /// <summary>
    /// The best value counts, not a sum. 0 is taken to mean that there is no library.
    /// </summary>
    int Seats(Player player) => (int)Game.Effects.Best(player, Type, BuildingEffect.StudySlots);
    static Study? At(Player player, int seat) => player.Studies.Find(study => study.Seat == seat);
    /// <summary>
    /// A study that is over still holds its seat but no longer counts as reading. With two seats,
    /// one study over and one running, IsIdle sees 1 &lt; 2 and gives 1.
    /// </summary>
    bool IsOver(Study study) => study.End <= Game.Clock.Now;

    /// <summary>0 while somebody is reading at every seat.</summary>
    public int IsIdle(Player player) => player.Studies.Count(study => !IsOver(study)) < Math.Max(1, Seats(player)) ? 1 : 0;

    public override void Settle(Player player)
    {
        player.Studies.ForEach(study => study.End = Game.Clock.EndOf(study.End, study.Seconds));
        // The assignment inside the call sends the new value and remembers it in one step.
        if (player.LibraryIsIdle != IsIdle(player))
            player.Send(PlayerValue.IdleLibrary, player.LibraryIsIdle = IsIdle(player));
        // Turns the flag only when it disagrees with the list. This returns early, so any further
        // step of Settle has to go before it.
        if (player.LibraryHasGoods == player.Studies.Exists(IsOver))
            return;
        player.LibraryHasGoods = !player.LibraryHasGoods;
        Game.Highlights.Send(player);
    }

    // ---- studying ----

    void Start(Player player, int seat, int hours, int heroId)
    {
        if (Heroes.Owned(player, heroId) is not { } hero)
            return;
        // The seat is judged first; the hero is looked at only if the seat gives no reason to
        // refuse.
        if (Refuses(player, WhyNotAt(player, seat, hours) ?? WhyNot(hero)))
            return;
        var study = Seat(player, hero, seat, hours);
        Heroes.SendState(player, hero);
        Settle(player);
        Game.Tasks.Did(player, "read");
        player.Send("SCLogic_GetLibraryExpBack", seat, study.Seconds, study.Seconds, study.Experience);
    }

    string? WhyNotAt(Player player, int seat, int hours)
    {
        if (Seats(player) == 0)
            return "{请先建造图书馆}";
        if (seat < 1 || seat > Seats(player))
            return "{该位置尚未开放}";
        // A study that is over blocks the seat too, until it is claimed.
        if (At(player, seat) != null)
            return "{该位置已有英雄}";
        return Studies.MayLast(hours) ? null : "{请设置学习时间}";
    }

    /// <summary>
    /// The first reason that fits is told; null means the hero may study.
    /// </summary>
    static string? WhyNot(Hero hero) => hero switch
    {
        { TroopsNum: not 0 } => "{该英雄已在编队中}",
        { IsStudy: not 0 } => "{英雄正处于学习状态中}",
        { HeroLv: >= Levels.Highest } => "{英雄已达最高等级}",
        _ when Growth.IsSpecial(hero.HeroNum) => "{特殊卡牌无法升级}",
        _ => null,
    };

    /// <summary>Begins a study, without a check and without a word to the client.</summary>
    public Study Seat(Player player, Hero hero, int seat, int hours)
    {
        // Two hours at 150 experience an hour make 7200 seconds and 300 experience. A fraction of
        // the hourly value is cut off before it is multiplied.
        var study = new Study
        {
            Seat = seat, HeroId = hero.HeroId, Seconds = hours * 3600, End = Game.Clock.Now.AddHours(hours),
            Experience = hours * (int)Game.Effects.Best(player, Type, BuildingEffect.StudyExperience),
        };
        player.Studies.Add(study);
        hero.IsStudy = 1;
        return study;
    }

    void Claim(Player player, int seat)
    {
        var study = At(player, seat);
        if (study == null || !IsOver(study))
        {
            player.Tip(study == null ? "{这个席位没有英雄在学习}" : "{学习还没有结束}");
            return;
        }
        // The seat is freed even if the player no longer has the hero; the experience is then
        // lost.
        player.Studies.Remove(study);
        if (Heroes.Owned(player, study.HeroId) is { } hero)
        {
            hero.IsStudy = 0;
            Game.Levels.Gain(player, hero, study.Experience);
        }
        // Takes the highlight away if no other finished study is waiting.
        Settle(player);
        player.Send("SCLogic_RecvLibrary", seat);
    }

    void SendSeats(Player player)
    {
        var reply = player.Message("SCLogic_GetStudy");
        // One row for each open seat, counted from 1. An empty seat has 0 for hero, experience and
        // length.
        reply.AddList([.. Enumerable.Range(1, Seats(player))], seat =>
        {
            var study = At(player, seat);
            var state = study == null ? StudyState.Idle : IsOver(study) ? StudyState.Finished : StudyState.Studying;
            reply.AddInts(seat, study?.HeroId ?? 0);
            reply.AddLong(Game.Clock.SecondsTo(study?.End));
            reply.AddInts(study?.Experience ?? 0, (int)state, study?.Seconds ?? 0);
        });
        player.Send(reply);
        player.Send("SCLogic_GetLibraryAiInfoBack", [Opponents.Length, .. Opponents]);
    }
}
