using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>
/// What players read as a price is what the server takes: after each tap of a story the two are compared. A price is a number on the button,
/// or else the nearest one beside a picture of what pays.
/// </summary>
sealed partial class ShownPrices
{
    /// <summary>These don't show what is taken there.</summary>
    static readonly string[] silent =
    [
        "CityPanel",                // the build menu has told what a building costs, unless a story goes past that
        "UnionWarehousePanel",      // its help tells what a donation takes
    ];

    /// <summary>What a hero puts on here leaves the bag, and isn't spent.</summary>
    const string Wardrobe = nameof(HeroInfoPanel);

    /// <summary>An earlier one may have shown the price: in the build menu, or before a question.</summary>
    const int TapsRemembered = 30;

    /// <summary>What pays, by its picture. The smallest pack of it has one, too.</summary>
    static readonly (string Name, int Pack, Func<Server.Player, long> Stock)[] resources =
    [
        ("food", 1019, lord => lord.Food), ("wood", 1026, lord => lord.Wood), ("stone", 1033, lord => lord.Stone), ("iron", 1040, lord => lord.Iron),
        ("coin", 1410, lord => lord.Gold), ("ruby", 1010, lord => lord.Rubine),
    ];

    sealed record Cost(string Means, long Amount, long Left);

    /// <param name="Of">What it counts, by the picture beside it.</param>
    /// <param name="Away">How far from the button: so many objects above it is one that holds both.</param>
    sealed record Number(string Said, string? Of, int Away);

    /// <param name="IsHarmless">A button that doesn't say that it costs something, so clicks that go on may hit it.</param>
    sealed record Tap(int Round, string Screen, string Button, bool IsHarmless, List<Number> Numbers)
    {
        public bool Prices(string means) => Numbers.Exists(number => number.Of == means);
        public IEnumerable<string> OnButton => Numbers.Where(number => number is { Of: null, Away: 0 }).Select(number => number.Said);
        public IEnumerable<string> Near(string means) => Prices(means) ? Nearest(number => number.Of == means) : Nearest(number => number is { Of: null, Away: > 0 });

        IEnumerable<string> Nearest(Func<Number, bool> counts) =>
            Numbers.Where(counts).GroupBy(number => number.Away).MinBy(group => group.Key)?.Select(number => number.Said) ?? [];
    }

    readonly ConcurrentQueue<Cost> costs = [];
    readonly List<Tap> taps = [];
    int round;

    // ---- what the server takes ----

    public void Watch(Server.Game game)
    {
        Dictionary<string, long> purse = [];
        Server.Union? union = null;
        Habits.Wrap(game, game.Requests.Names, before: (session, _) =>
        {
            union = session.Player is { } lord ? game.Unions.Of(lord) : null;
            purse = PurseOf(session.Player, union);
            return true;
        },
        after: session =>
        {
            var (had, has) = (purse, PurseOf(session.Player, union));
            foreach (var (means, count) in had)
                if (has.GetValueOrDefault(means) is var left && left < count)
                    costs.Enqueue(new(means, count - left, left));
            purse = has;        // a request that had to be agreed to is answered within that answer
        });
    }

    static Dictionary<string, long> PurseOf(Server.Player? lord, Server.Union? union)
    {
        if (lord is null)
            return [];
        var purse = resources.ToDictionary(resource => resource.Name, resource => resource.Stock(lord));
        (purse["skill experience"], purse["friendship"], purse["contribution"]) = (lord.SkillExperience, lord.FriendshipPoints, lord.UnionCredit);
        purse["points of the union"] = union?.Points ?? 0;
        foreach (var prop in lord.Props)
            purse[$"of item {prop.PropId}"] = prop.PropCount;
        return purse;
    }

    // ---- what players read ----

