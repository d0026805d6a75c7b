/*
 * Gallery scenes of the world map: the map itself, the panes of cities and passes, sieges, and
 * signing up for a city fight. Most scenes first change the game through Server.Game.Do and then
 * call Open or Visit, so that the map opens on the changed state. Visit returns at once and plays
 * its taps over later frames; a scene that needs the pane it opens must wait for it, as SignUp
 * does. Open and Visit also serve the trade scenes.
 */
using Marrowgate.Server;

namespace Marrowgate.Gallery;

/// <summary>The world map, and the panes of its cities and passes.</summary>
sealed class WorldScenes : Scenes
{
    const int Capital = 1, GreatCity = 7, FreeTown = 8, Pass = 32;

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("world", () => Open(), 1),
        InGame("world-union", () =>
        {
            Server.Game.Do(game =>
            {
                const int besieged = 6;
                var union = game.Unions.All[0];
                game.Unions.Admit(union, Lord);
                // The union holds place 6 before the siege of it begins, since the siege below
                // names this union as the other side.
                foreach (int place in new[] { 2, 4, besieged, 33 })
                    game.Realm.SetHolder(place, union.Id);
                SampleGame.BeginSiege(game, besieged, game.Unions.All[1].Id, union.Id, TimeSpan.FromMinutes(9));
            });
            Open();
        }, 1),
        InGame("world-far", () => Open().MapScroll.Node.Need<MapZoom>("").JumpTo(0.8f), 1, rich: true),
        InGame("world-city", () => Visit(GreatCity), 2),
        InGame("world-city-free", () => Visit(FreeTown, "CityInfoPL/Head/CityFightBtn"), 2),
        InGame("world-capital-besieged", () =>
        {
            Server.Game.Do(game => SampleGame.BeginSiege(game, Capital, 2, 1, TimeSpan.FromMinutes(17)));
            Visit(Capital);
        }, 2),
        InGame("world-broadcast", () =>
        {
            // Visit only starts its steps, so the announcement goes out while the pane is still to
            // open.
            Visit(Pass);
            Server.Game.Do(game => game.Chat.Announce(Lord, "{招募到} " + game.Tables.HeroInfoDic.Values.First().name));
        }, 6, rich: true),
        InGame("world-toll", () => Visit(Pass, "CheckPointPL/CheckPointDetail/Msg/TaxesLineItem/SetTaxBtn"), 2, rich: true),
        InGame("world-sign-up-first", () => SignUp(0, 0), 2, rich: true),
        InGame("world-sign-up", () => SignUp(3, 2), 2, rich: true),
        InGame("world-sign-up-closed", () => SignUp(6, 6), 2, rich: true),
        InGame("world-rewards", () =>
        {
            Open();
            PanelMgr.instance.OpenPanel<CityFightRewardPanel>("", GreatCity);
        }, 1),
    ];

    internal static WorldSpacePanel Open()
    {
        PanelMgr.instance.OpenPanel<WorldSpacePanel>();
        return WorldSpacePanel.Instance!;
    }

    /// <summary>Taps a place, then buttons, each when all before it has come to rest.</summary>
    internal static void Visit(int place, params string[] buttons)
    {
        var map = Open();
        Play(map, Steps());

        IEnumerator<Wait> Steps()
        {
            // The map opens before the player's own entry is there, and the tap waits for it.
            while (map.MyInfo is null)
                yield return Wait.Frame;
            var item = map.itemDefines.Find(item => item.landFace.LandFaceId == place)!;
            map.LookAt(item.landFace.MapPos);
            Press(item.tf);
            foreach (var button in buttons)
            {
                // The wait stands before each button and not after the last, so a visit without
                // buttons ends with the tap.
                while (map.GetActiveRightPL() is null || map.PanesAreMoving)
                    yield return Wait.Frame;
                Press(map.skin, button);
            }
        }
    }

    void SignUp(int unions, int minutesAgo)
    {
        Server.Game.Do(game =>
        {
            game.Realm.ClearPledges(FreeTown);
            // Pledges are spread by id from 1000 to 11000: union 3 gives 21 % 11 + 1 = 11, so
            // 11000, and union 4 gives 7000. With zero unions no pledge is made.
            foreach (var union in game.Unions.All.TakeLast(unions))
                game.Realm.AddPledge(FreeTown, union.Id, 1000 * (union.Id * 7 % 11 + 1));
            // Moved back only after the pledges are in, so that adding them cannot set the time
            // anew.
            game.Realm.At(FreeTown).FirstPledgeAt -= TimeSpan.FromMinutes(minutesAgo);
        });
        Visit(FreeTown, "CityInfoPL/Head/CityFightBtn");
        var map = WorldSpacePanel.Instance!;
        // Plays beside Visit's own steps and waits for the same pane to come to rest.
        Play(map, When(() => map.GetActiveRightPL() is not null && !map.PanesAreMoving, () => map.OpenCityFightJoinPL(FreeTown)));
    }
}
