/*
 * Serves the requests of the building TieJiangPu. Forging, dismantling and combining are finished
 * within one request: the method checks the item, takes the price and ends in HandOver. Basic
 * materials take time instead: Make puts a SmithyBatch with its end into the player's list, and
 * Collect removes it once that end has passed. Whether a batch is done isn't stored but read from
 * its End and the clock. Make and Collect call Settle after changing the list, so that the two
 * flags derived from it reach the client.
 */
using Marrowgate.Shared;
using static Marrowgate.Shared.SmithyRules;

namespace Marrowgate.Server;

/// <summary>A basic material that a group is making, or has made and not handed over yet.</summary>
public sealed class SmithyBatch
{
    /// <summary>
    /// Counted from 1 up to Groups(player). No two batches share a number, because Make refuses a
    /// group that still has one.
    /// </summary>
    public int Group { get; init; }
    public int Material { get; init; }
    public int Count { get; init; }
    public DateTime End { get; set; }
}

public sealed partial class Player
{
    /// <summary>
    /// A finished batch stays here, and keeps its group occupied, until Collect removes it.
    /// </summary>
    public List<SmithyBatch> SmithyBatches { get; set; } = [];
    /// <summary>A group has nothing to do, or has done it.</summary>
    public bool SmithyIsIdle { get; set; } = true;
}

/// <summary>Forges and dismantles equipment, makes basic materials in its groups, and combines them into better ones.</summary>
public sealed class Smithy(Game game) : Feature(game)
{
    const int Type = (int)BuildTypeEnum.TieJiangPu;

    public override void Register(Requests on)
    {
        on.On("CSLogic_MakeEquip", (player, request) => Forge(player, request.GetInt()));
        on.On("CSLogic_DecomposeEquip", (player, request) => Dismantle(player, request.GetInt(), request.GetInt()));
        on.On("CSLogic_MsgSynthesisMaterial", (player, request) => Combine(player, request.GetInt(), request.GetInt()));
        on.On("CSLogic_GetMakeMaterial", (player, _) => SendGroups(player, [.. Enumerable.Range(1, Groups(player))]));
        on.On("CSLogic_MakeMaterial", (player, request) => Make(player, request.GetInt(), request.GetInt()));
        on.On("CSLogic_RecvMakeMaterial", (player, request) => Collect(player, request.GetInt()));
    }

    /// <summary>Keeps the work list and the bubble over the building right.</summary>
    public override void Settle(Player player)
    {
        // The full making time goes in as the longest wait, the same guard against a clock set
        // back as in Attacks.Settle.
        foreach (var batch in player.SmithyBatches)
            batch.End = Game.Clock.EndOf(batch.End, Seconds(batch.Material, batch.Count));
        var (atWork, hasGoods) = (player.SmithyBatches.Count(batch => !IsDone(batch)), player.SmithyBatches.Exists(IsDone));
        // Finished batches don't count as work. With two groups, one at work gives idle and two at
        // work don't. The test for 0 matters when there are no groups, as 0 < 0 would say busy.
        var isIdle = atWork == 0 || atWork < Groups(player);
        if (isIdle != player.SmithyIsIdle)
        {
            player.SmithyIsIdle = isIdle;
            player.Send(PlayerValue.IdleSmithy, isIdle ? 1 : 0);
        }
        if (hasGoods != player.SmithyHasGoods)
        {
            player.SmithyHasGoods = hasGoods;
            Game.Highlights.Send(player);
        }
    }

    /// <summary>Tells the player when it doesn't. It works on during an upgrade.</summary>
    static bool Stands(Player player) => !Refuses(player, player.LevelOf(BuildTypeEnum.TieJiangPu) > 0 ? null : "{请先建造一个铁匠铺}");

    /// <summary>
    /// Null for a material without a row: Combine refuses it, and Seconds counts it as 0.
    /// </summary>
    SmithyPropInfo? RecipeOf(int material) => Game.Tables.smithyPropInfos.Find(recipe => recipe.id == material);

    // ---- what is done at once ----

    void Forge(Player player, int id)
    {
        if (!Stands(player))
            return;
        // An unknown id fails here as well as a piece without a price. The count has to be tested,
        // since Pay accepts an empty list and the piece would cost nothing.
        if (Game.Tables.EquipInfoDic.GetValueOrDefault(id) is not { make_need.Count: > 0 } piece)
            player.Tip("{这件装备无法锻造}");
        else if (Pay(player, piece.make_need))
            HandOver(player, SmithyJob.Forge, [new(id, 1)], $"forge_{piece.rare}", 1);
    }

    void Dismantle(Player player, int id, int count)
    {
        if (!Stands(player))
            return;
        // The test for an empty list also protects Max below, which throws on one. The largest
        // part stands for all of them, as each is multiplied by the same count. Both checks come
        // before Take, so a refusal costs nothing.
        if (Game.Tables.EquipInfoDic.GetValueOrDefault(id) is not { decomposition: { Count: > 0 } returns })
            player.Tip("{这件装备无法分解}");
        else if (Game.Props.Has(player, id, count) && Props.FitsInOneGo(player, returns.Max(part => part.PropCount), count))
        {
            Game.Props.Take(player, id, count);
            HandOver(player, SmithyJob.Dismantle, [.. returns.Select(part => new Prop(part.PropId, part.PropCount * count))], "dismantle", count);
        }
    }

