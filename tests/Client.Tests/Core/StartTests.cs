/*
 * Plays whole starts of the program: from loading the scene, through the update of tables and
 * bundles, to the login server's first answer. The constructor lays out an older state in the
 * program's folder and a newer one in the served folder; a test changes either and calls Start,
 * then answers the question about the download if one is due. Before a further start,
 * ResetLoadGame takes down the running game, while the test's folder, with its downloads and
 * settings, stays as on a real device.
 */
using Marrowgate.Engine;

namespace Marrowgate.Client.Tests;

/// <summary>The whole road from the first object to the login server.</summary>
public sealed class StartTests : ClientRun
{
    /// <summary>
    /// The folder that ServeFiles hands to the server. What is put there afterwards is served too.
    /// </summary>
    string Served => Path.Combine(folder, "assets");
    string Program => folder;

    /// <summary>Small tables: a language table with one text, and all others empty.</summary>
    static void MakeTables(string assets, string version, string word)
    {
        Directory.CreateDirectory(Path.Combine(assets, "Xml"));
        // All tables are written empty first, and the language table is then written over its
        // empty one.
        foreach (var name in Tables.Names)
            File.WriteAllText(Path.Combine(assets, "Xml", name + ".xml"), "<root/>");
        // The same word fills all five cells, so it also becomes the key by which the tests find
        // it in LanguageDic.
        var cells = string.Concat(Enumerable.Repeat($"<c>{word}</c>", 5));
        File.WriteAllText(Path.Combine(assets, "Xml", "Language.xml"), $"<root><row><id>0</id>{cells}</row></root>");
        File.WriteAllText(Path.Combine(assets, "XmlVersion.txt"), version);
    }

    /// <summary>The manifest and one bundle with a skin.</summary>
    static void MakeBundles(string assets, string text)
    {
        var bundles = Path.Combine(assets, "bundles");
        // MakeBundle creates its archive and fails if the file is there already, so a second call
        // needs a clean folder.
        if (Directory.Exists(bundles))
            Directory.Delete(bundles, true);
        // The bundle keeps the paths as they are written, while the manifest lists them in lower
        // case.
        MakeBundle(Path.Combine(bundles, "panel", "more"), new() { ["Text/One"] = text, ["Text/Skin"] = $"<Node name=\"{text}\"/>" });
        using (var manifest = System.IO.Compression.ZipFile.Open(Path.Combine(bundles, AssetManifest.BundleName), System.IO.Compression.ZipArchiveMode.Create))
        using (var entry = manifest.CreateEntry(AssetManifest.EntryName).Open())
            new AssetManifest { Places = { ["text/one"] = "panel/more", ["text/skin"] = "panel/more" }, Dependencies = { ["panel/more"] = [] } }.Write(entry);
        // The text serves as the bundle's version as well, so "second" in place of "first" is a
        // change that the next start notices. The size of 1048576 bytes is what the question shows
        // as 1.00MB.
        File.WriteAllText(Path.Combine(bundles, "AB.txt"), $"panel/more|{text}\nAssetbundle|1\n");
        File.WriteAllText(Path.Combine(bundles, "Size.txt"), "panel/more|1048576\nAssetbundle|0\n");
    }

    bool loggedIn;

    /// <summary>Loads the scene; the login server's first answer is the end of the road.</summary>
    void Start()
    {
        // Without this, a second start would count as logged in because of the first.
        loggedIn = false;
        GameScene.Load();
        NetMgr.srvConn.msgDist.AddListener("SendMyVersionBack", _ => loggedIn = true);
    }

    public StartTests()
    {
        Skins.AddComponents(typeof(GameScene).Assembly);
        Skins.Prepare("Game");      // the program does so before it knows its setup
        Provokes("\"LogoAndIcon/", "\"Audio/Login\"", "\"title/");       // these tests have bundles of their own, without pictures
        Provokes("\"NewFieldBuild/", "The field's layout", "\"CityFight/Data/", "\"TeamFightPanel/MapData/");
        // The server comes before the client's setup, which is taken from it: AnyPorts asks for
        // port 0, and the client has to know the ports that are really in use.
        ServeFiles(AnyPorts);
        MakeTables(Program, "1", "old");
        MakeTables(Served, "2", "new");
        MakeBundles(Served, "first");
        Ip_address.Setup = server.Setup with { XmlHotUpdate = true };
    }

