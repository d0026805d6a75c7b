using System.Text;
using System.Text.RegularExpressions;
using Marrowgate.Client;
using Marrowgate.Server;
using Marrowgate.Shared;
using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Tests;

/// <summary>What a server may do that ours doesn't, though it keeps to the protocol.</summary>
[Flags]
public enum Habit
{
    None = 0,
    /// <summary>It closes the login connection once the roles have been sent, and the game's when it lets nobody in.</summary>
    HangsUp = 1,
    /// <summary>It refuses by a tip alone, without the request's own reply.</summary>
    RefusesByTip = 2,
    /// <summary>Lists and snapshots come twice, and again at any moment.</summary>
    Repeats = 4,
    /// <summary>Work that is done has a negative time until the client asks.</summary>
    IsOverdue = 8,
    /// <summary>"No union" is "{无}".</summary>
    NamesNoUnion = 16,
    /// <summary>Names of lords and unions hold braces and tags.</summary>
    OddNames = 32,
    /// <summary>Old letters come one by one, as new ones do.</summary>
    OldLettersAnew = 64,
    /// <summary>Its tables have further columns, and its language table knows few of our words.</summary>
    OtherTables = 128,
    /// <summary>It asks before it does what costs or changes something.</summary>
    AsksFirst = 256,
    /// <summary>Now and then a reply never comes.</summary>
    Forgets = 512,
    /// <summary>The first who ask whether work is done are told that a second is left.</summary>
    IsSlower = 1024,
    /// <summary>Lords have things that no table knows.</summary>
    NewThings = 2048,
    /// <summary>Lists that add to what is known come entry by entry.</summary>
    TellsInPieces = 4096,
    /// <summary>A map first comes without the player's own troops.</summary>
    OwnTroopsLater = 8192,
    /// <summary>The places of marching troops are corrected.</summary>
    CorrectsPlaces = 16384,
    /// <summary>With the answer to a request come the whole lists of what it has changed.</summary>
    TellsStateToo = 32768,
    /// <summary>Where ours has a limit it has none, and says 0 or -1.</summary>
    HasNoLimits = 65536,
    /// <summary>The tasks of its tables lead to any screen, and to some that don't exist.</summary>
    NamesAnyScreen = 131072,
    /// <summary>Its messages come one by one, with two seconds between them.</summary>
    Trickles = 262144,
    /// <summary>Its messages come in crowds, with a second between them.</summary>
    Crowds = 524288,
    /// <summary>Single changes of the player's record come the other way round: what is gained after what is spent, a level before its price.</summary>
    ReversesValues = 1048576,

    /// <summary>With these a story goes on as it does without.</summary>
    InStories = HangsUp | RefusesByTip | Repeats | IsOverdue | NamesNoUnion | OddNames | OldLettersAnew | OtherTables
        | TellsInPieces | OwnTroopsLater | CorrectsPlaces | TellsStateToo | ReversesValues,
    All = InStories | AsksFirst | Forgets | IsSlower | NewThings | HasNoLimits | NamesAnyScreen | Trickles | Crowds,
}

/// <summary>
/// Gives a server other <see cref="Habit"/>s. MARROWGATE_HABITS=InStories gives them to every test of a run, MARROWGATE_HABITS=Repeats,OddNames just these.
/// </summary>
public sealed partial class Habits
{
    public static readonly Habit OfTheRun = Enum.Parse<Habit>(Environment.GetEnvironmentVariable("MARROWGATE_HABITS") ?? "None");

    /// <summary>Each so many replies one is forgotten.</summary>
    const int RepliesToOneForgotten = 15;
    /// <summary>No city can be drawn without it.</summary>
    const string NeverForgotten = "SCLogic_GetAllBuildUpTimeBack";
    static readonly string[] NobodyAsked = [SampleGame.Echo, "HeatBeat"];

    /// <summary>Their Enter only sends a list, which the client may get at any time.</summary>
    static readonly Type[] Listing =
    [
        typeof(Buildings), typeof(Decorations), typeof(Heroes), typeof(Server.Troops), typeof(Props), typeof(Skills), typeof(Army), typeof(Academy), typeof(Mails), typeof(Reports),
    ];

