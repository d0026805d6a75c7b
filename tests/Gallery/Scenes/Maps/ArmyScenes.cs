/*
 * Builds gallery scenes of marching armies: a parade of the formations on a plain ground, and the
 * player's first troop on the field map. The parade draws made-up troops without a game, while the
 * other scenes open the field through the main panel and send troop 1 towards a farm or show its
 * way there.
 */
using System.Numerics;

namespace Marrowgate.Gallery;

/// <summary>Armies on the field map.</summary>
sealed class ArmyScenes : Scenes
{
    /// <summary>
    /// The least that an army needs to be drawn: kind and tier vary, the rest is fixed at one
    /// soldier, no wounded, and marching.
    /// </summary>
    sealed record Soldiers(int Kind, int Tier) : ITroops
    {
        public int GetMasterSoilderType() => Kind;
        public int GetMasterSoilderLv() => Tier;
        public int GetMasterHeroNum() => 1;
        public int GetSoilderCount() => 1;
        public int GetMinorWoundCount() => 0;
        public int GetMaxTroopSoilderCount() => 1;
        public int GetTroopState() => TroopState.Marching;
    }

    public override IEnumerable<GalleryScene> All =>
    [
        Screen("army-formations", Parade),
        InGame("army-march", () => OnField(map =>
        {
            map.RequestTroopMove(1, NearestFarm().AbsPos);
            // The focus waits half a second after the request, which leaves time for the army to
            // set out.
            map.After(0.5f, () => Focus(map));
        }), seconds: 6, rich: true),
        InGame("army-way-ahead", () => OnField(map =>
        {
            Focus(map);
            map.ShowTroopTempWay(1, NearestFarm().AbsPos);
            map.OnFindWayShow(default, NearestFarm().AbsPos);
        }), seconds: 1, rich: true),
    ];

    static void OnField(Action<NewFieldBuildPanel> act) => act(MainPanel.instance!.GoToField()!);

    /// <summary>
    /// The first farm in the order of the map's items; distances are not compared.
    /// </summary>
    static FieldBuildItem NearestFarm() => FieldBuildMapMgr.instance.fbItems.Find(item => item.FBType == FieldBuildItem.Farm)!;

    static void Focus(NewFieldBuildPanel map)
    {
        map.ResetTouchArgs();
        map.FocusTroops(1);
    }

    /// <summary>Each kind of soldiers marches in each direction: the player's own, and those of friends and enemies.</summary>
    static void Parade()
    {
        var ground = Stage.Find("Canvas/Panel")!;
        var grass = new Node("Grass", ground);
        grass.Stretch(Vector2.Zero, Vector2.One);
        grass.Add(new Shade { Colour = new(124, 150, 84) });
        for (int column = 0; column < 8; column++)
        {
            for (int kind = 1; kind <= 4; kind++)
            {
                // Columns lie 158 apart, from -553 to 553, and the rows 172 apart, from 233 down
                // to -283.
                var place = new Node("Army", ground) { Size = Vector2.Zero, Position = new(158 * column - 553, 405 - 172 * kind) };
                // Columns 0 to 3 get relation 0, columns 4 and 5 get 1, and columns 6 and 7 get
                // -1.
                FieldV2Dirtion.CreateArmyUI(place, column < 4 ? 0 : column < 6 ? 1 : -1).Active = false;
                // Tier and direction follow from the column: column 6 gives tier 2 and direction
                // 3. Relation 0 thus shows four directions, the other two show two each.
                FieldArmyMgr.Instance.GetOneArmy(new Soldiers(kind, column % 5 + 1), place, column % 4 + 1, FieldArmyMgr.March, FieldArmyMgr.AsStored, 40, false);
            }
        }
    }
}
