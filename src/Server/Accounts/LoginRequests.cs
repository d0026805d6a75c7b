/*
 * Registers the handlers for the login messages and answers each on the session it came from.
 * Checking and hashing passwords goes through game.Aside, weighted by the Guessing counters, and
 * what follows such work checks again whatever may have changed meanwhile. Login and the store
 * sign-ins meet in LetIn, which ties the account to the session and makes the ticket that the
 * later replies carry. Registering with a phone, finding accounts and changing a password need a
 * code that SendCode made for the same purpose.
 */
using System.Security.Cryptography;
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>What the login service answers: accounts, passwords, and the lists of roles and servers.</summary>
public sealed class LoginRequests
{
    public const short AreaId = 1;
    const string AreaName = "Marrowgate";
    const string WrongCode = "{验证码错误}", TooManyTries = "{尝试次数过多，请稍后再试}";
    /// <summary>With <see cref="NotNow"/> a client doesn't take the account for lost.</summary>
    const int IdentityWanted = 1, Refused = -1, NotNow = -3;
    /// <summary>From one address, before it has made none for an hour.</summary>
    const int MostAccounts = 100;

    readonly Game game;
    readonly Codes codes;
    readonly Guessing guessing;
    /// <summary>
    /// Accounts made from each address: Found adds to it, FloodFault reads it.
    /// </summary>
    readonly Tally founded;

    public LoginRequests(Game game, Requests on)
    {
        this.game = game;
        codes = new Codes(game.Clock, line => game.Note(line));
        guessing = new Guessing(game.Clock);
        founded = new Tally(game.Clock, TimeSpan.FromHours(1));

        on.OnSession("HeatBeat", (_, _) => { });
        on.OnSession("CSSendMyVersion", SendMyVersion);
        on.OnSession("CSLogin", Login);
        on.OnSession("CSQuitLogin", (session, _) => session.Account = null);
        on.OnSession("CSGetAccountInfo", SendAccountInfo);
        on.OnSession("CSAuthentication", Authenticate);

        // tokenAt is the number of strings that stand before the token, so with 2 the third string
        // is the token.
        on.OnSession("CSLogin_GoogleCheck", (session, request) => SignIn(session, PayChannel.Google, request, tokenAt: 2));
        on.OnSession("CSLogin_HuaweiCheck", (session, request) => SignIn(session, PayChannel.Huawei, request, tokenAt: 0));
        on.OnSession("CSLogin_ZoqCheck", (session, request) => SignIn(session, PayChannel.Zoq, request, tokenAt: 1));

        on.OnSession("CSRegister", (session, request) => Register(session, request, international: false));
        on.OnSession("CSRegisterInternational", (session, request) => Register(session, request, international: true));
        on.OnSession("CSAKeyRegister", RegisterGuest);
        // The purpose is part of the key under which a code is kept, so it must be the same word
        // that the handler using the code passes. A code for "find" doesn't serve for "password".
        on.OnSession("CSGetVerificationNum", (session, request) => SendCode(session, "register", request.GetString()));
        on.OnSession("CSFindAccountVerificationNum", (session, request) => SendCode(session, "find", request.GetString()));
        on.OnSession("CSChangePassWordVerificationNum", (session, request) => SendCode(session, "password", request.GetString()));
        on.OnSession("CSFindAccount", FindAccount);
        on.OnSession("CSChangePassWord", ChangePassword);
    }

    void SendMyVersion(Session session, ProtocolBytes request) => session.Send(Result("SendMyVersionBack", 0));

    void Login(Session session, ProtocolBytes request)
    {
        var (name, password) = (request.GetString(), request.GetString());
        var account = game.Accounts.Find(name);
        // Kept aside to notice a password that is changed while the check runs.
        var kept = account?.Password;
        // MayTry already counts this try, and only Right takes it back. Away from home, five
        // counted tries mean a pause of 1 second after the last one, and eight mean 8 seconds.
        if (!guessing.MayTry(session, name, account))
        {
            TurnAway(NotNow, TooManyTries);
            return;
        }
        // An unknown name has no password to compare, so it ends as false and gets the same
        // refusal as a wrong password.
        game.Aside(session, guessing.WeightOf(session, name, account), () => kept?.Is(password) == true, isRight =>
        {
            // A right answer holds only if the account still has the password that was checked. It
            // also proves that there is an account, as without one the check is never true.
            if (isRight && account!.Password == kept)
            {
                guessing.Right(name);
                LetIn(session, account);
            }
            else
                TurnAway(Refused, "{账号或密码错误}");
        }, refuse: () => TurnAway(NotNow, TooManyTries));

        void TurnAway(int result, string reason)
        {
            // Every refusal counts against the session and its address, even one given without
            // looking at the password. The session's rest grows by a second each time, up to five.
            guessing.Wrong(session);
            session.Send(Result("SCLogin", result));
            session.Tip(reason);
        }
    }

