/*
 * Attacks a server with a real world from inside, as a lord called Mallory whose requests name the
 * victim as their sender. RequestsWithFields finds the requests worth trying, Arrive brings her
 * into a scene and gathers the numbers that Row draws from, and Send delivers a request and
 * collects its answers. State is compared as JSON before and after, and Find notes each kind of
 * fault once instead of stopping. Play runs an attack in one turn, lets a day pass and then fails
 * if anything was found. The order matters: the search for requests puts scouts in Mallory's
 * place, so Arrive comes after it.
 */
using System.Net.Sockets;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Marrowgate.Server.Tests;

/// <summary>
/// Mallory sends every request that the server knows, so a new one needs no line here. A request is a row of numbers, most of
/// them taken from her own save so that they get past the first checks. MARROWGATE_HOSTILE=5000 tries so many rows for each request.
/// </summary>
public sealed partial class HostileTests : IDisposable
{
    public enum Scene { City, Siege, Ruin, Stage }

    /// <summary>
    /// Places in a row run from 0 to 15, so as a default in the lookups below this number means
    /// that no place is exempt.
    /// </summary>
    const int LongestRow = 16;
    static readonly int Rows = int.Parse(Environment.GetEnvironmentVariable("MARROWGATE_HOSTILE") ?? "24");
    /// <summary>
    /// -1 is listed twice and so drawn twice as often. The numbers around 1 &lt;&lt; 30 look
    /// harmless until they are multiplied: twice 1 &lt;&lt; 30 wraps to int.MinValue, and four
    /// times to 0.
    /// </summary>
    static readonly int[] Hostile = [-1, -1, -999, int.MinValue, int.MinValue + 1, int.MaxValue, int.MaxValue - 1, 1 << 30, (1 << 30) + 1];

    /// <summary>From this place on a row may hold anything: the letters of a text, or a contact where a channel is meant.</summary>
    static readonly Dictionary<string, int> FreeFrom = new() { ["CSLogic_PublicChat"] = 2, ["CSLogic_ShareBattleLog"] = 3 };

    /// <summary>From this place on it holds a cell, and -1 lies on the map.</summary>
    static readonly Dictionary<string, int> CellFrom = new()
    {
        ["CSLogic_RequestTroopsMove"] = 1, ["CSLogic_CFRequestTroopsMove"] = 2, ["CSLogic_TFTroopsMoveTo"] = 2, ["CSLogic_PFMoveTo"] = 2,
    };

    /// <summary>What a lord may do to a stranger.</summary>
    static readonly string[] ToOthers = ["CSLogic_SendMail", "CSLogic_AddActive", "CSLogic_ShareTroops", "CSLogic_ShareBattleLog"];

    readonly string folder = Directory.CreateTempSubdirectory("marrowgate").FullName;
    /// <summary>
    /// Keyed by request and kind of fault, with the first example as its value.
    /// </summary>
    readonly SortedDictionary<string, string> found = [];
    readonly List<ProtocolBytes> answers = [];
    readonly HashSet<string> heardBefore = [];
    /// <summary>
    /// The fixed seed repeats the same draws, so that a fault can be found again.
    /// </summary>
    readonly Random luck = new(1);
    readonly LocalServer server;
    Player mallory = null!, victim = null!;
    /// <summary>
    /// Both are filled by Arrive. Row can't draw from them while they are empty.
    /// </summary>
    int[] known = [], near = [];
    string asked = "";

    public HostileTests()
    {
        // Whatever the server reports counts as a fault of the request just asked, except for
        // lines about damaged data.
        server = RealWorld.Serve(folder, line =>
        {
            if (!line.Contains(" is damaged: "))
                Find("fails", line);
        });
        Game.Do(game => victim = RealWorld.RichLord(game, "Victim"));
    }

    Game Game => server.Game;

