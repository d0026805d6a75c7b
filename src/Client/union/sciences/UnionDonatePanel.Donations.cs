/*
 * Sends donations and turns each answer into marks that fly to the points bar. A single donation
 * also brings up the button for several, which sends the counted batch and locks both buttons
 * until the server answers or refuses. OnDonated writes the new points into the shared record at
 * once, while shownExp lags behind and CountUp raises it as marks land. BindDonations needs the
 * right node, so OnShowing calls it after setting that.
 */
using System.Numerics;

namespace Marrowgate.Client;

// Donating, one at a time or several, and the marks that fly to the bar.
public sealed partial class UnionDonatePanel
{
    const int MostAtOnce = 10;
    const float MutilWaitTime = 4;

    /// <summary>The button of one way to donate, and the one for several that shows for a while after a tap on it.</summary>
    sealed class Way(DonationKind kind, Button single, Button several)
    {
        public readonly DonationKind Kind = kind;
        public readonly Button Single = single, Several = several;
        /// <summary>
        /// How many donations a tap on Several would send now; at 0 the button is hidden.
        /// </summary>
        public int Count;
        public double ShownUntil;

        /// <summary>
        /// Locks or frees both buttons together, so that no further donation of this kind starts
        /// while a batch is unanswered.
        /// </summary>
        public bool Usable { set => Single.Interactable = Several.Interactable = value; }
    }

    Way resources = null!, rubies = null!;
    Node donate = null!;
    /// <summary>
    /// Lowered ahead of the answer when a batch of resources is sent, then overwritten with the
    /// server's own number.
    /// </summary>
    int ReMainDonteCount;
    /// <summary>What the bar shows: less than the science has while marks are on their way.</summary>
    int shownExp;
    /// <summary>
    /// Counts marks from the moment their answer arrives, including those that haven't started yet.
    /// </summary>
    int marksFlying;

    void BindDonations()
    {
        donate = right.Need("Donate");
        resources = Bind(DonationKind.Resources, "DonateSourceBtn", "DonateSourceMutil/DonaeSourceMutilBtn");
        rubies = Bind(DonationKind.Rubies, "DonateRedStoneBtn", "DonateRedStoneMutil/DonaeRedStoneMutilBtn");
        rubies.Single.Node.Need<Text>("DonateCountLB").Content = $"{UnionRules.RubiesADonation}";
        Listen("SCLogic_DonateScienceBack", OnDonated);
        Run(ShowOffers());
    }

    Way Bind(DonationKind kind, string single, string several)
    {
        var way = new Way(kind, donate.Need<Button>(single), donate.Need<Button>(several));
        way.Single.Clicked += () =>
        {
            RequestDonate(kind, 1);
            Offer(way);
        };
        way.Several.Clicked += () => DonateSeveral(way);
        return way;
    }

    /// <summary>Members who can't start the research see this with full points, too.</summary>
    void ShowDonateContent(UnionScienceInfo next)
    {
        // ShowContent has just set shownExp to the science's points, so full points hide both ways
        // to donate and show the notice instead.
        bool isOpen = shownExp < next.NeedPoints;
        donate.Active = true;
        donate.Need("DonateMsg/RewardNoticeText").Active = !isOpen;
        donate.Need("DonateMsg/Reward").Active = donate.Need("DonateCountText").Active = resources.Single.Node.Active = rubies.Single.Node.Active = isOpen;
        // A type outside the known resources takes the icon of the nearest one: 0 is shown as 1.
        int resource = Math.Clamp(next.Donate.UnionSourceType, 1, ResourcePacks.Resources);
        resources.Single.Node.Need<Image>("Icon").Sprite = $"Prop_/32_32/m_{ResourcePacks.Smallest(resource)}";
        resources.Single.Node.Need<Text>("DonateCountLB").Content = $"{next.Donate.NeadSourceCount:N0}";
        ShowExp(next);
    }

    void ShowExp(UnionScienceInfo next)
    {
        var meter = donate.Need("DonateMsg/ExpBackImg/ExpProgress");
        meter.Need<Image>("ExpHandle").Fill = Function.Share(shownExp, next.NeedPoints);
        meter.Need<Text>("ExpProgressText").Content =
            shownExp < next.NeedPoints ? $"{Function.ConverToW(shownExp, beside: next.NeedPoints)}/{Function.ConverToW(next.NeedPoints, beside: shownExp)}" : "{已完成}";
    }

