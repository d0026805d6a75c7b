using System.Security.Cryptography;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What the login service answers: accounts, passwords, and the lists of roles and servers.</summary>
public sealed class LoginRequests
{
    public const short AreaId = 1;
    const string AreaName = "Marrowgate";
    const int IdentityWanted = 1;
    readonly Game game;
    readonly Codes codes;

    public LoginRequests(Game game, Requests on)
    {
        this.game = game;
        codes = new Codes(game.Clock, line => game.Note(line));

        on.OnSession("HeatBeat", (_, _) => { });
        on.OnSession("CSSendMyVersion", SendMyVersion);
        on.OnSession("CSLogin", Login);
        on.OnSession("CSQuitLogin", (session, _) => session.Account = null);
        on.OnSession("CSGetAccountInfo", SendAccountInfo);
        on.OnSession("CSAuthentication", Authenticate);

        on.OnSession("CSLogin_GoogleCheck", (session, request) => SignIn(session, PayChannel.Google, request, tokenAt: 2));
        on.OnSession("CSLogin_HuaweiCheck", (session, request) => SignIn(session, PayChannel.Huawei, request, tokenAt: 0));
        on.OnSession("CSLogin_ZoqCheck", (session, request) => SignIn(session, PayChannel.Zoq, request, tokenAt: 1));

        on.OnSession("CSRegister", (session, request) => Register(session, request, international: false));
        on.OnSession("CSRegisterInternational", (session, request) => Register(session, request, international: true));
        on.OnSession("CSAKeyRegister", RegisterGuest);
        on.OnSession("CSGetVerificationNum", (session, request) => SendCode(session, "register", request.GetString()));
        on.OnSession("CSFindAccountVerificationNum", (session, request) => SendCode(session, "find", request.GetString()));
        on.OnSession("CSChangePassWordVerificationNum", (session, request) => SendCode(session, "password", request.GetString()));
        on.OnSession("CSFindAccount", FindAccount);
        on.OnSession("CSChangePassWord", ChangePassword);
    }

    void SendMyVersion(Session session, ProtocolBytes request) => session.Send(Result("SendMyVersionBack", 0));

    void Login(Session session, ProtocolBytes request)
    {
        var account = game.Accounts.Find(request.GetString());
        var (password, kept) = (request.GetString(), account?.Password);
        game.Aside(session, () => kept?.Is(password) == true, isRight =>
        {
            if (isRight && account!.Password == kept)
                LetIn(session, account);
            else
                Refuse(session, "SCLogin", "{账号或密码错误}");
        });
    }

    /// <summary>Only the token counts, not who the texts before it say that the player is.</summary>
    void SignIn(Session session, PayChannel store, ProtocolBytes request, int tokenAt)
    {
        for (var skipped = 0; skipped < tokenAt; skipped++)
            request.GetString();
        if (game.StoreSignIns.AccountOf(store, request.GetString(), game.Accounts) is { } account)
            LetIn(session, account);
        else
            session.Tip("{本服务器无法验证该平台的登录}");
    }

    /// <summary>Who has yet to show their identity gets no ticket, and logs in again afterwards.</summary>
    void LetIn(Session session, Account account)
    {
        var mustShowIdentity = game.Setup.AsksIdentity == IdentityCheck.AtLogin && !account.HasShownIdentity;
        (session.Account, session.LastProved) = (mustShowIdentity ? null : account, account.Id);
        var reply = Result("SCLogin", mustShowIdentity ? IdentityWanted : 0);
        reply.AddULong(account.Id);
        session.Send(reply);
        if (mustShowIdentity)
            return;
        account.NewTicket();
        SendRecentServer(session, account);
    }

    /// <summary>The client waits for this before it asks for its roles.</summary>
    void SendRecentServer(Session session, Account account)
    {
        var reply = Result("SCRecentServerBack", 1);
        AddCredentials(reply, account);
        AddServer(reply);
        reply.AddULong(account.LastRole);
        session.Send(reply);
    }

    void SendAccountInfo(Session session, ProtocolBytes request)
    {
        if (session.Account is not { } account)
            return;
        var reply = new ProtocolBytes("SCGetAccountInfo");
        AddCredentials(reply, account);

        var unreadable = game.UnreadableLords.Where(lord => lord.Owner == account.Id).ToList();
        var roles = game.Players.Values.Where(player => player.AccountId == account.Id).ToList();
        roles.AddRange(unreadable.Select(lord => new Player { Id = lord.Id, Name = lord.Name }));
        reply.AddInt(roles.Count);
        foreach (var role in roles)
        {
            reply.AddULong(role.Id);
            reply.AddString(role.Name);
            reply.AddInt(role.HeadPicture);
            reply.AddInt(role.HeadFrame);
            reply.AddShort(AreaId);
            reply.AddInt(role.Id == account.LastRole ? 1 : 0);
            reply.AddShort(AreaId);
        }

        reply.AddInt(1);
        AddServer(reply);
        reply.AddInt(0);    // no servers that are shared for a season
        reply.AddInt(0);
        session.Send(reply);
        unreadable.ForEach(lord => session.Tell(game.WordsFor(lord)));
    }

