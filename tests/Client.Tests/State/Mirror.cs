/*
 * Compares the server's records of a lord with the client's Player and with some texts on open
 * screens. Pairs lists both sides under a name, Entries turns each side into sorted JSON texts,
 * and Differences returns a sentence for each pair that doesn't match, so an empty list means
 * agreement. Both sides of a pair must give the same values in the same order within an entry,
 * while the order of the entries is free. A main panel must be open, since its texts are read.
 */
using System.Collections;
using System.Text.Json;
using Marrowgate.Engine;
using Task = Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client.Tests;

/// <summary>What the client knows and shows is what the server keeps. A feature adds what it sends to the pairs below.</summary>
static class Mirror
{
    /// <summary>
    /// Tuples keep their items in fields. Without IncludeFields each would be written as {} and
    /// differences between them would go unseen. The encoder leaves Chinese text readable in the
    /// messages.
    /// </summary>
    static readonly JsonSerializerOptions everything = new() { IncludeFields = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public const string Limits = "the limits";

    static Player Me => Player.Instance;

    static IEnumerable<(string What, object Server, object Client)> Pairs(Server.Game game, Server.Player lord) =>
    [
        ("who they are", (lord.Id, lord.Name, lord.Region, lord.HeadPicture, lord.HeadFrame), (Me.UserId, Me.PlayerName, Me.Regional, Me.HeadImgNum, Me.HeadBoxNum)),
        ("the union", (game.Unions.Of(lord)?.Id ?? 0, game.Unions.Of(lord)?.Name ?? ""), (Me.UnionId, Me.UnionId == 0 ? "" : Me.UnionName)),
        ("what may ask for help", lord.Buildings.Select(b => (b.Id, Server.Helps.Flag(b.Help))), Me.BuildList.Select(b => (b.BulidId, b.CanHelp))),
        ("skins", (lord.HallSkin, lord.WallSkin), (Me.MainCityFacade, Me.CityWallFacade)),
        ("resources", (lord.Food, lord.Wood, lord.Stone, lord.Iron), (Me.FoodCount, Me.WoodCount, Me.StoneCount, Me.IronCount)),
        ("gold and rubies", (lord.Gold, lord.Rubine), (Me.Gold, Me.Rubine)),
        ("fame", (lord.Prosperity, lord.Power, lord.Culture), (Me.BoomValue, Me.TroopPower, Me.CultureValue)),
        ("prestige, stamina and skill experience", (lord.VipLevel, game.Lord.VipShown(lord), lord.Stamina, lord.SkillExperience), (Me.VIPLv, Me.VIPExp, Me.Vit, Me.SkillExp)),
        (Limits, (Server.Lord.VipNeed(lord), lord.MaxHeroes, Server.Lord.MostStamina), (Me.VIPUpExp, Me.MaxHeroCount, Me.MaxVit)),
        ("buildings", lord.Buildings.Select(b => (b.Id, b.Type, b.Level, b.Place, b.UpgradeSeconds, b.UpgradeEnd is not null)),
            Me.BuildList.Select(b => (b.BulidId, (int)b.BulidType, b.BulidLv, b.Post, b.AllTime, b.UpReMainTime > 0))),
        ("decorations", lord.Decorations, Me.DecBuildList),
        ("the idle smithy", lord.SmithyIsIdle ? 1 : 0, Me.HasIdleMake),
        ("idle scouts and seats", (game.Scouts.IsIdle(lord), game.Library.IsIdle(lord)), (Me.HasIdlePatrol, Me.HasIdlePos)),
        ("the bag", lord.Props, Me.PropList),
        ("heroes", lord.Heroes, Me.HeroList),
        ("troops", Enumerable.Range(1, lord.TroopCount).Select(troop => (troop, (int)Server.Troops.StateOf(lord, troop), lord.OutingOf(troop)?.Carried ?? 0)),
            Me.TroopsList.Select(troop => (troop.TroopsNum, troop.TroopsState, troop.CarryObjList.Sum(goods => goods.ObjCount)))),
        ("books", lord.Skills, Me.StoreSkillList),
        ("soldiers", lord.Soldiers.Select(NumberOf), Me.StoreSoldierList.Select(NumberOf)),
        ("sciences", lord.Sciences.Select(science => (science.Num, science.Lv)), Me.ScienceList.Select(science => (science.Num, science.Lv))),
        ("mails", lord.Mails.Select(mail => (mail.Id, mail.Theme, mail.Text, mail.IsRead ? 1 : 0, mail.IsEmpty ? 1 : 0)),
            Me.MyMailList.Select(mail => (mail.MailId, mail.MailTheme, mail.MailContent, mail.MailState, mail.MailGetState))),
        ("reports", lord.Battles.Select(battle => (battle.Id, battle.Attacker.Frame, battle.Attacker.Picture, battle.Attacker.UnionId, battle.Attacker.UnionName, battle.Attacker.Name)),
            Me.BattleLogList.Select(log => (log.grandId, log.headImageFrame_A, log.headImageNum_A, log.unionId_A, log.unionName_A, log.roleName_A))),
        ("who fought in them", lord.Battles.SelectMany(battle => battle.Attacker.Fighters.Concat(battle.Defender.Fighters)).Select(fighter => new[]
            {
                fighter.Place, fighter.Hero, fighter.Level, fighter.Advance, fighter.Soldiers, fighter.SoldierKind, fighter.SoldierLevel, fighter.Experience, fighter.Killed, fighter.Healed,
                fighter.Scratched, fighter.Wounded, fighter.Dead, fighter.Left,
            }),
            Me.BattleLogList.SelectMany(log => log.StatisticalsA.Concat(log.StatisticalsD)).Select(hero => new[]
            {
                hero.Pos, hero.HeroNum, hero.HeroLv, hero.AdvLv, hero.InitSoilders, hero.ST, hero.SLv, hero.EXP, hero.KillNumber, hero.CureCount,
                hero.SlightlyInjuredSoldier, hero.SeriouslyInjuredSoldier, hero.DieCount, hero.RemainSoldierCount,
            })),
        ("tasks", lord.Tasks.Where(task => !task.Rewarded).Select(task => (task.Key, $"{task.Progress}")),
            Me.PlayerTaskList.Values.Concat(Me.PlayerDailyTaskList.Values).Where(task => task.State != Task.Claimed).Select(task => (task.Key, task.Progress.Trim('(').Split('/')[0]))),
        ("counters on open screens", Counters(lord).Select(counter => (counter.Place, counter.Kept)), Counters(lord).Select(counter => (counter.Place, counter.Said))),
        ("the HUD's works", new[] { Works(anew: false) }, new[] { Works(anew: true) }),
        ("the HUD's fame", ($"{lord.Prosperity:N0}", $"{lord.Culture:N0}"), (Hud("HeadTran/BoomText"), Hud("HeadTran/CultureText"))),
    ];

    static (int, int, int, int) NumberOf(StoreSoldier soldiers) => (soldiers.SoldierT, soldiers.SoldierLv, soldiers.SoldierState, soldiers.SoldierCount);
    /// <summary>As it stands there, or as the records say. Its caption may not be translated yet.</summary>
    static string Works(bool anew)
    {
        if (anew)
            MainPanel.instance!.ShowBuildListCout();
        // Takes what follows the last ": ", or the whole text if there is none.
        return MainPanel.instance!.BuildListInfo.Need<Text>("Text").Content.Split(": ")[^1];
    }

    /// <summary>
    /// The icon's name and the stock it stands for. A counter with an icon that isn't listed here
    /// is not compared.
    /// </summary>
    static readonly (string Icon, Func<Server.Player, long> Stock)[] counted =
        [.. Spending.Resources.Select(resource => (resource.Means, resource.Stock)), ("book", lord => lord.SkillExperience)];

    /// <summary>A frame with the icon of what is counted, and the number. Some write long ones in short.</summary>
    static IEnumerable<(string Place, string Kept, string Said)> Counters(Server.Player lord) =>
        from screen in Stage.Current.Root.GetAll<PanelBase>()
        from frame in screen.skin.GetAll<Image>().Where(image => image.Sprite == "pill" && image.Node.Visible)
        from resource in counted
        where frame.Node.GetAll<Image>().Select(image => image.Sprite).Take(2).SequenceEqual(["pill", $"icon/{resource.Icon}"])
        let said = frame.Node.GetAll<Text>().First().Content.TrimStart('x')
        let kept = resource.Stock(lord)
        select ($"{resource.Icon} on {screen.GetType().Name}", said == Count(kept) ? said : $"{kept:N0}", said);

    static string Hud(string path) => MainPanel.instance!.skin.Need<Text>(path).Content;
    static string Count(long count) => Function.Instance.GetTramsWorld(Function.ConverToW(count));

    /// <summary>The order of lists doesn't count.</summary>
    public static List<string> Differences(Server.Game game, Server.Player lord) =>
    [
        .. from pair in Pairs(game, lord)
           let kept = Entries(pair.Server)
           let known = Entries(pair.Client)
           where !kept.SequenceEqual(known)
           select $"{pair.What}: the server has {Besides(kept, known)}, the client {Besides(known, kept)}"
    ];

    /// <summary>
    /// A list gives one entry for each item, anything else a single one. A bare string would be
    /// taken for a list of characters, so texts are put into tuples.
    /// </summary>
    static List<string> Entries(object value) =>
        value is IEnumerable list ? [.. list.Cast<object>().Select(Written).Order(StringComparer.Ordinal)] : [Written(value)];

    /// <summary>
    /// Number types don't matter, as 5 and 5ul are written alike, nor do the names of tuple items,
    /// which become Item1, Item2 and so on.
    /// </summary>
    static string Written(object value) => JsonSerializer.Serialize(value, everything);

    static string Besides(List<string> entries, List<string> others)
    {
        // Works on a copy and strikes out one entry for each match, so duplicates count: a, a, b
        // besides a leaves a, b.
        var left = entries.ToList();
        others.ForEach(other => left.Remove(other));
        return left.Count == 0 ? "nothing else" : string.Join(' ', left);
    }
}
