/*
 * Brings lords into unions by founding, by application or by invitation. Obstacle is asked before
 * an application, an invitation or its acceptance goes ahead, and Unions.Admit then does the
 * joining; founding runs its own checks and ends in Unions.Found. Waiting applications and
 * invitations are kept on the union, refusals on the lord who refused, and the set of questions
 * now on screens only in this feature's memory. Invented lords come through the same Apply, Decide
 * and AnswerInvitation as players, so a rule changed there holds for both.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    /// <summary>
    /// Old entries are dropped only when HasRefused looks at the list, so it may hold some that no
    /// longer count.
    /// </summary>
    public List<RefusedInvitation> RefusedInvitations { get; set; } = [];
}

public sealed record RefusedInvitation(int Union, ulong Inviter, DateTime At);

public sealed partial class Game { public UnionEntry UnionEntry => The<UnionEntry>(); }

/// <summary>The ways into a union: founding it, applying, being invited.</summary>
public sealed class UnionEntry(Game game) : Feature(game)
{
    const string InUnion = "{你已经加入了联盟}", OtherInUnion = "{对方已经加入了联盟}", Full = "{联盟人数已满}";

    static readonly TimeSpan refusalHolds = TimeSpan.FromDays(1);

    /// <summary>Invitations that stand on somebody's screen. There is one of each inviter, however many unions they found.</summary>
    readonly HashSet<(ulong Inviter, ulong Lord)> shown = [];

    Unions Unions => Game.Unions;

    public override void Register(Requests on)
    {
        on.On("CSLogic_CreateUnion", Found);
        on.On("CSLogic_ApplyUnion", (player, request) => Apply(player, Unions.Find(request.GetInt())));
        Unions.On("CSLogic_DisposeUnionApply", UnionRights.Examine, (player, union, request) =>
            Refuses(player, Decide(union, request.GetULong(), accepts: request.GetFlag())));
        Unions.On("CSLogic_InviteUnion", UnionRights.Invite, Invite);
    }

    /// <summary>Earlier versions didn't keep who had invited: all would seem to have one inviter, who may ask only once.</summary>
    public override void StartWorld()
    {
        foreach (var union in Unions.All)
            foreach (var call in union.Invitations.Where(call => call.Inviter == 0))
                call.Inviter = union.Master.Lord;
    }

    /// <summary>
    /// Forgets the questions of an earlier visit. Otherwise shown.Add would fail in ShowInvitation,
    /// and an invitation left unanswered would not be put to the player again.
    /// </summary>
    public override void Enter(Player player) => shown.RemoveWhere(invitation => invitation.Lord == player.Id);

    /// <summary>What has waited for the player, told when their main screen is there to show it.</summary>
    public void Greet(Player player)
    {
        // The pattern also fails for a player without a union, so RankOf is asked only of a real
        // one.
        if (Unions.Of(player) is { Applications.Count: > 0 } own && own.RankOf(player) >= UnionRights.Examine)
            Unions.Light(player, UnionTip.Applications);
        foreach (var union in Unions.All.Where(union => union.Invitations.Exists(call => call.Lord == player.Id)))
            ShowInvitation(union, player);
    }

    /// <summary>"union" is 1 for a member.</summary>
    public override int? Reached(Player player, string goal) => goal == "union" ? Unions.Of(player) == null ? 0 : 1 : null;

    /// <summary>
    /// Null means that the way is free, and then the union is not null either; callers rely on that
    /// when they write "union!". The order matters: a missing union must be caught before HasRoom
    /// is asked.
    /// </summary>
    string? Obstacle(Player lord, Union? union) =>
        Unions.Of(lord) != null ? InUnion : union == null ? Unions.Gone : Unions.HasRoom(union) ? null : Full;

    // ---- founding ----

    void Found(Player player, ProtocolBytes request)
    {
        // The reads follow the order of the fields in the request: two strings, then three
        // numbers. Swapping them would mix up the values.
        var (name, notice) = (Names.Clean(request.GetString()), UnionOffices.Cleaned(request.GetString()));
        var (condition, sign, color) = (request.GetInt(), request.GetInt(), request.GetInt());
        // The first fault found is the one the player is told; the checks after it are not run.
        if (Refuses(player, Unions.Of(player) != null ? InUnion : NameFault(name) ?? UnionOffices.NoticeFault(notice)
            ?? UnionOffices.ConditionFault(condition) ?? UnionOffices.SignFault(sign, color)))
            return;
        var union = Unions.Found(player, name);
        (union.Notice, union.NeedsApplication, union.Sign, union.MapColor) = (notice, condition == 1, sign, color);
        player.Send("SCLogic_JumpToMainUnionPanel");
    }

    string? NameFault(string name)
    {
        // Counts runes, not chars, so a sign that takes two chars in UTF-16 counts once. Both
        // limits are themselves allowed.
        if (name.EnumerateRunes().Count() is < UnionRules.ShortestName or > UnionRules.LongestName)
            return "{联盟名字须为2到12个字符}";
        return Unions.All.Any(union => Names.AreAlike(union.Name, name)) ? "{这个联盟名字已被使用}" : null;
    }

    // ---- applying ----

    public void Apply(Player lord, Union? union)
    {
        if (Refuses(lord, Obstacle(lord, union)))
            return;
        // Only refusals of this union are lifted. One noted for another union still stands against
        // its inviter.
        lord.RefusedInvitations.RemoveAll(refusal => refusal.Union == union!.Id);      // they have thought better of it
        // An invitation stands in for approval, so an invited lord enters at once even where
        // applications are needed.
        if (!union!.NeedsApplication || union.Invitations.Exists(call => call.Lord == lord.Id))
        {
            Unions.Admit(union, lord);
            return;
        }
        // Told before the check for a duplicate, so applying twice gets the same answer but leaves
        // one entry with its first time.
        lord.Tip("{申请已发出，请等待审批}");
        if (union.Applications.Exists(call => call.Lord == lord.Id))
            return;
        union.Applications.Add(new(lord.Id, Game.Clock.Now));
        Unions.Light(union, UnionTip.Applications, UnionRights.Examine);
    }

    /// <summary>Why it couldn't be done, if so. An application that only lacks room stays.</summary>
    public string? Decide(Union union, ulong applicant, bool accepts)
    {
        // Without a waiting application, null still means success where the wish is already met:
        // rejecting a known lord, or accepting one who is a member by now. Accepting a known lord
        // who is not a member gives the message.
        if (union.Applications.Find(call => call.Lord == applicant) is not { } application)
            return Game.Lords.Find(applicant) is null || accepts && union.Member(applicant) == null ? "{这份申请已失效}" : null;
        if (accepts && !Unions.HasRoom(union))
            return Full;
        union.Applications.Remove(application);
        // The application is already removed here, so one from a lord who can't be reached is
        // dropped without a word.
        if (Game.Lords.Reach(applicant) is not { } lord)
            return null;
        if (accepts)
            Unions.Admit(union, lord);
        else
            lord.Tip($"{union.Name.AsTyped()} {{拒绝了你的申请}}");
        return null;
    }

    // ---- inviting ----

    void Invite(Player player, Union union, ProtocolBytes request)
    {
        var lord = Game.Lords.Reach(request.GetULong());
        // Membership is tested ahead of Obstacle because its text for that speaks to the lord who
        // wants to enter, not to the inviter. What Obstacle can still report here is a full union.
        if (Refuses(player, lord == null ? Requests.Senseless : Unions.Of(lord) != null ? OtherInUnion : Obstacle(lord, union)))
            return;
        if (Refuses(player, lord!.ShieldsInvitations || HasRefused(lord, union.Id, player.Id) ? "{对方不接受联盟邀请}" : null))
            return;
        player.Tip("{邀请已发出}");
        // A second invitation keeps the first inviter and time, and ShowInvitation goes by that
        // stored inviter, not by whoever asks now.
        if (!union.Invitations.Exists(call => call.Lord == lord.Id))
            union.Invitations.Add(new(lord.Id, Game.Clock.Now) { Inviter = player.Id });
        ShowInvitation(union, lord);
    }

    /// <summary>Neither the union nor whoever invited for it may ask again at once.</summary>
    bool HasRefused(Player lord, int union, ulong inviter)
    {
        // Duration drops the sign, so a time ahead of the clock runs out as well: entries 25 hours
        // back or 25 hours ahead go, one of 23 hours stays.
        lord.RefusedInvitations.RemoveAll(refusal => (Game.Clock.Now - refusal.At).Duration() >= refusalHolds);
        return lord.RefusedInvitations.Exists(refusal => refusal.Union == union || refusal.Inviter == inviter);
    }

    void ShowInvitation(Union union, Player lord)
    {
        // The invitation must already be in the list, as both callers see to.
        var inviter = union.Invitations.Find(call => call.Lord == lord.Id)!.Inviter;
        // shown.Add has to come last: it marks the pair, and that may happen only if the question
        // is really asked.
        if (lord.Session != null && !HasRefused(lord, union.Id, inviter) && shown.Add((inviter, lord.Id)))
            Game.Questions.Ask(lord, $"{union.Name.AsTyped()}\n{{这个联盟邀请你加入，是否接受？}}", yes: () => Answer(true), no: () => Answer(false));

        void Answer(bool accepts)
        {
            // Frees the pair, so that this inviter's next invitation can be shown to the lord.
            shown.Remove((inviter, lord.Id));
            if (!accepts)
                lord.RefusedInvitations.Add(new(union.Id, inviter, Game.Clock.Now));
            AnswerInvitation(union.Id, lord, accepts);
        }
    }

    /// <summary>The union may have filled up or ended since it asked.</summary>
    public void AnswerInvitation(int unionId, Player lord, bool accepts)
    {
        var union = Unions.Find(unionId);
        // Removed whatever the answer, so a lord who accepts when the union is full needs a new
        // invitation.
        union?.Invitations.RemoveAll(call => call.Lord == lord.Id);
        if (accepts && !Refuses(lord, Obstacle(lord, union)))
            Unions.Admit(union!, lord);
    }
}