    /// <summary>Only the token counts, not who the texts before it say that the player is.</summary>
    void SignIn(Session session, PayChannel store, ProtocolBytes request, int tokenAt)
    {
        // Strings can only be read in order, so those before the token are read and dropped.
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
        // LastProved is set in either case. Authenticate accepts only that id, which lets a player
        // show their identity while the session has no account yet.
        var mustShowIdentity = game.Setup.AsksIdentity == IdentityCheck.AtLogin && !account.HasShownIdentity;
        (session.Account, session.LastProved) = (mustShowIdentity ? null : account, account.Id);
        var reply = Result("SCLogin", mustShowIdentity ? IdentityWanted : 0);
        reply.AddULong(account.Id);
        session.Send(reply);
        if (mustShowIdentity)
            return;
        // This must come before SendRecentServer, which writes the ticket into its reply. A new
        // ticket replaces the one from an earlier login.
        account.NewTicket();
        // From now on Guessing lets this address try the account without a pause, until four newer
        // addresses have pushed it out.
        account.RememberHome(session.Address);
        SendRecentServer(session, account);
    }

    /// <summary>The client waits for this before it asks for its roles.</summary>
    void SendRecentServer(Session session, Account account)
    {
        var reply = Result("SCRecentServerBack", 1);
        AddCredentials(reply, account);
        AddServer(session, reply);
        reply.AddULong(account.LastRole);
        session.Send(reply);
    }

    void SendAccountInfo(Session session, ProtocolBytes request)
    {
        // Without an account there is no answer: before a login, after quitting, or while the
        // identity is still to be shown.
        if (session.Account is not { } account)
            return;
        var reply = new ProtocolBytes("SCGetAccountInfo");
        AddCredentials(reply, account);

        var unreadable = game.UnreadableLords.Where(lord => lord.Owner == account.Id).ToList();
        var roles = game.Players.Values.Where(player => player.AccountId == account.Id).ToList();
        // Lords that can't be read are still listed, each as a bare Player with nothing but its id
        // and name set, so the player sees that they exist. The words about each follow after the
        // reply.
        roles.AddRange(unreadable.Select(lord => new Player { Id = lord.Id, Name = lord.Name }));
        reply.AddList(roles, role =>
        {
            reply.AddULong(role.Id);
            reply.AddString(role.Name);
            role.AddHead(reply);
            reply.AddShort(AreaId);
            reply.AddInt(role.Id == account.LastRole ? 1 : 0);
            reply.AddShort(AreaId);
        });

        reply.AddInt(1);
        AddServer(session, reply);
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

    void AddServer(Session session, ProtocolBytes reply)
    {
        reply.AddShort(AreaId);
        reply.AddString(AreaName);
        // The public address is given only if one is set and the server doesn't run inside the
        // program. Otherwise the client gets the session's own ArrivedAt.
        reply.AddString(game.Setup is { PublicAddress: not "", IsInside: false } ? game.Setup.PublicAddress : session.ArrivedAt);
        reply.AddInt(game.Setup.GamePort);
        reply.AddInt(1);        // running, with room
        reply.AddInt(1);        // new
    }

    void Register(Session session, ProtocolBytes request, bool international)
    {
        var (name, password) = (request.GetString(), request.GetString());
        // An international request is read for a name and a password only, and the code check
        // below is skipped for it.
        var (phone, code) = international ? ("", "") : (request.GetString(), request.GetString());
        // The code is tested last, and only if nothing else is wrong, because a wrong one counts
        // against the phone number. IsRight leaves a right code in place, so it still serves if
        // the hashing is refused.
        var fault = CredentialFault(name, password) ?? FloodFault(session);
        if (fault == null && !international && !codes.IsRight("register", phone, code))
            fault = WrongCode;
        if (fault != null)
        {
            Refuse(session, "SCRegister", fault);
            return;
        }
        Hash(password, session, kept =>
        {
            // The name was free before the hashing, but another request may have taken it since.
            // Nothing may come between this check and Found that would let the name be taken
            // again.
            if (CredentialFault(name, password) is { } takenMeanwhile)
            {
                Refuse(session, "SCRegister", takenMeanwhile);
                return;
            }
            // The code is used up only here, so a name that was taken meanwhile leaves it for
            // another try.
            codes.Take("register", phone, code);
            Found(session, name, kept, phone);
            session.Send(WithCredentials(Result("SCRegister", 0), name, password));
        }, refuse: () => Refuse(session, "SCRegister", TooManyTries));
    }

    /// <summary>
    /// No name or account is passed on, so the weight comes from the session's wrong guesses and
    /// its address rather than from tries at an account.
    /// </summary>
    void Hash(string password, Session session, Action<Password> then, Action refuse) =>
        game.Aside(session, guessing.WeightOf(session), () => Password.Of(password), then, refuse);

    /// <summary>
    /// Each new account must come through here, or it would escape the limit for its address. The
    /// address becomes the account's first home, so its owner can log in from there without a
    /// pause.
    /// </summary>
    Account Found(Session session, string name, Password password, string phone = "")
    {
        founded.Add(session.Address);
        var account = game.Accounts.Add(name, password, phone);
        account.RememberHome(session.Address);
        return account;
    }

    /// <summary>
    /// Null means that there is room: with 99 counted one more may be made, with 100 it is refused.
    /// </summary>
    string? FloodFault(Session session) => founded[session.Address].Count < MostAccounts ? null : "{新账号过多，请稍后再试}";

    /// <summary>
    /// Returns the first fault, or null if there is none. The lengths include both ends, 6 and 16,
    /// and the list is searched only when they are right. Register calls this twice, before and
    /// after the hashing.
    /// </summary>
    string? CredentialFault(string name, string password)
    {
        if (name.Length is < 6 or > 16)
            return "{账号长度错误(6~16位)}";
        return PasswordFault(password) ?? (game.Accounts.Find(name) == null ? null : "{该账号已存在}");
    }

    static string? PasswordFault(string password) => password.Length is < 6 or > 16 ? "{密码长度错误(6~16位)}" : null;

    void RegisterGuest(Session session, ProtocolBytes request)
    {
        if (FloodFault(session) is { } fault)
        {
            TurnAway(fault);
            return;
        }
        // The letters i, l and o and the digits 0 and 1 are left out, as they are easily mistaken
        // for each other. Ten characters also fit the limits of PasswordFault.
        var password = RandomNumberGenerator.GetString("abcdefghjkmnpqrstuvwxyz23456789", 10);
        // The name is drawn only after the hashing, right before the account is added, so it can't
        // be taken in between. The reply has to carry the password itself, as it can't be had back
        // from the hash.
        Hash(password, session, kept => Answer(1, Found(session, FreeGuestName(), kept).Name, password), refuse: () => TurnAway(TooManyTries));

        void Answer(byte result, string name = "", string password = "")
        {
            var reply = new ProtocolBytes("SCAKeyRegister");
            reply.AddByte(result);
            session.Send(WithCredentials(reply, name, password));
        }

        void TurnAway(string reason)
        {
            Answer(0);
            session.Tip(reason);
        }
    }

    /// <summary>
    /// Draws until a name is free. "guest" and eight digits make 13 characters, within the 6 to 16
    /// that CredentialFault asks of other names.
    /// </summary>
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
        // Asks first, as Send itself doesn't look at the limit but only counts towards it. Send
        // gives null for a phone of no or more than 20 characters, and then the player is told
        // nothing.
        if (!codes.MayAsk(session.Address))
            session.Tip(TooManyTries);
        else if (codes.Send(purpose, phone, session.Address) is { } code && game.Setup.IsInside)
            session.Tell("{本机服务器不发送短信}\n{验证码}:" + code);
    }

