/*
 * Runs a crash test over several lives of one save folder. Found builds the world in this process,
 * then each life starts a ServerProcess on the folder, reads the save as before, and lets PlayOn
 * send deeds until a countdown in Do has the process killed from another thread. Compare then
 * holds the save left on disk against before plus what the server acknowledged in that life. The
 * tallies acknowledged, said and kills are cleared after each comparison, while now, lines and
 * luck run on from life to life.
 */
using Xunit.Abstractions;

namespace Marrowgate.Server.Tests;

/// <summary>
/// Two lords play through union, chat, transport, room and siege until their server is killed, and come back to the next.
/// MARROWGATE_KILLS=100 makes it the long one.
/// </summary>
public sealed class KillTests(ITestOutputHelper notes) : IDisposable
{
    /// <summary>
    /// StepsOfRound is the number of calls to Do in one round of PlayOn: 4 for Talk, 2 donations, 2
    /// transports, 8 in Explore and 15 in Besiege. Whoever adds or removes a deed has to count
    /// again, as the span in which a server dies is drawn from it.
    /// </summary>
    const int Wood = 2, Stone = 3, Load = 1000, StepsOfRound = 31;

    sealed record Save(World World, List<Player> Lords)
    {
        public Union Union => World.Unions.Single(union => union.Member(Lords[0].Id) != null);
        /// <summary>
        /// Null when the union attacks nowhere, which is how CompareSiege learns that the siege has
        /// ended.
        /// </summary>
        public Siege? Siege => World.Sieges.Find(siege => siege.Attacker == Union.Id);
    }

    readonly string folder = Directory.CreateTempSubdirectory("marrowgate").FullName;
    /// <summary>
    /// The fixed seed repeats the same draws on each run, but where exactly a kill strikes still
    /// depends on the timing of the two processes.
    /// </summary>
    readonly Random luck = new(1);
    readonly SortedDictionary<string, int> inAll = [];
    /// <summary>In this life of the server: how often it has acknowledged each deed of a lord, and the deed that it died over.</summary>
    readonly Dictionary<(int Lord, string Deed), int> acknowledged = [];
    (int Lord, string Deed)? open;
    /// <summary>
    /// Holds only texts whose sending was acknowledged, so CompareWords may demand each of them.
    /// </summary>
    readonly List<(int Lord, string Deed, string Text)> said = [];
    /// <summary>
    /// By the lord's id, not by his place in Lords as in acknowledged: the highest count of felled
    /// that a score message has shown.
    /// </summary>
    readonly Dictionary<ulong, long> kills = [];
    DateTime now = ServerClock.Stopped().Now;
    ServerProcess process = null!;
    List<TestClient> clients = [];
    Save before = null!;
    /// <summary>
    /// A life gets 1 to 61 steps, so a server dies in its first or second round. The counter lines
    /// is not reset between lives, which keeps each text unique in a save that grows with each
    /// life.
    /// </summary>
    int stepsToLive, lines, place;
    System.Threading.Tasks.Task killing = null!;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public async System.Threading.Tasks.Task Everything_acknowledged_is_there_and_nothing_twice()
    {
        Found();
        var lives = int.Parse(Environment.GetEnvironmentVariable("MARROWGATE_KILLS") ?? "2");
        for (var life = 0; life < lives; life++)
        {
            // The third life of every three begins a day later, the others a minute later; the
            // default of two lives has no such jump.
            now += life % 3 == 2 ? TimeSpan.FromDays(1) : TimeSpan.FromMinutes(1);
            using (process = new ServerProcess(folder, now))
            {
                (stepsToLive, open) = (luck.Next(1, 2 * StepsOfRound), null);
                // Read with the server up and before the first deed, so that the comparison covers
                // this life's deeds alone.
                before = Stored();
                clients = [.. before.Lords.Select(Enter)];
                // PlayOn has no other way out than an exception. A failed assertion in it is not
                // an IOException and so still fails the test.
                Assert.Throws<IOException>(PlayOn);
                Assert.True(stepsToLive <= 0, "the server has ended by itself");
                // The client can notice the broken connection before the kill has completed.
                // Waiting here also brings up an exception from the killing thread.
                await killing;
                clients.ForEach(client => client.Dispose());
            }
            Compare(Stored());
            acknowledged.Clear();
            said.Clear();
            kills.Clear();
        }
        notes.WriteLine(string.Join(", ", inAll.Select(deed => $"{deed.Key} {deed.Value}")));
    }

