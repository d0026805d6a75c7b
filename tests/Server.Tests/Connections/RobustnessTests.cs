/*
 * Puts a running server through trouble: senseless or damaged frames, an address that cannot be
 * bound, a feature that throws, and a clock that jumps. The tests act from two ends, through a
 * client's connection, where an answer shows that the server still serves, and through
 * server.Game.Do, which changes or reads the game's state directly. The clock tests store times
 * first, then move the clock with server.Game.Skip by positive or negative spans, so the order of
 * the jumps is part of the case.
 */
using System.Net;

namespace Marrowgate.Server.Tests;

public class RobustnessTests : ServerTests
{
    [Fact]
    public void Garbage_harms_nobody_else()
    {
        using var ada = Play();
        faults.Provoke("a client sent a frame");
        var random = new Random(7);
        for (var i = 0; i < 10_000; i++)
        {
            var garbage = new byte[random.Next(1, 64)];
            random.NextBytes(garbage);
            // A hundred of the 10,000 rounds send raw bytes, 1 to 63 of them, on a connection that
            // closes with the round; the other 9,900 go through ada's connection.
            if (i % 100 == 0)
            {
                using var raw = ToGame();
                raw.SendRaw(garbage);
                continue;
            }
            // Well-formed frames with senseless requests, on the player's own connection.
            ada.Send(i % 2 == 0 ? "CSLogic_UpBuild" : "CSLogic_CreateNewBuild", (ulong)i, random.Next(-9, 9), random.Next(), random.Next());
        }
        // This connection has carried the senseless requests, so an answer shows that both it and
        // the server have outlived them.
        ada.Send("CSLogic_GetCityInfo", 0ul);
        ada.Hear("SCLogic_CityCountDownInfo");
    }

    [Fact]
    public void A_request_that_nobody_answers_is_one_line_in_the_log()
    {
        using var ada = Play();
        ada.Send("CSLogic_Juggle", 0ul);
        ada.Send("CSLogic_GetCityInfo", 0ul);
        ada.Hear("SCLogic_CityCountDownInfo");
        faults.Provoke("CSLogic_Juggle");
        Assert.Single(faults.Lines, line => line.Contains("CSLogic_Juggle"));
    }

    [Fact]
    public void A_request_whose_name_is_damaged_is_refused_and_the_next_is_answered()
    {
        using var client = ToGame();
        // In place of a readable name the frame holds the four bytes of the int -1, each 0xFF,
        // which is not valid UTF-8.
        client.SendRaw(Frame.Write(new ProtocolBytes().Decode(BitConverter.GetBytes(-1), 0, sizeof(int)), ""));
        Assert.Equal(Requests.Senseless, client.HearTip());
        client.Send("CSRoleLogin", (short)1, 0ul, 0ul, "", "", "");
        client.Hear("SCRoleLogin");
        faults.Provoke("is damaged");
    }

    [Fact]
    public void An_address_that_the_system_refuses_is_named()
    {
        // The address is from a range reserved for documentation, so binding to it should fail;
        // port 0 lets the system choose, which rules out a port in use as the cause.
        var elsewhere = new IPEndPoint(IPAddress.Parse("192.0.2.1"), 0);
        var error = Assert.Throws<IOException>(() => new WebService(elsewhere, folder, folder));
        Assert.Contains("192.0.2.1", error.Message);
    }

    [Fact]
    public void Without_the_handshake_key_there_is_no_service()
    {
        faults.Provoke("handshake key");
        using var stranger = new TestClient(server.Setup.GamePort, "let me in");
        Assert.True(stranger.IsClosedByServer);
    }

    [Fact]
    public void A_feature_that_fails_keeps_nothing_else_from_going_on()
    {
        using var ada = Play();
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
        tables.landFaces.Add(new() { LandFaceId = 2 });
        using var ada = Play();
        var now = server.Game.Clock.Now;
        server.Game.Do(game =>
        {
            (Player().Buildings[0].UpgradeSeconds, Player().Buildings[0].UpgradeEnd) = (600, now.AddSeconds(600));
            Player().Works.Add(new() { Place = 1, Seconds = 600, End = now.AddSeconds(600) });
            Player().Stamina = 0;
            Player().FreeDrawAt = Player().HalfPriceAt = now.AddDays(1);
            Player().Drains.Add(new() { Kind = 1, Number = 1, FullAt = now.AddHours(1) });
            game.Sieges.Begin(2, game.Unions.All[0].Id, game.Unions.All[1].Id, now + Sieges.Duration);
            Player().Caravans = [new() { Number = 1, City = 2, Journey = new() { Behind = 2, Places = [2], Since = now, Speed = 100 } }];
        });
        // The ends were computed from the old now, so after this jump a building with 600 seconds
        // to go would need 400 days more. Such waits have to be cut to their full length; then 601
        // seconds finish the building, the work and the journey, and bring two points of stamina.
        server.Game.Skip(TimeSpan.FromDays(-400));
        server.Game.Skip(TimeSpan.FromSeconds(601));
        server.Game.Do(_ => Assert.Equal((null, 0, 2, null), (Player().Buildings[0].UpgradeEnd, Player().Works.Count, Player().Stamina, Player().Caravans[0].Journey)));
        server.Game.Do(game => Assert.DoesNotContain(Player().Enemies, enemy => game.Clock.SecondsTo(enemy.ChangesAt) > Days.Seconds));
        server.Game.Do(game => Assert.True(game.Clock.SecondsTo(Player().FreeDrawAt) <= Days.Seconds && game.Clock.SecondsTo(Player().HalfPriceAt) <= Days.Seconds));
        server.Game.Skip(Sieges.Longest);
        server.Game.Do(game => Assert.Empty(game.World.Sieges));
        server.Game.Skip(TimeSpan.FromHours(6));
        Assert.Empty(Player().Drains);
    }