    /// <summary>These show a map or a screen as it stands.</summary>
    static readonly string[] Snapshots =
    [
        "SCLogic_SourcesInfoBack", "SCLogic_BarbarinsInfoBack", "SCLogic_RebelsInfoBack", "SCLogic_BossInfoBack", "SCLogic_FightBattleInfoBack", "SCLogic_MoveTroopsInfoBack",
        "SCLogic_AllTroopsInMap", "SCLogic_TFAllInfoBack", "SCLogic_PFAllInfoBack", "SCLogic_PFAllBattleInfos", "SCLogic_TFFightBattleInfo",
        "SCLogic_GetAllBuildUpTimeBack", "SCLogic_CityCountDownInfo", "SCLogic_GetWorldInfoBack",
    ];
    /// <summary>What asks for them. The next request may bring a second answer with its own.</summary>
    static readonly string[] AsksForSnapshot = ["CSLogic_RequestFieldItemsInfo", "CSLogic_GetAllCityFightInfo", "CSLogic_PFAllMapInfo", "CSLogic_GetTFAllInfo", "CSLogic_GetWorldInfo"];
    static readonly string[] LeavesMap = ["Close", "Quit", "Leave", "Back", "Evacuation"];

    /// <summary>An entry more for lists of whole numbers, with an id that is in no table.</summary>
    static readonly Dictionary<string, int[]> newThings = new()
    {
        ["SCLogic_PropDateBack"] = [Unknown, 3],
        ["SCLogic_ScienceDateBack"] = [Unknown, 1, 0, 0],
        ["SCLogic_BuildDateBack"] = [Unknown, Unknown, 1, 0, 5, 5, 0, 0],
        ["SCLogic_DecBuildInfoBack"] = [Unknown, 1, 1, 8, 8],
        ["SCLogic_StoreSkillDateBack"] = [1, Unknown, 100, 0, 1],
        ["SCLogic_StoreSoldierDateBack"] = [1, 99, 0, 10],
        ["SCLogic_HeroDateBack"] = [Unknown, 0, Unknown, 1, .. new int[23]],
    };
    /// <summary>The client may log it.</summary>
    public const int Unknown = 987654;

    /// <summary>Requests that begin so cost or change something.</summary>
    static readonly string[] Weighty =
        ["Buy", "Up", "Make", "Hero", "Speed", "Recruit", "Cure", "Study", "GetHeroCard", "Create", "Join", "Use", "Resolve", "Research", "Donate", "Challenge", "GetRankDicData", "Taxation"];

    readonly LocalServer server;
    readonly HashSet<string> silenced = [];
    readonly HashSet<int> askedBefore = [];
    /// <summary>The own reply of the request that is being answered.</summary>
    string reply = "";
    ProtocolBytes? lastSnapshot;
    Session? lastViewer;
    /// <summary>Within one request, before its own messages and after a refusal.</summary>
    bool isFresh, isRefused, isEarly, isRepeating;
    /// <summary>What comes then is promised, and makes the city.</summary>
    bool isEntering;
    int turn, replies;

    public Habits(LocalServer server, Habit habits)
    {
        this.server = server;
        server.Game.Do(game =>
        {
            game.Outbox.Retelling = Tell;
            game.Requests.Heard += Hear;
        });
        Add(habits);
    }

    public Habit Taken { get; private set; }

    bool Has(Habit habit) => Taken.HasFlag(habit);

    /// <summary>They last as long as the server.</summary>
    public void Add(Habit more) => server.Game.Do(game =>
    {
        more &= ~Taken;
        Taken |= more;
        if (more.HasFlag(Habit.NamesNoUnion))
            game.Unions.None = "{无}";
        if (more.HasFlag(Habit.OddNames))
            RenameAll(game);
        if (more.HasFlag(Habit.AsksFirst))
            AskFirst(game);
        if (more.HasFlag(Habit.Repeats))
            RememberSnapshots(game);
        if (more.HasFlag(Habit.OwnTroopsLater))
            OweOwnTroops(game);
        if (more.HasFlag(Habit.ReversesValues))
            game.Outbox.Reordering = ReverseValues;
    });

    /// <summary>What <see cref="SampleGame"/> makes of a server that sends its messages slowly or in crowds.</summary>
    public static (int Messages, float Seconds) FlowOf(Habit habits) =>
        habits.HasFlag(Habit.Trickles) ? (1, 2) : (new MsgDistribution().num, habits.HasFlag(Habit.Crowds) ? 1 : 0);

    // ---- for one story ----

    /// <summary>Replaces the answer to a request.</summary>
    public void Answer(string request, Action<Server.Player, ProtocolBytes> answer) => server.Game.Do(game =>
    {
        game.Requests.Forget(request);
        game.Requests.On(request, answer);
    });

    /// <summary>These are never sent.</summary>
    public void Silence(params string[] messages) => silenced.UnionWith(messages);

    // ---- before a request is answered ----

