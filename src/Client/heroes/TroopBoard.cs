namespace Marrowgate.Client;

/// <summary>The five troops side by side, each a "TroopColumn" below "TroopsList" of a skin.</summary>
sealed class TroopBoard(Node skin)
{
    /// <summary>What is seen of an effect that a troop doesn't have.</summary>
    const float Unearned = 0.4f;

    static IEnumerable<int> Numbers => Enumerable.Range(1, 5);

    Node Troop(int number) => skin.Need($"TroopsList/Troops{number}");

    public IEnumerable<Node> Places => Numbers.SelectMany(troop => Enumerable.Range(1, TroopEffects.Places).Select(place => Troop(troop).Need($"Hero{place}")));

    /// <summary>Opens the first so many troops.</summary>
    public void Uncover(int count)
    {
        foreach (var child in Numbers.Take(count).SelectMany(number => Troop(number).Children))
            child.Active = child.Name != "Lock";
    }

    Node? PlaceOf(Hero hero) => skin.Find($"TroopsList/Troops{hero.TroopsNum}/Hero{hero.FightPOSNum}");

    /// <summary>Spares a hero who is held and still has his place.</summary>
    public void Clear(List<Hero> heroes)
    {
        bool Stays(Node widget) =>
            Drag.IsHeld(widget) && heroes.Exists(hero => hero.HeroId == CloneObj.IdOf(widget) && PlaceOf(hero) == widget.Parent);
        foreach (var widget in Places.SelectMany(place => place.Children).Where(child => child.Name != "Title" && !Stays(child)))
            widget.Destroy();
    }

    /// <summary>Puts a hero where he stands, ready to be lifted. Returns that place, if he has one.</summary>
    public Node? Put(Hero hero)
    {
        var place = PlaceOf(hero);
        if (place is not null && Drop_CardTroops.HeroIn(place) != hero.HeroId)
            CloneObj.Instance.CloneHero(place, hero).Add<Drag>().JustDrag();
        return place;
    }

    public void ShowEffects(List<Hero> heroes)
    {
        foreach (int number in Numbers)
        {
            var effects = TroopEffects.Of(Data.Instance.Tables, heroes.FindAll(hero => hero.TroopsNum == number));
            var info = Troop(number).Need("Info");
            ShowEffect(info.Need("SoldierEffect"), effects.Soldier, "{士兵组合效果}");
            ShowEffect(info.Need("FetterEffect"), effects.Fetter, "{羁绊组合效果}");
            ShowEffect(info.Need("RaceEffect"), effects.Race, "{种族组合效果}");
        }
    }

    static void ShowEffect(Node line, TroopsEffectInfo? effect, string caption)
    {
        line.Need<Text>("Content").Content = effect is null ? "{无}" : caption;
        line.Alpha = effect is null ? Unearned : 1;
    }
}
