using System.Numerics;

namespace Marrowgate.Client;

/// <summary>Makes the soldiers of the armies on all maps, and what flies and floats around them in a fight.</summary>
public sealed class FieldArmyMgr : SingleKeldFile<FieldArmyMgr>
{
    /// <summary>What soldiers do. With their direction it names their clip: "3_2".</summary>
    public const int Stand = 1, March = 2, Strike = 3;
    /// <summary>As a number of plays: as often as the clip itself says.</summary>
    public const int AsStored = -1;

    public const string ToEmptyT2D = "LandGround/ydlj3", ToSourceT2D = "LandGround/ydlj2", ToFightT2D = "LandGround/ydlj1";
    public const string NewWay2D = "LandGround/NewWayT2d", TempWay2D = "LandGround/ydlj4", WorldWay2D = "LandGround/ydlj5";

    const string Folder = "NewFieldBuild/";
    /// <summary>The one place of a formation where no soldier stands.</summary>
    const string BannerSlot = "YZ";
    /// <summary>How fast the legs move (x) at which speed of the march (y).</summary>
    static readonly LineEquation Pace = new(new Vector2(1, 30), new Vector2(4, 120));

    public string GetT2dByMoveType(int moveType) => moveType switch { 2 => ToSourceT2D, 3 => ToFightT2D, 4 => NewWay2D, 5 => TempWay2D, _ => ToEmptyT2D };

    /// <summary>1 for those on foot, who march in many; 2 for riders and engines.</summary>
    public static int GetTroopCountType(int soldierType) => soldierType is 1 or 2 ? 1 : 2;

    /// <summary>The middle of a cell.</summary>
    public static Vector2 GetDrawWayPosByAbsPos(Vector2Int cell) => MapGrid.CentreOf(cell);
    public static Vector2 GetArmyPosByAbsPos(Vector2Int cell) => MapGrid.GetRealPos(cell) + MapGrid.CellLeftVector / 2;
    public static List<ArmyMoveBaseWayInfo> GetMoveWays(List<IFiledItem>? CellWays) => MapGrid.GetMoveWays(CellWays, Log.Error);

    // ---- soldiers ----

    /// <summary>A formation of the commander's kind of soldiers, in the colours of the parent's badge. None when it can't be loaded.</summary>
    public Node? GetOneArmy(ITroops? tp, Node Parent, int Dir, int moveState, int times, float moveSpeed, bool IsSimpleMode)
    {
        int type = tp?.GetMasterSoilderType() is int kind and >= 1 and <= 4 ? kind : 1;
        int level = tp?.GetMasterSoilderLv() is int tier and >= 1 and <= 5 ? tier : 1;
        string soldier = $"soldier_{type}_T{level}", formation = Folder + (IsSimpleMode ? "SimpleArmy" : $"Army{GetTroopCountType(type)}_{Dir}");
        if (LoadRes.Load<FigureEntry>(soldier) is null || !Skins.Has(formation))
            return null;

        SetParentShow(Parent);
        var army = Skins.Create(formation, Parent)!;
        army.Position = Vector2.Zero;
        var side = SideOf(army);
        foreach (var slot in army.Children)
        {
            if (slot.Name == BannerSlot)
            {
                ShowBanner(slot, side);
                continue;
            }
            var figure = AddSoldier(slot, soldier, side);
            figure.Speed = moveState switch { March => MathF.Max(1, Pace.GetX(moveSpeed)), Strike => 1.5f, _ => 1 };
            figure.Play($"{Dir}_{moveState}", Plays(times));
        }
        return army;
    }

    /// <summary>Replaces a troop's soldiers, since each direction has a formation of its own. A troop that is hidden stays hidden.</summary>
    public static Node? FormAnew(Node? old, ITroops troop, Node parent, int dir, int state, int times, float speed, bool isSimple = false)
    {
        bool shown = parent.Active;
        old?.Destroy();
        var army = Instance.GetOneArmy(troop, parent, dir, state, times, speed, isSimple);
        army?.Index = 1;
        parent.Active = shown;
        return army;
    }

