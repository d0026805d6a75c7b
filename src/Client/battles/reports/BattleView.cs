/*
 * Turns a Battlelog into what one lord sees of it. The log stores attacker and defender; Own and
 * Other swap them according to Lord, and the drawing works with these two alone. Draw fills a
 * whole sheet, from the title down to each hero's column, while AddCard also serves the panel that
 * shows the fight line by line. Sides and outcome are worked out from the log at each read, so
 * they follow any change to it.
 */
namespace Marrowgate.Client;

/// <summary>
/// Unknown stands for any result code but 1, 2 and 3; DrawTitle then shows none of its three texts.
/// </summary>
public enum BattleOutcome { Unknown, Won, Lost, Drawn }

/// <summary>A report as one lord sees it. Who didn't attack sees it like the defender.</summary>
/// <param name="Source">Where the report is from; the server wants it back with each question about it.</param>
public sealed record BattleView(Battlelog Log, ulong Lord, int Source)
{
    /// <param name="Number">1 for the attackers, 2 for the defenders.</param>
    public sealed record Side(int Number, int Head, int Frame, string Name, string Union, List<Battlelog.Statistical> Heroes)
    {
        public bool Attacks => Number == 1;
    }

    /// <summary>From what the panels of a report are opened with.</summary>
    public static BattleView Of(object[] args) => new((Battlelog)args[0], (ulong)args[1], (int)args[2]);

    /// <summary>
    /// The numbers 1 and 2 are also the codes of the winner in fightEndResult. Outcome compares the
    /// two, so they have to stay the same.
    /// </summary>
    Side Attacker => new(1, Log.headImageNum_A, Log.headImageFrame_A, Shown(Log.roleName_A, Log.attackUserId), LordView.UnionInBrackets(Log.unionName_A), Log.StatisticalsA);
    Side Defender => new(2, Log.headImageNum_D, Log.headImageFrame_D, Shown(Log.roleName_D, Log.defUserId), LordView.UnionInBrackets(Log.unionName_D), Log.StatisticalsD);

    /// <summary>A lord's name was typed by a player; a computer opponent's is a key.</summary>
    static string Shown(string name, ulong lord) => lord == 0 ? name : Text.Literal(name);

    public bool Attacks => Log.attackUserId == Lord;
    public Side Own => Attacks ? Attacker : Defender;
    public Side Other => Attacks ? Defender : Attacker;

    /// <summary>
    /// With code 2 the defenders won: the attacker, whose own number is 1, gets Lost, and the
    /// defender gets Won.
    /// </summary>
    public BattleOutcome Outcome => Log.fightEndResult switch
    {
        1 or 2 => Log.fightEndResult == Own.Number ? BattleOutcome.Won : BattleOutcome.Lost,
        3 => BattleOutcome.Drawn,
        _ => BattleOutcome.Unknown,
    };

    /// <summary>
    /// Passes the arguments in the order in which Of reads them.
    /// </summary>
    public void Replay() => PanelMgr.instance.OpenPanel<BattelLogPanel>("", Log, Lord, Source);

    /// <summary>A hero's card, which opens the hero's detail. Without a count of soldiers it shows none.</summary>
    public void AddCard(Node place, Side side, Battlelog.Statistical hero, string? soldiers)
    {
        var info = Function.Instance.GetHeroInfo(hero.HeroNum);
        var card = CloneObj.Instance.CloneHero(place, null, info);
        card.Need<Text>("Lv/Text").Content = "{等级}" + hero.HeroLv;
        CloneObj.ShowStars(card.Need("StarList"), info.rare, hero.AdvLv);
        card.Need("Number").Active = soldiers is not null;
        card.Need<Text>("Number/Text").Content = soldiers ?? "";
        // The picture is named after both ST and SLv, so if either is 0 the sprite is cleared.
        card.Need<Image>("Number/Img").Sprite = hero is { ST: not 0, SLv: not 0 } ? $"Soldier/Img/{hero.ST}_{hero.SLv}" : null;
        // Sends the side as 1 or 2, not as own or other, so the request means the same whoever
        // looks at the report.
        card.Add<Button>().Clicked += () => GameMgr.Instance.RequestBattleHeroInfo(Source, Log.grandId, side.Number, info.HeroNum);
    }

    // ---- the fragment "BattleSheet" ----

