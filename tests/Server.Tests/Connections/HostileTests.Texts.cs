/*
 * Puts awkward texts into the requests that hold one and looks at what the game keeps and passes
 * on. RequestsWith pairs each text with the fields that lead up to it, Prepare puts Mallory and
 * the victim into the same state before each request, and CheckKept searches the saved state and
 * the victim's messages. The login is tried apart, with the texts as names, passwords and tickets.
 * Finds are gathered under the request named in asked and fail the test when Play ends.
 */
using System.Text;

namespace Marrowgate.Server.Tests;

// What Mallory types. Others may read what she says, but nobody is made to keep or hear a flood, or signs that steer a terminal.
public sealed partial class HostileTests
{
    /// <summary>
    /// The escape sign with [2J clears the screen of a terminal that obeys such sequences.
    /// </summary>
    const string Flood = "flood", Steering = "\u001b[2J";
    static readonly string[] Texts =
    [
        "", " \n ", "a\0b", "Ann" + Steering, "<b>{无}</b>", "'); DROP TABLE lords;--", "../../x", "\uFFFD\u202E😀",
        "null", "[1]", "{\"cpOrderId\":7,\"out_trade_no\":null}", "{\"cpOrderId\":\"\\ud800\",\"out_trade_no\":\"\\ud800\"}",
        new('[', 5000), string.Concat(Enumerable.Repeat(Flood, 6000)),
    ];

    /// <summary>Each request that holds a text, with fields that lead up to it.</summary>
    (string Name, object[] Fields)[] RequestsWith(string text)
    {
        // A ruin that exists lets the request for a team get past its numbers to the texts.
        var ruin = Game.Rooms.Ruins.Values.First().Key;
        return
        [
            ("CSLogic_PublicChat", [(int)Channel.World, text]), ("CSLogic_PublicChat", [(int)Channel.Union, text]),
            ("CSLogic_SendMail", [victim.Id, text]), ("CSLogic_SendUnionMail", [text]), ("CSLogic_Translation", [text, text, text]),
            ("CSLogic_NewUnionNotice", [text]), ("CSLogic_ChangePlayerName", [text]), ("CSLogic_ExchangeCDK", [text]),
            ("CSLogic_CreateFBTeam", [ruin.mapNum, ruin.diffcult, text, ""]), ("CSLogic_CreateFBTeam", [ruin.mapNum, ruin.diffcult, "", text]),
            ("CSLogic_JoinFBTeam", [1, text]), ("CSLogic_SetWallHero", [text]), ("CSLogin_GameAuthentication", [text, text]),
            ("CSLogic_GooglePayResult", [text, text, text]), ("CSLogic_ZoqPay", [text]), ("CSLogic_HuaweiPay", [0, 0, text]), ("CSLogic_SanXingPay", [text, text]),
            ("CSLogic_CreateUnion", [text, "", 0, 1, 1]), ("CSLogic_CreateUnion", ["Mallows", text, 0, 1, 1]),
        ];
    }

    [Fact]
    public void No_text_breaks_a_request_or_is_passed_on_unchecked() => Play(() =>
    {
        Become("Mallory");
        var heard = new List<ProtocolBytes>();
        (victim.Session = Connection()).Player = victim;
        // The victim has a session of his own, so what Mallory says to the world, the union or him
        // can be caught as he would receive it.
        victim.Session.Told += heard.Add;
        foreach (var (name, fields) in Texts.SelectMany(RequestsWith))
        {
            // Has to come before asked is set, because leaving the room is itself a request and
            // writes its own name there.
            Prepare(name);
            // Each field is cut to 24 letters and written as JSON, which keeps floods and control
            // signs out of the report.
            asked = $"{name} {Json(fields.Select(field => string.Concat($"{field}".Take(24))))}";
            Send(TestClient.Message(name, [mallory.Id, .. fields]));
            if (answers.Count == 0)
                Find("gets no answer");
            var room = Game.Rooms.Of(mallory);
            CheckKept(Json(new object?[] { mallory, victim, Game.World, Game.Unions.Of(mallory), room?.Name, room?.Password }));
            CheckKept(Json(heard.Select(message => Encoding.UTF8.GetString(message.Encode()!))));
            // Emptied after each request, or a text that was passed on would be blamed on the ones
            // that follow.
            heard.Clear();
        }
    });

    [Fact]
    public void No_text_at_the_login_opens_or_harms_an_account() => Play(() =>
    {
        var account = Game.Accounts.Find(victim.AccountId)!;
        var before = Json(account);
        foreach (var (name, text) in Game.RequestsAtLogin.Names.SelectMany(_ => Texts, (name, text) => (name, text)))
        {
            var session = Connection();
            asked = name;
            Game.ReceiveLogin(session, TestClient.Message(name, text, text, text, text));
            if (session.Account is not null)
                Find("lets her in", text);
        }
        foreach (var ticket in Texts)
        {
            var session = Connection();
            // Account, lord and name are all genuine, so the ticket is the one thing left that can
            // keep her out.
            Game.Answer(session, TestClient.Message(asked = "CSRoleLogin", (short)1, account.Id, victim.Id, account.Name, ticket));
            if (session.Chosen is not null)
                Find("lets her in", ticket);
        }
        Assert.Equal(before, Json(account));
    });

    /// <summary>She is in no room, and the master of the victim's union unless she is about to found one.</summary>
    void Prepare(string request)
    {
        Send("CSLogic_LeaveFBTeam", []);
        // The unions are looked up one at a time while the loop runs. If both lords share one, it
        // is gone by the time the victim's is asked for, and OfType drops the null.
        foreach (var union in new[] { mallory, victim }.Select(Game.Unions.Of).OfType<Union>())
            Game.Unions.Dissolve(union);
        if (request != "CSLogic_CreateUnion")
            Game.Unions.Admit(Game.Unions.Found(mallory, "Mallows"), victim);
    }

    void CheckKept(string json)
    {
        // 100 repeats make 500 letters in a row, so a text that was cut to less than that passes.
        if (json.Contains(string.Concat(Enumerable.Repeat(Flood, 100))))
            Find("passes a flood on");
        // The state is searched as JSON, where the escape sign is written as an escape. The
        // pattern therefore goes through the same serializer and loses its quotes.
        if (json.Contains(Json(Steering).Trim('"')))
            Find("passes control signs on");
    }
}
