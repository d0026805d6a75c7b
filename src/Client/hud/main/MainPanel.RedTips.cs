/*
 * Shows on the main screen what the server reports as new: red dots on buttons, a gift with a
 * countdown, and the figure of the rebel master. The On... handlers read their message field by
 * field, so the order of the reads has to match the order of sending. The gift's countdown is a
 * named routine that each new message stops and may start again, and the figure passes through
 * LoadPanjunDragon, which keeps a single one alive.
 */
using System.Numerics;

namespace Marrowgate.Client;

// Red dots for what is new, the gift for a limited time, and the master of the rebels.
public sealed partial class MainPanel
{
    public void MailRedTips()
    {
        bool news = MailPanel.HasNewMail || MailPanel.HasNewReports;
        // Other screens have mail buttons of their own; those that aren't open give null and are
        // passed over.
        Node?[] buttons = [MailBtn, WorldSpacePanel.Instance?.MailBtn, PFightPanel.instance?.MailBtn, TeamFightPanel.instance?.MailBtn, CityFightPanel.instance?.MailBtn];
        foreach (var button in buttons)
            button?.Need("RedTip").Active = news;
    }

    public void ShowUnionRedTip(bool showFlag) => UnionBtn.Need("RedTip").Active = showFlag;

    void OnRedTip(ProtocolBytes proto)
    {
        VipBtn.Need("RedTip").Active = proto.GetInt() == 1;
        AffairsBtn.Need("RedTip").Active = proto.GetInt() == 1;
        ActiveBtn.Need("RedTip").Active = proto.GetInt() == 1;
    }

    void OnEventRedTip(ProtocolBytes proto) => EventBtn.Need("RedTip").Active = proto.GetInt() == 1;

    /// <summary>
    /// The dot stays off while the world map is already open.
    /// </summary>
    void OnWorldBtnTip(ProtocolBytes proto) => WorldBtn.Need("RedTip").Active = proto.GetInt() == 1 && WorldSpacePanel.Instance is null;

    // ---- the gift for a limited time ----

    public long LimitGiftReMainTime;

    void OnLimitGiftBack(ProtocolBytes proto)
    {
        // Otherwise an earlier countdown would go on writing its own time beside the new one.
        StopRoutine(nameof(LimitGiftIE));
        // The time is read only after a 1; anything else ends the gift.
        LimitGiftReMainTime = proto.GetInt() == 1 ? proto.GetLong() : 0;
        // The dot is lit only when the button is about to come up anew, so a message that merely
        // renews the time leaves it as it is.
        if (!LimitGiftBtn.Active)
            LimitGiftBtn.Need("RedTip").Active = true;
        LimitGiftBtn.Active = LimitGiftReMainTime > 0;
        if (LimitGiftBtn.Active)
            Run(LimitGiftIE(), nameof(LimitGiftIE));
    }

    IEnumerator<Wait> LimitGiftIE()
    {
        yield return Wait.For(Countdown.From(LimitGiftReMainTime, left =>
        {
            LimitGiftReMainTime = left;
            LimitGiftBtn.Need<Text>("TimeText").Content = Function.Instance.RetTime_Val(left);
        }));
        LimitGiftReMainTime = 0;
        LimitGiftBtn.Active = false;
    }

    // ---- the master of the rebels ----

    const string RebelEnters = "1", RebelSettles = "2", RebelRests = "3";
    /// <summary>He stands 236 above this point, clear of the counters.</summary>
    static readonly Vector2 RebelEntrance = new(0, 40);

    Node RebelUI => skin.Need("RightTop/RebelUI");
    /// <summary>There is one of him at a time, so an entrance ends with whatever is told after it.</summary>
    Node? rebelMaster;

    /// <summary>
    /// A master already seen goes straight to rest in the banner. Otherwise he enters over the
    /// whole panel, then settles and rests in the banner, each step begun by the end of the one
    /// before.
    /// </summary>
    void OnRebelMasterInfo(ProtocolBytes proto)
    {
        bool seen = proto.GetInt() == 1;
        bool present = proto.GetInt() == 1;
        // Done before the flags are judged, so a message that he is gone clears both figure and
        // banner.
        rebelMaster?.Destroy();
        RebelUI.Active = false;
        if (!present)
            return;
        if (seen)
        {
            ShowInBanner(RebelRests);
            return;
        }
        var figure = LoadPanjunDragon(skin, RebelEnters, () => ShowInBanner(RebelSettles, () => ShowInBanner(RebelRests)));
        figure.Position = RebelEntrance;
        figure.Need<Figure>("").After(0.5f, () => figure.Need("Name").Active = true);       // his ribbon has unrolled
        // Lifted above the mask, but taps go through him to what lies below.
        figure.Raise(AboveMask, takesPointer: false);
    }

    void ShowInBanner(string animation, Action? complite = null)
    {
        RebelUI.Active = true;
        LoadPanjunDragon(RebelUI, animation, complite).Index = 0;
    }

    Node LoadPanjunDragon(Node parent, string animation, Action? complite)
    {
        // Each animation gets a new figure, so the one before has to go first.
        rebelMaster?.Destroy();
        rebelMaster = Skins.Create("MainPanelPrefb/PANJUN", parent)!;
        var figure = rebelMaster.Need<Figure>("");
        figure.Complete += _ => complite?.Invoke();
        figure.Play(animation, 1);
        return rebelMaster;
    }
}