    /// <summary>Fills a formation, one soldier a frame.</summary>
    public IEnumerator<Wait> CreateDragn(Node Army, int Dir, int moveState, string cloneSolider)
    {
        foreach (var slot in Army.Children.Where(slot => slot.Name != BannerSlot))
        {
            yield return Wait.Frame;
            if (!Army.Alive)
                yield break;
            Army.Active = Army.Parent!.Active = true;
            AddSoldier(slot, cloneSolider, SideOf(Army)).Play($"{Dir}_{moveState}");
        }
    }

    public void PlayNativeAction(Node? dragonObj, int Dir, int ActionState, int times)
    {
        if (dragonObj is not { Alive: true })
            return;
        foreach (var soldier in dragonObj.GetAll<Figure>())
        {
            if (ActionState == Strike)
                soldier.Speed = 1.6f;
            soldier.Play($"{Dir}_{ActionState}", Plays(times));
        }
    }

    public void SetParentShow(Node Parent)
    {
        for (var node = Parent; node is not null; node = node.Parent)
            node.Active = true;
    }

    static int Plays(int times) => times == AsStored ? 0 : times;
    static ArmySide? SideOf(Node army) => army.Parent!.Find("ArmyUI")?.Get<ArmySide>();

    static Figure AddSoldier(Node slot, string source, ArmySide? side)
    {
        var figure = new Node(source, slot) { Size = Vector2.Zero, Position = Vector2.Zero }.Add<Figure>();
        (figure.Source, figure.Cloth) = (source, side?.Cloth ?? Colour.White);
        return figure;
    }

    static void ShowBanner(Node slot, ArmySide? side) => slot.Need<Image>("Banner").Sprite = side?.Banner;

    /// <summary>The height of a badge, by the lines of its counts.</summary>
    const float OneLine = 60, TwoLines = 80;

    /// <summary>Numbers and bars of a badge.</summary>
    public static void ShowSoldiers(Node badge, int healthy, int wounded, int most)
    {
        var info = badge.Need("TroopInfo");
        info.Need<Text>("SoilderCountText").Content = $"<color=#ffffff>{{健康士兵}}:{healthy:N0}</color>"
            + (wounded > 0 ? $"\n<color=#FF6D6DFF>{{轻伤士兵}}:{wounded:N0}</color>" : "");
        info.Find("Pill")?.Height = wounded > 0 ? TwoLines : OneLine;
        info.Need<Image>("SoilderCountProgress/HealthHandle").Fill = Function.Share(healthy, most);
        info.Need<Image>("SoilderCountProgress/CurHandle").Fill = Function.Share(healthy + wounded, most);
    }

    // ---- fights ----

    /// <summary>A number jumps up, away from the enemy, and drops aside. The caller starts it, and destroys the number at its end.</summary>
    public ActionsSequence GetFightWordAction(Node wordText, int FightDir)
    {
        const float speed = FieldBuildMapMgr.FightActionTextSpeed, rise = FieldBuildMapMgr.FightTextShowTime, drop = 0.3f * rise;
        var up = FieldV2Dirtion.GetFightWordDir(FightDir);
        var aside = up.X > 0 ? new Vector2(up.Y, -up.X) : new Vector2(-up.Y, up.X);
        wordText.Scale = new(0.2f);
        return ActionMgr.Sequence(
            ActionMgr.MeanWhile(ActionMgr.MoveBy(wordText, up * speed, rise), ActionMgr.ScaleTo(wordText, new(1.4f), rise)),
            ActionMgr.MeanWhile(ActionMgr.MoveBy(wordText, aside * speed * 1.2f, drop), ActionMgr.ScaleTo(wordText, new(0.8f), drop)));
    }

    /// <summary>A volley of arrows.</summary>
    public Node GetJianObj(Node tf, int Dir, int times) => PlayEffect(Folder + "jian", tf, Vector2.Zero, $"{Dir}", times);

    public Node GetKillAction(Node parent, Vector2 pos) => PlayEffect(Folder + "kill", parent, pos, "1", 1);

    /// <summary>It goes when it has played.</summary>
    public static Node PlayEffect(string skin, Node parent, Vector2 pos, string clip, int times)
    {
        var effect = Skins.Create(skin, parent) ?? throw new MissingPartException($"There is no effect {skin}");
        effect.Position = pos;
        var figure = effect.Need<Figure>("");
        figure.Play(clip, Plays(times));
        effect.Destroy(figure.Length(clip) * Math.Max(1, times));
        return effect;
    }
}
