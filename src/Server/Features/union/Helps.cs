using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>Hangs on a member's upgrade, research or cure, and ends with it.</summary>
public sealed class HelpCall
{
    /// <summary>When the next invented member comes by. Null until help is asked for.</summary>
    public DateTime? NextAt { get; set; }
    public List<ulong> Helpers { get; set; } = [];
}

public sealed partial class UnionMember
{
    /// <summary>When this member last helped the invented ones.</summary>
    public DateTime? HelpedAt { get; set; }
}

public sealed partial class Game { public Helps Helps => The<Helps>(); }

/// <summary>Members shorten each other's work, each once, as often and as much as the union centre of the one who asks allows.</summary>
public sealed class Helps(Game game) : Feature(game)
{
    const int Centre = (int)BuildTypeEnum.LianMengZhongXin;
    static readonly TimeSpan betweenHelps = TimeSpan.FromSeconds(5), firstNeed = TimeSpan.FromMinutes(2), betweenNeeds = TimeSpan.FromMinutes(20);

    /// <summary>An upgrade, a research or a cure under way.</summary>
    sealed record Work(HelpKind Kind, int Target, Func<HelpCall?> Get, Action<HelpCall?> Set, Action<long> Shorten, Action Send)
    {
        /// <summary>Null, too, once the work is done.</summary>
        public HelpCall? Call => Get();
    }

    /// <summary>They have been told that invented members need them.</summary>
    readonly HashSet<Player> told = [];

    public override void Register(Requests on)
    {
        Game.Unions.On("CSLogic_ApplyUnionHelp", UnionRights.Anybody, (player, union, request) => Ask(player, union, (HelpKind)request.GetId(), request.GetId()));
        Game.Unions.On("CSLogic_UnionHelp", UnionRights.Anybody, (player, union, _) => HelpAll(player, union));
        Game.Unions.Joined += (_, lord) => Renew(lord);
        Game.Unions.Left += (_, lord) => Renew(lord);
    }

    /// <summary>For a work that begins: null when there is nobody to ask.</summary>
    public HelpCall? NewCall(Player player) => Most(player) > 0 && Game.Unions.Of(player) != null ? new() : null;

    /// <summary>1 while help can still be asked for.</summary>
    public static int Flag(HelpCall? call) => call is { NextAt: null } ? 1 : 0;

    int Most(Player player) => (int)Allowed(player, BuildingEffect.Helps, UnionRules.HelpsScience);
    long SecondsSaved(Player player) => (long)Allowed(player, BuildingEffect.HelpSeconds, UnionRules.HelpSecondsScience);

    /// <summary>The union's science adds to what a centre allows, but doesn't stand in for one.</summary>
    double Allowed(Player player, BuildingEffect effect, int science) => Game.Effects.Best(player, Centre, effect) is > 0 and var own
        ? own + (Game.Unions.Of(player) is { } union ? Game.UnionSciences.ValueOf(union, science) : 0)
        : 0;

    List<Work> WorksOf(Player player)
    {
        var works = player.Buildings.FindAll(building => building.UpgradeEnd != null).ConvertAll(building => new Work(
            HelpKind.Upgrade, building.Id, () => building.Help, call => building.Help = call,
            seconds => Game.Buildings.Shorten(player, building.Id, seconds), () => Game.Buildings.SendState(player, building)));
        if (player.WorkAt(CityWork.Academy) is { } research)
            works.Add(Of(research, HelpKind.Research, () => Game.Academy.SendState(player, research.Science)));
        if (player.WorkAt(CityWork.Hospital) is { } cure)
            works.Add(Of(cure, HelpKind.Healing, () => SendCureFlag(player)));
        return works;

        Work Of(CityWork work, HelpKind kind, Action send) => new(
            kind, work.Science, () => player.Works.Contains(work) ? work.Help : null, call => work.Help = call,
            seconds => Game.CityWorks.Shorten(player, work, seconds), send);
    }

    // ---- asking ----

    /// <summary>Who joins may ask for the work under way, who leaves no longer. What was asked for keeps its helpers.</summary>
    void Renew(Player lord)
    {
        foreach (var work in WorksOf(lord).Where(work => work.Call?.NextAt == null))
        {
            work.Set(NewCall(lord));
            work.Send();
        }
    }

