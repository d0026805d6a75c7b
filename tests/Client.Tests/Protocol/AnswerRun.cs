using System.Runtime.CompilerServices;
using Marrowgate.Engine;
using Marrowgate.Server.Tests;
using static Marrowgate.Client.Tests.RecordText;

namespace Marrowgate.Client.Tests;

/// <summary>
/// Rows of a table of messages: the fields of an answer in their order, each with another value, and what the screen then shows.
/// "Bar/Text: 5" is found wherever that text hangs on the screen.
/// </summary>
public abstract class AnswerRun : HudRun
{
    protected AnswerRun() : base(rich: true) => isOneSided = true;

    /// <summary>On a screen that opens without arguments, or is open already.</summary>
    protected Action Shows<T>(string answer, object[] fields, params string[] texts) where T : PanelBase<T>, new() =>
        () => Look(PanelBase<T>.instance?.skin ?? OpenAlone<T>(), answer, fields, texts);

    protected Action Opens<T>(params object[] args) where T : PanelBase<T>, new() => () => OpenAlone<T>(args);

    Node OpenAlone<T>(params object[] args) where T : PanelBase<T>, new()
    {
        Panels.CloseOtherPanel();
        return Open<T>(args);
    }

    /// <summary>What the local server itself tells a screen that opens, or is open already, after presses on it.</summary>
    protected Action Tells<T>(string presses, Func<string[]> texts) where T : PanelBase<T>, new() => () =>
    {
        var screen = PanelBase<T>.instance?.skin ?? OpenAlone<T>();
        foreach (string path in presses.Split(" > ", StringSplitOptions.RemoveEmptyEntries))
            Press(Below(screen, path) ?? throw new MissingMemberException(typeof(T).Name, path));
        Compare(screen, typeof(T).Name, texts());
    };

    static void Look(Node screen, string answer, object[] fields, string[] texts)
    {
        Push(answer, fields);
        Compare(screen, answer, texts);
    }

    static void Compare(Node screen, string answer, string[] texts)
    {
        foreach (string text in texts)
        {
            var parts = text.Split(": ", 2);
            var node = Below(screen, parts[0]);
            if (parts.Length == 1 && node is not { Active: true })
                Assert.Fail($"{answer}: {parts[0]} isn't shown");
            if (parts.Length == 1)
                continue;
            string shown = node?.Get<Text>()?.Content ?? node?.Get<Toggle>()?.On.ToString() ?? node?.Get<Image>()?.Sprite ?? "nothing";
            if (!shown.Contains(parts[1]))
                Assert.Fail($"{answer}: {parts[0]} shows {shown}, not {parts[1]}");
        }
    }

    /// <summary>Marks and switches, each with a field of its own, in this order behind the others.</summary>
    protected static Action Lights(Func<Node> screen, string answer, object[] before, params string[] marks) => () =>
    {
        for (int lit = 0; lit < marks.Length; lit++)
        {
            Push(answer, [.. before, .. marks.Select((_, at) => (object)(at == lit ? 1 : 0))]);
            foreach (var (at, mark) in marks.Index())
                if ((Below(screen(), mark) is { } node && (node.Get<Toggle>()?.On ?? node.Active)) != (at == lit))
                    Assert.Fail($"{answer}: {mark} is wrong when {marks[lit]} alone is told");
        }
    };

    /// <summary>What the client knows by now, and what the server does.</summary>
    protected static Action Alike(Func<object?> known, Func<object?> kept, [CallerArgumentExpression(nameof(kept))] string what = "") => () =>
    {
        if ((Whole(known()), Whole(kept())) is var (client, server) && (client != server || client == "[]"))
            Assert.Fail($"{what}: the client has {client}, the server {server}");
    };

    /// <summary>What isn't written anywhere.</summary>
    protected static Action Knows(string answer, object[] fields, Func<object?> known, object? expected) => () =>
    {
        Push(answer, fields);
        if (known() is var now && !Equals(now, expected))
            Assert.Fail($"{answer}: {now} instead of {expected}");
    };

    /// <summary>Templates are hidden, and come last.</summary>
    static Node? Below(Node node, string path) =>
        node.Find(path) ?? node.Children.OrderByDescending(child => child.Active).Select(child => Below(child, path)).FirstOrDefault(found => found is not null);

    /// <summary>All rows, and all that is wrong with them.</summary>
    protected internal static void Each(params Action[] rows)
    {
        var faults = rows.Select(row => Record.Exception(row)?.Message).OfType<string>().ToList();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }
}
