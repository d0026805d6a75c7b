/*
 * Maps the picture paths that the game asks for to the names of things in the catalogue. All joins
 * several groups, each built from number ranges, ordered lists or single pairs. Row numbers things
 * from a chosen first id, while List numbers them from 1 by position, so in many places the order
 * of names is the mapping itself. The names are plain strings and must match those that the
 * drawing classes build.
 */
namespace Marrowgate.Art.Things;

/// <summary>Which thing the game means by the numbers and names that its code puts into a path.</summary>
public static class Paths
{
    /// <summary>
    /// Order matters: the prop number picks a stuff by its remainder modulo six.
    /// </summary>
    static readonly string[] Stuffs = ["ore", "leather", "silk", "jade", "timber", "horn"];
    static readonly string[] SpeedKinds = ["build", "train", "research", "heal"];
    /// <summary>
    /// Durations in the order of the prop numbers. General speedups use all 13; the special kinds
    /// use the first ten, which end at one day, so they never reach length class 5.
    /// </summary>
    static readonly int[] Seconds = [60, 300, 600, 900, 1800, 3600, 10800, 28800, 54000, 86400, 259200, 604800, 2592000];

    /// <summary>
    /// A property, so each read builds the list again.
    /// </summary>
    public static IEnumerable<(string Path, string Thing)> All =>
    [
        .. Props, .. Small, .. Skills, .. Sciences, .. Signs, .. Unions, .. Offers,
    ];

    const string Smallest = "Prop_/32_32/";
    const int Purse = 1410;

    /// <summary>Props come in three sizes of one picture. Where prices show the smallest purse, it is the coin of the wallet.</summary>
    static IEnumerable<(string, string)> Props =>
        from prop in Numbered
        from folder in new[] { "Prop/", Smallest, "Prop_/60_60/" }
        /// <summary>
        /// Prop 1410 is "coin.2" in the other two folders and "coin.1" only in the smallest.
        /// </summary>
        select ($"{folder}m_{prop.Id}", folder == Smallest && prop.Id == Purse ? "coin.1" : prop.Thing);

    /// <summary>A table row may hold the name of a thing as its icon.</summary>
    static IEnumerable<(string, string)> Small =>
        from name in Catalogue.All.Keys
        from folder in new[] { "Prop_/32_32/", "Prop_/60_60/", "OAPanel/" }
        /// <summary>
        /// Here the file name is the thing's own name, so every catalogue entry gets three paths
        /// without a number.
        /// </summary>
        select (folder + name, name);

    /// <summary>
    /// Ids of the special speedups step by ten per kind: build starts at 1213, train at 1223, heal
    /// at 1243. From 1601 the stuffs change fastest and the grade rises after every six: 1601 is
    /// "ore.1", 1607 "ore.2" and 1608 "leather.2". Frames count from zero, so 6000 is "frame.0".
    /// </summary>
    static IEnumerable<(int Id, string Thing)> Numbered =>
    [
        .. Row(1001, 9, n => $"vip.{n}"),
        .. Row(1010, 7, n => $"ruby.{n}"),
        .. Row(1019, 7, n => $"food.{n}"), .. Row(1026, 7, n => $"wood.{n}"), .. Row(1033, 7, n => $"stone.{n}"), .. Row(1040, 7, n => $"iron.{n}"),
        .. Row(1200, 13, n => $"speed.any.{Speedups.Length(Seconds[n - 1])}"),
        .. SpeedKinds.SelectMany((kind, i) => Row(1213 + 10 * i, 10, n => $"speed.{kind}.{Speedups.Length(Seconds[n - 1])}")),
        (1410, "coin.2"), (1411, "recruit.1"),
        .. Row(1412, 4, n => $"stamina.{n}"), .. Row(1416, 4, n => $"exp.skill.{n}"), .. Row(1431, 5, n => $"exp.hero.{n}"),
        (1436, "ticket.expedition"), (1600, "essence"),
        .. Row(1601, 30, n => $"{Stuffs[(n - 1) % 6]}.{(n - 1) / 6 + 1}"),
        .. Row(6000, 12, n => $"frame.{n - 1}"),
    ];

    /// <summary>
    /// The callback receives n from 1 to count, not the id: Row(1010, 7, ...) pairs 1010 with n = 1
    /// and 1016 with n = 7.
    /// </summary>
    static IEnumerable<(int, string)> Row(int first, int count, Func<int, string> thing) =>
        Enumerable.Range(1, count).Select(n => (first + n - 1, thing(n)));

