/*
 * Drives a running server through clients and checks what they hear as well as the state the
 * server holds. A test opens a client with Play, sends CSLogic requests on it, and reads replies
 * with the Hear calls, which take messages in the order they arrived. Player gives the lord's
 * state on the server, and server.Game.Do changes that state directly where no request is needed.
 * Since the server works through a client's requests in turn, hearing the reply to a later one
 * shows that the earlier ones are done.
 */
namespace Marrowgate.Server.Tests;

/// <summary>Mails, letters and chat.</summary>
public class PostTests : ServerTests
{
    /// <summary>
    /// The gift is two of item 1019. The two requests that can take it, one for mail 1 and one for
    /// the whole box, must together add 2 and not 4.
    /// </summary>
    [Fact]
    public void A_gift_is_taken_out_of_its_mail_once()
    {
        using var game = Play();
        var before = Player().CountOf(1019);
        game.Send("CSLogic_DelOneMail", 0ul, 1ul);      // still full
        game.Send("CSLogic_GetOneMailProp", 0ul, 1ul);
        game.Send("CSLogic_GetAllMailProp", 0ul);
        game.Send("CSLogic_DelAllMail", 0ul);
        // Two deletion messages come and the second is the one checked: it names one mail, number
        // 1, which could go only after it was emptied.
        game.HearLogic("SCLogic_DeleteMail");
        var deleted = game.HearLogic("SCLogic_DeleteMail");
        Assert.Equal((1, 1ul), (deleted.GetInt(), deleted.GetULong()));
        Assert.Equal(before + 2, Player().CountOf(1019));

        // The level is set behind the game's back, so it takes a tick to notice it and post the
        // next mail. That mail gets number 2 although mail 1 is gone: numbers are not used again.
        server.Game.Do(_ => Player().Buildings[0].Level = 2);
        server.Game.Tick();
        Assert.Equal(2ul, game.HearLogic("SCLogic_GetNewMail").GetULong());
    }

    /// <summary>
    /// With 400 the clock falls back 400 days after the letter was sent. An answer due at a fixed
    /// time would then be over a year away, yet it must come within the same half hour as with 0.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(400)]
    public void A_neighbour_answers_a_letter_also_after_the_writer_has_gone_or_the_clock_was_set_back(int daysAhead)
    {
        using (var game = Play())
        {
            var neighbour = Player("Isolde Fen");
            game.Send("CSLogic_SendMail", 0ul, neighbour.Id, " Hello\n ");
            Assert.Equal(neighbour.Id, game.HearLogic("SCLogic_NewChatPerson").GetULong());
            Assert.Equal(Player().Id, game.HearLogic("SCLogic_NewPrivateLetter").GetULong());
            // Neither an empty letter nor one to oneself may be kept. The count of 2 at the end
            // leaves room just for "Hello", stored without its surrounding white space, and the
            // neighbour's answer.
            game.Send("CSLogic_SendMail", 0ul, neighbour.Id, "");
            game.Send("CSLogic_SendMail", 0ul, Player().Id, "to myself");
            server.Game.Skip(-TimeSpan.FromDays(daysAhead));
            server.Game.Skip(TimeSpan.FromMinutes(30));
            Assert.Equal(neighbour.Id, game.HearLogic("SCLogic_NewPrivateLetter").GetULong());
        }
        Assert.Equal(("Hello", 2), (Player().Letters[0].Text, Player().Letters.Count));
    }

    /// <summary>
    /// Bo counts as a friend because letters went both ways, while Cy has had no answer yet. The 2
    /// letters with Bo and 210 from Cy make 212, so 12 must go to keep 200, and neither of Bo's may
    /// be among them.
    /// </summary>
    [Fact]
    public void A_stranger_who_writes_without_end_pushes_out_no_letters_of_friends()
    {
        using var ada = Play();
        using var bo = Play("Bo");
        using var cy = Play("Cy");
        server.Game.Do(game =>
        {
            game.Letters.Send(Player(), Player("Bo"), "How are you?");
            game.Letters.Send(Player("Bo"), Player(), "Well!");
            for (int number = 1; number <= 210; number++)
                game.Letters.Send(Player("Cy"), Player(), $"{number}");
        });
        // This is the live list and not a copy, so the second half of the test sees the later
        // letters through the same variable.
        var kept = Player().Letters;
        Assert.Equal((200, "How are you?", "Well!", "210"), (kept.Count, kept[0].Text, kept[1].Text, kept[^1].Text));

        // Nor does another friend who writes much.
        server.Game.Do(game =>
        {
            // Ada's answer turns Cy from a stranger into somebody she writes with, so the second
            // flood tests the limit between two correspondents.
            game.Letters.Send(Player(), Player("Cy"), "Enough!");
            for (int number = 1; number <= 210; number++)
                game.Letters.Send(Player("Cy"), Player(), $"{number}");
            game.Letters.Send(Player("Bo"), Player(), "Still there?");
            game.Letters.Send(Player("Cy"), Player(), "211");
        });
        Assert.Equal(("How are you?", "Still there?", "211"), (kept[0].Text, kept[^2].Text, kept[^1].Text));
    }

    [Fact]
    public void Everybody_hears_the_world_and_looks_at_what_is_shared()
    {
        using var ada = Play();
        using var bo = Play("Bo");
        ada.Send("CSLogic_PublicChat", 0ul, 1, "Hail");
        var line = bo.Hear("SCBroad_WorldChat");
        Assert.Equal((0, 1, Player().Id, "Ada"), (line.GetInt(), line.GetInt(), line.GetULong(), line.GetString()));

        server.Game.Do(_ => Player().Heroes.Add(new() { HeroId = 1, HeroNum = 7, TroopsNum = 1, FightPOSNum = 1 }));
        ada.Send("CSLogic_ShareTroops", 0ul, 1, 1);
        // The shared troops are announced as a chat line too. Here it is taken off the queue; the
        // request below asks for share number 1.
        bo.Hear("SCBroad_WorldChat");
        bo.Send("CSLogic_GetShareTroopsInfo", 0ul, 1ul, 1);
        var troop = bo.HearLogic("SCLogic_GetShareTroopsInfo");
        Assert.Equal((Player().Id, 1, 7), (troop.GetULong(), troop.GetInt(), troop.GetInt()));
        bo.Send("CSLogic_GetShareBattleInfo", 0ul, 1ul, 1);     // it is no battle
        // The chat line serves as an end mark. Its reply comes after anything the battle request
        // could have caused, so the absence of a battle reply among the names heard until then is
        // proven without waiting for a timeout.
        bo.Send("CSLogic_PublicChat", 0ul, 3, "Done");
        Assert.DoesNotContain("SCLogic_GetShareBattleInfo", bo.HearUntil("SCPart_PublicChat"));
    }
}