    void Combine(Player player, int id, int count)
    {
        if (!Stands(player))
            return;
        // Without a recipe, or with one that needs no input, there is nothing to combine. The
        // count is limited before it is multiplied into the price.
        if (RecipeOf(id)?.needProp is not { } input)
            player.Tip("{这种材料无法合成}");
        else if (count is < 1 or > MostCombined)
            player.Tip("{一次可以合成1到99份}");
        else if (Pay(player, [new(input.PropId, input.PropCount * count)]))
            HandOver(player, SmithyJob.Combine, [new(id, count)], "combine", count);
    }

    /// <summary>Takes all of it, or nothing.</summary>
    bool Pay(Player player, List<Prop> needs)
    {
        // Looks through the whole list before anything is taken; taking while checking could leave
        // a player with half the price gone. Iron is compared with player.Iron, everything else
        // with the count of the prop.
        if (needs.Find(need => need.PropCount > (need.PropId == PropIds.Iron ? player.Iron : player.CountOf(need.PropId))) is { } lacking)
        {
            player.Tip(lacking.PropId == PropIds.Iron ? "{资源不足}" : "{锻造材料不足}");
            return false;
        }
        foreach (var need in needs)
        {
            // Iron is taken as a negative gain.
            if (need.PropId == PropIds.Iron)
                Game.Treasury.Gain(player, PropIds.Iron, -need.PropCount);
            else
                Game.Props.Take(player, need.PropId, need.PropCount);
        }
        return true;
    }

    /// <summary>
    /// The common end of the three immediate jobs, called only after the price has been taken. The
    /// count is the progress for the task, so dismantling 4 pieces counts 4, however many goods
    /// they return.
    /// </summary>
    void HandOver(Player player, SmithyJob job, List<Prop> goods, string deed, int count)
    {
        Game.Props.Give(player, goods);
        Game.Tasks.Did(player, deed, count);
        player.Send("SCLogic_SynthesisMaterial", (int)job, Succeeded);
    }

    // ---- the groups ----

    int Groups(Player player) => (int)Game.Effects.Best(player, Type, BuildingEffect.SmithyGroups);
    /// <summary>
    /// A need_time of 30 and a count of 10 make 300 seconds. Without a recipe it is 0, and the
    /// batch is done at once because IsDone includes the very moment of the end.
    /// </summary>
    int Seconds(int material, int count) => (RecipeOf(material)?.need_time ?? 0) * count;
    bool IsDone(SmithyBatch batch) => batch.End <= Game.Clock.Now;
    static SmithyBatch? BatchOf(Player player, int group) => player.SmithyBatches.Find(batch => batch.Group == group);

    void Make(Player player, int material, int group)
    {
        if (!Stands(player))
            return;
        if (material is < FirstBasic or > LastBasic)
            player.Tip("{只能制造基础材料}");
        else if (group < 1 || group > Groups(player))
            player.Tip("{这座炉子尚未解锁}");
        else if (BatchOf(player, group) != null)
            player.Tip("{这座炉子正在使用}");
        else
        {
            // Stored in the batch, so a building that improves meanwhile doesn't change what is
            // already being made.
            var count = (int)Game.Effects.Best(player, Type, BuildingEffect.SmithyBatch);
            player.SmithyBatches.Add(new() { Group = group, Material = material, Count = count, End = Game.Clock.Now.AddSeconds(Seconds(material, count)) });
            Settle(player);
            SendGroups(player, [group]);        // an idle one would lose what the player has chosen in it
        }
    }

    void Collect(Player player, int group)
    {
        // A group without a batch and one still at work get the same tip.
        if (BatchOf(player, group) is not { } batch || !IsDone(batch))
        {
            player.Tip("{还没有可领取的材料}");
            return;
        }
        // Removed before Settle counts again, or the goods just collected would still be
        // highlighted.
        player.SmithyBatches.Remove(batch);
        Game.Props.Give(player, [new(batch.Material, batch.Count)]);
        Game.Tasks.Did(player, "craft", batch.Count);
        Settle(player);
        player.Send("SCLogic_RecvMakeMaterial", group);
    }

    void SendGroups(Player player, int[] groups)
    {
        var message = player.Message("SCLogic_GetMakeMaterial");
        message.AddList(groups, group =>
        {
            // A group without a batch is sent too, with zeros and the state Idle, so the client
            // gets an entry for each group asked for.
            var batch = BatchOf(player, group);
            message.AddInts(group, batch?.Material ?? 0, batch?.Count ?? 0);
            message.AddLong(Game.Clock.SecondsTo(batch?.End));
            message.AddInt((int)(batch == null ? MakingState.Idle : IsDone(batch) ? MakingState.Done : MakingState.AtWork));
        });
        player.Send(message);
    }
}
