/*
 * Gives tests of the card screens their common moves: Give stocks the lord on the server, and
 * Choose and PutBack drag a card between the candidates and the row. Skin is asked for anew at
 * each use, so a derived class can follow the screen that is open.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>A new lord at the screens where cards are given away.</summary>
public abstract class CardRun : CityRun
{
    /// <summary>The screen that is in front.</summary>
    protected abstract Node Skin { get; }
    protected Node Row => Skin.Need("SCList");
    protected Node Candidates => Skin.Need("CardList/List/Content");
    protected static string Ids(Node parent) => string.Join(' ', parent.Children.Where(card => card.Active).Select(card => card.Name));

    /// <summary>The server adds heroes by their numbers, then changes what it likes.</summary>
    protected void Give(int[] numbers, Action<List<Hero>>? change = null)
    {
        // The changes are made before Enter is called for heroes and props, so that both start
        // from the final list.
        OnServer(game =>
        {
            foreach (int number in numbers)
                Server.Heroes.Add(lord, Made.HeroInfoDic[number]);
            change?.Invoke(lord.Heroes);
            game.Heroes.Enter(lord);
            game.Props.Enter(lord);
        });
    }

    protected void Lift(Node card, Node onto)
    {
        stage.Advance();
        stage.Press(card.ToScreen(default));
        // A short step upwards comes first, so that the drag begins as a lift before the card
        // travels to its target.
        stage.Move(card.ToScreen(default) + new System.Numerics.Vector2(0, 20));
        stage.Move(onto.ToScreen(default));
        stage.Advance();
    }

    protected void Carry(Node card, Node onto)
    {
        Lift(card, onto);
        stage.Release();
        stage.Advance();
    }

    protected void Choose(int id) => Carry(Candidates.Need($"{id}"), Row);
    protected void PutBack(int id) => Carry(Row.Need($"{id}"), Candidates.Parent!);

    protected void Press(string button, Node? skin = null) => Tap((skin ?? Skin).Need(button));
}