    /// <param name="showsEmptyRanks">A hero who led no kind of soldiers has a count, too.</param>
    public void Draw(Node sheet, bool showsEmptyRanks)
    {
        DrawTitle(sheet.Need("TitleImg"));
        // The viewer's own side goes into the block Player2, the other into Player1, whoever
        // attacked.
        foreach (var (name, side) in new[] { ("Player2", Own), ("Player1", Other) })
        {
            DrawLord(sheet.Need($"{name}/PlayerInfo"), side);
            DrawTotals(sheet.Need(name), side.Heroes);
            // Walks through the places, not the heroes, so that an empty place is drawn too and
            // its cells are blanked. If two heroes had the same Pos, the first would be shown.
            for (int pos = 1; pos <= TroopEffects.Places; pos++)
                DrawHero(sheet.Need($"{name}/Excel/HeroPos/Pos{pos}"), side, side.Heroes.Find(hero => hero.Pos == pos), showsEmptyRanks);
        }
    }

    void DrawTitle(Node title)
    {
        // A draw and an unknown result share the picture of a defeat; the texts below tell them
        // apart.
        title.Need<Image>("").Sprite = Outcome == BattleOutcome.Won ? "MailPanel/r_win" : "MailPanel/r_failed";
        title.Need("TitleText_W").Active = Outcome == BattleOutcome.Won;
        title.Need("TitleText_F").Active = Outcome == BattleOutcome.Lost;
        title.Need("TitleText_D").Active = Outcome == BattleOutcome.Drawn;
    }

    static void DrawLord(Node lord, Side side)
    {
        lord.Need<Image>("Head/HeadImg").Sprite = LordView.Face(side.Head);
        lord.Need<Image>("Headbox").Sprite = LordView.Frame(side.Frame);
        lord.Need<Text>("PlayerName").Content = side.Union == "" ? side.Name : $"{side.Name}<color=#67ebff>{side.Union}</color>";
    }

    static void DrawTotals(Node block, List<Battlelog.Statistical> heroes)
    {
        int army = heroes.Sum(hero => hero.InitSoilders);
        int left = heroes.Sum(hero => hero.RemainSoldierCount);
        int scratched = heroes.Sum(hero => hero.SlightlyInjuredSoldier);
        block.Need<Image>("PlayerInfo/Slider/LeftSlider").Fill = Function.Share(left, army);
        // Counts those left as well, so that this bar exceeds the other by the lightly wounded:
        // with 600 left and 150 scratched out of 1,000, the two stand for 600 and 750.
        block.Need<Image>("PlayerInfo/Slider/InjuSlider").Fill = Function.Share(left + scratched, army);
        block.Need<Text>("PlayerInfo/Slider/Count").Content = $"{left:N0}/{army:N0}";
        // Doubled braces come out as single ones in an interpolated string, which keeps the braces
        // around the text key.
        block.Need<Text>("Excel/ArmyCount").Content = $"{{部队总数}}:{army:N0}";
        Write(block, "Excel/LeftCount", left);
        Write(block, "Excel/MinorWound", scratched);
        Write(block, "Excel/SeriousInjury", heroes.Sum(hero => hero.SeriouslyInjuredSoldier));
        Write(block, "Excel/Dead", heroes.Sum(hero => hero.DieCount));
    }

    void DrawHero(Node column, Side side, Battlelog.Statistical? hero, bool showsEmptyRanks)
    {
        // Cleared even if nobody stood here, so that drawing the sheet again leaves no old card.
        column.Need("Pos").DestroyRows();
        // The count is that of the start, not of the survivors. A null makes AddCard hide it.
        if (hero is not null)
            AddCard(column.Need("Pos"), side, hero, showsEmptyRanks || hero.ST != 0 ? $"{hero.InitSoilders:N0}" : null);
        Write(column, "GetEXP", hero?.EXP);
        Write(column, "KillCount", hero?.KillNumber);
        Write(column, "HealCount", hero?.CureCount);
        Write(column, "MinorWound", hero?.SlightlyInjuredSoldier);
        Write(column, "SeriousInjury", hero?.SeriouslyInjuredSoldier);
        Write(column, "Dead", hero?.DieCount);
    }

    /// <summary>
    /// A null is formatted as an empty text, so a place without a hero stays blank, while a real 0
    /// is written as 0.
    /// </summary>
    static void Write(Node parent, string cell, int? number) => parent.Need<Text>(cell).Content = $"{number:N0}";
}
