/*
 * Brings a connection from login to a lord in play. Login and Create check the account's ticket,
 * then LetIn notes account and lord on the session as Chosen and sends a new key. The client's
 * next request, CSLogic_GetUserInfo, leads to EnterGame, which links session and player both ways
 * and runs Enter of the features; the one here sends the lord's basic data. Leave undoes the link.
 */
using System.Security.Cryptography;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public Roles Roles => The<Roles>(); }

/// <summary>How a player comes into the game: with a role they have, or a new one.</summary>
public sealed class Roles(Game game) : Feature(game)
{
    /// <summary>In one account. The client offers a new one only to those who have none.</summary>
    const int MostLords = 8;

    public override void Register(Requests on)
    {
        on.OnSession("HeatBeat", (_, _) => { });
        on.OnSession("CSRoleLogin", Login);
        on.OnSession("CSCreatRoleInfo", Create);
        on.OnSession("CSLogic_GetUserInfo", (session, _) => EnterGame(session));
    }

    void Login(Session session, ProtocolBytes request)
    {
        // The fields have no names and are read in the order they were sent, so the unused ones
        // must be read too.
        request.GetShort();
        var account = Game.Accounts.Find(request.GetULong());
        var role = request.GetULong();
        request.GetString();
        if (account == null || !account.IsTicket(request.GetString()))
        {
            session.Send(Result(-1));
            return;
        }
        // The role id comes from the client, so the lord must also belong to the account whose
        // ticket was checked.
        if (!Game.Players.TryGetValue(role, out var player) || player.AccountId != account.Id)
        {
            session.Send(Result(-1));
            // A lord listed as unreadable is explained in words, but only to the account that owns
            // it.
            if (Game.UnreadableLords.FirstOrDefault(lord => lord.Id == role && lord.Owner == account.Id) is { } unreadable)
                session.Tell(Game.WordsFor(unreadable));
            return;
        }
        // Sent before LetIn, because LetIn ends with the new key.
        session.Send(Result(0));
        LetIn(session, account, player);
    }

    void Create(Session session, ProtocolBytes request)
    {
        request.GetShort();
        var account = Game.Accounts.Find(request.GetULong());
        // Cleaned before it is checked, so the name that is judged is also the one that is stored.
        var (name, region) = (Names.Clean(request.GetString()), request.GetByte());
        request.GetString();
        if (account == null || !account.IsTicket(request.GetString()))
        {
            session.Send(Created(0, "", RoleRefusals.InWords, text: "{请先登录账号}"));
            return;
        }
        if (Game.Players.Values.Count(player => player.AccountId == account.Id) >= MostLords)
        {
            session.Send(Created(0, name, RoleRefusals.InWords, text: "{该账号的城主数量已达上限}"));
            return;
        }
        if (Fault(name, region) is var fault and not 0)
        {
            session.Send(Created(0, name, fault));
            return;
        }
        var player = Add(account.Id, name, region);
        session.Send(Created(player.Id, name, 0));
        LetIn(session, account, player);
    }

    /// <summary>
    /// The parts are created before the lord joins Game.Players, so whoever walks that list finds
    /// them in place. Lords of account 0 don't get the rich start.
    /// </summary>
    public Player Add(ulong account, string name, byte region)
    {
        var player = new Player { Id = Game.NewPlayerId(), AccountId = account, Name = name, Region = region, TutorialChapter = Game.Tutorial.FirstChapter };
        Game.CreateParts(player);
        Game.Players.Add(player);
        if (Game.Setup.RichPlayers && account != 0)
            RichPlayer.Fill(Game, player);
        return player;
    }