    void Hear(string request)
    {
        if (!isRepeating)
            GoOnTelling(request);
        if (NobodyAsked.Contains(request) || isRepeating)
            return;
        reply = request.Replace("CSLogic_", "SCLogic_") + "Back";
        if (Has(Habit.Repeats))
            Repeat(request);
        (isFresh, isRefused, isEarly, isEntering) = (true, false, false, request == "CSLogic_GetUserInfo");
    }

    void Repeat(string request)
    {
        isRepeating = true;
        var list = Listing[turn++ % Listing.Length];
        foreach (var player in server.Game.Players.Values.Where(player => player.Session != null))
            server.Game.Features.First(feature => feature.GetType() == list).Enter(player);
        if (lastSnapshot is { } again && lastViewer?.Player != null && !LeavesMap.Any(request.Contains))
        {
            again.ResetOffset();
            server.Game.Requests.Answer(lastViewer, again);
        }
        (lastSnapshot, isRepeating) = (null, false);
    }

    void RememberSnapshots(Game game) => Wrap(game, AsksForSnapshot, (session, request) =>
    {
        if (!isRepeating)
            (lastViewer, lastSnapshot) = (session, request);
        return true;
    });

    void AskFirst(Game game) => Wrap(game, game.Requests.Names.Where(name => Weighty.Any(start => name.StartsWith($"CSLogic_{start}"))),
        (session, request) => session.Player is not { } player || game.Questions.Agrees(player, $"{request.GetString(0)}?"));

    /// <summary>Does something before a request is answered. False puts the answer off.</summary>
    internal static void Wrap(Game game, IEnumerable<string> names, Func<Session, ProtocolBytes, bool> before, Action<Session>? after = null)
    {
        foreach (string name in names.ToList())
        {
            var answer = game.Requests.Forget(name)!;
            game.Requests.OnSession(name, (session, request) =>
            {
                if (before(session, request))
                    answer(session, request);
                after?.Invoke(session);
            });
        }
    }

    static void RenameAll(Game game)
    {
        string[] ways = ["{{{0}}}", "<b>{0}", "{0}{{升级}}", "<color=#f00>{0}</color>", "{0}"];
        foreach (var (at, lord) in game.InventedLords.All.Where(lord => !game.Players.ContainsKey(lord.Id)).Index())      // the neighbours are stored
            lord.Name = string.Format(ways[at % ways.Length], lord.Name);
        foreach (var (at, union) in game.Unions.All.Where(union => union.Name.IndexOfAny(['{', '<']) < 0).Index())       // not again after a restart
            typeof(Union).GetProperty(nameof(Union.Name))!.SetValue(union, string.Format(ways[at % ways.Length], union.Name));       // nobody else renames one
    }

    // ---- what leaves ----

    List<ProtocolBytes> Tell(Session session, ProtocolBytes message)
    {
        if (Has(Habit.TellsStateToo))
            TellState(session, message.GetString(0));
        var told = Retell(session, message);
        if (Has(Habit.OwnTroopsLater))
            told = [.. told.SelectMany(one => WithoutOwnTroops(session, one))];
        return Has(Habit.TellsInPieces) ? [.. told.SelectMany(InPieces)] : told;
    }

    List<ProtocolBytes> Retell(Session session, ProtocolBytes message)
    {
        string name = message.GetString(0);
        if (NobodyAsked.Contains(name))
            return [message];
        if (silenced.Contains(name) || IsLeftOut(name))
            return [];
        if (Has(Habit.HangsUp) && (name == "SCGetAccountInfo" || LetsNobodyIn(message)))
            session.Close();
        if (Has(Habit.Repeats) && Snapshots.Contains(name))
            return [message, message];
        if (Has(Habit.NewThings) && newThings.TryGetValue(name, out int[]? entry))
            return [Longer(message, entry)];
        if (Has(Habit.OldLettersAnew) && name == "SCLogic_OldPrivateLetter")
            return [.. OneByOne(message)];
        if (Has(Habit.IsOverdue) && name == "SCLogic_UpdateBuild" && server.Game.Request is null)
            return [Overdue(message)];
        if (Has(Habit.IsSlower) && name == "SCLogic_BuildIsOkBack")
            return [Early(message)];
        if (isEarly && name == "SCLogic_UpdateBuild")
            return [];
        if (Has(Habit.HasNoLimits) && limits.TryGetValue(name, out var readTo))
            return [WithoutLimits(message, readTo)];
        return [message];
    }

