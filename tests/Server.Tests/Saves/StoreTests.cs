/*
 * Tests the store on real files: what survives a kill, a failing database, and damage to one lord
 * or to the whole store. Most tests play a lord in, stop the server so that its files are free,
 * change the database through Sql, and start again on the same folder. The field server must point
 * to the running server after each start, since later steps and helpers reach the game through it.
 */
namespace Marrowgate.Server.Tests;

public class StoreTests : ServerTests
{
    string StorePath => Path.Combine(folder, Store.FileName);
    string CopyPath => Path.Combine(folder, Store.CopyName);

    /// <summary>
    /// Asks the database itself, so it shows what is stored and not what the server holds in
    /// memory.
    /// </summary>
    string? Stored(string lord, string member) => Sql($"SELECT json ->> '$.{member}' FROM documents WHERE name = '{lord}'");

    void Restart(string sql = "")
    {
        server.Dispose();
        Sql(sql);
        server = Start();
    }

    /// <summary>MARROWGATE_KILLS=100 makes it the long one.</summary>
    [Fact]
    public async System.Threading.Tasks.Task A_killed_server_has_every_acknowledged_change_and_no_half_one()
    {
        Play("Ada").Dispose();
        Play("Bo").Dispose();
        // Taken while this server still runs; it then has to stop, because the killed processes
        // work on the same folder.
        var (ada, bo) = (Player("Ada"), Player("Bo"));
        server.Dispose();
        var kills = int.Parse(Environment.GetEnvironmentVariable("MARROWGATE_KILLS") ?? "3");
        var (random, stored) = (new Random(1), 0);
        for (var kill = 0; kill < kills; kill++)
        {
            using var process = new ServerProcess(folder);
            using var client = new TestClient(process.Port, server.Setup.GameHandshakeKey);
            client.Send("CSRoleLogin", (short)1, ada.AccountId, ada.Id, "", process.Tickets[0], "");
            client.Hear("SCLogic_OpenMainPanel");

            // A letter changes two lords at once. More are on their way than the server gets to.
            for (var number = 1; number <= 2000; number++)
                client.Send("CSLogic_SendMail", 0ul, bo.Id, $"{stored + number}");
            // At least one letter is acknowledged before the kill, which then comes up to 59
            // milliseconds later, amid the rest.
            client.Hear("SCLogic_NewPrivateLetter");
            await System.Threading.Tasks.Task.Delay(random.Next(60));
            process.Kill();
            // Letters are numbered on from the last one stored. With 40 stored, one heard above
            // and 12 more heard until the end, number 53 must be there.
            var acknowledged = stored + 1 + client.HearWhileAlive().Count(message => message.GetName() == "SCLogic_NewPrivateLetter");

            // Read from a copy: the next server is to find the files as the kill has left them.
            var after = Directory.CreateDirectory(Path.Combine(folder, $"after-{kill}")).FullName;
            foreach (var file in Directory.GetFiles(folder, Store.FileName + "*"))
                File.Copy(file, Path.Combine(after, Path.GetFileName(file)));
            using var store = new Store(after);
            var last = store.ReadAll().Where(row => row.Id == ada.Id || row.Id == bo.Id)
                .Select(row => int.Parse(SaveFormat.Read<Player>(row, SaveFormat.Upgrades).Letters[^1].Text)).ToList();
            // Both lords end with the same letter, or the kill has split a change that belongs to
            // two rows.
            Assert.Equal(last[0], last[1]);
            // More may be stored than was acknowledged, as an answer can be lost with the server.
            // The number found is the base for the next round.
            Assert.InRange(stored = last[0], acknowledged, int.MaxValue);
        }
    }

    [Fact]
    public void While_the_store_fails_nothing_is_acknowledged_and_afterwards_everything()
    {
        using var ada = Play();
        Play("Bo").Dispose();
        faults.Provoke("disk full");
        // Only Bo's row refuses the update. Ada's could be written, so the check below shows that
        // a change to both is not stored by half.
        Sql("CREATE TRIGGER full BEFORE UPDATE ON documents WHEN new.name = 'Bo' BEGIN SELECT RAISE(FAIL, 'disk full'); END");
        ada.Send("CSLogic_SendMail", 0ul, Player("Bo").Id, "hello");
        Assert.DoesNotContain("SCLogic_NewPrivateLetter", ada.HearUntil("SCLogic_ErrorTip"));
        server.Game.Tick();
        Assert.Equal("", Stored("Ada", "Letters[0].Text"));

        Sql("DROP TRIGGER full");
        // The letter is not sent again: the next tick stores what was held back, and only then
        // does the acknowledgement go out.
        server.Game.Tick();
        ada.Hear("SCLogic_NewPrivateLetter");
        Assert.Equal(("hello", "hello"), (Stored("Ada", "Letters[0].Text"), Stored("Bo", "Letters[0].Text")));
        // The store has failed repeatedly, yet the fault is reported once.
        Assert.Single(faults.Lines, line => line.Contains("disk full"));
    }

    [Fact]
    public void A_change_that_nobody_has_marked_is_stored_all_the_same()
    {
        Play().Dispose();
        var ada = Player();
        // Set directly on the object, with no call that tells the store of it; the tick has to
        // find the difference itself.
        ada.Gold = 77;
        server.Game.Tick();
        Assert.Equal("77", Stored("Ada", "Gold"));
    }