    void Found()
    {
        using var server = RealWorld.Serve(folder, Assert.Fail, now);
        server.Game.Do(game =>
        {
            // ToList matters: the query adds accounts and roles, and would add them again each
            // time it is enumerated.
            var lords = new[] { "Ada", "Bo" }.Select(name => game.Roles.Add(game.Accounts.Add(name, "").Id, name, 1)).ToList();
            var union = game.Unions.Found(lords[0], "The Two");
            union.NeedsApplication = true;
            game.Unions.Admit(union, lords[1]);
            lords.ForEach(lord => RichPlayer.Fill(game, lord));
            lords.ForEach(lord => Props.Change(lord, RoomRules.Ticket, 1000));
        });
    }

    /// <summary>In the server's own process, as it starts: there is a siege to fight, and soldiers for it.</summary>
    internal static void Prepare(Game game)
    {
        // Runs at each start, so the lords' 500,000 is set anew for each life and its few loads of
        // 1000 cannot use it up.
        game.SettleWorld();
        var union = game.Unions.All.Single(union => union.Name == "The Two");
        union.Stores.Clear();
        foreach (var lord in game.Unions.Reach(union))
        {
            (lord.Wood, lord.Stone, lord.Stamina) = (500_000, 500_000, 100);
            lord.Heroes.FindAll(hero => hero.TroopsNum == 1).ForEach(hero => hero.SoldierCount = 1000);
        }
        // A siege from an earlier life goes on with its merits; a new one begins only when the
        // union attacks nowhere.
        if (game.Sieges.Of(union.Id).Any(siege => siege.Attacker == union.Id))
            return;
        var town = game.Realm.Places.First(place => place.faceType == LandFaceType.City && game.Sieges.At(place.LandFaceId) is null);
        game.Realm.SetHolder(town.LandFaceId, Realm.Nobody);
        game.Sieges.Begin(town.LandFaceId, union.Id, game.Unions.All.First(other => other != union).Id, game.Clock.Now + Sieges.Duration);
    }

    /// <summary>From a copy: the next server is to find the files as the kill has left them.</summary>
    Save Stored()
    {
        var copy = Directory.CreateDirectory(Path.Combine(folder, "copy")).FullName;
        // The pattern also takes files that lie beside the database under its name, such as a
        // journal, which may hold changes that the main file lacks.
        foreach (var file in Directory.GetFiles(folder, Store.FileName + "*"))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        List<Row> rows;
        // The store has to be closed before its folder is deleted, and the folder has to go
        // because File.Copy refuses to overwrite on the next call.
        using (var store = new Store(copy))
            rows = store.ReadAll();
        Directory.Delete(copy, true);
        IEnumerable<T> All<T>(string kind) => rows.Where(row => row.Kind == kind).Select(row => SaveFormat.Read<T>(row, SaveFormat.Upgrades));
        // Sorting by id gives a lord the same index in before, after, clients and acknowledged.
        return new(All<World>(World.Kind).Single(), [.. All<Player>(Player.Kind).Where(lord => !lord.IsInvented).OrderBy(lord => lord.Id)]);
    }

    TestClient Enter(Player lord, int at)
    {
        var client = new TestClient(process.Port, new Setup().GameHandshakeKey);
        client.Send("CSRoleLogin", (short)1, lord.AccountId, lord.Id, "", process.Tickets[at], "");
        // Waiting for the panel completes the login before the first deed. Logging in does not use
        // up a step.
        client.Hear("SCLogic_OpenMainPanel");
        return client;
    }

    // ---- what they do ----

    void PlayOn()
    {
        place = before.Siege!.Place;
        while (true)
        {
            Both(Talk);
            Both(lord => Do(lord, "donation", "CSLogic_DonateRes", Stone, 1));
            // With two lords, 1 - lord is the other one: 0 sends to 1 and 1 to 0.
            Both(lord => Do(lord, "transport", "CSLogic_StartTransport", before.Lords[1 - lord].Id, 1, 1, Wood, Load));
            Explore();
            Besiege();
        }
    }

