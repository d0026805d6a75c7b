/*
 * Turns gains of resources into batches of flying icons and makes the counters on the main screen
 * pulse. Each gain call builds one batch in CreateSourceActionInfo and queues it, and
 * SourceActionItor plays the queue batch by batch. AddSourceAction only sets a timer in
 * iconScaleInfo, which SourceIconScale runs down on its own, so pulses and flights don't wait for
 * each other. StartFlights has to run before the first gain, because it finds the nodes the icons
 * start from and fly to and starts both routines.
 */
using System.Numerics;

namespace Marrowgate.Client;

// What the player gains flies into its counter as a handful of icons, one gain after the other.
public sealed partial class MainPanel
{
    /// <summary>Gains of one kind: 1 food, 2 wood, 3 stone, 4 iron, 5 rubies, 6 gold.</summary>
    readonly record struct IdValue(int Id, int Value);

    const int FewestIcons = 5, MostIcons = 24;
    const float ArcAngle = 0.9424779f, IconSize = 32;
    const float MaxIconScaleTime = 0.05f, MaxIconScale = 1.2f;

    /// <summary>
    /// Indexed by kind minus one, so the order has to follow the kinds of IdValue: rubies, kind 5,
    /// take the fifth entry.
    /// </summary>
    static readonly string[] ResImgArr =
        ["Prop_/32_32/m_1019", "Prop_/32_32/m_1026", "Prop_/32_32/m_1033", "Prop_/32_32/m_1040", "Prop_/32_32/m_1010", "Prop_/32_32/m_1410"];

    /// <summary>How many resource icons have arrived, ever.</summary>
    public ulong actionCount;

    Node FoodIcon = null!, WoodIcon = null!, StoneIcon = null!, IronIcon = null!, RubineIcon = null!, GoldIcon = null!;
    /// <summary>Icons start from its children.</summary>
    Node SourceAction = null!;
    readonly Queue<SourceMoveActionInfo> smActionQueue = [];
    readonly SourceScaleInfo iconScaleInfo = new();

    void StartFlights()
    {
        // For "Food" the path is FoodIcon/FoodIconHead. The node found is both where icons fly to
        // and what pulses.
        Node Counter(string kind) => ResourceTran.Need($"{kind}Icon/{kind}IconHead");
        (FoodIcon, WoodIcon, StoneIcon) = (Counter("Food"), Counter("Wood"), Counter("Stone"));
        (IronIcon, RubineIcon, GoldIcon) = (Counter("Iron"), Counter("Rubine"), Counter("Gold"));
        SourceAction = Stage.Current.Root.Need("Canvas/Tip/SourceAction");
        Run(SourceActionItor());
        Run(SourceIconScale());
    }

    // ---- gains, as the server's messages count their kinds ----

    public void PlayResAnimation(PlayerValue GetType, int GetCount)
    {
        // Values of the player that have no counter here become 0 and start no flight.
        int kind = GetType switch
        {
            PlayerValue.Food => 1,
            PlayerValue.Wood => 2,
            PlayerValue.Stone => 3,
            PlayerValue.Iron => 4,
            PlayerValue.Rubies => 5,
            PlayerValue.Gold => 6,
            _ => 0,
        };
        if (kind != 0)
            CreateSourceActionInfo([new(kind, GetCount)]);
    }

    /// <summary>Food, wood, stone and iron at once.</summary>
    public void PlayResAnimation(List<int> GetCountList) =>
        OnGetSource(GetCountList[0], GetCountList[1], GetCountList[2], GetCountList[3], 0, 0);

    public void OnGetSource(int FoodCount, int WoodCount, int StoneCount, int IronCount, int RubinCount, int GoldCount) =>
        CreateSourceActionInfo([new(1, FoodCount), new(2, WoodCount), new(3, StoneCount), new(4, IronCount), new(5, RubinCount), new(6, GoldCount)]);

    // ---- flights ----

    void CreateSourceActionInfo(List<IdValue> idValues)
    {
        // One batch for the whole call, so kinds gained together fly together. A batch without
        // icons is not queued.
        var batch = new SourceMoveActionInfo();
        foreach (var (kind, count) in idValues)
            for (int left = IconsFor(kind, count); left > 0; left--)
                batch.sourceTransInfos.Add(CreateIcon(kind));
        if (batch.sourceTransInfos.Count > 0)
            smActionQueue.Enqueue(batch);
    }

