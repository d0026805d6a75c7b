/*
 * Sets up a siege that derived tests fight over real client messages. The constructor fills the
 * tables, restarts the server on them, lets Ada found a union and arms her. A test then calls
 * Begin for a place, Enter to bring troops in, and March with Pass to let them move and fight. The
 * state is read either from the messages a client got or straight from the server's SiegeMap.
 */
using static Marrowgate.Shared.CityFightAscription;

namespace Marrowgate.Server.Tests;

/// <summary>Ada, who is alone in her union, has two troops and a free town and a free pass to fight for. Invented lords have no troops here.</summary>
public abstract class SiegeRun : FieldServerTests
{
    protected const int Town = 3, Gorge = 32;
    /// <summary>Soldiers for each hero. A garrison's heroes lead a hundred.</summary>
    protected const int Strong = 1000, Even = 120, Weak = 20;
    protected static readonly Vector2Int Centre = new(0, 0), LowerGate = new(3, 0), UpperGate = new(-3, 0), Fortress = new(18, -6), Meadow = new(12, -6);

    /// <summary>
    /// Union ids: own is the one Ada founds, enemy is the first in the server's list, looked up
    /// after that founding.
    /// </summary>
    protected int own, enemy;

    protected SiegeRun()
    {
        tables.SoldierInfoDic["1_1"] = new() { type = 1, level = 1, movement_speed = 80, attack = 10, defense = 10, health = 10 };
        tables.landFaces.Add(new() { LandFaceId = Town, LandFaceName = "{鹿鸣镇}", RegionId = 1 });
        tables.landFaces.Add(new() { LandFaceId = Gorge, faceType = LandFaceType.CheckPoint, RegionId = 1 });
        AddRow(new(SiegeMap.GarrisonKind, 1, 1));
        AddRow(new(SiegeMap.GarrisonKind, 2, 1));
        // The base constructor has already started a server on the smaller tables; this one starts
        // with the rows added above.
        Restart(TimeSpan.Zero);
        game = Play();
        (own, enemy) = (Found("Ada"), server.Game.Unions.All[0].Id);
        // Both places begin without a holder, whatever the start of the server gave them.
        server.Game.Do(all => tables.landFaces.ForEach(place => all.Realm.SetHolder(place.LandFaceId, Realm.Nobody)));
        Arm(Strong);
    }

    /// <summary>
    /// A garrison of heroes 11, 12 and 13 at places 1 to 3. A row with the same key is replaced.
    /// </summary>
    protected void AddRow(BTAIKey key) => tables.btAiInfosDic[key] = new()
    {
        aiKey = key, soldLv = 1, soldNum = 100, heroLv = 1, name = "{城门守卫}",
        bTAiHeroInfos = [.. Enumerable.Range(1, 3).Select(place => new BTAiHeroInfo { heroNum = 10 + place, Pos = place, soldType = 1 })],
    };

    protected int Found(string lord)
    {
        server.Game.Do(all => all.Unions.Found(Player(lord), lord + "'s"));
        return server.Game.Unions.Of(Player(lord))!.Id;
    }

    /// <summary>
    /// Replaces the whole hero list, so earlier heroes and their losses are gone. Player() enters
    /// Game.Do again from within it.
    /// </summary>
    protected void Arm(int soldiers, string name = "Ada") => server.Game.Do(_ => (Player(name).TroopCount, Player(name).Heroes) = (2, TwoTroops(soldiers)));

    protected void Begin(int place = Town) => server.Game.Do(all => all.Sieges.Begin(place, own, enemy, all.Clock.Now + Sieges.Duration));

    protected static SiegeSnapshot Enter(TestClient client, int place, params int[] troops)
    {
        client.Send("CSLogic_JoinCityFight", [0ul, place, troops.Length, .. troops.Cast<object>()]);
        // Waiting for this reply makes sure that the troops are in before the snapshot is asked
        // for.
        Assert.Equal(place, client.HearLogic("SCLogic_TakeInCityFight").GetInt());
        return Look(client, place);
    }

    protected static SiegeSnapshot Look(TestClient client, int place = Town)
    {
        client.Send("CSLogic_GetAllCityFightInfo", 0ul, place);
        return SiegeSnapshot.Read(client.HearLogic("SCLogic_AllTroopsInMap"));
    }

    /// <summary>Returns when the server has taken the order, with what it has said to it.</summary>
    protected List<ProtocolBytes> March(int troop, Vector2Int cell, int place = Town, TestClient? client = null)
    {
        (client ?? game).Send("CSLogic_CFRequestTroopsMove", 0ul, troop, place, cell.X, cell.Y);
        // An order needs no reply of its own: the answer to the question News sends afterwards
        // shows that it was taken.
        return News(client);
    }

    /// <summary>All that has come until the server has answered what was asked so far.</summary>
    protected List<ProtocolBytes> News(TestClient? client = null)
    {
        (client ?? game).Send("CSLogic_GetNPN", 0ul);
        // The list also holds what came earlier and was not yet heard, and ends with the answer
        // itself.
        return (client ?? game).HearAll("SCLogic_GetNPNBack");
    }

    /// <summary>The pushes of that name, each read up to its body.</summary>
    protected static List<ProtocolBytes> Bodies(List<ProtocolBytes> news, string name) => news.FindAll(message => message.GetName() == name).ConvertAll(message =>
    {
        // Messages may have been read before; starting over lets the same news be searched for
        // several names.
        message.ResetOffset();
        message.GetString();
        message.SkipHearers();
        return message;
    });

    protected BattleTroop Troop(int number, string lord = "Ada") => Player(lord).InBattle(number)!;
    protected SiegeMap Map(int place = Town) => server.Game.Sieges.At(place)!;
    protected int Garrisons(int place = Town) => Map(place).Troops.Count(troop => troop.Side == CityFightAscription.System);
    protected int Holder(int place = Town) => server.Game.Realm.HolderOf(place);

    protected void Conquer(int place = Town)
    {
        // Needs a siege that has begun and troop 1 in it. The troop has to reach the centre before
        // it can occupy it, hence the 60 seconds on top.
        March(1, Centre, place);
        Pass(60 + SiegeMap.SecondsToOccupy);
        Assert.Equal(PlayerBottom, Map(place).Siege.Owner);
    }

    protected void ComeBack()
    {
        // Also serves after a Restart: the player is looked up by name in the current server, and
        // Return gets a new ticket.
        game.Dispose();
        game = Return(Player().AccountId, Player().Id);
    }
}
