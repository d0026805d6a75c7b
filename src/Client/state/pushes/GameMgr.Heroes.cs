/*
 * Applies the server's pushes about owned heroes and troops to the lists on Me, then tells the
 * screens that draw them. HeroPushes ties push names to handlers, which read the message in wire
 * order, so moving a read shifts what follows it. Heroes are changed in place: OnUpdateHeroDate
 * first copies their visible values with LookOf, and TellHeroes compares afterwards to find which
 * ones to redraw. TellHeroes, LookOf and TellGone also serve the full hero list in OnHeroDateBack.
 */
namespace Marrowgate.Client;

// Heroes and troops that come, change and go.
public sealed partial class GameMgr
{
    Push[] HeroPushes =>
    [
        new("SCLogic_GetNewHero", OnGetNewHero),
        new("SCLogic_CostHero", OnCostHero),
        new("SCLogic_UpdateHeroDate", OnUpdateHeroDate),
        new("SCLogic_UpdateHeroSkill", OnUpdateHeroSkill),
        new("SCLogic_UpdateHeroEquip", OnUpdateHeroEquip),
        new("SCLogic_GetNewTroops", OnGetNewTroops),
        new("SCLogic_UpdateTroops", OnUpdateTroops),
    ];

    static CarryObj ReadCarryObj(ProtocolBytes p) => new() { ObjType = p.GetInt(), ObjCount = p.GetInt() };

    void OnGetNewHero(ProtocolBytes proto)
    {
        var heroes = proto.GetList(23 * 4, p =>
        {
            // C# runs initializers in the order written, so this line reads id, lock and number in
            // that order; ReadValues and the skill list follow.
            var hero = new Hero { HeroId = p.GetInt(), Lock = p.GetInt(), HeroNum = p.GetInt() };
            hero.ReadValues(p);
            hero.HeroSkillList = HeroSkill.ReadList(p);
            return hero;
        });
        Me.HeroList.AddRange(heroes);
        if (IsOpen<PubPanel>())
            Tell<PubPanel>(pub => pub.UpdatePlayerDate());
        else
            Open<GetHeroPanel>(heroes.ConvertAll(hero => hero.HeroNum));
        Function.Instance.SortHeroList();
    }

    void OnCostHero(ProtocolBytes proto)
    {
        // Ids are removed from the list before TellGone runs, so a screen that redraws from
        // Me.HeroList no longer finds these heroes.
        var gone = proto.GetIds();
        Me.HeroList.RemoveAll(hero => gone.Contains(hero.HeroId));
        TellGone(gone);
    }

    static void TellGone(List<int> gone)
    {
        foreach (int id in gone)
            Tell<HeroPanel>(heroes => heroes.DestroyHero(id));
        // The detail screen holds one hero, so it closes only if that hero's id is among those
        // gone.
        if (HeroInfoPanel.instance is { } detail && gone.Contains(detail.hero.HeroId))
            detail.Close();
        Tell<PubPanel>(pub => pub.UpdatePlayerDate());
    }

    static Hero? FindHero(int id) => Me.HeroList.Find(hero => hero.HeroId == id);

    void OnUpdateHeroDate(ProtocolBytes proto)
    {
        // The copy must be made before the loop, which overwrites the same Hero objects; made
        // later, it would equal the new values and no change would be found.
        var before = Me.HeroList.ConvertAll(LookOf);
        for (int n = proto.GetCount(23 * 4); n > 0; n--)
        {
            var known = FindHero(proto.GetInt());
            var hero = known ?? new Hero();     // an unknown one is read all the same: the next stands behind it
            hero.Lock = proto.GetInt();
            hero.ReadValues(proto);
            hero.IsJJC = proto.GetInt();
            hero.IsStudy = proto.GetInt();
            if (known is not null)
                Tell<NewFieldBuildPanel>(field => field.UpdateTroopsUI(hero.TroopsNum));
        }
        TellHeroes(before);
        Function.Instance.SortHeroList();
        Tell<MainPanel>(main => main.UpdateTroopsShow());
    }

    /// <summary>What screens show of a hero.</summary>
    readonly record struct HeroLook(Hero Hero, (int Troop, int Place) Stand, (int, int, int, int) Growth, (int, int, int) Soldiers, (int, int, int, int, int) Values, (int, int) State);