    void ShowCount() =>
        donate.Need<Text>("DonateCountText").Content = $"{{捐献次数}}:<color=#208D0BFF>{ReMainDonteCount}</color> / {UnionRules.DonationsADay}";

    // ---- several at once ----

    void RequestDonate(DonationKind donateType, int donateTime) => GameMgr.Ask("CSLogic_DonateUnionScience", sienceId, (int)donateType, donateTime);

    void DonateSeveral(Way way)
    {
        if (way.Count <= 0)
            return;
        // Keeps the number that was sent, because Offer recounts way.Count before a refusal can
        // arrive.
        int count = way.Count;
        RequestDonate(way.Kind, count);
        way.Usable = false;
        // Only resources use up the donations of the day. Taken off before Offer, they leave a
        // correct next batch: with 15 left and 10 sent, at most 5 are offered.
        if (way == resources)
            ReMainDonteCount -= count;
        Offer(way);
        IfRefused("SCLogic_DonateScienceBack", () =>
        {
            way.Usable = true;
            if (way == resources)
                ReMainDonteCount += count;
            // Recount doesn't extend the time on show as Offer would, so a refusal doesn't bring
            // the button back.
            Recount(way);
        });
    }

    void Offer(Way way)
    {
        Recount(way);
        way.ShownUntil = way.Count > 0 ? Clock.Now + MutilWaitTime : 0;
    }

    void Recount(Way way)
    {
        // If a donation cost 20 rubies, 130 rubies would give 6, and 500 would give 25, cut to 10.
        // The lower bound turns a negative result, from points beyond the need, into 0.
        way.Count = (int)Math.Clamp(way == rubies ? Player.Instance.Rubine / UnionRules.RubiesADonation : UsefulDonations(), 0, MostAtOnce);
        way.Several.Node.Need<Text>("Text").Content = $"x{way.Count}";
        if (way == rubies)
            way.Several.Node.Need<Text>("Cost").Content = $"{way.Count * UnionRules.RubiesADonation:N0}";
        if (way.Count == 0)
            way.ShownUntil = 0;
    }

    /// <summary>As many as are left, can be paid, and find room in the science.</summary>
    long UsefulDonations()
    {
        // At the last level there is no next record to set a price or a limit, so only the
        // donations left count.
        if (info is not { Donate: var (kind, amount) } next)
            return ReMainDonteCount;
        // A type that is no known resource sets no limit of its own, and an amount of 0 or less
        // gives 0 instead of a division by it. A stock of 950 at 200 each pays for 4.
        long payable = kind is < 1 or > ResourcePacks.Resources ? MostAtOnce : amount > 0 ? new ResourceNeed(kind, amount).Stock / amount : 0;
        // Room is measured by the smallest gain and rounded down: with a least gain of 10, 45
        // missing points make room for 4.
        return Math.Min(Math.Min(ReMainDonteCount, payable), (next.NeedPoints - sinfo!.SienceExp) / UnionRules.LeastGain);
    }

    IEnumerator<Wait> ShowOffers()
    {
        Way[] ways = [rubies, resources];
        while (true)
        {
            // Switches the parent that wraps the button. It goes when its time is up or when the
            // single button is hidden.
            foreach (var way in ways)
                way.Several.Node.Parent!.Active = way.Single.Node.Active && Clock.Now < way.ShownUntil;
            // The loop has no end of its own, so it must give up control in each round.
            yield return Wait.Frame;
        }
    }

    // ---- the answer ----

    void OnDonated(ProtocolBytes message)
    {
        var way = (DonationKind)message.GetInt() == DonationKind.Resources ? resources : rubies;
        int id = message.GetInt();
        int points = message.GetInt();
        ReMainDonteCount = message.GetInt();
        var gains = message.GetIds();
        // The record is updated even if the panel has turned to another science; an id that isn't
        // in the list is passed over.
        StateOf(id)?.SienceExp = points;
        // Both are counted again, since new points leave less room and the number of donations
        // left may have changed.
        Recount(resources);
        Recount(rubies);
        ShowCount();
        // If another science is on view by now, no marks fly, but the routine still has to run to
        // free the buttons.
        Run(ToMutilExpAction(way, id, id == sienceId ? gains : []));
        UnionMainPanel.instance?.SetDonations(ReMainDonteCount);
    }