    [Fact]
    public void Tables_and_bundles_come_up_to_date_and_the_next_start_fetches_nothing()
    {
        Start();
        Until(() => Question != null);
        Assert.Contains(":1.00MB\n", Question);
        Answer(yes: true);
        Until(() => loggedIn);
        Assert.True(Data.Instance.LanguageDic.ContainsKey("new"));
        Assert.Equal("first", LoadRes.Load<string>("Text/One"));

        // An entry of the player who leaves. ResetLoadGame must clear it, or the next player would
        // find it.
        ChatManange.Instance.Chat_Private_Dic[1] = [new()];
        GameMgr.Instance.ResetLoadGame();
        Assert.Empty(ChatManange.Instance.Chat_Private_Dic);
        Start();
        Until(() => loggedIn);
        Assert.Null(Question);
        Assert.True(Data.Instance.LanguageDic.ContainsKey("new"));
    }

    /// <summary>Starts again, on a server that is new to this device.</summary>
    void GoToAnotherServer()
    {
        // The game is taken down before its server, so that the loss of the connection raises no
        // question. The served files stay as they are until a test replaces them.
        GameMgr.Instance.ResetLoadGame();
        server.Dispose();
        ServeFiles(AnyPorts);
        Ip_address.Setup = server.Setup with { XmlHotUpdate = true };
    }

    /// <summary>
    /// Sorted, since a dictionary promises no order.
    /// </summary>
    static string[] Words => [.. Data.Instance.LanguageDic.Keys.Order()];

    [Fact]
    public void Each_server_has_its_own_tables_above_the_words_of_the_program()
    {
        StartAndDownload();
        Assert.Equal(["new", "old"], Words);
        GoToAnotherServer();
        // The version is again "2" and only the word differs. A client that took the first
        // server's tables for this server's would still show "new".
        MakeTables(Served, "2", "other");
        StartAndDownload();
        Assert.Equal(["old", "other"], Words);
    }

    [Fact]
    public void The_downloads_of_earlier_versions_go_to_the_first_server_without_their_tables()
    {
        // Builds the former layout: one folder for all servers, with the tables lying directly in
        // it and their version in the settings.
        string ofAll = Path.Combine(folder, "downloads");
        MakeTables(ofAll, "2", "foreign");
        foreach (string table in Directory.GetFiles(Path.Combine(ofAll, "Xml")))
            File.Move(table, Path.Combine(ofAll, Path.GetFileName(table)));
        Directory.CreateDirectory(Path.Combine(ofAll, "panel"));
        foreach (string bundle in (string[])["panel/more", "Assetbundle", "AB.txt"])
            File.Copy(Path.Combine(Served, "bundles", bundle), Path.Combine(ofAll, bundle));
        // The same version as the served tables. They must be fetched all the same, since nobody
        // knows which server the old ones came from: "new" has to appear and "foreign" must not.
        Settings.Set("XmlVersion", "2");

        Start();
        // No question on the way, because the moved bundles and their list already match what is
        // served.
        Until(() => loggedIn);
        Assert.Null(Question);
        Assert.Equal(["new", "old"], Words);
        Assert.Equal("first", LoadRes.Load<string>("Text/One"));
        Assert.False(Directory.Exists(ofAll) || Settings.Has("XmlVersion"));
    }

    [Fact]
    public void What_came_with_the_program_is_not_fetched()
    {
        // The version equals the served one but the word does not, so "same" in the dictionary
        // shows that the program's own table was used.
        MakeTables(Program, "2", "same");
        MakeBundles(Program, "first");
        Start();
        Until(() => loggedIn);
        Assert.Null(Question);
        Assert.True(Data.Instance.LanguageDic.ContainsKey("same"));
        Assert.Equal("first", LoadRes.Load<string>("Text/One"));
        Assert.False(Directory.Exists(Downloads.Folder));
    }