    /// <summary>The client sends these back to the game service, so a ticket will do in the password's place.</summary>
    static void AddCredentials(ProtocolBytes reply, Account account)
    {
        reply.AddString(account.Name);
        reply.AddString(account.Ticket);
        reply.AddString("");    // no sign-in channel
    }

    void AddServer(ProtocolBytes reply)
    {
        reply.AddShort(AreaId);
        reply.AddString(AreaName);
        reply.AddString(game.Setup.IpAddress);
        reply.AddInt(game.Setup.GamePort);
        reply.AddInt(1);        // running, with room
        reply.AddInt(1);        // new
    }

    void Register(Session session, ProtocolBytes request, bool international)
    {
        var (name, password) = (request.GetString(), request.GetString());
        var phone = international ? "" : request.GetString();
        var fault = CredentialFault(name, password);
        if (fault == null && !international && !codes.Take("register", phone, request.GetString()))
            fault = "{验证码错误}";
        if (fault != null)
        {
            Refuse(session, "SCRegister", fault);
            return;
        }
        game.Aside(session, () => Password.Of(password), kept =>
        {
            if (CredentialFault(name, password) is { } takenMeanwhile)
            {
                Refuse(session, "SCRegister", takenMeanwhile);
                return;
            }
            game.Accounts.Add(name, kept, phone);
            session.Send(WithCredentials(Result("SCRegister", 0), name, password));
        });
    }

    string? CredentialFault(string name, string password)
    {
        if (name.Length is < 6 or > 16)
            return "{账号长度错误(6~16位)}";
        return PasswordFault(password) ?? (game.Accounts.Find(name) == null ? null : "{该账号已存在}");
    }

    static string? PasswordFault(string password) => password.Length is < 6 or > 16 ? "{密码长度错误(6~16位)}" : null;

    void RegisterGuest(Session session, ProtocolBytes request)
    {
        var password = RandomNumberGenerator.GetString("abcdefghjkmnpqrstuvwxyz23456789", 10);
        game.Aside(session, () => Password.Of(password), kept =>
        {
            var account = game.Accounts.Add(FreeGuestName(), kept);
            var reply = new ProtocolBytes("SCAKeyRegister");
            reply.AddByte(1);
            session.Send(WithCredentials(reply, account.Name, password));
        });
    }

    string FreeGuestName()
    {
        string name;
        do
            name = "guest" + RandomNumberGenerator.GetString("0123456789", 8);
        while (game.Accounts.Find(name) != null);
        return name;
    }

    /// <summary>Inside the program nobody sees the log, and nobody else can ask: there the player is told, at leisure.</summary>
    void SendCode(Session session, string purpose, string phone)
    {
        if (codes.Send(purpose, phone) is { } code && game.Setup.IsInside)
            session.Tell("{本机服务器不发送短信}\n{验证码}:" + code);
    }

    void FindAccount(Session session, ProtocolBytes request)
    {
        var phone = request.GetString();
        if (codes.Take("find", phone, request.GetString()) && game.Accounts.FindPhone(phone) is { } account)
        {
            session.Send(Result("SCFindAccountBack", 1));
            session.Tell("{账号}: " + account.Name.AsTyped());
            return;
        }
        session.Send(Result("SCFindAccountBack", -1));
        session.Tip("{验证码错误}");
    }

    void ChangePassword(Session session, ProtocolBytes request)
    {
        var (name, password, phone) = (request.GetString(), request.GetString(), request.GetString());
        var account = game.Accounts.Find(name);
        var fault = PasswordFault(password);
        if (fault == null && (account == null || account.Phone != phone || !codes.Take("password", phone, request.GetString())))
            fault = "{验证码错误}";
        if (fault != null)
        {
            Refuse(session, "SCChangePassWordBack", fault);
            return;
        }
        game.Aside(session, () => Password.Of(password), kept =>
        {
            (account!.Password, account.Changed) = (kept, true);
            session.Send(WithCredentials(Result("SCChangePassWordBack", 1), name, password));
        });
    }

    void Authenticate(Session session, ProtocolBytes request)
    {
        var account = request.GetULong() == session.LastProved ? game.Accounts.Find(session.LastProved) : null;
        session.Send(Result("SCAuthentication", account != null && Identities.Passes(account, request) ? 1 : 0));
        if (account == null)
            session.Tip("{请先登录账号}");
    }

    static ProtocolBytes Result(string name, int result)
    {
        var reply = new ProtocolBytes(name);
        reply.AddInt(result);
        return reply;
    }

    /// <summary>The password as the client has just sent it, or as it was just made up: nothing that is kept.</summary>
    static ProtocolBytes WithCredentials(ProtocolBytes reply, string name, string password)
    {
        reply.AddString(name);
        reply.AddString(password);
        return reply;
    }

    /// <summary>The login screen only unlocks its button on a refusal, so the reason goes out as a tip.</summary>
    static void Refuse(Session session, string reply, string reason)
    {
        session.Send(Result(reply, -1));
        session.Tip(reason);
    }
}
