/*
 * Writes the PropInfo rows of all items, and the Smithy rows that say how materials are made. Ids
 * are computed from a fixed start plus a place in an array, so the order and length of the arrays
 * decide which item an id means. Write handles one family after the other, and all of them end in
 * Add, which fixes the order of the cells. Equipment adds its pieces through AddEquipment and
 * finds its ingredients through Material.
 */
using System.Globalization;

namespace Marrowgate.Content.Rules;

/// <summary>Families of items: the game knows them by their place in a run of ids.</summary>
public static class Items
{
    /// <summary>What a use of the bag may do with an item.</summary>
    const int NotUsable = 0, Several = 2;
    const int ResourcePage = 1, SpeedPage = 2, OtherPage = 3, EquipmentPage = 4, NoPage = 0;

    /// <summary>
    /// The order sets the ids of the packs, and AddPacks finds iron by its text, so a new name for
    /// it must be changed there too.
    /// </summary>
    static readonly string[] Resources = ["粮食", "木材", "石料", "铁矿"];

    /// <summary>Amounts and prices follow the steps in which the game sells missing resources.</summary>
    static readonly (int Amount, int Rubies, int Rarity)[] Packs =
        [(1_000, 3, 1), (10_000, 25, 1), (50_000, 110, 2), (150_000, 275, 3), (500_000, 825, 4), (1_500_000, 2_300, 5), (5_000_000, 7_000, 6)];

    const int Minute = 60, Hour = 3600, Day = 86400;

    /// <summary>Seconds and prices follow the steps in which the game sells time; the first ten stand in every family.</summary>
    static readonly (int Seconds, int Rubies, int Rarity)[] Times =
    [
        (Minute, 3, 1), (5 * Minute, 15, 1), (10 * Minute, 28, 1), (15 * Minute, 40, 2), (30 * Minute, 70, 2), (Hour, 120, 2),
        (3 * Hour, 300, 3), (8 * Hour, 600, 3), (15 * Hour, 1000, 4), (Day, 1500, 4),
        (3 * Day, 4400, 5), (7 * Day, 10_000, 5), (30 * Day, 40_000, 5),
    ];

    /// <summary>
    /// The place is the stuff number that Equipment reads from its rows. A seventh entry would move
    /// every grade after the first: stuff 1 of grade 2 would go from 1607 to 1608.
    /// </summary>
    static readonly string[] Materials = ["矿石", "皮革", "丝绸", "玉石", "良木", "兽角"];
    /// <summary>
    /// As many as BestMaterial in Equipment, which asks for no grade above it.
    /// </summary>
    static readonly string[] Grades = ["粗品", "良品", "精品", "珍品", "神品"];

    public static void Write(TableBook book)
    {
        AddPrestige(book);
        AddPacks(book);
        // The runs touch: thirteen times fill 1200 to 1212, and the next family starts at 1213.
        // One more general time would take the first id of that family.
        AddTimes(book, 1200, "通用加速", Times);
        AddTimes(book, 1213, "建筑加速", Times[..10]);
        AddTimes(book, 1223, "训练加速", Times[..10]);
        AddTimes(book, 1233, "研究加速", Times[..10]);
        AddTimes(book, 1243, "医院加速", Times[..10]);
        AddMaterials(book);
        // A hero's number is added to 2000, and equipment starts at 3001, so numbers must stay
        // below 1001.
        foreach (var hero in book.Read("heroes"))
            Add(book, 2000 + hero.Int(0), hero[0], hero[1], hero.Int(3), NoPage, 0, NotUsable, "0", $"{{hero.{hero[0]}}}");
        for (var i = 0; i < 12; i++)
            Add(book, 6000 + i, $"m_{6000 + i}", $"{{头像框}} {i + 1}", 1, NoPage, i * 200, NotUsable, "0", "{prop.frame}");
    }

    static void Add(TableBook book, int id, string picture, string name, int rarity, int page, int rubies, int use, string caption, string description) =>
        book.Add("PropInfo", id, picture, name, rarity, page, rubies, use, caption, description);

