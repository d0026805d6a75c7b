/*
 * Builds gallery scenes of a fight at a fortress and of troops waiting after an undecided one.
 * AtFortress moves the camera, waits for the server's answers, places the player's army beside the
 * fortress and then hands the map and the fortress cell to the scene. The fight and the queue are
 * made up on the client; for the queue, Waiting writes the message that fills the panel.
 */
using System.Numerics;

namespace Marrowgate.Gallery;

/// <summary>Fights on the field, and those who wait after an undecided one. The server knows nothing of them.</summary>
sealed class FightScenes : Scenes
{
    /// <summary>
    /// Number of the player's troop that stands at the fortress and takes part in these scenes.
    /// </summary>
    const int First = 1;

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("fight-blow", () => AtFortress((map, cell) =>
        {
            // Makes eight rounds with a steady loss. With 6000 soldiers and a blow of 512, round 1
            // leaves 5488 and round 8 leaves 1904. The most must be at least eight blows, or the
            // remainder falls below zero.
            FightActionInfo Side(ulong user, int most, int blow) => new()
            {
                UserId = user, TroopsNun = First, MaxSoilderCount = most,
                roundInfos = [.. Enumerable.Range(1, 8).Select(n => new FightRoundInfo(n, blow / 4, blow, most - n * blow, n * blow / 2))],
            };
            map.DoOneFight(Side(Player.Instance.UserId, map.ArmyOf(First)!.troops.GetSoilderCount(), 84), Side(0, 6000, 512), cell);
        }), 2.1f, rich: true),
        InGame("fight-queue-one", () => Queue(1), 1.5f, rich: true),
        InGame("fight-queue-ten", () => Queue(10), 1.5f, rich: true),
    ];

    /// <summary>What happens there begins when the server has said all about the map.</summary>
    static void AtFortress(Action<NewFieldBuildPanel, Vector2Int> happens)
    {
        var map = MainPanel.instance!.GoToField()!;
        map.MapScroll.Node.Need<MapZoom>("").JumpTo(0.9f);
        var fortress = map.fieldsComp.Find(build => build.buildItem.FBType == FieldBuildItem.Fortress)!.buildItem;
        map.CameraMoveToPos(fortress.ItemCellterPos + new Vector2(160, 0), true);
        // Acting at once would let the server's own account of the map arrive later and change
        // what the scene set up.
        Play(map, WhenAnswered(Begin));

        void Begin()
        {
            var army = map.ArmyOf(First)!;
            army.troops.TroopsState = TroopState.Standing;
            // The army stands on the cell whose Y is one less than the fortress's, facing right
            // and up.
            army.Place(FieldArmyMgr.GetDrawWayPosByAbsPos(new(fortress.AbsPos.X, fortress.AbsPos.Y - 1)));
            army.SetDirAndState(FieldV2Dirtion.IntDirRightUp, FieldArmyMgr.Stand);
            happens(map, fortress.AbsPos);
        }
    }

    static void Queue(int troops) => AtFortress((map, cell) =>
    {
        // The entry must be in place before UpdateFightBattles, which works from what the map
        // holds.
        map.fightBattleInfos[cell] = [new() { pos = cell, TroopNum = First, TickTime = 48 }];
        map.UpdateFightBattles();
        PanelMgr.instance.OpenPanel<FightEqualPanel>("", cell.X, cell.Y, FightEqualPanel.FieldMap);
        // The made-up answer goes out after the real one, so that the real one does not replace
        // it.
        Play(map, WhenAnswered(() => NetMgr.srvConn.msgDist.DispatchMsgEvent(Waiting(troops))));
    });

    /// <summary>
    /// The order and types of the values must match what the client's handler reads. Hero numbers
    /// are taken from i to i + 2, so ten troops need at least twelve heroes in the player's list.
    /// </summary>
    static ProtocolBytes Waiting(int troops)
    {
        var heroes = Player.Instance.HeroList.Select(hero => hero.HeroNum).ToList();
        var message = new ProtocolBytes("SCLogic_ResponseFightEqualInfo");
        message.AddULong(0);
        message.AddInt(troops);
        for (int i = 0; i < troops; i++)
        {
            // Relations repeat in threes, so ten troops show 0, 1 and 2 in turn, and the name is
            // chosen by the relation.
            int relation = i % 3;
            message.AddInt(i + 1);
            message.AddString(relation switch { FightEqualTroopInfo.Own => "Ada", FightEqualTroopInfo.Friend => "Brannoch", _ => "{野蛮人要塞}" });
            // The third troop, at i = 2, gets a zero for its third hero and for its sixth number,
            // so a troop with gaps is shown too. The fifth number falls by 900 a troop, from 15300
            // to 7200 for the tenth.
            foreach (int number in new[] { heroes[i], heroes[i + 1], i == 2 ? 0 : heroes[i + 2], 24000, 15300 - 900 * i, i == 2 ? 0 : 4200, relation })
                message.AddInt(number);
            message.AddLong(48);
        }
        return message;
    }
}
