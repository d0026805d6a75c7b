/*
 * Shows both sides at once from the report it was opened with, and the course of the fight when
 * the server answers. OnShowing listens before it asks; OnDetails reads the answer into two tables
 * and a list of lines, which AddLines then puts on the screen. The field fightRecordList also
 * tells a running AddLines whether its lines are still the current ones.
 */
namespace Marrowgate.Client;

/// <summary>A fight line by line, between the heroes of both sides.</summary>
public sealed class BattelLogPanel : PanelBase<BattelLogPanel>
{
    const int TableRows = 3;
    /// <summary>
    /// Suffixes of a row's cells, in the order in which FillTable reads their values: row 2 has
    /// HN2, HN2P, HN2J and HN2JC.
    /// </summary>
    static readonly string[] Cells = ["", "P", "J", "JC"];

    BattleView battle = null!;
    List<string> fightRecordList = [];

    Node Content => skin.Need("BattelLog/ScrollView/Viewport/Content");

    public override void OnShowing()
    {
        battle = BattleView.Of(args);
        skin.Need<Button>("CloseBtn").Clicked += Close;
        Listen("SCLogic_DetailsGrand", OnDetails);
        GameMgr.AskAbout("CSLogic_DetailsGrand", battle.Log.grandId, battle.Source);

        ShowSide(skin.Need("PlayerSide"), battle.Own);
        ShowSide(skin.Need("EnemySide"), battle.Other);
    }

    void ShowSide(Node block, BattleView.Side side)
    {
        block.Need<Image>("Img/Image").Sprite = side.Attacks ? "Emoji/100001" : "Emoji/100002";
        block.Need<Text>("Img/Text").Content = side.Attacks ? "{攻方阵容}" : "{守方阵容}";
        foreach (var hero in side.Heroes)
        {
            // If the viewer attacked, a hero with 0 in any of these three fields gets a card
            // without a count; otherwise each card has one.
            bool counted = !battle.Attacks || hero is { InitSoilders: not 0, ST: not 0, SLv: not 0 };
            if (block.Find($"HeroList/Pos{hero.Pos}") is { } place)
                battle.AddCard(place, side, hero, counted ? $"{hero.RemainSoldierCount:N0}" : null);
        }
    }

    /// <summary>A late answer about another report may come first, so each one replaces all.</summary>
    void OnDetails(ProtocolBytes proto)
    {
        // Read only to get past it: the fields have to be taken in the order of the message.
        proto.GetULong();
        fightRecordList = proto.GetList(4, proto.GetString);
        FillTable(Content.Need("Attack"), proto);
        FillTable(Content.Need("Guard"), proto);

        // Copied to a list first, so that destroying lines can't disturb the walk through the
        // children.
        foreach (var line in Content.Children.Where(child => child.Name == "Line").ToList())
            line.Destroy();
        Run(AddLines(fightRecordList));
    }

    static void FillTable(Node table, ProtocolBytes proto)
    {
        var rows = proto.GetList<string[]>(16, () => [proto.GetString(), $"{proto.GetInt():N0}", $"{proto.GetInt():N0}", $"{proto.GetInt():N0}"]);
        // Goes through the rows of the table, not of the answer, so that those the answer lacks
        // are blanked.
        for (int row = 0; row < TableRows; row++)
            foreach (var (at, cell) in Cells.Index())
                table.Need<Text>($"HN{row + 1}{cell}").Content = rows.ElementAtOrDefault(row)?[at] ?? "";
    }

    /// <summary>One in each frame, so that a long fight doesn't stall the game.</summary>
    IEnumerator<Wait> AddLines(List<string> lines)
    {
        // Compares the lists themselves, not their contents. Once OnDetails has stored a new list,
        // an older run stops before its next line, and the two don't mix.
        foreach (string line in lines.TakeWhile(_ => lines == fightRecordList))
        {
            Content.Need("TextPrefab").Row("Line").Need<Text>("").Content = Function.Instance.ReplaceImg(line).Replace("  ", "");
            yield return Wait.Frame;
        }
    }
}
