using System.Numerics;

namespace Marrowgate.Client;

/// <summary>
/// A row in a list of things that are used on the spot: what it is and how many the player owns, with a button that uses one
/// or, when there is none, buys one. Its skin is the fragment of the same name, which tells it the parts that screens name apart.
/// </summary>
public sealed class PropRow : Component
{
    public Node Buy = null!, Many = null!, ManyButton = null!;

    Action<int> use = null!;

    public int PropId { get; private set; }
    public PropInfo Info { get; private set; } = null!;
    public int Owned => Player.Instance.CountOf(PropId);

    /// <summary>Adds the row of a thing beside the hidden template; none when the table lacks it. use is told how many.</summary>
    public static PropRow? Add(Node template, int id, Action<int> use, Action buy)
    {
        if (Function.Instance.GetPropInfo(id) is not { } info)
            return null;
        var node = template.Row($"{id}");
        var row = node.Need<PropRow>("");
        (row.PropId, row.Info, row.use) = (id, info, use);
        GameMgr.Instance.InitPropObj(node.Need("PropPos"), new(id, 0), ShowCount: false);
        node.Need<Text>("Name").Content = info.name;
        node.Need<Text>("Des").Content = info.des;
        node.Need<Button>("UseBtn").Clicked += () => use(1);
        row.Buy.Need<Text>("Count").Content = $"{info.price:N0}";
        row.Buy.Need<Button>("").Clicked += buy;
        row.ShowOwned();
        return row;
    }

    public static IEnumerable<PropRow> In(Node list) => list.Children.Select(row => row.Need<PropRow>("")).Where(row => row.PropId != 0);

    public static PropRow? Find(Node list, int id) => list.Find($"{id}")?.Get<PropRow>();

    /// <summary>The things that the player owns, then the others, each in the order given.</summary>
    public static List<int> OwnedFirst(IEnumerable<int> ids) => [.. ids.OrderBy(id => Player.Instance.CountOf(id) < 1)];

    public void ShowOwned()
    {
        int owned = Owned;
        Node.Need<Text>("Count").Content = Function.Owned(owned);
        Node.Need("UseBtn").Active = owned > 0;
        Buy.Active = owned < 1;
        if (owned < 1)
            OfferMany(0);
    }

    /// <summary>The thing is gone. Its place stays empty, since a click may be on its way to the next row.</summary>
    public void Leave()
    {
        (Node.Name, PropId) = ("", 0);
        Node.Scale = Vector2.Zero;
    }

    /// <summary>Shows the button that uses so many at once; 0 hides it.</summary>
    public void OfferMany(int count)
    {
        Many.Active = count > 0;
        ManyButton.Need<Text>("Text").Content = $"x{count}";
        ManyButton.Need<Button>("").Only(() => use(count));
    }
}
