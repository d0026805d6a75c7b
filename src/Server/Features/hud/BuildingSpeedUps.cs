/*
 * Shortens the work on a building with speed-ups, either from the bag or paid for and used at
 * once; a purchase for research is handed on to CityWorks. For buildings the payment stands last
 * in each chain of conditions, so nothing is spent unless an upgrade is running and the prop
 * serves it.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Props that shorten the work on a building, owned ones or bought on the spot.</summary>
public sealed class BuildingSpeedUps(Game game) : Feature(game)
{
    const int Building = 1, Research = 2;

    public override void Register(Requests on)
    {
        on.On("CSLogic_AddSpeedBuild", (player, request) =>
        {
            var (building, prop, count) = (request.GetInt(), request.GetInt(), request.GetInt());
            // Take refuses a count below 1, so Shorten gets no negative time; the long keeps
            // seconds times count from overflowing.
            if (Game.Buildings.IsUpgrading(player, building) && SpeedUps.Serves(prop, SpeedUps.ForBuilding) && Game.Props.Take(player, prop, count))
                Game.Buildings.Shorten(player, building, (long)SpeedUps.Seconds(prop) * count);
        });
        on.On("CSLogic_BuyAndUseProp", (player, request) =>
        {
            var (prop, kind, building) = (request.GetInt(), request.GetInt(), request.GetInt());
            if (kind == Research)
                Game.CityWorks.Buy(player, CityWork.Academy, prop, SpeedUps.ForResearch);
            if (kind == Building && Game.Buildings.IsUpgrading(player, building) && SpeedUps.Serves(prop, SpeedUps.ForBuilding) && Game.Props.Buy(player, prop))
                Game.Buildings.Shorten(player, building, SpeedUps.Seconds(prop));
        });
    }
}
