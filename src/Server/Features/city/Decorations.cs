using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>The cells are those of the pieces that stand; the others are in stock.</summary>
    public List<DecBuild> Decorations { get; set; } = [];
}

public sealed partial class Game { public Decorations Decorations => The<Decorations>(); }

/// <summary>Decorations: buying, placing, moving, packing away.</summary>
public sealed class Decorations(Game game) : Feature(game)
{
    public override void Register(Requests on)
    {
        on.On("CSLogic_BuyDecBuild", Buy);
        on.On("CSLogic_AKeyPackUpDecBuild", PackUp);
    }

    public override void Create(Player player)
    {
        foreach (var (type, x, y) in FirstCity.Decorations)
            Stand(player, (int)type, new(x, y));
    }

    public override void Enter(Player player)
    {
        var list = player.Message("SCLogic_DecBuildInfoBack");
        list.AddList(player.Decorations, kind =>
        {
            list.AddInts(kind.DecType, kind.BuyCount);
            AddCells(list, kind);
        });
        player.Send(list);
    }

    void Buy(Player player, ProtocolBytes request)
    {
        var type = request.GetInt();
        var kind = player.Decorations.Find(other => other.DecType == type);
        if (!Game.Tables.DecBuildNeedDic.TryGetValue(type, out var need) || kind?.BuyCount >= BuildingLimits.Most(type))
        {
            player.Tip("{已达到最大数量}");
            return;
        }
        var cost = new Cost(need.NeedFood, need.NeedWood, need.NeedStone, need.NeedIron);
        if (!Game.Treasury.Has(player, cost, Asking.Build, type) || !Game.Treasury.PayRubine(player, need.NeedGem))
            return;
        Game.Treasury.Pay(player, cost, Asking.Build, type);

        kind = KindOf(player, type);
        kind.BuyCount++;
        var message = player.Message("SCLogic_GetNewDecBuild");
        message.AddInts(kind.DecType, kind.BuyCount);
        AddCells(message, kind);
        player.Send(message);
    }

    /// <summary>Moves one piece. The cell (0, 0) is the stock, at either end.</summary>
    public bool Move(Player player, int type, Vector2Int from, Vector2Int to)
    {
        if (player.Decorations.Find(other => other.DecType == type) is not { } kind)
            return false;
        var stock = new Vector2Int();
        var index = kind.POSList.IndexOf(from);
        if (from == stock ? kind.POSList.Count >= kind.BuyCount : index < 0)
            return false;
        if (to == stock ? from == stock || !MayBePacked(type) : !Game.Ground.Fits(player, type, to, moving: (type, from)))
            return false;

        if (from == stock)
            kind.POSList.Add(to);
        else if (to == stock)
            kind.POSList.RemoveAt(index);
        else
            kind.POSList[index] = to;
        SendCells(player, kind);
        if (from == stock)
            Game.Tasks.Did(player, $"decorate_{type}");
        return true;
    }

    /// <summary>Clears the city of all but its notice board and lays out a garden. What finds no room is left out.</summary>
    internal void Lay(Player player, IEnumerable<Piece> garden)
    {
        player.Decorations.RemoveAll(kind => kind.DecType != (int)BuildTypeEnum.GongGaoPai);
        var ground = Game.Ground.PlanOf(player);
        foreach (var piece in garden)
        {
            var type = (int)piece.Type;
            if (!Game.Tables.bulidDic.TryGetValue(type, out var info))
                continue;
            var place = new Vector2Int(piece.X + info.x - 1, piece.Y);
            if (!ground.Fits(type, place))
                continue;
            Stand(player, type, place);
            ground.Take(type, place);
        }
    }

    /// <summary>One more piece, for nothing.</summary>
    static void Stand(Player player, int type, Vector2Int place)
    {
        var kind = KindOf(player, type);
        kind.POSList.Add(place);
        kind.BuyCount++;
    }

    static DecBuild KindOf(Player player, int type)
    {
        var kind = player.Decorations.Find(other => other.DecType == type);
        if (kind == null)
            player.Decorations.Add(kind = new DecBuild { DecType = type });
        return kind;
    }

    /// <summary>The notice board isn't in the build menu, so nothing would bring it back.</summary>
    static bool MayBePacked(int type) => type != (int)BuildTypeEnum.GongGaoPai;

    void PackUp(Player player, ProtocolBytes request)
    {
        var type = request.GetInt();
        if (player.Decorations.Find(other => other.DecType == type) is not { } kind)
        {
            player.Tip(Requests.Senseless);
            return;
        }
        if (MayBePacked(type) && kind.POSList.Count > 1
            && !Game.Questions.Agrees(player, $"{Game.Tables.bulidDic[type].name} x{kind.POSList.Count}\n{{全部收起吗？之后要一件一件重新布置}}"))
            return;
        if (MayBePacked(type))
            kind.POSList.Clear();
        SendCells(player, kind);
    }

    static void SendCells(Player player, DecBuild kind)
    {
        var message = player.Message("SCLogic_UpdateDecBuild");
        message.AddInt(kind.DecType);
        AddCells(message, kind);
        player.Send(message);
    }

    public static void AddCells(ProtocolBytes message, DecBuild kind)
    {
        message.AddList(kind.POSList, message.AddCell);
    }
}