    /// <summary>Bundles of one text each, "Text/" and the bundle's name. The manifest is listed last.</summary>
    static void MakeBuild(string assets, string version, params string[] names)
    {
        // The manifest gives each bundle's text as "text/" and its name. The bundle "same" is
        // listed without a version in either build, so it counts as unchanged; the others differ
        // between "ours" and "theirs". Each file is listed with 1024 bytes, so the size in the
        // question tells how many are fetched.
        var bundles = Path.Combine(assets, "bundles");
        Directory.CreateDirectory(bundles);
        foreach (string name in names)
            MakeBundle(Path.Combine(bundles, name), new() { [$"Text/{name}"] = version });
        using (var manifest = System.IO.Compression.ZipFile.Open(Path.Combine(bundles, AssetManifest.BundleName), System.IO.Compression.ZipArchiveMode.Create))
        using (var entry = manifest.CreateEntry(AssetManifest.EntryName).Open())
            new AssetManifest { Places = names.ToDictionary(name => $"text/{name}") }.Write(entry);
        File.WriteAllLines(Path.Combine(bundles, "AB.txt"), names.Append(AssetManifest.BundleName).Select(name => $"{name}|{(name == "same" ? "" : version)}"));
        File.WriteAllLines(Path.Combine(bundles, "Size.txt"), names.Append(AssetManifest.BundleName).Select(name => $"{name}|1024"));
    }

    /// <summary>
    /// The words of shown stand for skins, same, changed, own and new, with "-" for what can't be
    /// found. In the second row, changed and the manifest make 2.00KB; in the third, own and new
    /// are added and make 4.00KB. The skins differ too, but are never among them.
    /// </summary>
    [Theory]
    [InlineData("skins same", null, "ours ours ours ours -")]       // nothing of it is needed, not even the manifest
    [InlineData("skins same changed", "2.00KB", "ours ours theirs ours -")]
    [InlineData("skins changed own new", "4.00KB", "ours ours theirs theirs theirs")]
    public void On_a_server_of_another_build_skins_stay_and_what_it_lacks_comes_from_the_program(string theirs, string? download, string shown)
    {
        Provokes("is missing");
        // Removes the bundle from the constructor, so that only this build is served.
        Directory.Delete(Path.Combine(Served, "bundles"), true);
        MakeBuild(Served, "theirs", theirs.Split(' '));
        MakeBuild(Program, "ours", "skins", "same", "changed", "own");
        // Registered as built in, the skins come from the program whatever the server lists.
        Resources.AddBuiltIn(Path.Combine(Program, "bundles", "skins"));
        Start();
        Until(() => loggedIn || Question != null);
        // The size stands between the first colon and the end of its line. Without a question both
        // sides are null.
        Assert.Equal(download, Question?.Split(':', '\n')[1]);
        if (Question != null)
            Answer(yes: true);
        Until(() => loggedIn);
        Assert.Equal(shown.Split(' '), new[] { "skins", "same", "changed", "own", "new" }.Select(name => LoadRes.Load<string>($"Text/{name}") ?? "-"));
        Assert.False(File.Exists(Path.Combine(Downloads.Folder, "skins")));

        GameMgr.Instance.ResetLoadGame();
        Start();
        Until(() => loggedIn || Question != null);
        // What was kept from the program must not look outdated at the next start.
        Assert.Null(Question);
    }

    [Fact]
    public void A_broken_bundle_is_fetched_again_at_the_next_start()
    {
        Provokes("panel/more can't be opened", "\"Text/One\" is missing");
        Start();
        Until(() => Question != null);
        Answer(yes: true);
        Until(() => loggedIn);
        // Unloaded first, so that the next load has to open the file and meets the damage.
        LoadRes.UnLoadABRes();
        // Three bytes are no archive, but the list still gives the bundle its right version. The
        // next start therefore asks nothing, and only the failed load strikes the bundle off, so
        // that the start after it asks again.
        File.WriteAllBytes(Downloads.PathOf("panel/more")!, [1, 2, 3]);

        GameMgr.Instance.ResetLoadGame();
        Start();
        Until(() => loggedIn);
        Assert.Null(LoadRes.Load<string>("Text/One"));

        GameMgr.Instance.ResetLoadGame();
        Start();
        Until(() => Question != null);
        Answer(yes: true);
        Until(() => loggedIn);
        Assert.Equal("first", LoadRes.Load<string>("Text/One"));
    }