    void FindAccount(Session session, ProtocolBytes request)
    {
        var phone = request.GetString();
        // Take uses up a right code even if no account has this phone, so another search needs a
        // new one.
        var isTheirs = codes.Take("find", phone, request.GetString());
        var accounts = isTheirs ? game.Accounts.WithPhone(phone) : [];
        if (accounts.Count == 0)
        {
            Refuse(session, "SCFindAccountBack", isTheirs ? "{该手机号没有账号}" : WrongCode);
            return;
        }
        session.Send(Result("SCFindAccountBack", 1));
        // Several accounts may share a phone, and each gets its own line.
        session.Tell(string.Join("\n", accounts.Select(account => "{账号}: " + account.Name.AsTyped())));
    }

    void ChangePassword(Session session, ProtocolBytes request)
    {
        // The strings are read from left to right, so this order is that of the message and can't
        // be changed alone.
        var (name, password, phone, code) = (request.GetString(), request.GetString(), request.GetString(), request.GetString());
        var account = game.Accounts.WithPhone(phone).Find(account => account.Name == name);
        // The code is looked at only if the new password has a fitting length, so a bad length
        // costs no guess. It stays usable until the hash is ready.
        var fault = PasswordFault(password) ?? (codes.IsRight("password", phone, code) ? null : WrongCode);
        // Whether there is such an account is nobody's business but its owner's.
        fault ??= account == null ? "{该手机号没有绑定此账号}" : null;
        if (fault != null)
        {
            Refuse(session, "SCChangePassWordBack", fault);
            return;
        }
        // There is an account here, as its absence was a fault above. Setting the password voids
        // the ticket, so a client that holds one must log in again. WithPhone doesn't mark what it
        // finds, so Changed has to be set by hand.
        Hash(password, session, kept =>
        {
            codes.Take("password", phone, code);
            (account!.Password, account.Changed) = (kept, true);
            account.RememberHome(session.Address);
            session.Send(WithCredentials(Result("SCChangePassWordBack", 1), name, password));
        }, refuse: () => Refuse(session, "SCChangePassWordBack", TooManyTries));
    }

    void Authenticate(Session session, ProtocolBytes request)
    {
        // Only the account that this session last proved can be checked, whatever id the client
        // sends. Passing doesn't log the player in: session.Account stays as it was.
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
        session.Send(Result(reply, Refused));
        session.Tip(reason);
    }
}
