using System.Text.RegularExpressions;
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>
/// What players read as a price is what the server takes: after each tap of a story the two are compared. A price is a number on the button,
/// or else the nearest one beside a picture of what pays. It is red when there isn't enough.
/// </summary>
sealed partial class ShownPrices
{
    /// <summary>Its help tells what a donation takes.</summary>
    const string ToldByHelp = nameof(UnionWarehousePanel);

    /// <summary>The build menu has told it, unless a story goes past that. How long it takes is told there without the lord's bonuses.</summary>
    const string ToldByMenu = nameof(CityPanel), Menu = nameof(CityBuildPanel);

    /// <summary>Sells nothing: what stands beside the pictures there is in stock.</summary>
    const string MainScreen = nameof(MainPanel);

    /// <summary>What a hero puts on here leaves the bag, and isn't spent.</summary>
    const string Wardrobe = nameof(HeroInfoPanel);

    /// <summary>An earlier one may have shown the price: in the build menu, or before a question.</summary>
    const int TapsRemembered = 30;

    /// <param name="Of">What it counts, by the picture beside it.</param>
    /// <param name="Away">How far from the button: so many objects above it is one that holds both.</param>
    sealed record Number(string Said, bool IsRed, string? Of, int Away)
    {
        public bool IsTime => Said.Contains(':') || Said.EndsWith("分钟");
    }

    /// <param name="IsHarmless">A button that doesn't say that it costs something, so clicks that go on may hit it.</param>
    /// <param name="IsHasty">The answer to an earlier one was still on its way, so the price may have been old.</param>
    sealed record Tap(int Round, string Screen, string Button, bool IsHarmless, bool IsHasty, List<Number> Numbers)
    {
        public bool Prices(string means) => Numbers.Exists(number => number.Of == means);
        public List<Number> OnButton => Numbers.FindAll(number => number is { Of: null, Away: 0 });
        public List<Number> Near(string means) => Prices(means) ? Nearest(number => number.Of == means) : Nearest(number => number is { Of: null, Away: > 0 });

        List<Number> Nearest(Func<Number, bool> counts) => Numbers.Where(counts).GroupBy(number => number.Away).MinBy(group => group.Key)?.ToList() ?? [];
    }

    readonly Spending spending = new();
    readonly List<Tap> taps = [];
    int round;

    public void Watch(Server.Game game) => spending.Watch(game);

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
        void Read(Text text, string? of, Node place)
        {
            int away = way.FindIndex(up => up.Holds(place));
            foreach (Match said in Numerals().Matches(text.Content))
                numbers.Add(new(said.Groups["said"].Value, said.Groups["red"].Success, of, away));
        }