    static void Both(Action<int> deed)
    {
        deed(0);
        deed(1);
    }

    void Talk(int lord)
    {
        var text = $"line {++lines}";
        if (Do(lord, "chat", "CSLogic_PublicChat", (int)Channel.Union, text))
            said.Add((lord, "chat", text));
        if (Do(lord, "letter", "CSLogic_SendMail", before.Lords[1 - lord].Id, text))
            said.Add((lord, "letter", text));
    }

    void Explore()
    {
        Do(0, "room", "CSLogic_CreateFBTeam", RoomRules.FirstRuin, 1, "", "");
        Do(1, "room", "CSLogic_SpeedJoinFBTeam", RoomRules.FirstRuin, 1);
        Both(lord => Do(lord, "ready", "CSLogic_FBIsReady", 1, 1));
        // The only deed that must succeed. It depends on the steps above it: the team exists, the
        // second lord has joined, and both are ready.
        Assert.True(Do(0, "start", "CSLogic_FBTeamStartFight"));
        Pass(5);
        Both(lord => Do(lord, "ruin left", "CSLogic_FightingLeaveTeam"));
    }

    void Besiege()
    {
        Both(lord => Do(lord, "siege", "CSLogic_JoinCityFight", place, 1, 1));
        Both(lord => Do(lord, "look", "CSLogic_GetAllCityFightInfo", place));
        Both(lord => Do(lord, "march", "CSLogic_CFRequestTroopsMove", 1, place, 0, 0));
        for (var step = 0; step < 7; step++)
            Pass(30);
        Both(lord => Do(lord, "siege left", "CSLogic_QuitCityFight", place));
    }

    void Pass(int seconds)
    {
        // The test's clock moves along with the server's, so the next life does not start earlier
        // than this one ended. The request afterwards collects what the skipped time has brought.
        now += TimeSpan.FromSeconds(seconds);
        process.Skip(seconds);
        Do(0, "wait", "CSLogic_GetTradingPostInfo");
    }

    /// <summary>Whether it was done. Throws when the server has died over it.</summary>
    bool Do(int lord, string deed, string request, params object[] fields)
    {
        // True just once in a life. The kill runs beside the conversation, so further deeds may
        // still succeed and take the counter below zero.
        if (--stepsToLive == 0)
        {
            // Drawn and captured here, so the killing thread touches neither luck nor the field
            // process, which the next life replaces.
            var (doomed, after) = (process, luck.Next(8));
            killing = System.Threading.Tasks.Task.Factory.StartNew(() =>
            {
                Thread.Sleep(after);
                doomed.Kill();
            }, TaskCreationOptions.LongRunning);
        }
        // Set before sending, because the server may store a deed and die before it answers.
        open = (lord, deed);
        clients[lord].Send(request, [0ul, .. fields]);
        // This second request marks the end: what is heard up to its answer belongs to the deed,
        // and without that answer the server has died.
        clients[lord].Send("CSLogic_GetNPN", 0ul);
        var heard = clients[lord].HearWhileAlive("SCLogic_GetNPNBack");
        // Scores count even if the server died right after, since it had already told them.
        heard.FindAll(message => message.GetName() == "SCPart_CFSumInfo").ForEach(NoteScore);
        if (heard.LastOrDefault()?.GetName() != "SCLogic_GetNPNBack")
        {
            Count($"killed over {deed}");
            throw new IOException("the server is dead");
        }
        open = null;
        if (heard.Exists(message => message.GetName() == "SCLogic_ErrorTip"))
            return false;
        acknowledged[(lord, deed)] = acknowledged.GetValueOrDefault((lord, deed)) + 1;
        Count(deed);
        return true;
    }

    void Count(string what) => inAll[what] = inAll.GetValueOrDefault(what) + 1;

    /// <summary>
    /// Reads the fields in the order of the message. The maximum is kept, so an earlier, lower
    /// score heard late does no harm.
    /// </summary>
    void NoteScore(ProtocolBytes message)
    {
        message.GetString();
        message.SkipHearers();
        var (lord, _, _, _, felled, _) = SiegeScore.Read(message);
        kills[lord] = Math.Max(kills.GetValueOrDefault(lord), felled);
        if (felled > 0)
            Count("score");
    }