    /// <summary>The numbers that the client has words for.</summary>
    /// <param name="bearer">A lord who is renamed, and whose own name is not in the way.</param>
    public int Fault(string name, byte region, Player? bearer = null)
    {
        // Must come before the digit test: All is true for an empty string, which would then be
        // refused as OnlyDigits.
        if (name == "")
            return RoleRefusals.NoName;
        // Sixteen chars pass, seventeen don't. Braces and angle brackets also serve as marks in
        // the server's own texts, as in "{已领取}" or "<b>".
        if (name.Length > 16 || name.Any("{}<>|".Contains))
            return RoleRefusals.BadSigns;
        if (name.All(char.IsDigit))
            return RoleRefusals.OnlyDigits;
        if (region is < 1 or > 6)
            return RoleRefusals.NoSuchRegion;
        // Names of unreadable lords stay taken. Without a bearer no lord is left out of the
        // comparison.
        var taken = Game.Lords.All.Where(other => other != bearer).Select(other => other.Name).Concat(Game.UnreadableLords.Select(lord => lord.Name));
        return taken.Any(other => Names.AreAlike(other, name)) ? RoleRefusals.Taken : 0;
    }

    /// <summary>
    /// Sets Chosen, not Player: until EnterGame runs, the lord isn't linked to this session.
    /// </summary>
    static void LetIn(Session session, Account account, Player player)
    {
        // A session that already had a lord lets go of it first, or that lord would keep pointing
        // here.
        Leave(session);
        account.LastRole = player.Id;
        (session.Account, session.Chosen) = (account, player);
        session.SendKey(RandomNumberGenerator.GetHexString(8));
    }

    /// <summary>This connection speaks for no lord any more.</summary>
    public static void Leave(Session session)
    {
        // Clears the lord's end of the link while session.Player still leads to it. The account
        // stays on the session.
        session.Player?.Session = null;
        (session.Player, session.Chosen) = (null, null);
    }

    /// <summary>
    /// Only now has the client taken the new key. Anything sent between that key and this request would be read with
    /// the old one.
    /// </summary>
    void EnterGame(Session session)
    {
        // Without a login, or after Leave, there is no chosen lord and the request is ignored.
        if (session.Account == null || session.Chosen is not { } player)
            return;
        Game.SettleWorld();
        Game.Settle(player);
        // The lord is still in play on another connection. That one must be cut off before the new
        // link is made: Leave sets player.Session to null and would otherwise wipe the new
        // session.
        if (player.Session is { } elsewhere && elsewhere != session)
        {
            Questions.SendAway(player);
            elsewhere.Close();
            Leave(elsewhere);
        }
        (player.Session, session.Player) = (session, player);
        Game.Each(feature => feature.Enter(player));
        player.Send("SCLogic_OpenMainPanel");
    }

    public override void Enter(Player player)
    {
        var info = player.Message("SCLogic_GetUserInfoBack");
        info.AddULong(player.AccountId);
        info.AddString(player.Name);
        info.AddByte(player.Region);
        info.AddShort(player.HeadPicture);
        info.AddShort(player.HeadFrame);
        info.AddShort(LoginRequests.AreaId);
        Game.Unions.AddTo(info, player.Id);
        info.AddInts(player.HallSkin, player.WallSkin);
        Treasury.AddResources(player, info);
        Game.Fame.AddTo(info, player);
        info.AddInts(Game.Scouts.IsIdle(player), player.SmithyIsIdle ? 1 : 0, Game.Library.IsIdle(player));
        info.AddInts(player.Gold, player.Rubine, Game.Lord.VipShown(player), Lord.VipNeed(player), player.VipLevel, player.MaxHeroes);
        info.AddInts(player.Stamina, Lord.MostStamina, player.SkillExperience);
        player.Send(info);
    }

    static ProtocolBytes Result(int result)
    {
        var reply = new ProtocolBytes("SCRoleLogin");
        reply.AddInt(result);
        return reply;
    }

    /// <summary>
    /// The length depends on the result: 0 adds the id once more, InWords adds the text, and other
    /// refusals end with their number.
    /// </summary>
    static ProtocolBytes Created(ulong id, string name, int result, string text = "")
    {
        var reply = new ProtocolBytes("SCLogic_CreatePlayer");
        reply.AddULong(id);
        reply.AddString(name);
        reply.AddShort(LoginRequests.AreaId);
        reply.AddInt(result);
        if (result == 0)
            reply.AddULong(id);
        if (result == RoleRefusals.InWords)
            reply.AddString(text);
        return reply;
    }
}