        foreach (var text in Counts(screen))
            Read(text, text.Content.Contains("红宝石") ? "ruby" : null, text.Node);       // questions name them
        string name = screen.Name.Replace("(Clone)", "");
        foreach (var image in screen.GetAll<Image>().Where(image => name != MainScreen && image.Node.Visible && image.Enabled))
            if (MeansOn(image.Sprite ?? "") is { } means)
                foreach (var text in Beside(image))
                    Read(text, means, image.Node);
        if (taps.Count == TapsRemembered)
            taps.RemoveAt(0);
        bool isHasty = taps is [.., var before] && before.Round == round && Stage.Find("Managers")?.Get<SampleGame>() is { HoldsReplies: true };
        taps.Add(new(round, name, button.Name, button.Get<Button>() is { Costs: false }, isHasty, numbers));
    }

    static string? MeansOn(string picture)
    {
        string name = Path.GetFileName(picture);
        return Spending.Resources.FirstOrDefault(resource => name == resource.Means || name == $"{resource.Means}.1" || name == $"m_{resource.Pack}").Means
            ?? (picture is "icon/clock" || picture.StartsWith("Prop_/32_32/") ? name : null);
    }

    /// <summary>The number lies on the picture's object, or else beside it. A frame is a part of the object that holds the number.</summary>
    static IEnumerable<Text> Beside(Image image) =>
        image is TextIcon icon ? [icon.Beside] : Counts(image.Node) is var on && (image.Decor || on.Any()) ? on : Counts(image.Node.Parent!);

    static IEnumerable<Text> Counts(Node node) => node.GetAll<Text>().Where(text => text.Node.Visible && text.Enabled && text.Content.Any(char.IsAsciiDigit));

    /// <summary>Not those within a tag. Times are 01:30:00, and counts of minutes are told as such.</summary>
    [GeneratedRegex(@"(?<red><color=#(FF5858|E5604D|D90606)\w*>)?(?<!<[^>]*)(?<said>[xX]?\d+(:\d\d:\d\d|[\d,]*(万|分钟)?))", RegexOptions.IgnoreCase)]
    private static partial Regex Numerals();

    // ---- the comparison ----

    /// <summary>When all taps so far have been answered. What is taken without a tap has no price.</summary>
    public void Compare()
    {
        var last = taps.FindAll(tap => tap.Round == round);
        round++;
        bool isHarmless = last.Count > 0 && last.TrueForAll(tap => tap.IsHarmless && tap.Screen != Wardrobe);
        while (spending.Costs.TryDequeue(out var cost))
        {
            if (isHarmless && cost.Means != Spending.Time)
                Assert.Fail($"{last[^1].Screen}/{last[^1].Button} takes {cost.Amount:N0} {cost.Means}, and neither its skin nor its class says that it costs something");
            if (last is [.., { IsHasty: false } tap] && Root.instance is { LanguageNum: Languages.Simplified } && !IsShown(cost, last))
            {
                var read = taps.FindLast(tap => tap.Prices(cost.Means)) ?? tap;
                string prices = string.Join(' ', read.OnButton.Concat(read.Near(cost.Means)).Select(number => number.IsRed ? $"{number.Said} in red" : number.Said));
                Assert.Fail($"{tap.Screen}/{tap.Button} takes {cost.Amount:N0} {cost.Means}, {cost.Left:N0} are left, and at {read.Screen}/{read.Button} players read \"{prices}\"");
            }
        }
    }

    bool IsShown(Cost cost, List<Tap> last)
    {
        if (last.Exists(tap => NamesAnother(tap, cost)))
            return false;
        if (last.Exists(tap => tap.Screen == ToldByHelp || Tells(tap, cost)))
            return true;
        if (last.Exists(tap => tap.Prices(cost.Means)))
            return false;
        if (taps.FindLast(tap => tap.Prices(cost.Means)) is { } earlier)
            return Tells(earlier, cost);
        return cost.Amount == 1 || taps.Exists(tap => Tells(tap, cost)) || last.Exists(tap => tap.Screen == ToldByMenu);
    }

    /// <summary>The number on the button is right, and the picture beside it shows something else that would pay.</summary>
    static bool NamesAnother(Tap tap, Cost cost)
    {
        var price = tap.Numbers.FindAll(number => number is { Of: not null, Away: 0 } && number.IsTime == (cost.Means == Spending.Time) && Says(number, cost.Amount));
        return price.Count > 0 && !price.Exists(number => number.Of == cost.Means);
    }

    static bool Tells(Tap tap, Cost cost)
    {
        bool MayPrice(Number number) => cost.Means == Spending.Time || !number.IsTime;
        var (onButton, near) = (tap.OnButton.FindAll(MayPrice), tap.Near(cost.Means).FindAll(MayPrice));
        if (cost.Left == 0 && near.Exists(price => price.IsRed && ValueOf(price) > cost.Amount))
            return true;        // all there is; rubies pay for the rest
        if (cost.Means == Spending.Time && tap.Screen == Menu && onButton.Exists(time => ValueOf(time) > cost.Amount))
            return true;        // bonuses make it shorter
        return !near.Exists(price => price.IsRed) && (onButton.Concat(near).Any(price => Says(price, cost.Amount))
            || cost.Means != "ruby" && near.Exists(price => onButton.Exists(times => IsTimes(price, times, cost.Amount))));
    }

    /// <summary>A button "x8" takes up to eight times the price. Rubies are told in full.</summary>
    static bool IsTimes(Number price, Number times, long amount) =>
        times.Said[0] is 'x' or 'X' && ValueOf(price) is > 0 and var each && amount % each == 0 && amount / each <= ValueOf(times);

    static bool Says(Number price, long amount) => amount / UnitOf(price) == ValueOf(price) / UnitOf(price);
    static long UnitOf(Number number) => number.Said[^1] switch { '万' => 10_000, '钟' => 60, _ => 1 };
    static long ValueOf(Number number) => number.Said.Trim('x', 'X', '万', '分', '钟').Replace(",", "").Split(':').Aggregate(0L, (sum, part) => sum * 60 + long.Parse(part)) * UnitOf(number);
}
