/*
 * Takes each store's build through sign-in, purchase, delivery and sign-out, and breaks the course
 * off at chosen points. Start sets the channel and reloads the game, and must come before SignIn,
 * which picks its button by store. FoundCity does both and creates a role; Buy then begins a
 * purchase. The phone answers from another thread, so the tests wait with Until before they check.
 * The last tests cover calls on other platforms and the bytes sent to the server.
 */
using System.Net;
using System.Net.Sockets;
using Marrowgate.Engine;
using TestClient = Marrowgate.Server.Tests.TestClient;

namespace Marrowgate.Client.Tests;

/// <summary>A build for a store, on a phone: from the title screen to the goods.</summary>
public sealed class StoreTests : LoginRun
{
    const int Rubies = 60;

    /// <summary>
    /// A field's initializer runs before the base constructor, so the phone is already the current
    /// platform when LoginRun sets up.
    /// </summary>
    readonly StandIn phone = new();
    PayChannel store;

    public override void Dispose()
    {
        // The phone goes first, so its last answers are handled while the rest still stands.
        phone.Dispose();
        base.Dispose();
    }

    /// <summary>Samsung's builds sign in with Google.</summary>
    PayChannel SignsInWith => store == PayChannel.Samsung ? PayChannel.Google : store;

    void Start(PayChannel channel, bool isKnown = true)
    {
        store = channel;
        // Makes the server accept the token as account 17, the id that the phone gives at sign-in.
        // Without this the token is unknown to it.
        if (isKnown)
            server.Game.Do(game => game.StoreSignIns.Vouch(SignsInWith, StandIn.SignInToken, "17"));
        Ip_address.Setup = server.Setup with { International = true, AndriodPay = (int)store };
        GameMgr.Instance.ResetLoadGame();
    }

    void SignIn()
    {
        // Zoq has a button of its own on the main page; the others are reached through a choice,
        // where Samsung takes Google's.
        if (store == PayChannel.Zoq)
        {
            Tap("MainPage/ZoqLoginBtn");
            return;
        }
        Tap("MainPage/LoginBtn");
        Tap("MainPage/SelectLoginImg/LoginBtnGroup/" + (store == PayChannel.Huawei ? "HWLoginBtn" : "GPLoginBtn"));
    }

    void FoundCity(PayChannel channel)
    {
        Start(channel);
        SignIn();
        Tap(FirstServer + "/AddRoleBtn");
        Create("Ada");
        UntilInCity();
    }

    static void Buy() => Function.Instance.PayGifyFun(8, 1, 3);

    /// <summary>
    /// The lists give the exact order: sign in, ask for purchases left over, pay, consume.
    /// </summary>
    [Theory]
    [InlineData(PayChannel.Google, "signIn queryPurchases querySkuDetailsAsync consumeAsync")]
    [InlineData(PayChannel.Zoq, "initialize restorePurchases purchase consume")]
    [InlineData(PayChannel.Huawei, "login replacementProcessing buy consumeOwnedPurchase")]
    [InlineData(PayChannel.Samsung, "signIn SamsungOwnedList SamsungPay SamsungConsume")]
    public void A_player_signs_in_pays_and_gets_the_goods(PayChannel channel, string calls)
    {
        FoundCity(channel);
        int before = Player.Instance.Rubine;
        Buy();
        Assert.NotNull(WaitPanel.instance);
        Until(() => WaitPanel.instance is null);

        Assert.Equal(before + Rubies, Player.Instance.Rubine);
        Assert.NotNull(GetPropPanel.instance);
        Assert.Equal(calls.Split(' '), phone.Calls.Select(call => call.Method));
        Assert.Empty(phone.Unconsumed);
        // The payment is the third call in each list. Picking out the strings drops the callback
        // that Huawei and Zoq pass first, which leaves the product and then the order.
        string[] productAndOrder = [.. phone.Calls[2].Arguments.OfType<string>()];
        Assert.Equal("offer_8_1_3", productAndOrder[0]);
        AssertKeptNowhere(StandIn.Secret, productAndOrder[1]);
    }