    /// <summary>The first four are the kinds that soldiers know; further ones take the signs in turn.</summary>
    static IEnumerable<(string, string)> Skills
    {
        get
        {
            string[] first = ["skill.command.1", "skill.attack.2", "skill.defence.1", "skill.attack.12"];
            // Except keeps the four fixed names from appearing a second time. The rest follow in
            // family order, so inserting a skill there shifts the numbers of those after it. The
            // prefix Things is needed because this property hides the class of the same name.
            var others = Things.Skills.Family.Select(thing => thing.Name).Except(first);
            return first.Concat(others).Select((name, i) => ($"SkillImg/{i + 1}", name));
        }
    }

    /// <summary>
    /// Several sciences may share one sign; the path comes from the row's number, the picture from
    /// its sign.
    /// </summary>
    static IEnumerable<(string, string)> Sciences =>
    [
        .. ScienceRow.All.Concat(ScienceRow.OfUnions).Select(science => ($"TechPanel/{science.Number}", $"science.{science.Sign}")),
        .. List("AffairsPanel/", "science.economy.1", "science.military.12", "science.trade.3", "science.trade.11"),
    ];

    /// <summary>
    /// Most entries here depend on position. Faces are numbered after the filter, so family members
    /// without the "face." prefix use up no number. Ranks 0 and 1 both show the first place.
    /// </summary>
    static IEnumerable<(string, string)> Signs =>
    [
        ("Prop_/other/cure", "do.heal"), ("Star/star", "star.off"), ("Star/star1", "star.on"),
        .. List("StateIcon/", "troop.march", "troop.gather", "troop.stalemate", "troop.fight", "troop.rest", "troop.guard"),
        .. List("CityPanel/FunIcon/", "work.infantry", "work.archers", "work.riders", "work.siege", "work.hospital", "work.academy"),
        .. List("FunctionTipPanel/a_", [.. Functions.Family.Select(thing => thing.Name)]),
        .. List("Hero/HeroType/", "people.human", "people.orc", "people.elf"),
        ("RankImg/0", "place.1"), .. List("RankImg/", "place.1", "place.2", "place.3"), .. List("OAPanel/", "place.1", "place.2", "place.3"),
        ("Emoji/100001", "side.attack"), ("Emoji/100002", "side.defence"),
        .. Faces.Family.Where(thing => thing.Name.StartsWith("face.")).Select((face, i) => ($"Emoji/{i + 1}", face.Name)),
        ("MailPanel/atk", "side.attack"), ("MailPanel/def", "side.defence"), ("CityFight/Data/AttackBtn", "troop.fight"), ("CityFight/Data/21", "do.cancel"),
        .. BuildingButtons.Select(button => ($"CityPanel/BuildImg/BuildIcon/{button.Building}", button.Thing)),
    ];

    /// <summary>What a building is for, on the button that opens its screen. The shop has two.</summary>
    static readonly (string Building, string Thing)[] BuildingButtons =
    [
        ("1", "do.skin"), ("11", "do.research"), ("13", "do.train"), ("14", "do.train"), ("15", "do.train"), ("16", "do.train"), ("17", "do.heal"),
        ("18", "do.recruit"), ("19", "buff.scout.1"), ("20", "do.trade"), ("20_", "currency.friend"), ("21", "opened.caravan"), ("22", "do.forge"),
        ("23", "opened.library"), ("104", "edict.union"),
    ];

    /// <summary>
    /// The second argument of Range is a count, so the ranks run from 4 to 9. Each has two paths,
    /// with and without an underscore before the number.
    /// </summary>
    static IEnumerable<(string, string)> Unions =>
    [
        .. Enumerable.Range(1, 30).Select(n => ($"UnionPanel/UnionSignIcon/Body/{n}", $"union.{n}")),
        .. from rank in Enumerable.Range(4, 6) from folder in new[] { "UnionPanel/UnionMeb/", "UnionPanel/UnionMeb/_" } select ($"{folder}{rank}", $"title.{rank}"),
        ("UnionPanel/UnionShopPanel/LightDollerIcon", "currency.union"), ("UnionPanel/UnionShopPanel/LightUnionDollerIcon", "currency.prosperity"),
    ];

    /// <summary>
    /// There are nine offers but seven ruby pictures, so offers 8 and 9 repeat "ruby.7".
    /// </summary>
    static IEnumerable<(string, string)> Offers =>
    [
        ("VIPPanel/Gold_off", "chest.6"), ("VIPPanel/Gold_on", "chest.6.open"),
        .. Enumerable.Range(1, 9).Select(n => ($"Shop_MoneyPanel/CZJJ_{n}", $"ruby.{Math.Min(n, 7)}")),
    ];

    /// <summary>
    /// The folder is a bare prefix and may end inside the file name: "FunctionTipPanel/a_" gives
    /// "a_1", "a_2" and so on.
    /// </summary>
    static IEnumerable<(string, string)> List(string folder, params string[] things) => things.Select((thing, i) => ($"{folder}{i + 1}", thing));
}
