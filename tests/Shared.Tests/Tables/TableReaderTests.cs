/*
 * Checks how table files become typed rows: which cells are lenient, which faults raise a
 * TableException, and how rows are grouped, sorted or merged. Read turns short rows into XML and
 * passes them to ReadXml, which feeds the one table under test to Tables.Read and leaves the
 * others empty. A test therefore sees the effect of its own rows alone.
 */
using System.Text;

namespace Marrowgate.Shared.Tests;

public class TableReaderTests
{
    /// <summary>Reads one table with these rows, their cells split at "|"; all other tables are empty.</summary>
    static Tables Read(string table, params string[] rows)
    {
        var cells = rows.Select(row => string.Concat(row.Split('|').Select(cell => $"<c>{cell}</c>")));
        return ReadXml(table, $"<root>{string.Concat(cells.Select(row => $"<r>{row}</r>"))}</root>");
    }

    /// <summary>
    /// Also used by ColumnTests, which builds its own XML.
    /// </summary>
    internal static Tables ReadXml(string table, string xml) =>
        Tables.Read(name => new MemoryStream(Encoding.UTF8.GetBytes(name == table ? xml : "<root/>")));

    /// <summary>
    /// Spaces around a number are ignored. "1.5" gives 0, not 1, since a fraction isn't a whole
    /// number.
    /// </summary>
    [Theory]
    [InlineData(" 12 ", 12)]
    [InlineData("-3", -3)]
    [InlineData("1.5", 0)]
    [InlineData("", 0)]
    [InlineData("many", 0)]
    public void Lenient_numbers_are_0_when_they_are_none(string cell, int price) =>
        Assert.Equal(price, Read("PropInfo", $"7|icon|name|1|1|{cell}|0|0|text").PropInfoDic[7].price);

    /// <summary>
    /// Each row has a single fault, named beside it where the cell doesn't show it, so a failure
    /// points to one rule of the reader.
    /// </summary>
    [Theory]
    [InlineData("EquipInfo", "1|1|name|1.5|0|0|0|||0|0|0|0|0")]       // a strict number
    [InlineData("EquipInfo", "1|1|name|1|0|7_1+8|0|||0|0|0|0|0")]      // an item without its count
    [InlineData("PropInfo", "1|icon|name|1|1|0|0|0")]                  // a cell too few
    [InlineData("BuildNeed", "farm|4|2|1|0|1|1|1|0|10")]               // "0" is no empty list here
    [InlineData("BuildInfoDes", "4|1|a_1+a_2|0")]                      // a caption twice
    [InlineData("UnionScience", "name|503|1|0|1|1|1|1|1|1|1|d|f|0.1|")] // a number with three digits
    [InlineData("VIPBuffAndGift", "1|a_b_c|1_2|1_2_3|0|7_1")]          // a value too few
    [InlineData("Map", "1|3|town|1|12|")]                              // half a position
    [InlineData("Map", "1|3|town|1|12_0.5|")]                          // not a cell
    [InlineData("DailyQuests", "1|1|name|text|0|0|5|0|Panel")]         // "0" is no empty list here
    public void A_broken_row_is_named(string table, string row)
    {
        var error = Assert.Throws<TableException>(() => Read(table, row));
        Assert.Equal(table, error.Table);
        // Rows are counted from 1 in the message.
        Assert.Contains("row 1", error.Message);
    }

    /// <summary>
    /// An unclosed root, a root with another name, bare text where rows belong, and no XML at all.
    /// </summary>
    [Theory]
    [InlineData("<root><r><c>1</c></r>")]
    [InlineData("<rows/>")]
    [InlineData("<root>text</root>")]
    [InlineData("")]
    public void A_broken_file_is_named(string xml) => Assert.Equal("Tips", Assert.Throws<TableException>(() => ReadXml("Tips", xml)).Table);

    [Fact]
    public void Columns_are_known_by_their_place_alone()
    {
        // Any element in the root is a row and any element in a row is a cell. The tip is the
        // second cell, with the text of nested elements joined; comments, blanks and the further
        // cell don't count.
        var tables = ReadXml("Tips", """
            <root>
              <!-- first --><a>
                <b/> <!-- in between -->
                <c>one <i>two</i></c><d>more</d></a>
              <r><c>2</c><c/></r>
            </root>
            """);
        Assert.Equal(["one two", ""], tables.GameTipsList);
    }

    /// <summary>
    /// If the seventh cell of the first row were taken as a key, "攻击" would be found there first
    /// and give "Upgrade".
    /// </summary>
    [Fact]
    public void Further_cells_of_a_word_are_no_names_for_it() =>
        Assert.Equal("Attack", Read("Language", "0|升级|1|Upgrade|1|1|攻击", "0|攻击|1|Attack|1|1|").LanguageDic["攻击"].English_Text);