    [Fact]
    public void Gifts_outlast_a_clock_that_was_behind_for_a_moment()
    {
        using var ada = Play();
        var now = server.Game.Clock.Now;
        server.Game.Do(_ => Player().LimitedGifts.Add(new(3, now.AddHours(6))));
        server.Game.Do(_ => Player().UnionGifts.Add(new() { Expires = now.AddDays(1) }));
        // Two days back, the six-hour gift seems to have 54 hours left. If its expiry were cut to
        // six hours from there, it would lie 42 hours in the past once the clock is right again,
        // and the gift would be lost.
        server.Game.Skip(TimeSpan.FromDays(-2));
        server.Game.Skip(TimeSpan.FromDays(2));
        Assert.Equal((1, 1), (Player().LimitedGifts.Count, Player().UnionGifts.Count));
    }

    [Fact]
    public void After_a_clock_that_was_ahead_what_comes_each_day_comes_again_and_no_prize_comes_twice()
    {
        using var ada = Play();
        // Reflection picks public properties by the ending of their names, so a new one that ends
        // in Day or On is tested too; it must be settable and take a DateTime, or SetValue throws.
        var days = typeof(Player).GetProperties().Where(property => property.Name.EndsWith("Day") || property.Name.EndsWith("On")).ToList();
        server.Game.Do(game => game.ArenaLadder.Enrol(Player()));
        int Prizes() => Player().Mails.Count(mail => mail.Theme.StartsWith(ArenaLadder.Daily.Title));

        server.Game.Skip(TimeSpan.FromDays(30));
        server.Game.Do(game => days.ForEach(day => day.SetValue(Player(), game.Clock.Today)));
        server.Game.Skip(TimeSpan.FromDays(-30));
        server.Game.Do(game => Assert.DoesNotContain(days, day => day.GetValue(Player()) is DateTime stored && stored > game.Clock.Today));
        Assert.Equal(1, Prizes());
        server.Game.Skip(TimeSpan.FromDays(1));
        Assert.Equal(1, Prizes());
        server.Game.Skip(TimeSpan.FromDays(1));
        Assert.Equal(2, Prizes());
    }

    [Theory]
    [InlineData(1, 7)]
    [InlineData(400, 0)]
    public void What_a_clock_that_was_ahead_has_counted_tomorrow_counts_today_and_begins_anew_at_midnight(int daysAhead, int counted)
    {
        using var ada = Play();
        server.Game.Skip(TimeSpan.FromDays(daysAhead));
        server.Game.Do(game =>
        {
            var (lord, world, today) = (Player(), game.World, game.Clock.Today);
            (lord.Activity, lord.Levies, lord.Sold, lord.SoldOn) = (7, 7, 7, today);
            (world.Transported, world.TransportedOn) = (new() { [lord.Id] = 7 }, today);
            lord.MonthCards.Add(new() { DaysLeft = 9, PaidUpTo = today });
        });
        // For one day ahead the steps are (-1, 7) and (1, 0): the counts survive the return and
        // start anew a day later. For 400 they are (-400, 0) and (1, 0): the counts are gone on
        // return.
        foreach (var (days, left) in new[] { (-daysAhead, counted), (1, 0) })
        {
            server.Game.Skip(TimeSpan.FromDays(days));
            server.Game.Do(game => Assert.Equal(
                (left, left, left, left), (Player().Activity, Player().Levies, game.Markets.SoldToday(Player()), game.Transports.SentTo(Player().Id))));
        }
        // After 400 days ahead the stored payment date no longer holds anything back, and two of
        // the nine days are used up: 9 - 2 = 7.
        Assert.Equal(daysAhead == 1 ? 9 : 7, Player().MonthCards[0].DaysLeft);      // what was paid for tomorrow isn't paid again
    }
}
