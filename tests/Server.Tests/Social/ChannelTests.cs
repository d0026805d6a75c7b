/*
 * Checks who receives chat, letters, shared troops and the talk of invented lords. Clients speak
 * through real connections, while unions, rooms and regions are set up directly in the game.
 * Nearly every check goes through Heard, which sends a request with a known answer and returns the
 * names of all messages up to it, so that silence can be tested without waiting for a timeout.
 */
namespace Marrowgate.Server.Tests;

/// <summary>Who hears what.</summary>
public class ChannelTests : ServerTests
{
    const string Known = "Hail";

    /// <summary>
    /// Only a text from the language table gets a translation, and Heard needs one that is sure to
    /// be answered.
    /// </summary>
    public ChannelTests() => tables.LanguageDic["answer.other.1"] = new() { English_Text = Known };

    /// <summary>The names of all that has come to a client since it was last asked.</summary>
    static List<string> Heard(TestClient client)
    {
        client.Send("CSLogic_Translation", 0ul, "", "en", Known);
        return client.HearUntil("SCLogic_Translation");
    }

    /// <summary>
    /// The first name founds the union and the others are admitted to it.
    /// </summary>
    void Unite(params string[] names) => server.Game.Do(game =>
    {
        var union = game.Unions.Found(Player(names[0]), "Elm");
        foreach (var name in names[1..])
            game.Unions.Admit(union, Player(name));
    });

    [Theory]
    [InlineData(Channel.Union)]
    [InlineData(Channel.Team)]
    public void Only_those_who_are_in_a_channel_speak_and_hear_there(Channel channel)
    {
        using TestClient ada = Play(), bo = Play("Bo"), cy = Play("Cy"), deaf = Play("Di");
        Unite("Ada", "Bo", "Di");
        // Room 0 stands for being in no team, so Cy is outside both channels and the other three
        // are inside.
        server.Game.Chat.RoomOf = lord => lord.Name == "Cy" ? 0 : 7;
        Player("Di").ShieldsChat = true;

        cy.Send("CSLogic_PublicChat", 0ul, (int)channel, "Let me in");
        Assert.Contains("SCLogic_ErrorTip", Heard(cy));
        ada.Send("CSLogic_PublicChat", 0ul, (int)channel, "At dawn");
        Assert.Equal([1, 1, 0, 0], new[] { ada, bo, cy, deaf }.Select(client => Heard(client).Count(name => name == "SCPart_PublicChat")));

        // Entering the chat sends the record of earlier lines, which must follow the same rules:
        // one line for Bo, none for Cy, and none for Di, who shields himself.
        server.Game.Do(game => Array.ForEach(["Bo", "Cy", "Di"], name => game.Chat.Enter(Player(name))));
        Assert.Equal([1, 0, 0], new[] { bo, cy, deaf }.Select(client => client.HearLogic("SCLogic_ChatRecordBack").GetInt()));
    }

    [Fact]
    public void What_players_wrote_themselves_is_not_translated()
    {
        using var ada = Play();
        ada.Send("CSLogic_Translation", 0ul, "", "en", "My own words");
        // Heard brings a translation of its own at the end, so what counts is which of the two
        // answers comes first.
        Assert.Equal("SCLogic_ErrorTip", Heard(ada).First(name => name is "SCLogic_ErrorTip" or "SCLogic_Translation"));
    }

    [Fact]
    public void A_region_hears_its_own_lords_only()
    {
        using var ada = Play();
        foreach (var near in new[] { false, true })
        {
            // The speaker is made up on the spot, first from the neighbouring region and then from
            // Ada's own.
            server.Game.Do(game => game.Chat.Say(new() { Id = 9, Region = (byte)(Player().Region + (near ? 0 : 1)) }, Channel.Area, "Rain"));
            Assert.Equal(near, Heard(ada).Contains("SCPart_PublicChat"));
        }
    }

    [Fact]
    public void Letters_to_all_and_shares_stay_in_the_union()
    {
        using TestClient ada = Play(), bo = Play("Bo"), cy = Play("Cy");
        Unite("Ada", "Bo");
        server.Game.Do(_ => Player().Heroes.Add(new() { HeroId = 1, HeroNum = 7, TroopsNum = 1, FightPOSNum = 1 }));
        bo.Send("CSLogic_SendUnionMail", 0ul, "Above my rank");
        // Waits until Bo's letter has been dealt with, so that it is refused before Ada writes
        // hers.
        Heard(bo);
        ada.Send("CSLogic_SendUnionMail", 0ul, "At dawn");
        ada.Send("CSLogic_ShareTroops", 0ul, 1, (int)Channel.Union);
        ada.Send("CSLogic_GetUnionMenberInfo", 0ul);
        var allies = ada.HearLogic("SCLogic_GetUnionMenberInfoBack");
        Assert.Equal((1, Player("Bo").Id), (allies.GetInt(), allies.GetULong()));
        // The sender gets no letter herself, and Bo's refused one has reached nobody.
        Assert.Equal([0, 1, 0], new[] { "Ada", "Bo", "Cy" }.Select(name => Player(name).Letters.Count));

        // The same request for the shared troops is answered for an ally and refused to a
        // stranger.
        foreach (var (client, answer) in new[] { (bo, "SCLogic_GetShareTroopsInfo"), (cy, "SCLogic_ErrorTip") })
        {
            client.Send("CSLogic_GetShareTroopsInfo", 0ul, 1ul, 2);
            Assert.Contains(answer, Heard(client));
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(400)]
    public void Invented_lords_have_spoken_before_the_first_player_came_and_go_on_also_after_the_clock_was_set_back(int daysAhead)
    {
        tables.LanguageDic["talk.world.1.1a"] = new() { English_Text = "Hail" };
        using var ada = Play();
        server.Game.Do(game => game.Chat.Enter(Player()));
        Assert.InRange(ada.HearLogic("SCLogic_ChatRecordBack").GetInt(), 1, 4);
        // With 400 the clock falls far behind the lines already spoken; with 0 it stays. In both
        // cases one hour must bring exactly one new line.
        server.Game.Skip(-TimeSpan.FromDays(daysAhead));
        server.Game.Skip(TimeSpan.FromHours(1));
        Assert.Single(Heard(ada), "SCBroad_WorldChat");
    }
}
