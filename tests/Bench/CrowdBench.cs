/*
 * Runs a server in this process on a temporary folder and times single requests while crowds of
 * threads keep it busy. Run enters all lords and strangers first, then nests the crowds: 59 honest
 * lords click throughout the click measurements, while one flood after another comes and goes.
 * Logins are timed afterwards, alone and then amid guessers. A Line serves one thread at a time,
 * so a crowd must be disposed before its lines go to another.
 */
using Marrowgate.Desktop;
using Marrowgate.Server;
using Marrowgate.Shared;

namespace Marrowgate.Bench;

/// <summary>
/// What rude guests do to the others on a server for several players. A click while some flood takes at most three times as long as
/// one in the first line, and a login while a crowd guesses passwords at most 3 s.
/// </summary>
public static class CrowdBench
{
    /// <summary>Strangers have an address of their own; everybody else shares one, as friends behind a router do.</summary>
    const string Elsewhere = "127.0.0.2";
    const int Players = 60, Flooders = 8, LordsOfOne = 120, Guessers = 1500, Clicks = 150, Logins = 20;

    static readonly TimeSpan betweenClicks = TimeSpan.FromSeconds(1), betweenMeasures = TimeSpan.FromMilliseconds(100), start = TimeSpan.FromSeconds(2);

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("marrowgate-bench").FullName;
        var tables = Tables.ReadFolder(Path.Combine(Folders.Program, "Xml"));
        using (var server = new LocalServer(new Setup { Port = 0, GamePort = 0, WebPort = 0 }, tables, folder, Folders.Program, _ => { }))
        {
            var lords = Enumerable.Range(0, Players).Select(number => ServerBench.Enter(server, $"Lord {number}")).ToList();
            var strangers = Enumerable.Range(0, LordsOfOne).Select(number => ServerBench.Enter(server, $"Stranger {number}", Elsewhere)).ToList();
            // The first lord is kept out of the crowds, as his line does the measured clicks.
            var (lord, flooders) = (lords[0], strangers[..Flooders]);
            Line NewLine() => new(server.Setup.Port, server.Setup.LoginHandshakeKey);
            bool LogIn()
            {
                // A new connection for each login, so connecting and the handshake are part of the
                // time.
                using var line = NewLine();
                return ServerBench.LogIn(line, "Lord 1", ServerBench.RightPassword);
            }

            using (new Crowd(lords[1..Players], (player, number) =>
            {
                Click(player, number);
                Thread.Sleep(betweenClicks);
            }))
            {
                Measure("a click among honest players", Clicks, () => Click(lord, Environment.TickCount));
                using (new Crowd(flooders, (flooder, _) => flooder.Ask(CityInfo(), "SCLogic_CityCountDownInfo")))
                    Measure("a click while some ask without end", Clicks, () => Click(lord, Environment.TickCount));
                using (new Crowd(flooders, Click))
                    Measure("a click while some change something without end", Clicks, () => Click(lord, Environment.TickCount));
                // Takes in the eight flooders too, whose own crowd has been joined by now.
                using (new Crowd(strangers, Click))
                    Measure("a click while one stranger does so with 120 lords", Clicks, () => Click(lord, Environment.TickCount));
            }
            Measure("a login", Logins, () => LogIn());
            // All 1500 lines are connected before the first guess. The guesses go to Lord 0, the
            // measured logins to Lord 1, from the same address.
            using (new Crowd([.. Enumerable.Range(0, Guessers).Select(_ => NewLine())], (guesser, _) => ServerBench.LogIn(guesser, "Lord 0", "a guess")))
                Measure("a login while a crowd guesses", Logins, () => LogIn());
        }
        Directory.Delete(folder, true);
    }

    static void Click(Line lord, int number) => lord.Ask(ServerBench.OtherSkin(number), "SCLogic_ChangeCitySkin");

    static ProtocolBytes CityInfo()
    {
        var request = new ProtocolBytes("CSLogic_GetCityInfo");
        request.AddULong(0);
        return request;
    }

    static void Measure(string name, int count, Action work)
    {
        // Gives a crowd two seconds to get going; this pause and those between the measures aren't
        // timed.
        Thread.Sleep(start);
        var times = Enumerable.Range(0, count).Select(_ =>
        {
            Thread.Sleep(betweenMeasures);
            return Timing.Time(work).TotalMilliseconds;
        }).Order().ToList();
        // The times are sorted: of 150 the median is the one at index 75, and the last is the
        // longest.
        Report.Line($"{name}, median", times[count / 2], "ms");
        Report.Line($"{name}, longest", times[^1], "ms");
    }

    /// <summary>Each does the same again and again, on a thread of its own, until it is told to go.</summary>
    sealed class Crowd : IDisposable
    {
        /// <summary>
        /// With 1500 guessers, this keeps the stacks to 375 MB in all.
        /// </summary>
        const int Stack = 256 * 1024;
        readonly List<Thread> threads;
        /// <summary>
        /// Written by the disposing thread and read by the crowd's, hence volatile.
        /// </summary>
        volatile bool stopped;

        public Crowd(List<Line> lines, Action<Line, int> work)
        {
            threads = lines.ConvertAll(line => new Thread(() =>
            {
                for (var number = 0; !stopped; number++)
                    work(line, number);
            }, Stack));
            threads.ForEach(thread => thread.Start());
        }

        public void Dispose()
        {
            // Nobody is interrupted: each thread ends the work at hand, an honest player's pause
            // of a second included. After the joins no thread of this crowd uses a line, and the
            // lines stay open.
            stopped = true;
            threads.ForEach(thread => thread.Join());
        }
    }
}