    /// <summary>
    /// With false the player has paid and the game hears nothing; with true the goods have come but
    /// the word to consume is lost. Either way the phone still holds the purchase at the restart.
    /// </summary>
    [Theory]
    [InlineData(PayChannel.Google, false)]
    [InlineData(PayChannel.Huawei, false)]
    [InlineData(PayChannel.Samsung, true)]
    public void A_purchase_that_a_restart_interrupts_is_delivered_once(PayChannel channel, bool afterGoods)
    {
        FoundCity(channel);
        int before = Player.Instance.Rubine;
        (phone.IsSilent, phone.IsDeaf) = (!afterGoods, afterGoods);
        Buy();
        // Each case has its own sign that the point of interruption is reached: the goods end the
        // waiting, while a silent purchase shows only on the phone.
        Until(() => afterGoods ? WaitPanel.instance is null : phone.Unconsumed.Count == 1);

        // Both the connection and the server are replaced, but the phone lives on, since it must
        // report the purchase again.
        NetMgr.srvConn.AppClose();
        server.Dispose();
        Serve(AnyPorts);
        phone.IsSilent = phone.IsDeaf = false;
        Start(channel);
        SignIn();
        Tap(LastPlayedRole);
        Until(() => phone.Unconsumed.Count == 0);
        UntilInCity();
        Assert.Equal(before + Rubies, Player.Instance.Rubine);
        // The goods are shown above the main panel only if they came after the restart. Where
        // there is no such panel the comparison with null is false, which is what the other case
        // expects.
        Assert.Equal(!afterGoods, GetPropPanel.instance?.skin.Index > MainPanel.instance!.skin.Index);
    }

    [Fact]
    public void What_Zoq_tells_after_the_connection_has_gone_is_reported_at_the_next_entry_and_then_forgotten()
    {
        FoundCity(PayChannel.Zoq);
        int before = Player.Instance.Rubine;
        phone.IsSilent = true;
        Buy();
        Until(() => phone.Unconsumed.Count == 1);

        Start(PayChannel.Zoq);
        // The callback from before the reload is called directly, so it has finished before the
        // new sign-in begins. There is no connection to report on then, and the receipt has to
        // wait.
        phone.ReportZoq((ZoqSdkMgr.PurchaseCallback)phone.Calls[^1].Arguments[0], phone.Unconsumed[0]);
        phone.IsSilent = false;
        SignIn();
        Tap(LastPlayedRole);
        Until(() => phone.Unconsumed.Count == 0);
        UntilInCity();
        Assert.Equal(before + Rubies, Player.Instance.Rubine);
        // An empty list: the receipt was dropped once the purchase was consumed.
        Assert.Equal("[]", Secrets.Text(StoredAccount.OnThisServer($"Receipts{Player.Instance.UserId}")));
    }

    [Fact]
    public void A_receipt_is_kept_and_reported_at_each_entry_until_the_server_says_consume_whatever_else_it_says()
    {
        int reported = 0;
        FoundCity(PayChannel.Zoq);
        int before = Player.Instance.Rubine;
        phone.IsSilent = true;
        Buy();
        Until(() => phone.Unconsumed.Count == 1);
        server.Game.Do(game =>
        {
            // Forget hands back the real handler, which is put behind one that counts. Reports 1
            // and 2 get only a tip; the third goes to the real handler.
            var answer = game.Requests.Forget("CSLogic_ZoqPay")!;
            game.Requests.OnSession("CSLogic_ZoqPay", (session, report) =>
            {
                if (++reported < 3)
                    session.Tip("{订单无效}");
                else
                    answer(session, report);
            });
        });
        phone.ReportZoq((ZoqSdkMgr.PurchaseCallback)phone.Calls[^1].Arguments[0], phone.Unconsumed[0]);
        phone.IsSilent = false;
        Until(() => reported == 1);
        // The first report was made above, so entry 2 is refused again and entry 3 is the one that
        // delivers.
        for (int entry = 2; entry <= 3; entry++)
        {
            Start(PayChannel.Zoq);
            SignIn();
            Tap(LastPlayedRole);
            UntilInCity();
            Assert.Equal(entry, reported);
            Wait(1);
        }
        // Three reports, yet the rubies are paid once.
        Assert.Equal((before + Rubies, 0), (Player.Instance.Rubine, phone.Unconsumed.Count));
    }

    [Theory]
    [InlineData(PayChannel.Google, "signOut")]
    [InlineData(PayChannel.Zoq, "logout signOut")]
    [InlineData(PayChannel.Huawei, "logout")]
    [InlineData(PayChannel.Samsung, "signOut")]
    public void Switching_accounts_signs_out_of_the_store(PayChannel channel, string calls)
    {
        FoundCity(channel);
        int before = phone.Calls.Count;
        SwitchAccount();
        // Skips the calls made while entering, so only those of the switch are compared.
        Assert.Equal(calls.Split(' '), phone.Calls.Skip(before).Select(call => call.Method));
    }