    /// <summary>Just before a click.</summary>
    public void See(Node? at)
    {
        if (Stage.Receiver<IClick>(at) is not { } button)
            return;
        List<Node> way = [];
        for (Node? up = button; up is not null; up = up.Parent)
            way.Add(up);
        var screen = way.Find(node => node.Parent?.Parent?.Name == "Canvas") ?? button;
        List<Number> numbers = [];
        void Read(Text text, string? of, Node place) =>
            numbers.AddRange(Numerals().Matches(Tags().Replace(text.Content, "")).Select(said => new Number(said.Value, of, way.FindIndex(up => up.Holds(place)))));

        foreach (var text in Counts(screen))
            Read(text, text.Content.Contains("红宝石") ? "ruby" : null, text.Node);       // questions name them
        foreach (var image in screen.GetAll<Image>().Where(image => image.Node.Visible && image.Enabled))
            if (MeansOn(image) is { } means)
                foreach (var text in Beside(image))
                    Read(text, means, image.Node);
        if (taps.Count == TapsRemembered)
            taps.RemoveAt(0);
        taps.Add(new(round, screen.Name.Replace("(Clone)", ""), button.Name, button.Get<Button>() is { Costs: false }, numbers));
    }

    static string? MeansOn(Image image)
    {
        string name = Path.GetFileName(image.Sprite ?? "");
        return resources.FirstOrDefault(resource => name == resource.Name || name == $"{resource.Name}.1" || name == $"m_{resource.Pack}").Name;
    }

    /// <summary>A frame is a part of the object that holds the number, and an image stands beside it.</summary>
    static IEnumerable<Text> Beside(Image image) => image is TextIcon icon ? [icon.Beside] : Counts(image.Decor ? image.Node : image.Node.Parent!);

    static IEnumerable<Text> Counts(Node node) => node.GetAll<Text>().Where(text => text.Node.Visible && text.Enabled && text.Content.Any(char.IsAsciiDigit));

    [GeneratedRegex("<[^>]*>")] private static partial Regex Tags();
    [GeneratedRegex(@"\d[\d,]*万?")] private static partial Regex Numerals();

    // ---- the comparison ----

    /// <summary>When all taps so far have been answered. What is taken without a tap has no price.</summary>
    public void Compare()
    {
        var last = taps.FindAll(tap => tap.Round == round);
        round++;
        if (last.Count > 0 && last.TrueForAll(tap => tap.IsHarmless && tap.Screen != Wardrobe) && costs.TryPeek(out var first))
            Assert.Fail($"{last[^1].Button} of {last[^1].Screen} takes {first.Amount:N0} {first.Means}, and neither its skin nor its class says that it costs something");
        while (costs.TryDequeue(out var cost))
            if (last is [.., var tap] && Root.instance is { LanguageNum: Languages.Simplified } && !IsShown(cost, last))
                Assert.Fail($"{tap.Button} of {tap.Screen} takes {cost.Amount:N0} {cost.Means}, but players read \"{string.Join(' ', tap.OnButton.Concat(tap.Near(cost.Means)))}\"");
    }

    bool IsShown(Cost cost, List<Tap> last)
    {
        if (last.Exists(tap => Tells(tap, cost)))
            return true;
        if (last.Exists(tap => tap.Prices(cost.Means)))
            return false;
        if (taps.FindLast(tap => tap.Prices(cost.Means)) is { } earlier)
            return Tells(earlier, cost);
        return cost.Amount == 1 || taps.Exists(tap => Tells(tap, cost)) || last.Exists(tap => silent.Contains(tap.Screen));
    }

    static bool Tells(Tap tap, Cost cost) => tap.OnButton.Any(said => Says(said, cost.Amount)) || tap.Near(cost.Means).Any(price =>
        Says(price, cost.Amount)
        || cost.Left == 0 && ValueOf(price) > cost.Amount       // all there is; rubies pay for the rest
        || tap.OnButton.Any(times => ValueOf(price) is > 0 and var each && cost.Amount % each == 0 && cost.Amount / each <= ValueOf(times)));

    static bool Says(string said, long amount) => said.EndsWith('万') ? amount / 10_000 == ValueOf(said) / 10_000 : amount == ValueOf(said);
    static long ValueOf(string said) => long.Parse(said.Replace(",", "").Replace("万", "0000"));
}