    /// <summary>
    /// The server goes first, since its store lies in the folder that is deleted.
    /// </summary>
    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(folder, true);
    }

    [Theory]
    [InlineData(Scene.City), InlineData(Scene.Siege), InlineData(Scene.Ruin), InlineData(Scene.Stage)]
    public void A_negative_or_huge_number_is_refused_and_changes_nothing(Scene scene) => Play(() =>
    {
        var names = RequestsWithFields();
        Arrive(scene);
        var before = Everything();
        foreach (var name in names)
        {
            // The server is known to read at least one field at first, so the hostile number
            // starts at place 0. If it turns out to read 3, the next one falls on 0, 1 or 2. The
            // range never shrinks, because a refusal can cut the reading short.
            for (var (tries, fields) = (0, 1); tries < Rows; tries++)
            {
                var (row, place) = (Row(), luck.Next(fields));
                row[place] = Hostile[luck.Next(Hostile.Length)];
                // On such a place -1 is a proper cell, and the request might rightly be carried
                // out.
                if (row[place] == -1 && place >= CellFrom.GetValueOrDefault(name, LongestRow))
                    continue;
                var read = Send(name, row);
                fields = Math.Clamp(read, fields, LongestRow);
                // A hostile number that the server never got to proves nothing, so it has to lie
                // among those that were read.
                var isHostile = place < read && place < FreeFrom.GetValueOrDefault(name, LongestRow);
                if (isHostile && answers.Count == 0)
                    Find("gets no answer");
                // Comparing takes long. What is only refused is compared once, with the last row.
                if (tries < Rows - 1 && (IsOnlyRefused || (isHostile && !IsNewAnswer())))
                    continue;
                var after = Everything();
                if (isHostile && after != before)
                    Find($"at {place} changes", Difference(before, after));
                // A harmless row may rightly change something. Without this step the change would
                // be blamed on the next hostile one.
                before = after;
            }
        }
    });

    /// <summary>
    /// The plot's far edge must not wrap round: 2147483646 + 3 becomes -2147483647, which would
    /// pass a check against the upper end of the map.
    /// </summary>
    [Theory]
    [InlineData(5, int.MaxValue - 1), InlineData(int.MinValue, 5)]
    public void No_building_stands_where_the_numbers_run_over(int x, int y) => Assert.False(Plot.At(new(x, y), 3, 3).OnGround);

    [Fact]
    public void A_request_that_is_cut_short_is_refused_and_changes_nothing() => Play(() =>
    {
        var names = RequestsWithFields();
        Arrive(Scene.City);
        foreach (var name in names)
        {
            var before = Everything();
            for (var tries = 0; tries < Rows / 4; tries++)
            {
                // It grows by a field for as long as the server misses one.
                var row = Row();
                for (var fields = 0; fields < LongestRow; fields++)
                {
                    var request = Request(name, row[..fields]);
                    Send(request);
                    if (request.WasReadPastEnd && !IsOnlyRefused)
                        Find("is not just refused", string.Join(", ", answers.Select(answer => answer.GetName())));
                    if (!request.WasReadPastEnd)
                        break;
                    // Only the first try compares. It goes on until a request is complete, and
                    // that one may rightly change something, after which before is out of date for
                    // the remaining tries.
                    if (tries == 0 && Everything() is var after && after != before)
                        Find("changes", Difference(before, after));
                }
            }
        }
    });

    [Theory]
    [InlineData(Scene.City), InlineData(Scene.Siege)]
    public void The_numbers_of_another_lord_do_nothing_to_him(Scene scene) => Play(() =>
    {
        // What is due to the victim is settled first, so that it doesn't show up later as a change
        // made by Mallory.
        Game.Settle(victim);
        var union = Game.Unions.Of(victim)!;
        foreach (var name in RequestsWithFields().Except(ToOthers))
        {
            // True at first, because the search for requests has left a scout in her place. While
            // she keeps her name, one arrival serves all requests.
            if (mallory.Name != "Mallory")
                Arrive(scene);
            var before = Json(new object[] { victim, union });
            for (var tries = 0; tries < Rows; tries++)
            {
                // The number of a lord is a ulong and fills two places, the lower half and then 0
                // for the upper. The number of a union fills one. One draw in four leaves the row
                // as it was.
                var (row, place) = (Row(), luck.Next(3));
                (row[place], row[place + 1]) = luck.Next(4) switch
                {
                    0 => (union.Id, row[place + 1]),
                    1 => ((int)union.Members[^1].Lord, 0),
                    2 => ((int)victim.Id, 0),
                    _ => (row[place], row[place + 1]),
                };
                Send(name, row);
            }
            if (Json(new object[] { victim, union }) is var after && after != before)
                Find("changes", Difference(before, after));
        }
    });

    [Fact]
    public void Nonsense_at_the_login_harms_no_account() => Play(() =>
    {
        var before = Json(new object[] { victim, Game.Accounts.Find(victim.AccountId)! });
        foreach (var name in Game.RequestsAtLogin.Names)
        {
            // Each request is tried with 0 to 15 numbers, about a third of them hostile and the
            // others 0, and each on a fresh connection so that none builds on the one before.
            for (var fields = 0; fields < LongestRow; fields++)
            {
                var request = new ProtocolBytes(asked = name);
                request.AddInts([.. Enumerable.Range(0, fields).Select(_ => luck.Next(3) == 0 ? Hostile[luck.Next(Hostile.Length)] : 0)]);
                Game.ReceiveLogin(Connection(), request);
            }
        }
        Assert.Equal(before, Json(new object[] { victim, Game.Accounts.Find(victim.AccountId)! }));
    });

    // ---- Mallory ----

    /// <summary>All in one turn, so that nothing waits for the store.</summary>
    void Play(Action attack)
    {
        Game.Do(_ => attack());
        asked = "the day after";
        // A bad number may be stored quietly and do its harm only when time passes. Faults from
        // that day are noted under this name instead of the last request.
        Game.Skip(TimeSpan.FromDays(1));
        AssertNothingFound();
    }

    void AssertNothingFound() => Assert.True(found.Count == 0, string.Join("\n", found.Select(fault => $"{fault.Key}: {fault.Value}")));

    /// <summary>
    /// The first word of asked and the kind of fault make the key. TryAdd keeps the first example,
    /// so a fault that shows in all 24 rows is reported once.
    /// </summary>
    void Find(string what, string details = "") => found.TryAdd($"{asked.Split(' ')[0]} {what}", $"{asked} {details}");

    Session Connection()
    {
        // The socket is never connected and the session is aborted at once. What the game tells it
        // is still caught through Told.
        var session = new Session(new(SocketType.Stream, ProtocolType.Tcp), Game.Outbox);
        session.Abort();
        session.Told += answers.Add;
        return session;
    }

    void Become(string name)
    {
        // Does nothing the first time, when there is no Mallory yet. Later it parts the lord she
        // was from her session before another takes over.
        mallory?.Session = null;
        mallory = RealWorld.RichLord(Game, name);
        (mallory.Session = Connection()).Player = mallory;
        // World and lord are settled now, or the first comparison would show production and events
        // that were due anyway.
        Game.SettleWorld();
        Game.Settle(mallory);
    }

    void Arrive(Scene scene)
    {
        Become("Mallory");
        var union = Game.Unions.Of(mallory)!;
        // Repeats are weights: 1 is drawn four times in twelve, 0 three times and 5 once. In a
        // siege its place is added three times and makes up a fifth of the list.
        near = [0, 0, 0, 1, 1, 1, 1, 2, 2, 3, 4, 5];
        if (scene == Scene.Siege)
        {
            var place = Game.Sieges.Of(union.Id).First().Place;
            Game.Sieges.At(place)!.Enter(mallory, union.Id, [1]);
            near = [.. near, place, place, place];
        }
        if (scene == Scene.Ruin)
        {
            var room = new Room(1, Game.Rooms.Ruins.Values.First(), "", "");
            room.Members.Add(new(mallory, Game.Clock.Now) { Troops = [1] });
            Game.Dungeons.Begin(room);
        }
        if (scene == Scene.Stage)
            Send("CSLogic_PFTryFight", [1, 1, 1]);
        // Makes sure that the scene has come about. Otherwise the tests would pass without a troop
        // in battle.
        Assert.Equal(scene == Scene.City, mallory.InBattle(1) is null);
        // Shops are stocked when they are first looked at.
        Send("CSLogic_GetStageInfo", []);
        Send("CSLogic_ExpeditionShopInfo", []);
        // Takes whole numbers of one to six digits that stand alone as a value in her save. The 12
        // in 12.5 and the 5 in -5 don't match. 0 to 59 are added for places in lists and the like.
        // It comes last so that the stocked shops are included.
        known = [.. Regex.Matches(Json(mallory), @"(?<=[:,\[""])\d{1,6}(?=[,}\]""])").Select(number => int.Parse(number.Value)).Concat(Enumerable.Range(0, 60)).Distinct()];
    }

    /// <summary>A request without fields is carried out when it is tried, so a lord tries them who can be spared.</summary>
    List<string> RequestsWithFields() => [.. Game.Requests.Names.Where(name =>
    {
        // A request that was carried out may have cost the scout her union, and without one she
        // might be turned away before a field is read. A new scout then takes over, named after
        // the number of players.
        if (mallory is null || Game.Unions.Of(mallory) is null)
            Become($"Scout{Game.Players.Count}");
        var request = Request(name, []);
        Send(request);
        // With no numbers after the sender, reading past the end shows that the request wants
        // fields.
        return request.WasReadPastEnd;
    })];

    /// <summary>
    /// A third of the numbers come from her save and the rest from near.
    /// </summary>
    int[] Row() => [.. Enumerable.Range(0, LongestRow).Select(_ => luck.Next(3) == 0 ? known[luck.Next(known.Length)] : near[luck.Next(near.Length)])];

    /// <summary>Each one claims to come from the victim.</summary>
    ProtocolBytes Request(string name, int[] row)
    {
        // Building a request also names it for Find, so it has to be built right before it is
        // sent.
        asked = $"{name} ({string.Join(", ", row.Take(8))})";
        var request = new ProtocolBytes(name);
        request.AddULong(victim.Id);
        request.AddInts(row);
        return request;
    }

    /// <summary>Returns how many numbers of the row the server has read.</summary>
    int Send(string name, int[] row)
    {
        var request = Request(name, row);
        Send(request);
        // Before the row come an int, the name and the sender. With a name of 20 letters that is 4
        // + 20 + 8 = 32 bytes, so 44 bytes read mean 3 numbers.
        return (request.BytesRead - sizeof(int) - name.Length - sizeof(ulong)) / sizeof(int);
    }

    /// <summary>She says yes to whatever she is asked.</summary>
    void Send(ProtocolBytes request)
    {
        // From here on answers holds what this one request brings, together with the answers to a
        // yes that follows it.
        answers.Clear();
        Game.Answer(mallory.Session!, request);
        if (answers.Find(answer => answer.GetName() == "SCLogic_BehaviorAffirm") is not { } question)
            return;
        // The fields are read in order, so these three have to be passed over to reach the number
        // that the yes must repeat.
        _ = (question.GetString(), question.GetULong(), question.GetString());
        Game.Answer(mallory.Session!, TestClient.Message("CSLogic_BehaviorAffirm", 0ul, question.GetInt()));
    }

    // ---- what must stay ----

    bool IsOnlyRefused => answers.Count > 0 && answers.TrueForAll(answer => answer.GetName() == "SCLogic_ErrorTip");

    /// <summary>An answer that has come before, byte for byte, tells of no change.</summary>
    bool IsNewAnswer() => heardBefore.Add(asked.Split(' ')[0] + string.Concat(answers.Select(answer => Convert.ToBase64String(answer.Encode()!))));

    static string Json(object state) => JsonSerializer.Serialize(state, SaveFormat.Json);

    string Everything() => Json(new Dictionary<string, object?>
    {
        ["Mallory"] = mallory, ["Victim"] = victim, ["World"] = Game.World, ["Room"] = Game.Rooms.Of(mallory)?.Id,
        ["Troop"] = mallory.InBattle(1) is { } troop ? $"{troop.Cell} {troop.IsMarching}" : null,
    });

    static string Difference(string before, string after) => string.Join("; ", Differences(JsonNode.Parse(before), JsonNode.Parse(after)).Take(3));

    /// <summary>
    /// Goes down as long as both sides have the same number of members, and otherwise reports the
    /// whole node. A list that grew from 2 to 3 entries is named by its path with the last 60
    /// letters of its new content, where an added entry stands. Both can't be null in the last
    /// case, since the first one has caught that.
    /// </summary>
    static IEnumerable<string> Differences(JsonNode? before, JsonNode? after) => (before, after) switch
    {
        _ when JsonNode.DeepEquals(before, after) => [],
        (JsonObject old, JsonObject now) when old.Count == now.Count => now.SelectMany(member => Differences(old[member.Key], member.Value)),
        (JsonArray old, JsonArray now) when old.Count == now.Count => old.Zip(now, Differences).SelectMany(lines => lines),
        _ => [$"{(after ?? before)!.GetPath()} = {string.Concat((after?.ToJsonString() ?? "null").TakeLast(60))}"],
    };
}