    /// <summary>
    /// Example for food at 10,000 an icon: 120,000 gives 12 icons, 45,000 gives 4 and is raised to
    /// 5, 300,000 gives 30 and is cut to 24. A count of 0 gives none, which is why callers may pass
    /// zeros for kinds that were not gained.
    /// </summary>
    static int IconsFor(int kind, int count)
    {
        int each = kind switch { 4 => 2_000, 5 => 10, 6 => 50, _ => 10_000 };
        return count == 0 ? 0 : Math.Clamp(count / each, FewestIcons, MostIcons);
    }

    SourceTransInfo CreateIcon(int kind)
    {
        var target = GetSourceActionTarget(kind);
        // Needs at least one child under SourceAction. The icon becomes a child of the one picked,
        // so its flight is reckoned from zero in that node's space.
        var start = SourceAction.Children[Function.Instance.GetRandomNext(0, SourceAction.Children.Count)];
        var icon = GetSourceIconClone(kind, start);
        // Reckoned when the gain is queued, not when its batch begins to fly.
        var end = target.To(start, Vector2.Zero);
        return new()
        {
            SourceType = kind, Target = target, sourceIcon = icon, endPos = end,
            Count = Function.Instance.GetRandomNext(0, 6),      // they don't all fly alike
            sLerp = new(Vector2.Zero, end, ArcAngle),
        };
    }

    /// <summary>
    /// Rubies and gold go to the counter of the shop or the world map while that one is alive,
    /// otherwise to the main screen's own. Pulse still works on the main screen's icons alone.
    /// </summary>
    Node GetSourceActionTarget(int SourceType) => SourceType switch
    {
        2 => WoodIcon,
        3 => StoneIcon,
        4 => IronIcon,
        5 => Shop_MoneyPanel.instance?.RubineIcon is { Alive: true } shop ? shop : RubineIcon,
        6 => WorldSpacePanel.Instance?.GoldIcon is { Alive: true } world ? world : GoldIcon,
        _ => FoodIcon,
    };

    static Node GetSourceIconClone(int SourceType, Node parent)
    {
        var icon = new Node($"SourceIcon_{SourceType}", parent) { Active = false, Size = new(IconSize), Scale = new(SourceTransInfo.MaxScale) };
        icon.Add<Image>().Sprite = ResImgArr[SourceType - 1];
        return icon;
    }

    IEnumerator<Wait> SourceActionItor()
    {
        while (true)
        {
            // A gain that comes while a batch is flying waits in the queue until that batch is
            // over.
            if (!smActionQueue.TryDequeue(out var batch))
            {
                yield return Wait.Frame;
                continue;
            }
            while (!batch.isOver)
            {
                yield return Wait.EndOfFrame;
                batch.Next(Clock.Frame);
            }
            batch.Next(0);      // the last ones have only just arrived
            batch.Over();
        }
    }

    // ---- a counter pulses when an icon arrives ----

    public void AddSourceAction(int SourceType)
    {
        // The time is set afresh, not added up, so icons arriving close together prolong one pulse
        // and don't pile up several.
        switch (SourceType)
        {
            case 1:
                iconScaleInfo.ActionFoodTime = MaxIconScaleTime;
                break;
            case 2:
                iconScaleInfo.ActionWoodTime = MaxIconScaleTime;
                break;
            case 3:
                iconScaleInfo.ActionStoneTime = MaxIconScaleTime;
                break;
            case 4:
                iconScaleInfo.ActionIronTime = MaxIconScaleTime;
                break;
            case 5:
                iconScaleInfo.ActionRebineTime = MaxIconScaleTime;
                break;
            case 6:
                iconScaleInfo.ActionGoldTime = MaxIconScaleTime;
                break;
        }
    }

    IEnumerator<Wait> SourceIconScale()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            Pulse(FoodIcon, ref iconScaleInfo.ActionFoodTime);
            Pulse(WoodIcon, ref iconScaleInfo.ActionWoodTime);
            Pulse(StoneIcon, ref iconScaleInfo.ActionStoneTime);
            Pulse(IronIcon, ref iconScaleInfo.ActionIronTime);
            Pulse(RubineIcon, ref iconScaleInfo.ActionRebineTime);
            Pulse(GoldIcon, ref iconScaleInfo.ActionGoldTime);
        }
    }

    /// <summary>
    /// With 0.05 left and frames of 0.02 the time runs 0.03, 0.01, 0: the icon stands at 1.2 for
    /// two frames and returns to 1 on the third. The early return leaves the scale of a resting
    /// icon alone.
    /// </summary>
    static void Pulse(Node icon, ref float left)
    {
        if (left <= 0)
            return;
        left = Math.Max(0, left - Clock.Frame);
        icon.Scale = new(left > 0 ? MaxIconScale : 1);
    }
}