    /// <summary>A second tap, or one on a work that has just ended, does nothing.</summary>
    void Ask(Player player, Union union, HelpKind kind, int target)
    {
        if (WorksOf(player).Find(work => (work.Kind, work.Target) == (kind, target)) is not { Call: { NextAt: null } call } asked)
            return;
        call.NextAt = Game.Clock.Now + betweenHelps;
        asked.Send();
        player.Tip("{已请求盟友帮助}");
        foreach (var member in Game.Unions.Online(union).Where(member => member != player))
            member.Send("SCLogic_NewUnionHelpNeed");
    }

    // ---- helping ----

    bool Needs(Player owner, Work work, Player helper) =>
        helper != owner && work.Call is { NextAt: not null } call && call.Helpers.Count < Most(owner) && !call.Helpers.Contains(helper.Id);

    void Help(Player owner, Work work, Player helper)
    {
        work.Call!.Helpers.Add(helper.Id);
        work.Shorten(SecondsSaved(owner));
    }

    List<(Player Owner, Work Work)> Waiting(Player helper, Union union) =>
        [.. from owner in Game.Unions.Reach(union) from work in WorksOf(owner) where Needs(owner, work, helper) select (owner, work)];

    /// <summary>How many invented members wait for this player's help.</summary>
    int InventedWaiting(Player helper, Union union)
    {
        const int MostAtOnce = 3;
        var member = union.Member(helper.Id)!;
        var isDue = Game.Clock.Now >= (member.HelpedAt + betweenNeeds ?? member.Since + firstNeed);
        return isDue ? Game.Unions.LordsOf(union).Where(lord => lord.IsInvented).Take(MostAtOnce).Count() : 0;
    }

    void HelpAll(Player player, Union union)
    {
        var (waiting, invented) = (Waiting(player, union), InventedWaiting(player, union));
        if (Refuses(player, waiting.Count + invented == 0 ? "{暂时没有盟友需要帮助}" : null))
            return;
        waiting.ForEach(need => Help(need.Owner, need.Work, player));
        if (invented > 0)
            union.Member(player.Id)!.HelpedAt = Game.Clock.Now;
        told.Remove(player);
        player.FriendshipPoints += (waiting.Count + invented) * Friendship.ForHelp;
        Game.Tasks.Did(player, "help", waiting.Count + invented);
        player.Tip($"{{已帮助盟友}} x{waiting.Count + invented}");
    }

    public override void Settle(Player player)
    {
        if (Game.Unions.Of(player) is not { } union)
            return;
        if (union.Member(player.Id) is { HelpedAt: { } helped } member)
            member.HelpedAt = Game.Clock.EndOf(helped, 0);
        foreach (var work in WorksOf(player))
            LetInventedHelp(player, union, work);
        if (player.Session != null && InventedWaiting(player, union) > 0 && told.Add(player))
            player.Send("SCLogic_NewUnionHelpNeed");
    }

    /// <summary>All who would have come by now, also while the player was away.</summary>
    void LetInventedHelp(Player player, Union union, Work work)
    {
        if (work.Call is { NextAt: { } next } asked)
            asked.NextAt = Game.Clock.EndOf(next, (int)betweenHelps.TotalSeconds);
        while (work.Call is { } call && call.NextAt <= Game.Clock.Now
            && Game.Unions.LordsOf(union).Where(lord => lord.IsInvented && Needs(player, work, lord)).MinBy(Game.Lords.AwayFor) is { } helper)
        {
            call.NextAt += betweenHelps;
            Help(player, work, helper);
        }
    }

    // ---- what the client is told ----

    public static void SendCureFlag(Player player) => player.Send("SCLogic_CanHelpCure", Flag(player.WorkAt(CityWork.Hospital)?.Help));

    /// <summary>For a city that has just been drawn. The list of sciences at the login has no flags, either.</summary>
    public void SendBubbles(Player player)
    {
        if (Game.Unions.Of(player) is not { } union)
            return;
        foreach (var work in WorksOf(player).Where(work => work.Kind != HelpKind.Upgrade && Flag(work.Call) == 1))
            work.Send();
        if (InventedWaiting(player, union) > 0 || Waiting(player, union).Count > 0)
            player.Send("SCLogic_NewUnionHelpNeed");
    }
}
