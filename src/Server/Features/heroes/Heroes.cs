/*
 * Keeps each player's list of heroes and works out their values, free points and messages. Other
 * features fetch a hero through Owned or AtHome, change him, call Reckon if a level, advance,
 * point or piece has changed, and then SendState. Values are never adjusted in steps: Reckon
 * builds them from the tables, the level, the allotted points and the worn equipment. New heroes
 * come in through Add, which sends nothing, so Join tells the client itself, and Enter sends the
 * whole list.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public List<Hero> Heroes { get; set; } = [];
    /// <summary>No id is given twice: a late request for a hero who is gone must not meet another.</summary>
    public int LastHeroId { get; set; }

    /// <summary>
    /// Null when the player has no such hero, so ids from requests need a check before use.
    /// </summary>
    public Hero? HeroOf(int id) => Heroes.Find(hero => hero.HeroId == id);
}

public sealed partial class Game { public Heroes Heroes => The<Heroes>(); }

/// <summary>The heroes that a player owns.</summary>
public sealed class Heroes(Game game) : Feature(game)
{
    const int PointsForAdvance = 10;
    /// <summary>
    /// Card props run from 2001 to 2083, and the hero's number is what remains after 2000: prop
    /// 2005 stands for hero 5.
    /// </summary>
    const int Cards = 2000, LastCard = 2083;

    public override void Register(Requests on)
    {
        on.On("CSLogic_HeroLock", Lock);
        on.On("CSLogic_HeroAddPoint", Allot);
        on.On("CSLogic_HeroResetPoint", ResetPoints);
    }

    /// <summary>Tells the player when there is no such hero.</summary>
    public static Hero? Owned(Player player, int id)
    {
        var hero = player.HeroOf(id);
        if (hero == null)
            player.Tip("{没有这名英雄}");
        return hero;
    }

    /// <summary>The same for one who is to be changed: that must wait while his troop is out.</summary>
    public static Hero? AtHome(Player player, int id)
    {
        var hero = Owned(player, id);
        // A missing hero has already had his tip from Owned, so the troop is asked about only for
        // one who exists.
        return hero is null || Refuses(player, player.WhyNotChange(hero.TroopsNum)) ? null : hero;
    }

    static void Lock(Player player, ProtocolBytes request)
    {
        if (Owned(player, request.GetInt()) is not { } hero)
            return;
        // Flips between 0 and 1, so the request needn't say which state it wants.
        hero.Lock = 1 - hero.Lock;
        SendState(player, hero);
        player.Send("SCLogic_HeroLockBack", hero.Lock);
    }

    // ---- values and points ----

    /// <summary>Works out values and free points anew. Whoever changes a level, an advance, points or equipment calls this.</summary>
    public void Reckon(Hero hero) => Reckon(Game.Tables, hero);

    public static void Reckon(Tables tables, Hero hero)
    {
        // A hero whose number is not in the table keeps the values he has. Worn ids without an
        // entry come out as null, and OfType drops them.
        if (tables.HeroInfoDic.TryGetValue(hero.HeroNum, out var info))
            Reckon(hero, info, hero.HeroEquipList.Select(tables.EquipInfoDic.GetValueOrDefault).OfType<EquipInfo>());
    }

    static void Reckon(Hero hero, HeroInfo info, IEnumerable<EquipInfo> worn)
    {
        // The allotted points count twice: they raise the values, and their sum is taken from the
        // free points. At level 20 with advance 2 and 15 points allotted, 20 + 2 * 10 - 15 = 25
        // are free.
        var points = PointsOf(hero);
        (hero.AD, hero.DEF, hero.DMG, hero.SP) =
            worn.Aggregate(HeroValues.AtLevel(info, hero.HeroLv) + points, (sum, piece) => sum + HeroValues.Parse(piece.effect));
        hero.UpExp = Levels.Step(hero.HeroLv);
        hero.ReMainPoint = hero.HeroLv + hero.AdvLv * PointsForAdvance - points.Sum;
    }

    static HeroValues PointsOf(Hero hero) => new(hero.AddPointAD, hero.AddPointDEF, hero.AddPointDmg, hero.AddPointSp);

    void Allot(Player player, ProtocolBytes request)
    {
        var id = request.GetInt();
        // Read before the hero is looked up, in the order attack, defence, damage, special, the
        // same order as PointsOf.
        var more = new HeroValues(request.GetInt(), request.GetInt(), request.GetInt(), request.GetInt());
        if (AtHome(player, id) is not { } hero)
            return;
        // Each number is checked as well as the sum. With 10 free points, 12 and -2 would add up
        // to 10 and move points already allotted; and numbers within the limit can't overflow the
        // sum.
        if (more.All.Any(points => points < 0 || points > hero.ReMainPoint) || more.Sum < 1 || more.Sum > hero.ReMainPoint)
        {
            player.Tip("{待分配点不足}");
            return;
        }
        SetPoints(player, hero, PointsOf(hero) + more);
        Game.Tasks.Did(player, "allot", more.Sum);
        player.Send("SCLogic_HeroAddPointBack", hero.HeroId);
    }

    void ResetPoints(Player player, ProtocolBytes request)
    {
        if (AtHome(player, request.GetInt()) is not { } hero)
            return;
        if (PointsOf(hero).Sum == 0)
        {
            player.Tip("{还没有分配过属性点}");
            return;
        }
        // The default is four zeros, so Reckon finds nothing allotted and all points become free
        // again.
        SetPoints(player, hero, default);
        player.Send("SCLogic_HeroResetPointBack", hero.HeroId);
    }

    /// <summary>
    /// Takes the new totals, not an increase; Allot adds the old points itself. Reckon reads the
    /// fields set here, and SendState sends what it worked out, so the order matters.
    /// </summary>
    void SetPoints(Player player, Hero hero, HeroValues points)
    {
        (hero.AddPointAD, hero.AddPointDEF, hero.AddPointDmg, hero.AddPointSp) = points;
        Reckon(hero);
        SendState(player, hero);
    }

    // ---- new heroes ----

    /// <summary>For a save from before ids were counted.</summary>
    public override void Settle(Player player) => player.LastHeroId = player.Heroes.Select(hero => hero.HeroId).Append(player.LastHeroId).Max();

    /// <summary>Three heroes of middling fame.</summary>
    public override void Create(Player player)
    {
        // Add alone is enough here, without a message to the client. With fewer than three such
        // heroes in the table, the player gets those there are.
        foreach (var info in Game.Tables.HeroInfoDic.Values.Where(info => info.rare == 3).Take(3))
            Add(player, info);
    }

    /// <summary>New heroes. Those of two stars leave their experience instead.</summary>
    public void Join(Player player, IReadOnlyCollection<HeroInfo> infos)
    {
        // ToList makes Add run once for each hero. Left lazy, the query would add them again
        // whenever it was read.
        var heroes = infos.Where(info => info.rare > 2).Select(info => Add(player, info)).ToList();
        var experience = infos.Where(info => info.rare <= 2).Sum(info => Growth.HeroCard(info.HeroNum, info.rare));
        if (experience > 0)
            Game.Lord.GainSkillExperience(player, experience);
        // When all of them became experience, there is no new hero to announce.
        if (heroes.Count == 0)
            return;
        var message = player.Message("SCLogic_GetNewHero");
        message.AddList(heroes, hero =>
        {
            AddValues(message, hero);
            HeroSkill.WriteList(message, hero.HeroSkillList);
        });
        player.Send(message);
    }

    /// <summary>The hero that a card in a reward stands for; null for any other prop.</summary>
    public HeroInfo? OnCard(int prop) => prop is > Cards and <= LastCard ? Game.Tables.HeroInfoDic.GetValueOrDefault(prop - Cards) : null;

    /// <summary>
    /// Gives the hero his id and first values and puts him in the list. The caller must tell the
    /// client.
    /// </summary>
    public static Hero Add(Player player, HeroInfo info)
    {
        // Without a first skill in the table the list stays empty, so code that looks up a slot
        // must allow for a missing one. Otherwise there are three slots, the first holding the
        // talent at level 1.
        var hero = new Hero
        {
            HeroId = ++player.LastHeroId,
            HeroNum = info.HeroNum,
            HeroSkillList = info.CanGetSkillNum0 == 0 ? [] :
            [
                new HeroSkill { Lock = 1, ST = info.CanGetSkillType0, SNum = info.CanGetSkillNum0, SLv = 1 },
                new HeroSkill(), new HeroSkill(),
            ],
        };
        Reckon(hero, info, []);
        player.Heroes.Add(hero);
        return hero;
    }

    // ---- what the client is told ----

    public override void Enter(Player player)
    {
        player.Heroes.ForEach(Reckon);      // the tables may have changed since the save
        SendHeroes(player);
    }

    static void SendHeroes(Player player)
    {
        var list = player.Message("SCLogic_HeroDateBack");
        // The client reads by position, so the order of these fields is part of the message:
        // values, the two marks, skills, equipment.
        list.AddList(player.Heroes, hero =>
        {
            AddValues(list, hero);
            list.AddInts(hero.IsJJC, hero.IsStudy);
            HeroSkill.WriteList(list, hero.HeroSkillList);
            list.AddIds(hero.HeroEquipList);
        });
        player.Send(list);
    }

    static void AddValues(ProtocolBytes message, Hero hero)
    {
        message.AddInts(hero.HeroId, hero.Lock, hero.HeroNum);
        hero.WriteValues(message);
    }

    /// <summary>After something about them has changed.</summary>
    public static void SendState(Player player, params IReadOnlyCollection<Hero> heroes)
    {
        // Unlike the full list, this leaves out the hero's number, skills and equipment. Changed
        // skills need SetSlot, and equipment its own message.
        var message = player.Message("SCLogic_UpdateHeroDate");
        message.AddList(heroes, hero =>
        {
            message.AddInts(hero.HeroId, hero.Lock);
            hero.WriteValues(message);
            message.AddInts(hero.IsJJC, hero.IsStudy);
        });
        player.Send(message);
    }
}