    [Fact]
    public void A_failed_purchase_ends_the_ring_and_a_cancelled_one_leaves_it()
    {
        FoundCity(PayChannel.Zoq);
        phone.IsSilent = true;
        Buy();
        Until(() => phone.Unconsumed.Count == 1);
        var proxy = (ZoqSdkMgr.PurchaseCallback)phone.Calls[^1].Arguments[0];
        // Kept to tell the same panel from a new one: after a cancel another panel must have taken
        // its place.
        var ring = WaitPanel.instance;

        phone.Answer(proxy.onCancel);
        Until(() => !ReferenceEquals(WaitPanel.instance, ring));
        Assert.NotNull(WaitPanel.instance);

        // Answers keep their order, so the error comes after the second cancel and is what ends
        // the waiting.
        phone.Answer(proxy.onCancel);
        phone.Answer(() => proxy.onError("no money"));
        Until(() => IsTold("充值异常"));
        Assert.Null(WaitPanel.instance);

        phone.Answer(() => Platform.Deliver(nameof(PayResultMgr), "PayOpenWaitPanel"));
        Until(() => WaitPanel.instance is not null);
        phone.Answer(() => Platform.Deliver(nameof(PayResultMgr), "PayResult", "9000"));
        Until(() => WaitPanel.instance is null);
    }

    [Fact]
    public void A_token_that_nobody_vouches_for_lets_nobody_in_and_a_broken_result_is_not_quoted()
    {
        Start(PayChannel.Google, isKnown: false);
        SignIn();
        Until(() => IsTold("无法验证"));
        Assert.True(Sees("MainPage"));
        Assert.Equal(0ul, Player.Instance.AccountsID);

        Provokes("can't be read");
        // The bare token isn't JSON, so reading it fails. The error that follows must not repeat
        // the text, which contains the secret.
        phone.Answer(() => Platform.Deliver(nameof(ThirdPartyMgr), "OnGoogleLoginResult", StandIn.SignInToken));
        Until(() => errors.Count > 0);
        Assert.DoesNotContain(StandIn.Secret, errors.Single());
    }

    [Theory]
    [InlineData(PlatformKind.Android, "signOut logout logout queryProducts closePaymentUI JoinQQGroup Alipay")]
    [InlineData(PlatformKind.Ios, "signOut")]
    public void Only_signing_out_of_Google_reaches_every_platform(PlatformKind kind, string calls)
    {
        phone.Kind = kind;
        GoogleMgr.GoogleSingOut();
        HuaWeiMgr.HuaWeiLogout();
        ZoqSdkMgr.logout();
        ZoqSdkMgr.QueryProducts();
        ZoqSdkMgr.ClosePaymentUI();
        // An empty text must lead to no call: four attempts in this loop add just JoinQQGroup and
        // Alipay to the Android list.
        foreach (string text in new[] { "", "key" })
        {
            JoinQQMgr.AndroidJoinQQGroup(text);
            AlipayMgr.AliPay(text);
        }
        Assert.Equal(calls.Split(' '), phone.Calls.Select(call => call.Method));
    }

    [Fact]
    public void Translations_and_the_players_group_are_asked_of_the_game_server()
    {
        // Port 0 lets the system pick a free one. A bare listener stands in for the server so that
        // the bytes themselves can be compared.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        stage.Load(_ => { });
        NetMgr.srvConn = new Connection();
        // Set before Connect, so that the requests go out as soon as the connection is made.
        NetMgr.srvConn.Connection_fun += () =>
        {
            new ThirdPartyMgr().GoogleTranslate("line 4", "Hail");
            JoinQQMgr.SendJoinQQ();
        };
        NetMgr.srvConn.Connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port, 1);
        using var socket = listener.AcceptSocket();
        // Lets a missing message fail the test after 30 seconds instead of hanging it.
        socket.ReceiveTimeout = 30_000;

        // The handshake key comes first, then the two requests in the order in which the handler
        // makes them.
        byte[] expected =
        [
            .. new[]
            {
                TestClient.Message("CSAuthenticationKey", server.Setup.GameHandshakeKey),
                TestClient.Message("CSLogic_Translation", 0ul, "line 4", "zh-CN", "Hail"),
                TestClient.Message("CSLogic_JoinQQ", 0ul, (byte)1),
            }.SelectMany(message => Frame.Write(message, "")),
        ];
        var heard = new byte[expected.Length];
        using var stream = new NetworkStream(socket);
        // Reads on until the expected number of bytes is there, as TCP may deliver them in pieces.
        stream.ReadExactly(heard);
        Assert.Equal(expected, heard);
    }
}