    /// <summary>Ours tells the reason first, and then often answers as well.</summary>
    bool IsLeftOut(string name)
    {
        if (isRepeating || server.Game.Request is null)
            return false;
        bool isFirst = isFresh;
        isFresh = false;
        if (name == "SCLogic_ErrorTip")
            isRefused |= isFirst;
        else if (Has(Habit.RefusesByTip) && isRefused && name == reply)
            return true;
        return Has(Habit.Forgets) && !isEntering && name.EndsWith("Back") && name != NeverForgotten && ++replies % RepliesToOneForgotten == 0;
    }

    static void Begin(ProtocolBytes message)
    {
        message.ResetOffset();
        message.GetString();
    }

    static ProtocolBytes Longer(ProtocolBytes list, int[] entry)
    {
        Begin(list);
        list.GetULong();
        byte[] whole = [.. list.Encode()!, .. entry.SelectMany(BitConverter.GetBytes)];
        BitConverter.TryWriteBytes(whole.AsSpan(list.BytesRead), list.GetInt() + 1);
        return (ProtocolBytes)list.Decode(whole, 0, whole.Length);
    }

    static bool LetsNobodyIn(ProtocolBytes message)
    {
        string name = message.GetString(0);
        if (name is not ("SCRoleLogin" or "SCLogic_CreatePlayer"))
            return false;
        Begin(message);
        if (name == "SCLogic_CreatePlayer")
            _ = (message.GetULong(), message.GetString(), message.GetShort());
        return message.GetInt() != 0;
    }

    static IEnumerable<ProtocolBytes> OneByOne(ProtocolBytes letters)
    {
        Begin(letters);
        ulong reader = letters.GetULong();
        for (int left = letters.GetInt(); left > 0; left--)
        {
            var letter = new ProtocolBytes("SCLogic_NewPrivateLetter");
            letter.AddULong(reader);
            letter.AddULong(letters.GetULong());
            letter.AddULong(letters.GetULong());
            letter.AddInts(letters.GetInt(), letters.GetInt());
            for (int text = 0; text < 4; text++)
                letter.AddString(letters.GetString());
            letter.AddInts(letters.GetInt(), letters.GetInt());
            yield return letter;
        }
    }

    /// <summary>A building that has just risen is still at its old level, and late.</summary>
    static ProtocolBytes Overdue(ProtocolBytes state)
    {
        Begin(state);
        var (lord, id, level, left) = (state.GetULong(), state.GetInt(), state.GetInt(), state.GetLong());
        if (left > 0)
            return state;
        var late = new ProtocolBytes("SCLogic_UpdateBuild");
        late.AddULong(lord);
        late.AddInts(id, level - 1);
        late.AddLong(-1);
        late.AddInts(state.GetInt(), state.GetInt());
        return late;
    }

    ProtocolBytes Early(ProtocolBytes confirmation)
    {
        Begin(confirmation);
        var (lord, id) = (confirmation.GetULong(), confirmation.GetInt());
        if (!askedBefore.Add(id) && askedBefore.Remove(id))
            return confirmation;
        isEarly = true;
        var early = new ProtocolBytes("SCLogic_BuildIsOkBack");
        early.AddULong(lord);
        early.AddInt(id);
        early.AddLong(1);
        return early;
    }

    // ---- tables ----

    /// <summary>What a client of this program makes of the tables that a server with these habits has.</summary>
    public static Tables Read(string folder, Habit habits)
    {
        var tables = Tables.Read(name => new MemoryStream(Encoding.UTF8.GetBytes(Told(name, File.ReadAllText(Path.Combine(folder, name + ".xml")), habits))));
        tables.AddMissingWords(folder);
        return tables;
    }

    /// <summary>One of the files as such a server hands it out.</summary>
    public static string Told(string table, string text, Habit habits)
    {
        const int longest = 3;
        string[] rows = text.Split("</r>");
        if (habits.HasFlag(Habit.NamesAnyScreen) && Quests.Contains(table))
            rows = [.. rows.Select(LeadingAnywhere)];
        if (!habits.HasFlag(Habit.OtherTables))
            return string.Join("</r>", rows);
        if (table == "Language")
            rows = [.. rows.Where(row => row.Split("<c>") is not [_, _, var key, ..] || key.Length <= longest + "</c>".Length)];
        return string.Join("<c>7</c></r>", rows);
    }

    static readonly string[] Quests = ["MainQuests", "SideQuests", "DailyQuests"];
    static readonly string[] Screens =
        [.. typeof(PanelBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PanelBase)) && !type.IsAbstract).Select(type => type.Name), "NoSuchPanel"];

    static string LeadingAnywhere(string row, int at) => Regex.Replace(row, @"<c>\w+Panel(_\w+)?</c>", $"<c>{Screens[at % Screens.Length]}{(at % 3 == 0 ? "_1" : "")}</c>");
}
