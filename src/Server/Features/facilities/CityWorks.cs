/*
 * Runs the timed jobs of the barracks, the hospital and the academy, held in the player's Works
 * list. Start adds a job; Settle takes out those whose End has come and hands them to the feature
 * that owns the place. Shorten and FinishForRubies only pull End nearer and leave the finishing to
 * Settle, so a hurried job ends by the same path as one that ran its time.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What a barracks (1 to 4, by the kind of soldiers), the hospital (5) or the academy (6) is busy with.</summary>
public sealed class CityWork
{
    /// <summary>
    /// SendTimes counts from 1 up to Academy, so these numbers also fix the order of the entries in
    /// its message.
    /// </summary>
    public const int Hospital = 5, Academy = 6;

    public int Place { get; init; }
    public DateTime End { get; set; }
    public int Seconds { get; init; }
    /// <summary>The academy's science.</summary>
    public int Science { get; init; }
    /// <summary>The level that a barracks' soldiers have in the end: the one that was paid for.</summary>
    public int SoldierLevel { get; set; }
    public HelpCall? Help { get; set; }
}

public sealed partial class Player
{
    public List<CityWork> Works { get; set; } = [];
    public CityWork? WorkAt(int place) => Works.Find(work => work.Place == place);
}

public sealed partial class Game { public CityWorks CityWorks => The<CityWorks>(); }

/// <summary>The clocks of barracks, hospital and academy.</summary>
public sealed class CityWorks(Game game) : Feature(game)
{
    public override void Register(Requests on) => on.On("CSLogic_GetCityInfo", (player, _) =>
    {
        SendTimes(player, 0);
        Game.Highlights.Send(player);
        Game.Helps.SendBubbles(player);
    });

    /// <summary>
    /// Doesn't look whether the place is busy: callers must ask WorkAt first, as the hospital does,
    /// since WorkAt finds just the first work of a place.
    /// </summary>
    public CityWork Start(Player player, int place, int seconds, int science = 0)
    {
        var work = new CityWork { Place = place, Seconds = seconds, End = Game.Clock.Now.AddSeconds(seconds), Science = science };
        if (place is CityWork.Hospital or CityWork.Academy)
            work.Help = Game.Helps.NewCall(player);
        player.Works.Add(work);
        SendTimes(player, place);
        return work;
    }

    public override void Settle(Player player)
    {
        player.Works.ForEach(work => work.End = Game.Clock.EndOf(work.End, work.Seconds));
        // The copy is needed because the loop removes from Works. Each work is taken out before
        // its Finish, so the place already reads as free there.
        foreach (var work in player.Works.Where(work => work.End <= Game.Clock.Now).ToList())
        {
            player.Works.Remove(work);
            player.Changed = true;
            SendTimes(player, work.Place);
            if (work.Place == CityWork.Academy)
                Game.Academy.Finish(player, work);
            else if (work.Place == CityWork.Hospital)
                Game.Hospital.Finish(player);
            else
                Game.Barracks.Finish(player, work);
        }
    }

    public long SecondsLeft(CityWork? work) => Game.Clock.SecondsTo(work?.End);

    /// <summary>Ends it now, for the rubies that its time is worth.</summary>
    public void FinishForRubies(Player player, int place)
    {
        // Works are compared by reference, so hasEnded is also true when another work has since
        // begun at that place.
        if (player.WorkAt(place) is { } work && Game.Treasury.FinishForRubies(player, default, SecondsLeft(work), hasEnded: () => !player.Works.Contains(work)))
            Shorten(player, work, SecondsLeft(work));
    }

    public void Shorten(Player player, CityWork work, long seconds)
    {
        // The cut is capped at the time left: 600 seconds off a work with 200 left take away 200.
        work.End = work.End.AddSeconds(-Math.Min(seconds, SecondsLeft(work)));
        if (work.End <= Game.Clock.Now)
        {
            Settle(player);
            return;
        }
        SendTimes(player, work.Place);
        if (work.Place == CityWork.Academy)
            Game.Academy.SendState(player, work.Science);
        else
            Game.Army.SendTime(player, work);
    }

    // ---- what the client is told ----

    /// <summary>The clock of one place, or with 0 those of all.</summary>
    public void SendTimes(Player player, int place)
    {
        var message = player.Message("SCLogic_CityCountDownInfo");
        message.AddInt(place);
        // An idle place still gets its entry, with 0 as its length, so the layout depends on the
        // asked place alone: six entries for 0, otherwise one.
        for (var at = 1; at <= CityWork.Academy; at++)
        {
            if (place != 0 && place != at)
                continue;
            var work = player.WorkAt(at);
            if (at == CityWork.Academy)
                message.AddInt(work?.Science ?? 0);
            message.AddLong(SecondsLeft(work));
            message.AddInt(work?.Seconds ?? 0);
        }
        player.Send(message);
    }
}
