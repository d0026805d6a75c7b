using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Props that shorten the work on a building or in one: owned ones, or one that is bought on the spot.</summary>
public sealed class SpeedUpProps(Game game) : Feature(game)
{
    /// <summary>A work that is under way: the run of speed-ups that are made for it, and how seconds are taken off it.</summary>
    sealed record Work(int Run, Action<long> Shorten);

    public override void Register(Requests on)
    {
        on.On("CSLogic_AddSpeedBuild", (player, request) => Use(player, Upgrade(player, request.GetInt()), request.GetInt(), request.GetInt()));
        on.On("CSLogic_AddSpeedRecruit", (player, request) => Use(player, Training(player, request.GetInt()), request.GetInt(), request.GetInt()));
        on.On("CSLogic_AddSpeedStudy", (player, request) => Use(player, Research(player, request.GetInt()), request.GetInt(), request.GetInt()));
        on.On("CSLogic_AddSpeedCure", (player, request) => Use(player, Healing(player), request.GetInt(), request.GetInt()));
        on.On("CSLogic_BuyAddSpeedRecruitProp", (player, request) => Buy(player, Training(player, request.GetInt()), request.GetInt()));
        on.On("CSLogic_BuyCureTimeProp", (player, request) => Buy(player, Healing(player), request.GetInt()));
        on.On("CSLogic_BuyAndUseProp", (player, request) =>
        {
            var (prop, kind, which) = (request.GetInt(), request.GetInt(), request.GetInt());
            var work = kind switch
            {
                SpeedUps.BoughtForBuilding => Upgrade(player, which),
                SpeedUps.BoughtForResearch => Research(player, which),
                _ => null,
            };
            Buy(player, work, prop);
        });
    }

    // ---- the works; null when there is none ----

    Work? Upgrade(Player player, int building) =>
        Game.Buildings.IsUpgrading(player, building) ? new(SpeedUps.ForBuilding, seconds => Game.Buildings.Shorten(player, building, seconds)) : null;

    Work? Training(Player player, int kind) => kind < CityWork.Hospital ? WorkAt(player, kind, SpeedUps.ForTraining) : null;

    Work? Research(Player player, int science) =>
        player.WorkAt(CityWork.Academy)?.Science == science ? WorkAt(player, CityWork.Academy, SpeedUps.ForResearch) : null;

    Work? Healing(Player player) => WorkAt(player, CityWork.Hospital, SpeedUps.ForHealing);

    Work? WorkAt(Player player, int place, int run) =>
        player.WorkAt(place) is { } work ? new(run, seconds => Game.CityWorks.Shorten(player, work, seconds)) : null;

    // ---- spending ----

    /// <summary>The prop leaves the bag before the new time is told: the screen redraws on that.</summary>
    void Use(Player player, Work? work, int prop, int count)
    {
        if (Serves(player, work, prop) && Game.Props.Has(player, prop, count) && Game.Props.Take(player, prop, count))
            Shorten(player, work!, prop, count);
    }

    void Buy(Player player, Work? work, int prop)
    {
        if (Serves(player, work, prop) && Game.Props.Buy(player, prop))
            Shorten(player, work!, prop, 1);
    }

    static bool Serves(Player player, Work? work, int prop)
    {
        if (work != null && SpeedUps.For(work.Run).Contains(prop))
            return true;
        player.Tip(work == null ? "{没有需要加速的工作}" : "{该道具不能用在这里}");
        return false;
    }

    void Shorten(Player player, Work work, int prop, int count)
    {
        work.Shorten((long)SpeedUps.Seconds(prop) * count);
        Game.Tasks.Did(player, "speedup", count);
        Game.Tasks.Did(player, "use", count);
    }
}
