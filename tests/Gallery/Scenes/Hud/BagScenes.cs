/*
 * Builds gallery scenes for the bag, the goods received, the shortage of resources, and the
 * windows for speed-ups, stamina and work. The bag is prepared by replacing the player's props
 * before a panel opens. Scenes that need the server to act go through Server.Game.Do instead.
 * Things supplies lists of any length by adding copies to the shared prop table.
 */
namespace Marrowgate.Gallery;

/// <summary>The bag, and the windows in which its things are used.</summary>
sealed class BagScenes : Scenes
{
    const int Food = 1, Wood = 2, Voucher = 1561;

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("bag-empty", () => OpenBag([])),
        InGame("bag-three", () => OpenBag([new(1020, 86), new(1028, 3), new(1410, 1_200)])),
        InGame("bag-300", () => OpenBag(Things(300))),
        InGame("bag-speed-ups", () =>
        {
            // The panel must be open before the page button can be pressed on its skin.
            Show<PackPanel>();
            Press(PackPanel.instance!.skin, "Pages/SpeedBtn");
        }, rich: true),
        InGame("bag-choice", () =>
        {
            Show<PackPanel>();
            Server.Game.Do(game => game.Vouchers.Offer(Lord, Voucher, 12));
        }, rich: true),
        InGame("bag-item", () => Show<PropInfoPanel>(new Prop(1411, 1)), rich: true),
        InGame("goods-three", () => Show<GetPropPanel>(new List<Prop> { new(1, 1_200_000), new(1201, 5), new(1553, 1) })),
        InGame("goods-300", () => Show<GetPropPanel>(Things(300))),
        InGame("shortage", () => Server.Game.Do(game =>
        {
            // Gaining minus the present stock brings the wood to zero, so the 3,500 asked for next
            // cannot be met. The result of Has is unused; the call matters for what it sets off.
            game.Treasury.Gain(Lord, Wood, -(int)Lord.Wood);
            game.Treasury.Has(Lord, new(0, 3_500, 0), Asking.Upgrade, Lord.Buildings[0].Id);
        })),
        InGame("shortage-all", () => Show<UseResTipPanel>(8_000, 12_500, 1_250_000, 4_000, 0, 0)),
        InGame("shortage-filling", () =>
        {
            Show<UseResPanel>(9_000, 12_500, 1_250_000, 0, 0, 0);
            Press(UseResPanel.instance!.skin, "PropList/Viewport/Content/1019/UseBtn");
        }),
        InGame("shortage-food-filled", () =>
        {
            Show<UseResPanel>(5_500, 12_500, 1_250_000, 0, 0, 0);
            // The food arrives while the window is already open, so the scene covers a change of
            // stock under it.
            Server.Game.Do(game => game.Treasury.Gain(Lord, Food, 1_000));
        }),
        InGame("speed-up-building", () => Show<AddSpeedPanel>(4, Function.Instance.GetBuildIngList()[0]), rich: true),
        InGame("speed-up-healing", () => OpenWithEmptyBag(1, 900), rich: true),
        InGame("speed-up-training", () =>
        {
            // The batches get their total time before the panel opens and reads them.
            Player.Instance.StoreSoldierList.ForEach(batch => batch.AllTime = 3600);
            Show<AddSpeedPanel>(2, 1);
        }, rich: true),
        InGame("speed-up-research", () => Show<AddSpeedPanel>(3, new Science { Num = Player.Instance.ScienceList[0].Num, UpReMainTime = 900, AllTime = 3600 }), rich: true),
        InGame("stamina", () => Show<VitPropUsingPanel>()),
        InGame("stamina-rich", () => Show<VitPropUsingPanel>(), rich: true),
        InGame("work-list", () => Show<WorkListPanel>()),
        InGame("work-list-rich", () => Show<WorkListPanel>(), rich: true),
    ];

    /// <summary>300 things on the page that opens first, in a bag that nobody has opened yet.</summary>
    public static GalleryScene ShutBag => InGame("bag-shut", () => FillBag(Things(300)));

    /// <summary>The table has fewer: these are copies of its things under ids of their own, all on the first page of the bag.</summary>
    static List<Prop> Things(int count)
    {
        // Copies take ids from here upwards. The filter below leaves out ids from this one on, so
        // copies made by an earlier call never serve as models for new ones.
        const int firstCopy = 100_000;
        var table = Data.Instance.PropInfoDic;
        // Sorting by id makes the choice of models the same on each run, whatever the order of the
        // dictionary. The list must not be empty, as its count is the divisor below.
        var real = table.Values.Where(info => info.type > 0 && info.id < firstCopy).OrderBy(info => info.id).ToList();
        foreach (int i in Enumerable.Range(0, count))
        {
            // The models repeat when they run out: with 200 of them, copy 200 looks like copy 0
            // again.
            var like = real[i % real.Count];
            // Assigning through the indexer replaces an entry of the same id, so a second call
            // does not fail on a duplicate key. The table is shared, so the copies stay in it
            // after the call.
            table[firstCopy + i] = new()
            {
                id = firstCopy + i, type = 1, icon = like.icon, name = like.name, rare = like.rare, use_type = like.use_type, valuedes = like.valuedes, des = like.des,
            };
        }
        // The amounts look scattered but are the same on each run, and lie between 1 and 1500. For
        // i = 7, 49 * 37 is 1813, the remainder is 313 and the amount 314.
        return [.. Enumerable.Range(0, count).Select(i => new Prop(firstCopy + i, i * i * 37 % 1500 + 1))];
    }

    static void FillBag(List<Prop> things)
    {
        // The player's own list is emptied and refilled, not replaced, so code that holds it sees
        // the new things. Passing that same list in would lose its content.
        Player.Instance.PropList.Clear();
        Player.Instance.PropList.AddRange(things);
    }

    static void OpenBag(List<Prop> things)
    {
        FillBag(things);
        Show<PackPanel>();
    }

    static void OpenWithEmptyBag(params object[] work)
    {
        Player.Instance.PropList.Clear();
        Show<AddSpeedPanel>(work);
    }
}
