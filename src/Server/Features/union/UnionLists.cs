/*
 * Answers what the union screens ask for. Requests about other unions are registered directly and
 * find the union by the id sent, while those about the player's own go through Unions.On, which
 * hands the handler that union. Two Describe overloads turn unions and lords into message objects,
 * and lists go out through SendList. No state is kept here, so a reply shows the union as it
 * stands at that moment. UnionOffices calls SendHalls once ranks have changed.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public UnionLists UnionLists => The<UnionLists>(); }

/// <summary>What the union's screens ask to see.</summary>
public sealed class UnionLists(Game game) : Feature(game)
{
    const int MayJoin = 0, IsMember = 1, MustFound = 2;
    /// <summary>
    /// Cut off after the sorting, so invented lords get only the places that played ones leave
    /// free: with 12 played lords unbound, at most 18 invented ones follow.
    /// </summary>
    const int CandidatesShown = 30;

    Unions Unions => Game.Unions;

    public override void Register(Requests on)
    {
        // Membership is tested first. For a player without a union the answer is 0 as soon as one
        // union has a free place, and 2 when all are full or when there is no union yet.
        on.On("CSLogic_GetIsJoinUnion", (player, _) =>
            player.Send("SCLogic_GetIsJoinUnion", Unions.Of(player) != null ? IsMember : Unions.All.Any(Unions.HasRoom) ? MayJoin : MustFound));
        on.On("CSLogic_GetAbleApplyUnionList", (player, _) => SendUnions(player));
        on.On("CSLogic_GetOtherUnionInfo", SendOther);
        on.On("CSLogic_GetOtherUnionMebInfo", (player, request) =>
        {
            if (Other(player, request) is { } union)
                SendMembers(player, union, "SCLogic_GetOtherUnionMebInfoBack");
        });
        Unions.On("CSLogic_GetUnionInfo", UnionRights.Anybody, (player, union, _) => SendHall(player, union));
        Unions.On("CSLogic_GetUnionMebInfo", UnionRights.Anybody, (player, union, _) => SendMembers(player, union, "SCLogic_GetUnionMebInfoBack"));
        Unions.On("CSLogic_OpenApplyList", UnionRights.Anybody, (player, union, _) => SendApplicants(player, union));
        Unions.On("CSLogic_GetAbleInviteObj", UnionRights.Anybody, (player, union, _) => SendCandidates(player, union));
        Unions.On("CSLogic_RequestUnionLogMsg", UnionRights.Anybody, (player, union, _) =>
            SendList(player, "SCLogic_UnionLogsMsgBack", union.Log, (line, message) => message.AddString(line)));
    }

    static void SendList<T>(Player player, string name, IEnumerable<T> entries, Action<T, ProtocolBytes> write)
    {
        var message = player.Message(name);
        // The spread runs a lazy query to its end before AddList starts; write then fills the same
        // message that is sent below.
        message.AddList([.. entries], entry => write(entry, message));
        player.Send(message);
    }

    // ---- unions ----

    UnionData Describe(Union union) => new()
    {
        unionid = union.Id, signNum = union.Sign, mapColor = union.MapColor, unionName = union.Name, unionPower = Unions.PowerOf(union),
        unionManorCount = Game.Realm.HeldBy(union.Id).Count(),
        unionMebCount = $"{union.Members.Count}/{Unions.PlacesIn(union)}", unionJoinCondition = union.NeedsApplication ? 1 : 0,
        unionPublicMsg = union.Notice, unionMaster = Game.Lords.Find(union.Master.Lord) is { } master ? Describe(master) : new(),
    };

    /// <summary>A member sees all unions, the own one too; others see those that have room.</summary>
    void SendUnions(Player player)
    {
        var unions = Unions.Of(player) != null ? Unions.All : Unions.All.Where(Unions.HasRoom);
        // Sorting the described unions reuses the power that Describe has summed over the members,
        // instead of summing it again.
        SendList(player, "SCLogic_GetAbleApplyUnionListBack", unions.Select(Describe).OrderByDescending(union => union.unionPower),
            (union, message) => union.Write(message));
    }

    /// <summary>
    /// Takes the union's id from the request. If no union has it, Refuses tells the player and the
    /// result is null, so callers just stop.
    /// </summary>
    Union? Other(Player player, ProtocolBytes request)
    {
        var union = Unions.Find(request.GetInt());
        return Refuses(player, union == null ? Unions.Gone : null) ? null : union;
    }

    void SendOther(Player player, ProtocolBytes request)
    {
        if (Other(player, request) is not { } union)
            return;
        var message = player.Message("SCLogic_GetOtherUnionInfoBack");
        Describe(union).Write(message);
        player.Send(message);
    }

    /// <summary>For those who have the hall open while ranks change.</summary>
    public void SendHalls(Union union) => Unions.Online(union).ForEach(member => SendHall(member, union));

    void SendHall(Player player, Union union)
    {
        var (donations, gifts) = (Game.UnionDonations.Left(player), Game.UnionGifts.Unclaimed(player));
        var rank = union.RankOf(player);
        var message = player.Message("SCLogic_GetUnionInfoBack");
        Describe(union).WriteHead(message);
        // The number of applications is sent as 0 to ranks below Examine, whatever it really is.
        message.AddInts(rank, donations, gifts, rank >= UnionRights.Examine ? union.Applications.Count : 0);
        // The same test decides in UnionOffices.TakeOver, so the flag and the server's answer
        // follow one rule.
        message.AddInt(Unions.MasterIsMissing(union) ? 1 : 0);
        player.Send(message);
    }

    // ---- lords ----

    static UnionMebData Describe(Player lord) => new()
    {
        userId = lord.Id, headBodyNum = lord.HeadPicture, headBoderNum = lord.HeadFrame, roleName = lord.Name, BoomValue = lord.Prosperity,
        Populace = lord.Population, CultureValue = lord.Culture, PlayerLv = lord.HallLevel, MainCityFacade = lord.HallSkin,
    };

    void SendMembers(Player player, Union union, string name)
    {
        // The viewer's rank in the union shown counts here, not the rank in their own.
        var seesAbsence = union.RankOf(player) >= UnionRights.SeeAbsence;
        var members = Unions.LordsOf(union).Select(lord =>
        {
            var (member, away) = (Describe(lord), Game.Lords.AwayFor(lord));
            (member.unionLv, member.onlineState) = (union.RankOf(lord), away == TimeSpan.Zero ? 1 : 0);
            // Without the right, a fixed text hides how long a lord has been away. It is sent for
            // lords who are online, too, so onlineState is what tells them apart.
            member.offLineTime = seesAbsence ? Words(away) : "{离线}";      // the client takes an empty text for "online"
            return member;
        });
        SendList(player, name, members.OrderByDescending(member => (member.unionLv, member.BoomValue)), (member, message) => member.WriteMember(message));
    }

    /// <summary>
    /// Gives the largest whole unit, rounded down: 26 hours become 1 day, 59 minutes stay 59, and
    /// 20 seconds are raised to 1 minute. Doubled braces leave single ones around the key.
    /// </summary>
    static string Words(TimeSpan away) =>
        away.Days > 0 ? $"{away.Days}{{天前}}" : away.Hours > 0 ? $"{away.Hours}{{小时前}}" : $"{Math.Max(1, away.Minutes)}{{分钟前}}";

    /// <summary>
    /// Applicants whose lord can't be found drop out through OfType.
    /// </summary>
    void SendApplicants(Player player, Union union) =>
        SendList(player, "SCLogic_OpenApplyListBack", union.Applications.Select(call => Game.Lords.Find(call.Lord)).OfType<Player>(),
            (lord, message) => Describe(lord).WriteApplicant(message));

    /// <summary>Players before invented lords, and of them those who were here last.</summary>
    void SendCandidates(Player player, Union union) =>
        SendList(player, "SCLogic_GetAbleInviteObjBack",
            Unions.Unbound(union).OrderBy(lord => lord.IsInvented).ThenBy(Game.Lords.AwayFor).Take(CandidatesShown),
            (lord, message) => Describe(lord).WriteCandidate(message));
}