    // ---- what must hold ----

    void Compare(Save after)
    {
        long donated = 0;
        foreach (var (lord, (old, stored)) in before.Lords.Zip(after.Lords).Index())
        {
            // A deed may be stored once more than acknowledged only if the server died over it.
            // With 2 donations acknowledged, 3 may be stored when it was killed over that lord's
            // donation, but only 2 when it was killed over his letter.
            void Happened(string deed, long times)
            {
                var least = acknowledged.GetValueOrDefault((lord, deed));
                Assert.True(times == least || (times == least + 1 && open == (lord, deed)), $"{deed}: {least} acknowledged, {times} stored, killed over {open}");
            }

            // The number of donations is worked out from the credit gained and then checked
            // against the stone paid, so neither can be stored without the other.
            var donations = (stored.UnionCredit - old.UnionCredit) / UnionRules.LeastGain;
            Happened("donation", donations);
            Assert.Equal(donations * UnionRules.DonationOf(Stone), old.Stone - stored.Stone);
            donated += old.Stone - stored.Stone;

            var wagons = (old.Wood - stored.Wood) / Load;
            Happened("transport", wagons);
            // No wagon is lost or doubled: those under way before plus those sent are either still
            // under way or have arrived as a letter to the other lord. One under way and one sent
            // may thus end as two letters, or as one letter and one wagon.
            Assert.Equal(wagons + OnTheWay(old), OnTheWay(stored) + NewMails(after, 1 - lord, "{盟友送来的资源}"));

            // A ruin that the server's end has broken off costs nothing.
            Assert.Equal(0, old.TicketsInRuin);
            // Tickets in a ruin that was still running are not yet spent. If 3 are gone and 1 of
            // them is in a ruin, 2 ruins must have been left.
            Happened("ruin left", old.CountOf(RoomRules.Ticket) - stored.CountOf(RoomRules.Ticket) - stored.TicketsInRuin);

            CompareSiege(after, lord);
        }
        Assert.Equal(donated, after.Union.Stored(Stone) - before.Union.Stored(Stone));
        CompareWords(after);
    }

    static int OnTheWay(Player lord) => lord.Transport is { Returns: false } ? 1 : 0;

    int NewMails(Save after, int lord, string theme) => after.Lords[lord].Mails.Count(mail => mail.Id > before.Lords[lord].LastMail && mail.Theme.EndsWith(theme));

    /// <summary>While it lasts it keeps the merits; its end sends one letter to each who took part.</summary>
    void CompareSiege(Save after, int lord)
    {
        var id = after.Lords[lord].Id;
        // Merits in before count too, as a lord may have joined the siege in an earlier life.
        var tookPart = acknowledged.ContainsKey((lord, "siege")) || before.Siege!.Merits.Exists(merit => merit.Lord == id);
        var letters = NewMails(after, lord, "{争夺战}");
        if (after.Siege is not { } siege)
        {
            // A lord without an acknowledged part may still get the letter, because the server can
            // die after storing his joining but before answering it.
            Assert.InRange(letters, tookPart ? 1 : 0, 1);
            Count("siege ended");
            return;
        }
        Assert.Equal(0, letters);
        // The stored kills may exceed the last score heard, but may not fall below it.
        if (tookPart)
            Assert.InRange(siege.Merits.Single(merit => merit.Lord == id).Kills, kills.GetValueOrDefault(id), long.MaxValue);
    }

    /// <summary>
    /// Chat is kept once in the world, a letter once with each of the two lords. Texts that were
    /// not acknowledged are not looked for.
    /// </summary>
    void CompareWords(Save after)
    {
        foreach (var (lord, deed, text) in said)
        {
            var id = after.Lords[lord].Id;
            if (deed == "chat")
                Assert.Single(after.World.Said, line => line.Speaker == id && line.Text == text);
            else
                Assert.All(after.Lords, owner => Assert.Single(owner.Letters, letter => letter.From == id && letter.Text == text));
        }
    }
}