    [Fact]
    public void A_feature_that_is_new_to_a_save_creates_its_part_once()
    {
        Play().Dispose();
        var buildings = Player().Buildings.Count;
        // Takes out both the part and its entry in the list of parts, so the save looks like one
        // from before the feature.
        Restart("""UPDATE documents SET json = replace(json_remove(json, '$.Mails'), '"Mails",', '') WHERE name = 'Ada'""");
        Assert.Single(Player().Mails);
        // A second start must find the part present and neither add another letter nor touch the
        // buildings.
        Restart();
        Assert.Equal((1, buildings), (Player().Mails.Count, Player().Buildings.Count));
    }

    [Theory]
    [InlineData("replace(json, '\"Rubine\"', '\"Rubies\"')", "Rubies")]
    [InlineData("replace(json, '\"Army\"', '\"Vault\"')", "Vault")]
    [InlineData("substr(json, 1, 100)", "Ada")]
    public void A_lord_who_cannot_be_read_is_told_of_and_left_alone(string damage, string named)
    {
        Play().Dispose();
        var ada = Player();
        // Brings the copy up to date with an undamaged Ada. The start on the damaged row must then
        // leave that copy as it is.
        Restart();
        var copy = File.ReadAllBytes(CopyPath);
        faults.Provoke("can't be read");
        Restart($"UPDATE documents SET json = {damage} WHERE name = 'Ada'");
        var damaged = Sql("SELECT json FROM documents WHERE name = 'Ada'");
        Assert.Single(faults.Lines, line => line.Contains(named));

        server.Game.Do(game => game.Accounts.Find(ada.AccountId)!.Password = Password.Of("open-sesame"));
        using var login = ToLogin();
        login.Send("CSLogin", server.Game.Accounts.All[0].Name, "open-sesame", (byte)3);
        login.Send("CSGetAccountInfo");
        var info = login.Hear("SCGetAccountInfo");
        // Passes over three strings to reach the number of roles, as fields can only be read in
        // order.
        _ = (info.GetString(), info.GetString(), info.GetString());
        Assert.Equal((1, ada.Id, "Ada"), (info.GetInt(), info.GetULong(), info.GetString()));
        using var game = Return(ada.AccountId, ada.Id);
        Assert.Equal(-1, game.Hear("SCRoleLogin").GetInt());
        Assert.All([login, game], client => Assert.EndsWith(CopyPath, client.HearTip()));

        // A new lord must not be given the id of the one who could not be read, or he would take
        // over that row.
        Play("Bo").Dispose();
        Assert.NotEqual(ada.Id, Player("Bo").Id);
        // Stopped first, so that whatever the server writes on closing is covered by the two
        // comparisons.
        server.Dispose();
        Assert.Equal(damaged, Sql("SELECT json FROM documents WHERE name = 'Ada'"));
        Assert.Equal(copy, File.ReadAllBytes(CopyPath));
    }

    /// <summary>
    /// Words in lower case damage the file itself, while a value that begins with a capital is run
    /// as SQL.
    /// </summary>
    [Theory]
    [InlineData("garbage")]
    [InlineData("cut")]
    [InlineData("empty")]
    [InlineData("gone")]
    [InlineData("UPDATE documents SET json = '{' WHERE kind = 'account'")]
    [InlineData("UPDATE documents SET version = 999")]
    [InlineData("DROP TABLE documents")]
    public void A_store_that_cannot_be_read_stays_and_its_copy_serves(string damage)
    {
        Play().Dispose();
        // After this restart the copy holds the lord, whom the end of the test expects to find in
        // it.
        Restart();
        server.Dispose();
        var whole = File.ReadAllBytes(StorePath);
        if (damage == "gone")
            File.Delete(StorePath);
        else if (char.IsUpper(damage[0]))
            Sql(damage);
        else
            File.WriteAllBytes(StorePath, damage switch { "cut" => whole[..(whole.Length / 2)], "empty" => [], _ => [.. whole.Reverse()] });
        // Null stands for a missing file, so a failed start may not put an empty store in place of
        // one that is gone.
        byte[]? Bytes() => File.Exists(StorePath) ? File.ReadAllBytes(StorePath) : null;
        var damaged = Bytes();

        var fault = Assert.Throws<StoreException>(() => Start());
        Assert.Equal((StoreFault.Damaged, CopyPath), (fault.Reason, fault.Copy));
        Assert.Equal(damaged, Bytes());

        File.Copy(CopyPath, StorePath, overwrite: true);
        server = Start();
        Assert.NotEmpty(Player().Buildings);
    }

    [Fact]
    public void Two_servers_do_not_share_a_folder() => Assert.Equal(StoreFault.InUse, Assert.Throws<StoreException>(() => Start()).Reason);

    [Fact]
    public void Only_its_owner_can_read_the_store()
    {
        // Making sure that the copy is among the files keeps the loop from passing over too few.
        // Windows has no Unix file modes to ask for.
        var files = Directory.GetFiles(folder, "store*");
        Assert.Contains(CopyPath, files);
        foreach (var file in files)
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }
}
