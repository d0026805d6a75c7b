using System.Numerics;
using System.Text.RegularExpressions;
using Marrowgate.Engine;
using Marrowgate.Shared;

namespace Marrowgate.Client.Tests;

/// <summary>A lord who is alone on the server gets to every screen with the pointer.</summary>
public sealed partial class DoorTests() : CityRun(rich: true)
{
    /// <summary>What each button said that opened a screen, and the title that this had.</summary>
    readonly HashSet<(string Button, string Title)> signs = [];
    string said = "";

    static readonly Dictionary<Type, Door> Doors = Door.All.Concat(Door.Lasting).ToDictionary(door => door.To);

    /// <summary>A screen on the way to another is seen to open there.</summary>
    static IEnumerable<Door> Ends(Door[] doors) => doors.Where(door => !doors.Any(next => next.From == door.To));

    public static TheoryData<string> LastingEnds => [.. Ends(Door.Lasting).Select(door => door.To.Name)];

    /// <summary>On a server without limits, which can't be told by a number.</summary>
    [Fact]
    public void Every_screen_has_a_door_and_it_opens_and_shows_no_limit_where_there_is_none_and_names_as_they_were_typed()
    {
        habits.Add(Habit.HasNoLimits);
        OnServer(NameAllInTags);
        Reconnect();
        var screens = typeof(PanelBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PanelBase)) && !type.IsAbstract);
        Assert.Empty(screens.Except(Doors.Keys).Except(Door.None).Except(Door.InStories));
        foreach (var door in Ends(Door.All))
        {
            GoTo(door.To);
            var flaws = stage.Root.GetAll<Text>().Where(text => text is { Node.Visible: true, Plain: false } && Flaw().IsMatch(text.Content))
                .Select(text => $"{text.Node.Name}: {text.Content}");
            Assert.True(!flaws.Any(), $"{door.To.Name} shows {string.Join(", ", flaws)}");
            Assert.Empty(Misnamed());
            Earn();
            GoHome();
        }

        // "Shop" may open the union's shop, but not its warehouse.
        var titles = signs.Select(sign => sign.Title).ToHashSet();
        Assert.DoesNotContain(signs, sign => titles.Contains(sign.Button) && !sign.Title.Contains(sign.Button));
    }

    /// <summary>"Gift packs" are a page of the shop, whose title says something else. A map has no title: there, the button must be its door.</summary>
    [Fact]
    public void A_button_of_the_main_screen_opens_the_page_that_it_names()
    {
        var buttons = MainPanel.instance!.skin.GetAll<Button>().Select(button => button.Node).Where(node => node.Name.EndsWith("Btn") && FirstWords(node).Any(char.IsLetter));
        var names = buttons.Select(NameOf).ToList();
        Assert.NotEmpty(names);
        foreach (string button in names)
        {
            TapOn(button);
            LetAnswersCome();
            var screen = stage.Root.GetAll<PanelBase>().Last(panel => panel.skin is { Visible: true });
            var chosen = screen.skin.GetAll<Text>().Where(text => text.Node is { Visible: true, Name: "Select" or "Img" }).Select(text => text.Content);
            string[] signs = [FirstWords(screen.skin), .. chosen];
            bool isRight = Panels.HasWindowOverMap ? signs.Any(words => words.Contains(said)) : button.EndsWith($"/{Doors[screen.GetType()].Taps}");
            Assert.True(isRight, $"{said} opens {screen.GetType().Name}: {string.Join(", ", signs)}");
            GoHome();
        }
    }

    [Theory, MemberData(nameof(LastingEnds))]
    public void So_do_the_doors_that_change_the_lord(string screen) => GoTo(Doors.Keys.Single(type => type.Name == screen));

    void GoTo(Type screen)
    {
        if (screen == typeof(MainPanel))
        {
            LetAnswersCome();
            return;
        }
        GoTo(Doors[screen].From);
        foreach (string step in Doors[screen].Taps.Split(" > "))
            Take(step);
        if (!IsOpen(screen))
            Assert.Fail($"{screen.Name} didn't open. Tips: {string.Join(", ", Tips)}. {WithinReach()}");
        signs.Add((said, FirstWords(stage.Root.GetAll<PanelBase>().Last(panel => panel.GetType() == screen).skin)));
    }

    /// <summary>Whose picture it is: "stone" is one, and so is "m_1037" for a pack of it.</summary>
    static readonly Dictionary<string, string> Resources = (
        from id in Enumerable.Range(PropIds.Food, PropIds.Rubies)
        let name = Made.PropInfoDic[id].name
        from prop in Made.PropInfoDic.Values.Where(prop => prop.name.StartsWith(name))
        select (prop.icon.Replace(".1", ""), name.Trim('{', '}'))).ToDictionary();

    static List<string> PicturedOn(Node node) =>
        [.. node.GetAll<Image>().Select(image => Resources.GetValueOrDefault(Path.GetFileName(image.Sprite ?? ""))).OfType<string>()];

    /// <summary>The names of resources beside the pictures of others.</summary>
    IEnumerable<string> Misnamed() =>
        from text in stage.Root.GetAll<Text>().Where(text => text.Node.Visible && Resources.ContainsValue(text.Content))
        let pictured = PicturedOn(text.Node) is { Count: > 0 } own ? own : PicturedOn(text.Node.Parent!)
        where pictured.Count > 0 && !pictured.Contains(text.Content)
        select $"{text.Content} beside {pictured[0]}";

    /// <summary>What comes in while a screen is open stands on its counters, too.</summary>
    void Earn()
    {
        server.Game.Do(game =>
        {
            for (int resource = PropIds.Food; resource <= PropIds.Rubies; resource++)
                game.Treasury.Gain(lord, resource, 10_000);
            game.Lord.GainSkillExperience(lord, 1);
        });
        AssertAlike();
    }

    static string FirstWords(Node node) =>
        node.GetAll<Text>().FirstOrDefault(text => text.Node.Visible && text.Content.Length > 1)?.Content ?? "";

    void GoHome()
    {
        Panels.CloseOtherPanel();
        if (CityPanel.instance is null)
            Reconnect();
    }

    bool IsOpen(Type screen) => stage.Root.GetAll<PanelBase>().Any(panel => panel.GetType() == screen && panel.skin is { Visible: true });

    void Take(string step)
    {
        switch (step)
        {
            case "(a hero is ripe)":
                server.Game.Do(_ =>
                {
                    var hero = lord.Heroes[0];
                    (hero.HeroLv, hero.HeroSkillList[0].SLv, hero.HeroSkillList[2].Lock) = (Growth.LevelForLastSlot, Growth.HighestSkillLevel, 0);
                });
                Reconnect();
                break;
            case "(the stores are empty)":
                server.Game.Do(game => game.Treasury.Take(lord, new(lord.Food, lord.Wood, lord.Stone)));
                break;
            case "(a day passes)":
                server.Game.Skip(TimeSpan.FromDays(1));
                Wait(2);        // a server may end a work only when it is asked
                break;
            case "(the hall is at 3)":
                server.Game.Do(_ => lord.Buildings.Find(building => building.Type == Server.Buildings.Hall)!.Level = 3);
                Reconnect();
                break;
            case "(some seconds pass)":
                Pass(10);
                break;
            case "(a fight begins)":
                for (int round = 0; round < 60 && CityFightPanel.instance!.fightBattlePosS.Count == 0; round++)
                {
                    Pass(2);
                    RoundTrip();
                }
                break;
            default:
                TapOn(step);
                break;
        }
        LetAnswersCome();
    }

    void TapOn(string name)
    {
        var named = Target.Candidates(stage.Root).Where(node => $"/{NameOf(node)}".EndsWith($"/{name}", StringComparison.Ordinal)).ToList();
        var target = Target.FirstOf(named) ?? Target.FirstOf(named.Select(ScrolledTo));
        if (target is null)
            Assert.Fail($"{name} can't be tapped. {WithinReach()}");
        said = FirstWords(target.Node);
        TapAt(target.At);
    }

    /// <summary>An answer may open a screen that asks in turn.</summary>
    void LetAnswersCome()
    {
        for (int round = 0; round < 2; round++)
        {
            stage.Advance(0.3f);
            RoundTrip();
        }
        stage.Advance(0.3f);
    }

    string WithinReach() => "Within reach: " + string.Join(" ", Target.Candidates(stage.Root).Where(node => Target.FirstOf([node]) is not null)
        .Where(node => node.Parent?.Name != "BulidObj").Select(node => string.Join('/', NameOf(node).Split('/')[^2..])).Distinct());

    static string NameOf(Node node) => BuildingId().Replace(node.Parent?.Name == "BulidObj" ? $"BulidObj/{node.Name}" : Target.KindOf(node), id =>
        Player.Instance.BuildList.Find(build => $"{build.BulidId}" == id.Value)?.BulidType.ToString() ?? "#").Replace("(Clone)", "");

    /// <summary>Brings it to the middle of the lists and maps that it lies in.</summary>
    static Node ScrolledTo(Node node)
    {
        for (var above = node.Parent; above is not null; above = above.Parent)
            if (above.Get<Scroll>() is { } scroll)
            {
                var way = (MiddleOf(node) - MiddleOf(scroll.View)) / Stage.Current.PixelsPerUnit;
                scroll.Offset = Vector2.Clamp(scroll.Offset + way with { Y = -way.Y }, Vector2.Zero, scroll.Room);
            }
        return node;
    }

    static void NameAllInTags(Server.Game game)
    {
        foreach (var other in game.Lords.All)
            other.Name = "<i>" + other.Name;
        foreach (var union in game.Unions.All)
            union.Name = "<i>" + union.Name;
    }

    /// <summary>A limit where there is none, or the tag in a name: players would see italics, or none of the name at all.</summary>
    [GeneratedRegex(@"/ ?(0|-1)(?![\d.,])|<i>")]
    private static partial Regex Flaw();

    [GeneratedRegex(@"(?<=BulidObj/)\d+")]
    private static partial Regex BuildingId();
}