    [Fact]
    public void A_repeated_word_is_dropped_and_a_repeated_item_is_an_error()
    {
        // Line ends are made equal, so "a\r\nb" and "a\nb" are the same word. "x" is no number, so
        // that row counts as a word too. The first row wins in both cases.
        var tables = Read("Language", "0|a&#13;&#10;b|1|1|1|1", "57|one|1|1|1|1", "x|a&#10;b|2|2|2|2", "57|two|1|1|1|1");
        Assert.Equal("1", tables.LanguageDic["a\nb"].English_Text);
        Assert.Equal("one", tables.LanguageDic2[57].Simplified_Text);
        Assert.Equal(["翻译单词[a\nb]重复", "翻译段落Id=57重复"], tables.Repeats);
        // Items have no such leniency: a second row with id 7 throws.
        Assert.Throws<TableException>(() => Read("PropInfo", "7|i|n|1|1|1|0|0|t", "7|i|n|1|1|1|0|0|t"));
    }

    /// <summary>
    /// A single material counts when equipment is broken up but not when it is made: "1001_5" in
    /// both cells gives 0 needs and 1 gain.
    /// </summary>
    [Theory]
    [InlineData("0", "0", 0, 0)]
    [InlineData("1001_5", "1001_5", 0, 1)]
    [InlineData("1001_5+1002_3", "1001_5+1002_3", 2, 2)]
    public void What_forging_takes_counts_only_from_two_materials_on(string make, string broken, int needs, int gives)
    {
        var equipment = Read("EquipInfo", $"3001|1|sword|2|10|{make}|{broken}|d|e|0|0|0 |0|0").EquipInfoDic[3001];
        Assert.Equal((needs, gives), (equipment.make_need.Count, equipment.decomposition.Count));
        // equipment_num is kept as text, with the space from its cell.
        Assert.Equal(("无", "0 "), (equipment.suit_name, equipment.equipment_num));
    }

    [Fact]
    public void Each_level_of_the_city_hall_allows_all_that_earlier_ones_did()
    {
        // Earlier rows are put in front, so type 4 appears twice; whoever reads the cell must let
        // the later count win.
        Assert.Equal("4_1+5_1+4_2", Read("BuildUnLockInfo", "1|4_1", "2|5_1", "3|4_2").BuildUnLockInfo[3]);
        // Level 3 builds on level 2, so a gap in the levels is an error.
        Assert.Throws<TableException>(() => Read("BuildUnLockInfo", "1|4_1", "3|4_2"));
    }

    [Fact]
    public void Rows_of_one_skill_are_its_levels()
    {
        var skills = Read("SkillInfo", "2|15|first|1|t|0|10%|3|1|a", "2|15|second|2|t|0|12%|5|1|b", "02|15|other|1|t|0|9%|3|1|c").SkillInfoDic;
        // The key is the text of the cells, not their numbers, so "02" starts another skill.
        Assert.Equal(["2_15", "02_15"], skills.Keys);
        // Name and rarity come from the first row; "second" is ignored.
        Assert.Equal(("first", 3), (skills["2_15"].Name, skills["2_15"].Rare));
        Assert.Equal(["a", "b"], skills["2_15"].LvInfo.Select(level => level.des));
    }

    [Fact]
    public void Missions_are_sorted_into_events_days_and_kinds()
    {
        // Apart from day, kind and mission the rows are alike, so the four belong to one activity,
        // with a group for each pair of day and kind.
        string Row(int day, int kind, int mission) => $"0|0|20|3|{day}|{kind}|group|{mission}|do|1|2|3|7_1+8_1|icon|text|name";
        var activity = Assert.Single(Read("FestivalActivity", Row(1, 1, 1), Row(1, 1, 2), Row(1, 2, 3), Row(2, 1, 4)).activityInfoList);
        Assert.Equal(["1,1: 1 2", "1,2: 3", "2,1: 4"],
            activity.faMission.Select(group => $"{group.dayNum},{group.type}: {string.Join(' ', group.missions.Select(mission => mission.id))}"));
    }

    [Fact]
    public void Union_sciences_stand_in_their_tree_from_the_first_row_down()
    {
        string Row(string id) => $"name|{id}|1|0|1|1|1|1|1|1|1|text|effect|0.1|2_500";
        var tables = Read("UnionScience", Row("5031"), Row("5012"), Row("6011"), Row("7011"), Row("8011"));
        // Sorted, although 5031 stands first in the table.
        Assert.Equal([5012, 5031], tables.unionType1Sciences.Select(science => science.Id));
        // The lists don't follow the leading digit: ids from 7000 on are in the second list and
        // those from 6000 on in the third.
        Assert.Equal((7011, 6011), (tables.unionType2Sciences[0].Id, tables.unionType3Sciences[0].Id));
        Assert.Equal(new UnionScienceDonate(2, 500), tables.unionScienceDic[new(8011, 1)].Donate);
    }

    [Fact]
    public void An_opponent_has_only_skills_of_two_numbers()
    {
        // After six cells for the opponent come three heroes of six cells each: number, three
        // skills, soldier and equipment.
        var rows = "1_2|1|3|100|5|2|9|2_15|0|1_2_3|4|1|9||||1|0|9||||1|0|advice|name";
        var opponent = Read("AiInfo", rows).btAiInfosDic[new(1, 2, 1)];
        // "0" and "1_2_3" are passed over without an error; "2_15" alone remains.
        Assert.Equal([new BTSkillKey(2, 15)], opponent.bTAiHeroInfos[0].skillKeys);
        // Positions count from 1, so the hero at index 2 has position 3.
        Assert.Equal((4, 3), (opponent.bTAiHeroInfos[0].soldType, opponent.bTAiHeroInfos[2].Pos));
    }
}