    IEnumerator<Wait> ToMutilExpAction(Way way, int id, List<int> gains)
    {
        // Added in one go before the first wait. Counted one by one, an early mark could land and
        // find 0 while others were still to start.
        marksFlying += gains.Count;
        foreach (int gain in gains)
        {
            yield return Wait.Seconds(0.1f);
            Run(AddExpAction(way.Single.Node, id, gain));
        }
        // The buttons are free once the last mark has started, not when it lands.
        way.Usable = true;
        // Without marks nothing else would bring the bar up to date.
        if (gains.Count == 0)
            CountUp(id, 0);
    }

    IEnumerator<Wait> AddExpAction(Node button, int id, int gain)
    {
        var mark = button.Need("AddExpAction").Row("Mark");
        // With a least gain of 10, a gain of 50 gives 5 and shows the X5 badge; a factor of 1 or 3
        // shows none.
        int factor = gain / UnionRules.LeastGain;
        mark.Need("mutil").Active = factor is 2 or 5 or 10;
        if (mark.Need("mutil").Active)
            mark.Need<Image>("mutil").Sprite = $"UnionPanel/X{factor}";
        yield return Wait.For(ExpAction(mark, button.Need("Target").Position));
        mark.Destroy();
        // Lowered before CountUp, which takes 0 as the sign that the last mark has landed.
        marksFlying--;
        Run(IcoAction(donate.Need("DonateMsg/ExpBackImg/Icon")), nameof(IcoAction));
        MusicMgr.Instance.PlayOneShot("getskillexp", 1);
        CountUp(id, gain);
    }

    static IEnumerator<Wait> ExpAction(Node mark, Vector2 target)
    {
        const float speed = 400;
        var start = mark.Position;
        // A distance of 200 gives a duration of 0.5 seconds, but haste grows by 2 each frame and
        // time counts faster: at a haste of 50 and frames of 0.02 seconds it runs double. With
        // start and target equal the loop is skipped, so nothing is divided by 0.
        for (float elapsed = 0, haste = 0, duration = Vector2.Distance(start, target) / speed; elapsed < duration; haste += 2)
        {
            mark.Position = Swing(start, target, elapsed / duration);
            yield return Wait.Frame;
            elapsed += Clock.Frame * (haste * Clock.Frame + 1);
        }
    }

    /// <summary>In an arc round the middle of the button.</summary>
    static Vector2 Swing(Vector2 from, Vector2 to, float share)
    {
        // Angle and distance from the centre are blended separately, which bends the path. The
        // angles aren't wrapped: from 170 to -170 degrees the mark takes the long way through 0.
        float angle = float.Lerp(MathF.Atan2(from.Y, from.X), MathF.Atan2(to.Y, to.X), share);
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * float.Lerp(from.Length(), to.Length(), share);
    }

    static IEnumerator<Wait> IcoAction(Node icon)
    {
        const float lasts = 0.1f, growth = 2;
        for (float passed = 0; passed < lasts; passed += Clock.Frame)
        {
            // Grows for the first half and shrinks for the second, with a peak of 1 + 2 * 0.05 =
            // 1.1.
            icon.Scale = new(1 + growth * Math.Min(passed, lasts - passed));
            yield return Wait.Frame;
        }
        // The last frame rarely falls exactly on the end, so the size is reset.
        icon.Scale = Vector2.One;
    }

    /// <summary>The last mark brings along what other members have given meanwhile.</summary>
    void CountUp(int id, int gain)
    {
        // Marks of a science no longer on view don't touch the bar, nor do marks that find it
        // already up to date.
        if (id != sienceId || info is not { } next || shownExp == sinfo!.SienceExp)
            return;
        // With 100 shown, 150 in the record and two marks of 10, the first shows 110 and the last
        // jumps to 150. The minimum keeps the bar from passing the record.
        shownExp = marksFlying == 0 ? sinfo.SienceExp : Math.Min(sinfo.SienceExp, shownExp + gain);
        ShowExp(next);
        if (shownExp < next.NeedPoints)
            return;
        // Full points change what the science waits for, so the view is chosen anew.
        ShowContent();
        RequestDonateCount();       // the donations have added to what pays for the research
    }
}