    /// <summary>
    /// Only for a start that has something to fetch: without a question, the first wait would fail
    /// the test.
    /// </summary>
    void StartAndDownload()
    {
        Start();
        Until(() => Question != null);
        Answer(yes: true);
        Until(() => loggedIn);
    }

    [Fact]
    public void After_a_restart_screens_are_built_from_the_new_bundle()
    {
        StartAndDownload();
        Assert.StartsWith("first", Skins.Create("Text/Skin", stage.Root)!.Name);
        // The new text is a new version too, so the start asks again. The skin must then be read
        // afresh and not come from what the first start had prepared.
        MakeBundles(Served, "second");
        GameMgr.Instance.ResetLoadGame();
        StartAndDownload();
        Assert.StartsWith("second", Skins.Create("Text/Skin", stage.Root)!.Name);
    }

    [Fact]
    public void A_bundle_with_a_page_that_can_not_be_read_leaves_the_list()
    {
        Provokes("Page 0 of the bundle", "\" is missing");
        string file = Path.Combine(Served, "bundles", "panel", "more");
        // The archive is created anew below, which fails while the file exists.
        File.Delete(file);
        using (var bundle = System.IO.Compression.ZipFile.Open(file, System.IO.Compression.ZipArchiveMode.Create))
        {
            // The page is an empty entry. The archive and its index can be read, so the download
            // succeeds and the bundle gets onto the list.
            bundle.CreateEntry("0.png").Open().Dispose();
            using var index = bundle.CreateEntry(BundleIndex.EntryName).Open();
            new BundleIndex { Pages = { "0.png" }, Pictures = { ["Text/One"] = new(0, 0, 0, 8, 8, 8, 8) } }.Write(index);
        }
        StartAndDownload();
        Assert.Contains("panel/more", BundleList.Read(Downloads.Folder));

        // The page is read only when something wants to draw from it. An image asks for it, the
        // draw list passes that on, and WaitForAll makes sure that the failure has happened before
        // the list is read again.
        new Node("Picture", stage.Root) { Size = new(8) }.Add<Image>().Sprite = "Text/One";
        new DrawList().Update(stage);
        Pages.WaitForAll();
        Assert.DoesNotContain("panel/more", BundleList.Read(Downloads.Folder));
    }

    [Fact]
    public void A_folder_that_can_not_be_written_ends_in_a_question_and_not_in_silence()
    {
        Provokes("will do for now", "could not be fetched");
        // A file where the folder should be, so that no download can be stored.
        File.WriteAllText(Downloads.Folder, "in the way");
        Start();
        Until(() => Question != null);
        Answer(yes: true);
        Until(() => Question?.Contains("部分文件下载失败") == true);
        // The game goes no further than the words that came with the program.
        Assert.Equal(["old"], Words);

        // With the obstacle gone, the same device must be able to start and download as usual.
        File.Delete(Downloads.Folder);
        Answer(yes: true);
        Start();
        Until(() => Question != null);
        Answer(yes: true);
        Until(() => loggedIn);
    }

    [Fact]
    public void Without_a_server_the_player_may_try_again_or_quit()
    {
        Provokes("will do for now", "could not be fetched", "发起连接异常");
        // The server is gone before the first start, so the connection fails at once and not
        // halfway.
        server.Dispose();
        Start();
        Until(() => Question != null);
        Assert.StartsWith("{错误}:", Question);
        Answer(yes: false);
        Assert.True(hasQuit);
    }

    [Fact]
    public void A_server_that_dies_is_told_once_and_a_restart_finds_the_next_one()
    {
        Provokes("ReceiveCb", "发起连接异常");
        // With these the program lacks no bundle, so the first question to appear is the one about
        // the lost connection.
        MakeBundles(Program, "first");
        Start();
        Until(() => loggedIn);
        server.Dispose();
        Until(() => Question != null);
        Assert.Contains("{请重新登录}", Question);
        // Sending on the dead connection must not raise a second question over the first, which
        // the check at the end would find.
        NetMgr.srvConn.Send(new ProtocolBytes("HeatBeat"));

        // The setup of the dead server is used again, so that the new one listens where the
        // client's setup already points.
        ServeFiles(server.Setup);
        Answer(yes: true);
        Start();
        Until(() => loggedIn);
        Assert.Null(Question);
    }
}