    static void AddPrestige(TableBook book)
    {
        int[] amounts = [10, 50, 100, 200, 500, 1000, 2000, 5000, 10_000];
        for (var i = 0; i < amounts.Length; i++)
        {
            var shown = Shown(amounts[i]);
            // The rarity rises with every second amount, from 2 for the first two to 6 for the
            // ninth, and the price in rubies equals the amount.
            Add(book, 1001 + i, $"m_{1001 + i}", "{声望令}", i / 2 + 2, OtherPage, amounts[i], Several, shown, $"{{获得声望}}: {shown}");
        }
    }

    static void AddPacks(TableBook book)
    {
        // Runs beside Packs, which lends its rarities, so both need the same length.
        int[] rubies = [10, 50, 100, 200, 500, 1000, 2000];
        for (var size = 0; size < Packs.Length; size++)
        {
            AddPack(book, 1010 + size, "红宝石", rubies[size], Packs[size].Rarity, 0);
            for (var resource = 0; resource < Resources.Length; resource++)
            {
                // Iron comes in a fifth of the amount at the same price: 200 where the others give
                // 1,000.
                var amount = Resources[resource] == "铁矿" ? Packs[size].Amount / 5 : Packs[size].Amount;
                // Each resource takes a block of seven ids, one for each size: the smallest wood
                // pack is 1019 + 1 * 7 + 0 = 1026.
                AddPack(book, 1019 + resource * Packs.Length + size, Resources[resource], amount, Packs[size].Rarity, Packs[size].Rubies);
            }
        }
    }

    static void AddPack(TableBook book, int id, string resource, int amount, int rarity, int rubies)
    {
        var gift = $"{{{resource}}} {Shown(amount)}";
        Add(book, id, $"m_{id}", gift, rarity, ResourcePage, rubies, Several, Shown(amount), $"{{使用后获得}}: {gift}");
    }

    static void AddTimes(TableBook book, int first, string name, (int Seconds, int Rubies, int Rarity)[] times)
    {
        for (var i = 0; i < times.Length; i++)
        {
            // Picks the largest unit that fits and drops any rest, so each time must be a whole
            // number of its unit: 15 hours stay hours, 24 become 1 day.
            var length = times[i].Seconds switch
            {
                < Hour => $"{times[i].Seconds / Minute}{{分钟}}",
                < Day => $"{times[i].Seconds / Hour}{{小时}}",
                _ => $"{times[i].Seconds / Day}{{天}}",
            };
            Add(book, first + i, $"m_{first + i}", $"{{{name}}}", times[i].Rarity, SpeedPage, times[i].Rubies, NotUsable, length, $"{{缩短剩余时间}}: {length}");
        }
    }

    /// <summary>Six stuffs in five grades. The first grade is made on timers, the others from four of the grade below.</summary>
    static void AddMaterials(TableBook book)
    {
        Add(book, 1600, "m_1600", "{炉火精华}", 5, OtherPage, 0, NotUsable, "0", "{prop.1600}");
        book.Add("Smithy", 1600, 60, "4_200");
        for (var grade = 0; grade < Grades.Length; grade++)
            for (var stuff = 0; stuff < Materials.Length; stuff++)
            {
                var id = Material(stuff + 1, grade + 1);
                var description = grade < Grades.Length - 1 ? "{prop.material}" : "{prop.material.best}";
                Add(book, id, $"m_{id}", $"{{{Grades[grade]}}} {{{Materials[stuff]}}}", grade + 1, OtherPage, 0, NotUsable, "0", description);
                // Going back by the number of stuffs finds the same stuff one grade lower: 1607
                // takes four of 1601.
                book.Add("Smithy", id, grade == 0 ? 30 : 0, grade == 0 ? "0" : $"{id - Materials.Length}_4");
            }
    }

    public static void AddEquipment(TableBook book, int id, string picture, string name, int rarity, string description) =>
        Add(book, id, picture, name, rarity, EquipmentPage, 0, NotUsable, "0", description);

    /// <summary>The id of a stuff, 1 to 6, in a grade, 1 to 5.</summary>
    public static int Material(int stuff, int grade) => 1600 + (grade - 1) * Materials.Length + stuff;

    static string Shown(int amount) => amount.ToString("N0", CultureInfo.InvariantCulture);
}
