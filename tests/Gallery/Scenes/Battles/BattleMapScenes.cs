/*
 * Fills the map of a siege with invented marches and battles, which are added to the client's
 * panel alone. OnMap besieges a place on the server, opens the panel, and calls the scene's fill
 * once the server has answered. The scenes build on Skirmish, or place troops themselves, through
 * Add, which makes a troop, and Battle, which joins two that are already there.
 */
using static Marrowgate.Shared.CityFightAscription;

namespace Marrowgate.Gallery;

/// <summary>What all battle maps share, on the map of a siege. The server knows nothing of these marches and battles.</summary>
sealed class BattleMapScenes : Scenes
{
    const int SmallCity = 3, CheckPoint = 32;
    static readonly string[] Names = ["Brannoch", "Isolde", "Wen Ru", "Tamsin", "Oswin"];

    public override IEnumerable<GalleryScene> All =>
    [
        OnMap("battle-marches", SmallCity, map =>
        {
            Skirmish(map);
            map.SetFocusTroops(1);
        }),
        OnMap("battle-formations", CheckPoint, map =>
        {
            map.SimpleModelBtn.On = false;
            Skirmish(map);
            map.FindTempWay(map.MyTroop(1)!.StdAbsPos, new(-6, 3));
        }),
        OnMap("battle-choosing", SmallCity, map =>
        {
            Skirmish(map);
            map.ChooseTroops(BattleMap.ChooseMarch, default, default);
        }),
        OnMap("battle-spot", SmallCity, map =>
        {
            Skirmish(map);
            // Battles 101 to 103 use the same two cells as battle 100 of Skirmish, so four of them
            // share the spot whose list is opened.
            for (int i = 1; i <= 3; i++)
                Battle(map, 100 + i, Add(map, Ally(i), 3, PlayerBottom, new(9, -6)), Add(map, Foe(i), 3, PlayerUp, new(10, -6)));
            PanelMgr.instance.OpenPanel<CityFightEqualPanel>("", map.fightBattlePosS[0]);
        }),
        OnMap("battle-eighty-troops", SmallCity, map =>
        {
            map.MapScroll.Node.Need<MapZoom>("").JumpTo(0);
            map.CameraMoveToPos(default);
            // Each side stands in eight rows of five, two cells apart, and marches towards the
            // other's side. For i = 7 the ally starts at (8, -12) and the foe at (-12, 12).
            for (int i = 0; i < 40; i++)
            {
                Add(map, Ally(i), 1, PlayerBottom, new(4 + i % 5 * 2, -14 + i / 5 * 2), goal: new(-28, 8));
                Add(map, Foe(i), 1, PlayerUp, new(-8 - i % 5 * 2, 14 - i / 5 * 2), goal: new(28, -8));
            }
        }),
    ];

    /// <summary>
    /// The two ranges stay apart for numbers below 500; the scenes go up to 39.
    /// </summary>
    static ulong Ally(int number) => 9000 + (ulong)number;
    static ulong Foe(int number) => 9500 + (ulong)number;

    static GalleryScene OnMap(string name, int place, Action<CityFightPanel> fill) => InGame(name, () =>
    {
        Settings.Delete("IsSimpleModel");
        SampleGame.Besiege(Server, Lord, place);
        PanelMgr.instance.OpenPanel<CityFightPanel>("", place);
        var map = CityFightPanel.instance!;
        // The camera is set before fill runs, so a scene can still move it, as the one with eighty
        // troops does.
        Play(map, WhenAnswered(() =>
        {
            map.CameraMoveToPos(MapGrid.CentreOf(new(7, -2)) * map.MapToScale);
            fill(map);
        }));
    }, 1.5f, rich: true);

    static void Skirmish(CityFightPanel map)
    {
        ulong me = Player.Instance.UserId;
        Add(map, me, 1, PlayerBottom, new(13, 1), goal: new(3, 0));
        Add(map, Ally(0), 1, PlayerBottom, new(9, 7), goal: new(3, 0));
        Add(map, Foe(0), 1, PlayerUp, new(4, -11), goal: new(14, -12));
        // These two have no goal, so they stand in neighbouring cells while the three above march.
        Battle(map, 100, Add(map, me, 2, PlayerBottom, new(9, -6)), Add(map, Foe(0), 2, PlayerUp, new(10, -6)));
    }

    /// <summary>
    /// Takes the positions from the troops, so both must stand where they should before this is
    /// called. A higher id gives a shorter TickTime: 40 for battle 100, 37 for 103.
    /// </summary>
    static void Battle(BattleMap map, int id, CityFightTroops attacker, CityFightTroops other) => map.AddFightBattle(new()
    {
        FightId = id, TickTime = 140 - id, Attacker = attacker.moveKey, AttackPos = attacker.StdAbsPos, Other = other.moveKey, OtherPos = other.StdAbsPos,
    });

    static CityFightTroops Add(CityFightPanel map, ulong user, int number, CityFightAscription side, Vector2Int cell, Vector2Int? goal = null)
    {
        // The count before this troop is added varies its heroes, name and soldiers, so every run
        // gives the same picture. A count of 8 gives the name "Tamsin", soldier type 1, 14400
        // soldiers and no wounded.
        var (me, count) = (Player.Instance, map.allTroops.Count);
        // All troops borrow from the player's own heroes, which is why the list must not be empty.
        // Places are five apart: with 20 heroes and a count of 8 they get indexes 13, 18 and 3.
        int HeroAt(int place) => me.HeroList[(count + place * 5) % me.HeroList.Count].HeroNum;
        var state = goal is null ? TroopState.Afield : TroopState.Marching;
        // A troop that the map already knows is moved to its cell first; AddTroop is then called
        // for it as for a new one.
        if (map.TroopOf(new(user, number)) is { } known)
            map.PlaceTroop(known, MapGrid.CentreOf(cell), state);
        return map.AddTroop(new()
        {
            userid = user, troopNum = number, asc = (int)side, speed = 20, troopState = state,
            troopsName = user == me.UserId ? me.PlayerName : Names[count % Names.Length],
            relation = user == me.UserId ? CityFightTroopsBaseData.Own : side == map.MyAsc ? CityFightTroopsBaseData.Friend : CityFightTroopsBaseData.Enemy,
            soilderInfo = new()
            {
                MasterHeroNum = HeroAt(1), MasterSoilderType = 1 + count % 4, MasterSoilderLv = 3,
                SoilderCount = 15300 - count % 7 * 900, MinorWoundCount = count % 2 * 2400, MaxTroopSoilderCount = 24000,
            },
            heroDatas = [.. Enumerable.Range(1, 3).Select(place => new HeroDataBase { heroNum = HeroAt(place), PosNum = place })],
            march = new(0, MapGrid.CentreOf(cell), MapGrid.GetMoveWays(map.data.FindWay(cell, goal ?? cell, side))),
        });
    }
}
