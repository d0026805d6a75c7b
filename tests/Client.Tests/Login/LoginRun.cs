using System.Text;
using Marrowgate.Engine;
using LocalServer = Marrowgate.Server.LocalServer;

namespace Marrowgate.Client.Tests;

/// <summary>The whole program without its window, as a newcomer starts it: real server, tables and skins, a pointer and keys.</summary>
public abstract class LoginRun : ClientRun
{
    /// <summary>Of client and server, notes too.</summary>
    readonly List<string> log = [];

    protected LoginRun()
    {
        Log.Written += Keep;
        Serve(AnyPorts);
        Ip_address.Setup = server.Setup;
        Settings.Set("LanguageNum", 1);
        GameScene.Load();
    }

    public override void Dispose()
    {
        Log.Written -= Keep;
        base.Dispose();
    }

    void Keep(Log.Level level, string line)
    {
        lock (log)
            log.Add(line);
    }

    public override string ProgramFolder => Assets;
    protected override void OpenBundles() => Resources.OpenBuiltIn(Assets);

    /// <summary>Also after a break, with what the one before has saved.</summary>
    protected void Serve(Setup setup)
    {
        server = new LocalServer(setup, Made, Path.Combine(folder, "login"), Assets, Log.Warning);
        server.Game.Tutorial.FirstChapter = Server.Tutorial.Over;
        server.Game.Note = line => Keep(default, line);
        _ = new Habits(server, Habits.OfTheRun);
    }

    /// <summary>The last code that the server "sent" to a phone.</summary>
    protected string Code
    {
        get { lock (log) return log.FindLast(line => line.StartsWith("the code"))?[^6..] ?? ""; }
    }

    /// <summary>In no log, and in no file of client or server.</summary>
    protected void AssertKeptNowhere(params string[] secrets)
    {
        server.Game.Save();
        var kept = Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(file => !file.EndsWith("in-use"))
            .Select(file => Encoding.UTF8.GetString(File.ReadAllBytes(file))).ToList();
        lock (log)
            kept.AddRange(log);
        Assert.DoesNotContain(secrets, secret => kept.Any(text => text.Contains(secret)));
    }

    // ---- what the player sees and does ----

    protected static Node Skin => LoginPanel.instance!.skin;
    protected static bool Sees(string path) => LoginPanel.instance?.skin.Find(path) is { Visible: true };
    protected static string Typed(string path) => Skin.Need<Input>(path).Content;
    protected static bool IsTold(string tip) => Stage.Find("Canvas/Tips")!.Children.Any(c => c.Name == "TipPref(Clone)" && c.Need<Text>("Text").Content.Contains(tip));

    /// <summary>Waits for it, then taps it.</summary>
    protected void Tap(string path)
    {
        Until(() => Sees(path));
        Tap(Skin.Need(path));
    }

    protected void Type(string path, string text)
    {
        Tap(path);
        stage.Press(Key.SelectAll);
        stage.Type(text);
        stage.Advance();
        if (path.Contains("Password"))      // others may be looking
            Assert.DoesNotContain(text, Skin.Need<Text>($"{path}/Text").Content);
    }

    protected void LogIn(string account, string password)
    {
        Tap("MainPage/LoginBtn");
        Type("AccountLoginPage/InputAccount", account);
        Type("AccountLoginPage/InputPassword", password);
        Tap("AccountLoginPage/LoginBtn");
    }

    protected const string FirstRole = "SelectServerPage/HaveRolePage/AllRoleInfo/Mask/Content/RolePref(Clone)";
    protected const string FirstServer = "SelectServerPage/SJ_1_Page/ServerList/Mask/Content/ServerInfo_S1_Pref(Clone)";

    protected const string LastPlayedRole = "SelectServerPage/HaveRolePage/LastRoleInfo/RolePref(Clone)";

    /// <summary>The server has also said whether the guide is wanted.</summary>
    protected void UntilInCity() => Until(() => MainPanel.instance is not null && LoadPanel.instance is null && NewGuidanceManager.instance is not { AwaitsChapter: true });

    /// <summary>From the city, by the profile's button, to the page that asks who logs in.</summary>
    protected void SwitchAccount()
    {
        PanelMgr.instance.OpenPanel<PersonalInfoPanel>();
        foreach (string button in new[] { "Rail/SettingBtn", "SettingPage/ChangeLoginBtn" })
            Tap(PersonalInfoPanel.instance!.skin.Need(button));
        Until(() => Sees("MainPage"));
    }

    protected void Create(string name)
    {
        Type("SelectCountryPage/UserName/InPutName", name);
        Tap("SelectCountryPage/JioinBtn");
    }
}