    /// <summary>
    /// Copies the compared values beside the hero reference. Going from level 4 to 5 alters Growth
    /// but not Stand, so the hero is redrawn while places are not. IsJJC is left out, so a change
    /// in it alone redraws nothing through TellHeroes.
    /// </summary>
    static HeroLook LookOf(Hero hero) => new(hero, (hero.TroopsNum, hero.FightPOSNum), (hero.HeroLv, hero.AdvLv, hero.CurrentExp, hero.UpExp),
        (hero.SoldierT, hero.SoldierLv, hero.SoldierCount), (hero.AD, hero.DEF, hero.DMG, hero.SP, hero.ReMainPoint), (hero.Lock, hero.IsStudy));

    /// <summary>Whoever asked for the change may have closed before it came, or may have redrawn before it.</summary>
    static void TellHeroes(List<HeroLook> before)
    {
        // Only heroes in the earlier copy can count as changed; newly added ones are not reported
        // here.
        var changed = before.FindAll(look => look != LookOf(look.Hero));
        foreach (var hero in changed.Select(look => look.Hero))
        {
            Tell<HeroPanel>(heroes => heroes.UpdateHeroInfo(hero));
            if (HeroInfoPanel.instance?.hero.HeroId == hero.HeroId)
                Tell<HeroInfoPanel>(detail => detail.UpdateHero());
            if (HeroExpPanel.instance?.hero.HeroId == hero.HeroId)
                Tell<HeroExpPanel>(books => books.UpdateHero());
        }
        if (changed.Exists(look => look.Stand != LookOf(look.Hero).Stand))
            Tell<HeroPanel>(heroes => heroes.UpdatePlaces());
    }

    void OnUpdateHeroSkill(ProtocolBytes proto)
    {
        var hero = FindHero(proto.GetInt());
        int slot = proto.GetInt();
        // Slots count from zero: with three skills, 0 to 2 pass. Otherwise the push is dropped
        // before the skill is read.
        if (hero is null || slot < 0 || slot >= hero.HeroSkillList.Count)
            return;
        // Values are copied into the existing skill object, so references to it stay current.
        var (skill, now) = (hero.HeroSkillList[slot], HeroSkill.Read(proto));
        (skill.Lock, skill.ST, skill.SNum, skill.SLv) = (now.Lock, now.ST, now.SNum, now.SLv);
        Tell<HeroInfoPanel>(detail => detail.ShowSkillInfo());      // whoever asked may have closed before the reply
    }

    void OnUpdateHeroEquip(ProtocolBytes proto)
    {
        var hero = FindHero(proto.GetInt());
        int type = proto.GetInt();
        int id = proto.GetInt();
        // Type 1 puts the id on; any other type takes off one matching id, or nothing if there is
        // none.
        if (type == 1)
            hero?.HeroEquipList.Add(id);
        else
            hero?.HeroEquipList.Remove(id);
        if (hero is not null && HeroInfoPanel.instance?.hero.HeroId == hero.HeroId)
            Tell<HeroInfoPanel>(info => info.UpdateEquipStatus(type, id));
    }

    void OnGetNewTroops(ProtocolBytes proto)
    {
        Me.TroopsList.Add(new() { TroopsNum = proto.GetInt(), TroopsState = proto.GetInt() });
        Tell<MainPanel>(main => main.UpdateTroopsShow());
        Tell<NewFieldBuildPanel>(field => field.ReLoadTroopsObj());
    }

    void OnUpdateTroops(ProtocolBytes proto)
    {
        int number = proto.GetInt();
        int kind = proto.GetInt();
        if (Me.TroopOf(number) is not { } troops)
            return;
        // Kind 1 carries position and state. Any other kind carries a complete new load, which
        // replaces the old list and redraws no screen here.
        if (kind != 1)
        {
            troops.CarryObjList = proto.GetList(8, ReadCarryObj);
            return;
        }
        troops.Post = new(proto.GetFloat(), proto.GetFloat());
        troops.TroopsState = proto.GetInt();
        Tell<MainPanel>(main => main.UpdateTroopsShow());
    }
}
