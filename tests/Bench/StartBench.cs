/*
 * Measures the game's start from outside: Run prepares a data folder with one rich lord, then
 * starts this program again several times as a child that opens the window. In the child, Visitor
 * walks from the title into the city as a player would and prints marked lines with its times.
 * Start gathers those lines from the child's output, and Run reports the least of each figure. The
 * very first start is kept apart and reported last.
 */
using System.Diagnostics;
using System.Globalization;
using Marrowgate.Client;
using Marrowgate.Desktop;
using Marrowgate.Engine;
using Marrowgate.Server;

namespace Marrowgate.Bench;

/// <summary>The real window in a process of its own: from its start to the title, and from the tap on a rich lord to the finished city.</summary>
static class StartBench
{
    public const string Child = "first-frame";
    const string Account = "yunzhou", Password = "at-the-gate", Mark = "seconds\t";
    const int Tries = 5;

    public static void Run()
    {
        var data = Directory.CreateTempSubdirectory("marrowgate-bench");
        AddLord(data.FullName);
        // Only the first figure of this start is kept, the one for the title's first frame. Null
        // means that the child printed no marked line.
        var veryFirst = Start(data.FullName).FirstOrDefault();
        // ToList runs all five starts now, while the folder still exists.
        var figures = Enumerable.Range(0, Tries).SelectMany(_ => Start(data.FullName)).ToList();
        data.Delete(true);
        // A line splits at its tabs into the mark, the name and the number: words[1] groups the
        // tries, words[2] is the time.
        foreach (var figure in figures.GroupBy(words => words[1], words => double.Parse(words[2], CultureInfo.InvariantCulture)))
            Report.Line(figure.Key, figure.Min(), "s");
        if (veryFirst is null)
            throw new InvalidOperationException("the window could not be opened");
        Report.Line($"{veryFirst[1]}, the very first time", double.Parse(veryFirst[2], CultureInfo.InvariantCulture), "s");
    }

    static void AddLord(string data)
    {
        // Disposed on return, so this server is gone before a child starts on the same folder.
        using var server = LocalServer.Inside(Folders.Program, data, Log.Warning);
        server.Game.Do(game =>
        {
            var lord = game.Roles.Add(game.Accounts.Add(Account, Password).Id, "Ada", 1);
            lord.TutorialChapter = Tutorial.Over;
            RichPlayer.Fill(game, lord);
        });
    }

    static IEnumerable<string[]> Start(string data)
    {
        var start = OwnProcess.For(Child);
        start.RedirectStandardOutput = true;
        start.Environment["MARROWGATE_DATA"] = data;
        using var child = Process.Start(start)!;
        // ReadToEnd returns when the child's output closes, so the starts follow one another.
        // Lines without the mark, such as other output, are dropped.
        return child.StandardOutput.ReadToEnd().Split('\n').Where(line => line.StartsWith(Mark)).Select(line => line.Split('\t'));
    }

    public static int RunChild() => Launcher.PlayHere(() => Stage.Current.Root.Add<Visitor>());

    sealed class Visitor : Component
    {
        const string Lord = "SelectServerPage/HaveRolePage/AllRoleInfo/Mask/Content/RolePref(Clone)";
        const float Patience = 60;

        static Node Title => LoginPanel.instance!.skin;

        protected override void Created() => Run(Visit());

        protected override void Step()
        {
            // Without this limit a step that never comes would keep the window open, and the
            // parent would wait for its output forever.
            if (Clock.Now < Patience)
                return;
            Log.Error("The way into the city has stalled");
            Stage.Current.Host.Quit();
        }

        static IEnumerator<Wait> Visit()
        {
            yield return Wait.EndOfFrame;
            var started = Process.GetCurrentProcess().StartTime;
            Tell("start to the title's first frame", started);
            // The title may show the login button or go straight to the choice of servers, so each
            // step below accepts either and does only what is still needed.
            while (!Sees("MainPage/LoginBtn") && !Sees("SelectServerPage"))
                yield return Wait.Frame;
            Tell("start until the title takes a tap", started);

            if (Sees("MainPage/LoginBtn"))
                Tap("MainPage/LoginBtn");
            while (!Sees("AccountLoginPage") && !Sees("SelectServerPage"))
                yield return Wait.Frame;
            if (Sees("AccountLoginPage"))
                LogIn();
            while (Title.Find(Lord) is null)
                yield return Wait.Frame;
            // Lies before the tap is noted, so this pause is not part of the figure.
            yield return Wait.Seconds(0.5f);

            var tapped = DateTime.Now;
            Tap(Lord);
            // The city counts as finished when its panel exists, the loading screen has gone and
            // no pages are busy; the wait after it lets that frame end.
            while (MainPanel.instance is null || LoadPanel.instance is not null || Pages.Busy)
                yield return Wait.Frame;
            yield return Wait.EndOfFrame;
            Tell("login to the finished city", tapped);
            Stage.Current.Host.Quit();
        }

        static void LogIn()
        {
            Title.Need<Input>("AccountLoginPage/InputAccount").Content = Account;
            Title.Need<Input>("AccountLoginPage/InputPassword").Content = Password;
            Tap("AccountLoginPage/LoginBtn");
        }

        static bool Sees(string path) => Title.Find(path) is { Visible: true };

        static void Tap(string path) => Title.Need<Button>(path).OnClick(Stage.Current.Mouse);

        /// <summary>
        /// Run splits at these tabs and parses with the same culture, so both must change together.
        /// </summary>
        static void Tell(string name, DateTime since) =>
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Mark}{name}\t{(DateTime.Now - since).TotalSeconds}"));
    }
}
