namespace Marrowgate.Client;

// The row of heroes who are free to join a troop, and its filters.
public sealed partial class HeroPanel
{
    const float RowScale = 0.65f;
    /// <summary>A filter's value is a number of stars or, above this, a race.</summary>
    const int MostStars = 5;
    static readonly (string Path, int Val)[] Filters =
    [
        ("StarGrid/Star3", 3), ("StarGrid/Star4", 4), ("StarGrid/Star5", 5), ("RaceGrid/Human", 6), ("RaceGrid/Orc", 7), ("RaceGrid/Elf", 8),
    ];

    /// <summary>The values of the star filter and of the race filter; 0 where there is none.</summary>
    readonly int[] RareList = [0, 0];
    /// <summary>The second and third place stand lower than the first, but for when the row needs the room.</summary>
    float NewHeight, OldHeight;

    Node Candidates => CardList.Need("List/Content");
    Node FiltratePage => AttributeInfo.Need("FiltratePage");

    void PrepareCardList()
    {
        (NewHeight, OldHeight) = (Slots[0].Position.Y, Slots[1].Position.Y);
        AttributeInfo.Need<Button>("ConfigBtn/ConfigureBtn").Clicked += ShowCardList;
        FormationPage.Need<Button>("").Clicked += CloseCardList;
        FiltratePage.Need<Button>("ConfigOKBtn").Clicked += CloseCardList;
        foreach (var (path, val) in Filters)
            FiltratePage.Need<Button>(path).Only(() => FiltrateHero(path, val));
    }

    public void ShowCardList()
    {
        MakeRoom(true);
        if (Candidates.Children.Count > 0)
            return;
        foreach (var hero in Me.HeroList)
            AddCard(Candidates, hero, RowScale, OpenDetail).Add<Drag>();
        ShowHideHero();
    }

    public void CloseCardList() => MakeRoom(false);

    void MakeRoom(bool forRow)
    {
        CardList.Active = FiltratePage.Active = forRow;
        AttributeInfo.Need("ConfigBtn").Active = !forRow;
        foreach (var slot in Slots.Skip(1))
            slot.Position = slot.Position with { Y = forRow ? NewHeight : OldHeight };
    }

    public void ShowHideHero()
    {
        foreach (var card in Candidates.Children)
            if (HeroOf(card) is { } hero)
                card.Active = IsOffered(hero);
            else
                Log.Error($"错误英雄id={card.Name}");
    }

    bool IsOffered(Hero hero)
    {
        var info = Function.Instance.GetHeroInfo(hero.HeroNum);
        var (stars, race) = (RareList[0], RareList[1]);
        return hero is { TroopsNum: 0, IsStudy: 0 } && (stars == 0 || stars == info.rare) && (race == 0 || race == info.type + MostStars);
    }

    /// <summary>Switches a filter on, instead of another of its kind, or off.</summary>
    public void FiltrateHero(string path, int val)
    {
        RareList[val <= MostStars ? 0 : 1] = FiltratePage.Need($"{path}/Select").Active ? 0 : val;
        foreach (var filter in Filters)
            FiltratePage.Need($"{filter.Path}/Select").Active = RareList.Contains(filter.Val);
        ShowHideHero();
    }
}
