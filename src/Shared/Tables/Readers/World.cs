/*
 * Reads the world map, the trade goods and the computer-led opponents with their equipment. Cells
 * with several numbers go through WholeNumbers, which picks the numbers out of any text around
 * them, so the readers check how many they got before they use them by index.
 */
namespace Marrowgate.Shared;

public sealed partial class Tables
{
    public WorldMapLandFace? LandFace(int id) => landFaces.Find(face => face.LandFaceId == id);

    void ReadMapXml(TableRow row)
    {
        // "(12,-5)" gives X 12 and Y -5; numbers after the second are ignored.
        var position = WholeNumbers(row.Text(4));
        if (position.Count < 2)
            throw new FormatException($"\"{row.Text(4)}\" is no position");
        landFaces.Add(new WorldMapLandFace
        {
            LandFaceId = row.StrictInt(0),
            faceType = (LandFaceType)row.StrictInt(1),
            LandFaceName = row.Text(2),
            RegionId = row.StrictInt(3),
            Pos = new Vector2Int(position[0], position[1]),
            ConnectionLands = WholeNumbers(row.Text(5)),
        });
    }

    /// <summary>What is no trade goods weighs nothing.</summary>
    public long WeightOf(IEnumerable<Prop> load) => load.Sum(prop => (long)prop.PropCount * (goodsInfos.Find(goods => goods.id == prop.PropId)?.weight ?? 0));

    void ReadTradeXml(TableRow row) => goodsInfos.Add(new TradeXmlGoodsInfo
    {
        id = row.StrictInt(0),
        region = row.StrictInt(1),
        type = row.StrictInt(2),
        city = row.StrictInt(3),
        price = row.StrictInt(4),
        weight = row.StrictInt(5),
        profitRate = row.StrictFloat(6),
    });

    /// <summary>
    /// Cells 1 to 8 are the equipment slots. Slots with 0 are dropped, so the list may be shorter
    /// than eight and an index in it is not a slot number.
    /// </summary>
    void ReadAiEquipXml(TableRow row) => Add(aiEquipInfoDic, row.StrictInt(0), new AIEquipInfo
    {
        aiEquipNum = row.StrictInt(0),
        equipIds = [.. Enumerable.Range(1, 8).Select(row.StrictInt).Where(id => id != 0)],
    });

    void ReadAiInfoXml(TableRow row)
    {
        var stage = WholeNumbers(row.Text(0));
        if (stage.Count < 2)
            throw new FormatException($"\"{row.Text(0)}\" lacks type or difficulty");
        // Type and difficulty come from the first cell and the third part from the second, so
        // "2_3" followed by 7 gives the key 2, 3, 7.
        var key = new BTAIKey(stage[0], stage[1], row.StrictInt(1));
        Add(btAiInfosDic, key, new BTAIInfo
        {
            aiKey = key,
            soldLv = row.StrictInt(2),
            soldNum = row.StrictInt(3),
            heroLv = row.StrictInt(4),
            skillLv = row.StrictInt(5),
            bTAiHeroInfos = [Opponent(row, 6, 1), Opponent(row, 12, 2), Opponent(row, 18, 3)],
            recommend = row.Text(24),
            name = row.Text(25),
        });
    }

    /// <summary>
    /// Takes six cells: hero, three skills, soldier type and equipment, which is why the caller
    /// steps from 6 to 12 to 18. A skill cell that doesn't hold exactly two numbers is skipped, so
    /// "0" means no skill there.
    /// </summary>
    static BTAiHeroInfo Opponent(TableRow row, int cell, int place) => new()
    {
        heroNum = row.StrictInt(cell),
        skillKeys = [.. Enumerable.Range(cell + 1, 3)
            .Select(skill => WholeNumbers(row.Text(skill)))
            .Where(numbers => numbers.Count == 2)
            .Select(numbers => new BTSkillKey(numbers[0], numbers[1]))],
        soldType = row.StrictInt(cell + 4),
        equipNum = row.StrictInt(cell + 5),
        Pos = place,
    };

    /// <summary>
    /// A decimal or a percentage throws, while a cell without numbers gives an empty list. A sign
    /// right after a digit only separates: "12-5" gives 12 and 5.
    /// </summary>
    static List<int> WholeNumbers(string cell) => [.. NumberParse.ToNumberList(cell)
        .Select(number => number as int? ?? throw new FormatException($"\"{cell}\" may only hold whole numbers"))];
}
