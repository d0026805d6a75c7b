/*
 * Shows and removes the small buttons that float over buildings. IsNeedHighlight decides about
 * some from the player's records, OnHightLightTip about others from a server message. Both end in
 * ShowBubble, which looks for a bubble by its name under the building's node, so calls can be
 * repeated: a missing one is added, a present one is kept, and one that is no longer due is
 * destroyed. The Destry methods remove single bubbles through the same path.
 */
using System.Numerics;

namespace Marrowgate.Client;

// Bubbles over buildings in which something waits for the player. A tap opens the building's screen.
public sealed partial class CityPanel
{
    const int SmithyGoodsPage = 3;

    static IEnumerable<Build> All(BuildTypeEnum type) => Player.Instance.BuildList.Where(b => b.BulidType == type);
    /// <summary>
    /// Null if the building is missing or has no object; ShowBubble accepts that and does nothing.
    /// </summary>
    Node? ObjectOf(Build? build) => build is null ? null : ObjectsOf(build).FirstOrDefault();
    Node? FirstObject(BuildTypeEnum type) => ObjectOf(Player.Instance.BuildOf(type));
    Node? NoticeBoard => BulidObj.Find($"{(int)BuildTypeEnum.GongGaoPai}_0");

    // ---- what the player's records tell ----

    /// <summary>The guide wants no other finger pointing; it calls this when it is done.</summary>
    public void IsNeedHighlight()
    {
        if (NewGuidanceManager.Running)
            return;
        var me = Player.Instance;
        var soldiers = me.StoreSoldierList;
        // A single group in healing is enough to take the bubble from every hospital, even while
        // others are still wounded.
        bool toHeal = soldiers.Exists(s => s.IsWounded()) && !soldiers.Exists(s => s.IsHealing());
        foreach (var hospital in All(BuildTypeEnum.YiYuan))
            ShowIfIdle(hospital, "CureBtn", toHeal);
        ShowIfIdle(me.BuildOf(BuildTypeEnum.XueYuan), "ScienceBtn", !me.ScienceList.Exists(science => science.UpReMainTime > 0));
        foreach (int kind in Enumerable.Range(1, Limits.SoldierKinds))
        {
            bool trains = soldiers.Exists(s => s.SoldierT == kind && s.IsInBarracks());
            ShowIfIdle(me.BuildOf(Limits.Barracks(kind)), $"SoldierBtn{kind}", !trains);
        }
        var station = me.BuildOf(BuildTypeEnum.ChiHouYingDi);
        ShowBubble(ObjectOf(station), "InvestigationBtn", me.HasIdlePatrol != 0 && station?.BulidLv > 0);
        // A notice that needs no highlight leaves the bubble as it is; DestryNoticeBtn takes it
        // away.
        if (GameMgr.Instance.MyNotice.NeedHightLight)
            ShowBubble(NoticeBoard, "NoticeBtn", true);
    }

    /// <summary>
    /// For a missing building the comparison is null == 0, which is false, so nothing is shown.
    /// </summary>
    void ShowIfIdle(Build? build, string bubble, bool waits) => ShowBubble(ObjectOf(build), bubble, waits && build?.UpReMainTime == 0);

    // ---- what only the server knows ----

    void OnHightLightTip(ProtocolBytes proto)
    {
        // The three values have to be read in this order. At 0 or less PubBtn appears; a higher
        // value doesn't remove it, which is left to DestryPubBtn.
        long freeDrawIn = proto.GetLong();
        int smithy = proto.GetInt();
        int library = proto.GetInt();
        if (freeDrawIn <= 0)
            ShowBubble(FirstObject(BuildTypeEnum.JiuGuan), "PubBtn", true);
        ShowBubble(FirstObject(BuildTypeEnum.TieJiangPu), "MakeBtn", smithy == 1, Opens<SmithyPanel>(SmithyGoodsPage));
        ShowBubble(FirstObject(BuildTypeEnum.TuShuGuan), "TSPosBtn", library == 1);
    }

    public void DestryPubBtn() => ShowBubble(FirstObject(BuildTypeEnum.JiuGuan), "PubBtn", false);
    public void DestryMakeBtn() => ShowBubble(FirstObject(BuildTypeEnum.TieJiangPu), "MakeBtn", false);
    public void DestryTSPosBtn() => ShowBubble(FirstObject(BuildTypeEnum.TuShuGuan), "TSPosBtn", false);
    public void DestryNoticeBtn() => ShowBubble(NoticeBoard, "NoticeBtn", false);

    // ---- one bubble ----

    /// <param name="open">Unsaid, what the building's own button opens.</param>
    void ShowBubble(Node? obj, string name, bool shown, Action? open = null)
    {
        if (!shown)
            obj?.Find(name)?.Destroy();
        // A bubble that is already there keeps its first handler; a different open passed later
        // has no effect on it.
        if (!shown || obj is null || obj.Find(name) is not null)
            return;
        const float aboveHelpButton = 24;
        var bubble = AddRing(obj, name);
        bubble.Position += new Vector2(0, aboveHelpButton);
        bubble.Active = !HasMenu(obj);
        open ??= () => OpenPanel((BuildTypeEnum)PlotOf(obj).BT);
        bubble.Need<Button>("").Clicked += () =>
        {
            // Asked at the tap, not when the bubble is made, since the answer can change in
            // between.
            if (!HaveCreatBuild)
                open();
        };
    }
}
