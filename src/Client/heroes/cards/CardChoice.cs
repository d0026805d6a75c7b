using System.Numerics;

namespace Marrowgate.Client;

/// <summary>
/// Cards that a player picks to give away: the candidates lie in "CardList/List/Content", the chosen ones in "SCList" or in the
/// slots below it, and the hint "AddImg" shows while there are none. A click or a drop on a <see cref="Drop_Material"/> moves them.
/// </summary>
public sealed class CardChoice : Component
{
    const float RowMargin = 10;

    /// <summary>The ids of the chosen heroes, in the order chosen.</summary>
    public readonly List<int> Drag_List = [];
    /// <summary>Asked before a dropped card is taken; it may tell the player why not.</summary>
    public Func<bool> HasRoom = () => true;
    /// <summary>Which of the candidates are seen.</summary>
    public Func<Hero, bool> Filter = _ => true;
    /// <summary>The end of each <see cref="ShowCard"/>: the screen's own captions.</summary>
    public Action? Shown;

    Node row = null!, candidates = null!;
    Vector2 cardSize;
    int heroesOwned;

    public IEnumerable<Hero> Chosen => Drag_List.Select(Function.Instance.GetHero).OfType<Hero>();
    /// <summary>The candidates that are seen, from left to right.</summary>
    public IEnumerable<Hero> Offered => candidates.Children.Where(card => card.Active).Select(HeroOf).OfType<Hero>();

    Node? FreePlace => row.GetAll<Drop_Material>().FirstOrDefault(target => target.TakesCards)?.Node;

    static Hero? HeroOf(Node card) => Function.Instance.GetHero(CloneObj.IdOf(card));

    protected override void Created()
    {
        (row, candidates) = (Node.Need("SCList"), Node.Need("CardList/List/Content"));
        cardSize = row.Get<Grid>()?.Cell ?? default;
    }

    /// <summary>Makes the candidates' cards: the heroes that fit, but none who is locked or in a troop. Those that lead go to the front.</summary>
    public void Offer(Func<Hero, bool> fits, Func<Hero, bool> leads, float scale = 0.65f)
    {
        foreach (var hero in Player.Instance.HeroList.Where(hero => hero is { TroopsNum: 0, Lock: not 1 } && fits(hero)))
        {
            var card = CloneObj.Instance.CloneCard(candidates, hero);
            card.Scale = new(scale);
            card.Add<Drag>();
            card.Need<Button>("").Free = true;      // picked one after another on one spot
            card.Need<Button>("").Clicked += () => Take(card, FreePlace);
            if (leads(hero))
                card.Index = 0;
        }
        ShowCard();
    }

    /// <summary>Puts a hero's card into a slot, or else into the row. <see cref="ShowCard"/> must follow.</summary>
    public void Choose(Hero hero, Node? slot = null)
    {
        var card = CloneObj.Instance.CloneCard(slot ?? row, hero);
        card.Add<Drag>().JustDrag();
        card.Need<Button>("").Clicked += () => Return(card);
        Drag_List.Add(hero.HeroId);
    }

    /// <summary>The player moves a candidate to a place.</summary>
    public void Take(Node card, Node? place)
    {
        if (place is null || HeroOf(card) is not { } hero || Drag_List.Contains(hero.HeroId) || !HasRoom())
            return;
        Choose(hero, place);
        ShowCard();      // a card that is hidden ends its drag
    }

    /// <summary>The player moves a chosen card back among the candidates.</summary>
    public void Return(Node card)
    {
        if (!Drag_List.Contains(CloneObj.IdOf(card)))
            return;
        PutBack(card);
        ShowCard();
    }

    /// <summary>Takes a chosen card away. <see cref="ShowCard"/> must follow.</summary>
    public void PutBack(Node card)
    {
        Drag_List.Remove(CloneObj.IdOf(card));
        card.Get<Drag>()!.OnEndDrag();
        card.Destroy();
    }

    public void ShowCard()
    {
        foreach (var card in candidates.Children)
            card.Active = HeroOf(card) is { } hero && !Drag_List.Contains(hero.HeroId) && Filter(hero);
        Node.Find("AddImg")?.Active = Drag_List.Count == 0;
        FitRow();
        Shown?.Invoke();
    }

    /// <summary>
    /// Takes away the cards of heroes who are gone, and no others. What was sent can't tell which these are: a second request
    /// may be out, and one that is refused has no reply.
    /// </summary>
    public void RemoveSpent()
    {
        foreach (var drag in Node.GetAll<Drag>().Where(drag => HeroOf(drag.Node) is null).ToList())
            PutBack(drag.Node);
        ShowCard();
    }

    /// <summary>A server may take the heroes after its reply.</summary>
    protected override void Step()
    {
        if (Player.Instance.HeroList.Count < heroesOwned)
            RemoveSpent();
        heroesOwned = Player.Instance.HeroList.Count;
    }

    /// <summary>Cards that don't fit side by side get smaller, in two lines when that leaves them larger.</summary>
    void FitRow()
    {
        if (row.Get<Grid>() is not { } grid || row.Children is not { Count: > 0 and var count } cards)
            return;
        int lines = ScaleIn(2) > ScaleIn(1) ? 2 : 1;
        float scale = ScaleIn(lines);
        (grid.Columns, grid.Cell) = (Across(lines), cardSize * scale);
        foreach (var card in cards)
            (card.Scale, card.Size) = (new(scale), cardSize);

        int Across(int down) => (count + down - 1) / down;

        float ScaleIn(int down)
        {
            var fit = ((row.Size - new Vector2(RowMargin)) / new Vector2(Across(down), down) - grid.Gap) / cardSize;
            return MathF.Min(1, MathF.Min(fit.X, fit.Y));
        }
    }
}
