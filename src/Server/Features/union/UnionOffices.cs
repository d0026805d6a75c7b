/*
 * Carries out what members decide about their union. Most requests come through Unions.On, which
 * has checked the right before the handler runs; the settings check their own. A handler then
 * looks for a fault, where null means that nothing is wrong, lets Refuses tell the player of one,
 * and only after that changes the union, logs it and replies. Rank changes run through GiveRank
 * and SetRank, which keep a title with one holder by swapping. Members leave through
 * Unions.Release or Unions.Dissolve, which send the new membership and raise the events other
 * features listen to.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Running a union: its notice, sign and join condition, the ranks of its members, and the ways out.</summary>
public sealed class UnionOffices(Game game) : Feature(game)
{
    const string NotHere = "{对方已不在联盟中}", Invalid = "{无效的设置}";

    Unions Unions => Game.Unions;

    public override void Register(Requests on)
    {
        Unions.On("CSLogic_NewUnionNotice", UnionRights.ChangeNotice, SetNotice);
        // Registered without a right, because the right needed depends on the setting that the
        // request names.
        on.On("CSLogic_SetUnionInfo", Set);
        Unions.On("CSLogic_ChangeMebLv", UnionRights.ChangeRanks, ChangeRank);
        Unions.On("CSLogic_TransferUnionMaster", UnionRights.HandOver, HandOver);
        // Open to any rank: what counts is the master's absence, which TakeOver checks.
        Unions.On("CSLogic_ApplyAsUnionMaster", UnionRights.Anybody, (player, union, _) => TakeOver(player, union));
        Unions.On("CSLogic_RemoveMeb", UnionRights.Remove, Remove);
        Unions.On("CSLogic_QuitUnion", UnionRights.Anybody, (player, union, _) => Quit(player, union));
        Unions.On("CSLogic_DissolveUnion", UnionRights.Dissolve, (player, union, _) => Dissolve(player, union));
    }

    // ---- what a founder chooses, too ----

    /// <summary>A notice may have lines. An empty one is the default.</summary>
    public static string Cleaned(string notice) =>
        string.Concat(notice.Where(c => c == '\n' || !char.IsControl(c))).Trim() is { Length: > 0 } words ? words : UnionRules.DefaultNotice;

    /// <summary>
    /// Counts runes, not chars, so an emoji stored as two chars uses up one of the places.
    /// </summary>
    public static string? NoticeFault(string notice) => notice.EnumerateRunes().Count() > UnionRules.LongestNotice ? "{联盟公告最多200个字符}" : null;
    public static string? ConditionFault(int condition) => condition is 0 or 1 ? null : Invalid;
    public static string? SignFault(int sign, int color) => sign is >= 1 and <= UnionRules.Signs && color is >= 1 and <= UnionRules.MapColors ? null : Invalid;

    void SetNotice(Player player, Union union, ProtocolBytes request)
    {
        // Cleaned before it is measured, so control characters and outer blanks don't count
        // towards the limit.
        var notice = Cleaned(request.GetString());
        if (Refuses(player, NoticeFault(notice)))
            return;
        // Has to compare before the assignment below. Saving the same notice again adds no log
        // line but still gets its reply.
        if (notice != union.Notice)
            Unions.Log(union, $"{player.Name} {{修改了联盟公告}}");
        union.Notice = notice;
        var reply = player.Message("SCLogic_NewUnionNoticeBack");
        reply.AddString(notice);
        player.Send(reply);
    }

    /// <summary>
    /// The first number picks the setting, and each case reads the numbers that belong to it.
    /// </summary>
    void Set(Player player, ProtocolBytes request)
    {
        switch (request.GetInt())
        {
            case UnionSetting.Condition:
                SetCondition(player, request.GetInt());
                break;
            case UnionSetting.MainScience:
                Game.UnionSciences.SetMain(player, request.GetInt());
                break;
            case UnionSetting.Sign:
                // Arguments are evaluated from left to right, so the sign is read before the
                // color, as they stand in the request.
                SetSign(player, request.GetInt(), request.GetInt());
                break;
            default:
                player.Tip(Invalid);
                break;
        }
    }

    void SetCondition(Player player, int condition)
    {
        // The right is checked first, and || stops at the first refusal, so the player is told one
        // reason only.
        if (Unions.Allowing(player, UnionRights.ChangeCondition) is not { } union || Refuses(player, ConditionFault(condition)))
            return;
        union.NeedsApplication = condition == 1;
        Unions.Log(union, $"{player.Name} {{修改了加入条件}}");
        player.Send("SCLogic_SetUnionInfoBack", UnionSetting.Condition, condition);
    }

    void SetSign(Player player, int sign, int color)
    {
        if (Unions.Allowing(player, UnionRights.ChangeSign) is not { } union || Refuses(player, SignFault(sign, color)))
            return;
        (union.Sign, union.MapColor) = (sign, color);
        Unions.Log(union, $"{player.Name} {{修改了联盟旗帜}}");
        player.Send("SCLogic_SetUnionInfoBack", UnionSetting.Sign, sign, color);
    }

    // ---- ranks ----

    /// <summary>The member whom a request names, if they stand below the player.</summary>
    static UnionMember? Subordinate(Player player, Union union, ProtocolBytes request)
    {
        // Reads the lord's id, so callers must read whatever follows it in the request afterwards.
        // The missing member is ruled out first because the later tests use it. An equal rank is
        // refused like a higher one.
        var member = union.Member(request.GetULong());
        var fault = member == null ? NotHere : member.Lord == player.Id ? "{不能对自己这样做}" : member.Rank >= union.RankOf(player) ? Unions.NoRight : null;
        return Refuses(player, fault) ? null : member;
    }

    string NameOf(UnionMember member) => Game.Lords.Find(member.Lord)?.Name ?? "?";

    void ChangeRank(Player player, Union union, ProtocolBytes request)
    {
        if (Subordinate(player, union, request) is not { } member)
            return;
        var rank = request.GetInt();
        // The higher of the old and the new rank counts, so taking an officer's title away needs
        // the right to appoint just as giving one does.
        var lacksRight = Math.Max(rank, member.Rank) >= UnionRanks.Officer && union.RankOf(player) < UnionRights.Appoint;
        // Master is out of range here; that rank passes only through HandOver and TakeOver.
        if (!Refuses(player, rank is < UnionRanks.Lowest or >= UnionRanks.Master ? Invalid : lacksRight ? Unions.NoRight : null))
            GiveRank(player, union, member, rank);
    }

    void HandOver(Player player, Union union, ProtocolBytes request)
    {
        // The question is put only when the heir is a member of lower rank. GiveRank then moves
        // the old master to the rank the heir had.
        if (Subordinate(player, union, request) is { } heir && Game.Questions.Agrees(player, $"{NameOf(heir)}\n{{确定把盟主之位让给这位成员吗？}}"))
            GiveRank(player, union, heir, UnionRanks.Master);
    }

    void TakeOver(Player player, Union union)
    {
        if (Refuses(player, Unions.MasterIsMissing(union) ? null : "{盟主离线满七天后才能申请}"))
            return;
        // The member exists, since Unions.On found this union by the player's membership.
        GiveRank(player, union, union.Member(player.Id)!, UnionRanks.Master);
        player.Tip("{你已成为盟主}");
    }

    /// <summary>Who held that title swaps with the member, and is named first: the member's own reply closes the panel that listens.</summary>
    void GiveRank(Player player, Union union, UnionMember member, int rank)
    {
        // The holder moves first, while member.Rank is still the old one: if a title goes from A
        // to B, who had the lowest rank, A gets the lowest. Giving a title to its present holder
        // swaps nothing.
        if (rank >= UnionRanks.Officer && union.Holder(rank) is { } holder && holder != member)
            SetRank(player, union, holder, member.Rank);
        SetRank(player, union, member, rank);
        Game.UnionLists.SendHalls(union);
    }

    /// <summary>
    /// Tells the acting player, not the member. The reply holds the new rank and then the old one,
    /// so it is filled before the rank is stored; the log gets a line only for a real change.
    /// </summary>
    void SetRank(Player player, Union union, UnionMember member, int rank)
    {
        var reply = player.Message("SCLogic_ChangeMebLvBack");
        reply.AddULong(member.Lord);
        reply.AddInts(rank, member.Rank);
        player.Send(reply);
        if (member.Rank != rank)
            Unions.Log(union, Unions.RankLine(NameOf(member), rank));
        member.Rank = rank;
    }

    // ---- the ways out ----

    void Remove(Player player, Union union, ProtocolBytes request)
    {
        if (Subordinate(player, union, request) is not { } member || !Game.Questions.Agrees(player, $"{NameOf(member)}\n{{确定把这位成员移出联盟吗？}}"))
            return;
        Unions.Log(union, $"{NameOf(member)} {{被移出了联盟}} ({player.Name})");
        // Takes the member off the list, but the object stays usable, so the reply below can still
        // read its rank and lord.
        Unions.Release(union, member.Lord);
        if (Game.Lords.Reach(member.Lord) is { } removed)
        {
            removed.Send("SCLogic_CloseAllUnionPanel");
            removed.Tip("{你已被移出联盟}");
        }
        var reply = player.Message("SCLogic_RemoveMebBack");
        reply.AddInt(member.Rank);
        reply.AddULong(member.Lord);
        player.Send(reply);
    }

    void Quit(Player player, Union union)
    {
        // A master has to hand over or dissolve first, so that quitting never leaves a union
        // without one.
        if (Refuses(player, union.Master.Lord == player.Id ? "{盟主须先转让或解散联盟}" : null) || !Game.Questions.Agrees(player, "{确定退出联盟吗？}"))
            return;
        Unions.Log(union, $"{player.Name} {{退出了联盟}}");
        Unions.Release(union, player.Id);
        player.Send("SCLogic_QuitUnionBack");
    }

    void Dissolve(Player player, Union union)
    {
        if (!Game.Questions.Agrees(player, "{确定解散联盟吗？此操作无法撤销}"))
            return;
        // Releases the members from the lowest rank up, the player among them, before the union
        // goes. The reply is therefore the one for quitting.
        Unions.Dissolve(union);
        player.Send("SCLogic_QuitUnionBack");
    }
}
