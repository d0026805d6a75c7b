/*
 * Puts the server through bad input, failed writes, a broken feature and a clock set back, and
 * checks that the rest goes on. Where nothing answers a bad request, the tests send a plain one
 * after it and wait for that reply. Log lines that a test causes on purpose are announced with
 * faults.Provoke, because others fail it at the end. Full disks are imitated by a folder that
 * bears the name of the next file to write.
 */
namespace Marrowgate.Server.Tests;

public class RobustnessTests : ServerTests
{
    [Fact]
    public void Garbage_harms_nobody_else()
    {
        using var ada = Play();
        // The fixed seed gives the same garbage on each run.
        var random = new Random(7);
        for (var i = 0; i < 10_000; i++)
        {
            var garbage = new byte[random.Next(1, 64)];
            random.NextBytes(garbage);
            // One round in a hundred sends raw bytes on a new connection, 100 in all; the other
            // 9,900 use Ada's.
            if (i % 100 == 0)
            {
                using var raw = ToGame();
                raw.SendRaw(garbage);
                continue;
            }
            // Well-formed frames with senseless requests, on the player's own connection.
            ada.Send(i % 2 == 0 ? "CSLogic_UpBuild" : "CSLogic_CreateNewBuild", (ulong)i, random.Next(-9, 9), random.Next(), random.Next());
        }
        // This answer shows that the connection has outlived the senseless requests before it.
        ada.Send("CSLogic_GetCityInfo", 0ul);
        ada.Hear("SCLogic_CityCountDownInfo");
    }

    [Fact]
    public void A_request_that_nobody_answers_is_one_line_in_the_log()
    {
        using var ada = Play();
        ada.Send("CSLogic_Juggle", 0ul);
        // Nothing comes back for the unknown request, so the reply to this one tells when it has
        // been handled.
        ada.Send("CSLogic_GetCityInfo", 0ul);
        ada.Hear("SCLogic_CityCountDownInfo");
        faults.Provoke("CSLogic_Juggle");
        Assert.Single(faults.Lines, line => line.Contains("CSLogic_Juggle"));
    }

    [Fact]
    public void Without_the_handshake_key_there_is_no_service()
    {
        faults.Provoke("handshake key");
        // The client sends this text as the key in its first message.
        using var stranger = new TestClient(server.Setup.GamePort, "let me in");
        Assert.True(stranger.IsClosedByServer);
    }

    [Fact]
    public void A_crash_loses_nothing_that_was_saved_and_a_full_disk_nothing_at_all()
    {
        using var ada = Play();
        server.Game.Save();
        var file = Path.Combine(folder, "players", Player().Id + ".json");

        // A folder in the way of the new file: it can't be written now.
        Directory.CreateDirectory(file + ".new");
        // The edit goes past the game's own requests, so Changed is set by hand to have the player
        // saved.
        server.Game.Do(_ => (Player().Food, Player().Changed) = (77, true));
        server.Game.Save();
        // The second failure in a row must not add another line to the log.
        server.Game.Save();
        faults.Provoke("can't be saved");
        Assert.Single(faults.Lines, line => line.Contains("can't be saved"));
        Directory.Delete(file + ".new");
        // The failed saves must not have dropped the change: with the way free again, this one has
        // to write the 77.
        server.Game.Save();

        // Half a new file, as a crash leaves it, and a copy that someone has put beside it.
        var after = Path.Combine(folder, "after");
        Directory.CreateDirectory(Path.Combine(after, "players"));
        File.Copy(file, Path.Combine(after, "players", Path.GetFileName(file)));
        File.WriteAllText(Path.Combine(after, "players", Path.GetFileName(file) + ".new"), "{\"Id\":");
        // Holds the same lord under a name that is not his id; the server must start in spite of
        // it.
        File.Copy(file, Path.Combine(after, "players", "my lord.json"));
        using var again = new LocalServer(new Setup { Port = 0, GamePort = 0, WebPort = 0 }, tables, after, folder, _ => { });
        again.Game.Do(game => Assert.Equal(77, game.Players[Player().Id].Food));
    }

    [Fact]
    public void What_a_player_is_told_of_is_on_the_disk_by_then()
    {
        faults.Provoke("can't be saved");
        using var login = ToLogin();
        login.Send("CSAKeyRegister", (byte)3, "");
        var guest = login.Hear("SCAKeyRegister");
        guest.GetByte();
        // The file is read right after the reply, without a call to Save, so the account must have
        // been written before the answer went out.
        Assert.Contains(guest.GetString(), File.ReadAllText(Path.Combine(folder, "accounts.json")));

        var (account, ticket) = LogIn();
        using var game = ToGame();
        game.Send("CSCreatRoleInfo", (short)1, account, "Ada", (byte)2, "", ticket, "");
        var lord = game.Hear("SCLogic_CreatePlayer").GetULong();
        Assert.Contains("Ada", File.ReadAllText(Path.Combine(folder, "players", $"{lord}.json")));

        // A folder in the way of the next file, as good as a full disk.
        Directory.CreateDirectory(Path.Combine(folder, "accounts.json.new"));
        // Relies on the next lord getting the id after this one.
        Directory.CreateDirectory(Path.Combine(folder, "players", $"{lord + 1}.json.new"));
        login.Send("CSAKeyRegister", (byte)3, "");
        Assert.Equal(0, login.Hear("SCAKeyRegister").GetByte());
        using var second = ToGame();
        second.Send("CSCreatRoleInfo", (short)1, account, "Bo", (byte)2, "", ticket, "");
        // An id of 0 tells the client that no lord was created.
        Assert.Equal(0ul, second.Hear("SCLogic_CreatePlayer").GetULong());
        // A lord who could not be written must not stay in memory either.
        server.Game.Do(game => Assert.DoesNotContain(game.Players.Values, player => player.Name == "Bo"));
    }

    [Fact]
    public void A_feature_that_fails_keeps_nothing_else_from_going_on()
    {
        using var ada = Play();
        // Breaks the player's data on purpose, so that a feature throws while the two hours pass.
        server.Game.Do(_ => Player().Soldiers = null!);
        server.Game.Skip(TimeSpan.FromHours(2));
        ada.Send("CSLogic_GetCityInfo", 0ul);
        ada.Hear("SCLogic_CityCountDownInfo");
        faults.Provoke("Fame failed");
        Assert.Contains(faults.Lines, line => line.StartsWith("Fame failed"));
    }

    [Fact]
    public void When_the_clock_is_set_back_nothing_takes_longer_than_it_should()
    {
        using var ada = Play();
        var now = DateTime.UtcNow;
        server.Game.Do(_ =>
        {
            (Player().Buildings[0].UpgradeSeconds, Player().Buildings[0].UpgradeEnd) = (600, now.AddSeconds(600));
            Player().Works.Add(new() { Place = 1, Seconds = 600, End = now.AddSeconds(600) });
            Player().Stamina = 0;
        });
        // Both ends now lie some 400 days ahead. The wait must shrink to the 600 seconds each work
        // takes, so 601 seconds finish them, and stamina has to grow from 0 to 2 meanwhile.
        server.Game.Skip(TimeSpan.FromDays(-400));
        server.Game.Skip(TimeSpan.FromSeconds(601));
        server.Game.Do(_ => Assert.Equal((null, 0, 2), (Player().Buildings[0].UpgradeEnd, Player().Works.Count, Player().Stamina)));
    }

    /// <summary>
    /// The constructor's server still holds the folder, so a second start there must throw.
    /// </summary>
    [Fact]
    public void Two_servers_do_not_share_a_folder() => Assert.Throws<IOException>(Start);
}
