/*
 * Shows the chapters as a list beside the details of the selected one, and lets the player claim a
 * reward. OnShowing asks the server for the chapters; ChronicleXmlBack stores them and fills the
 * rows, and SetMission draws one chapter's details. Each row is named after its mission's ID,
 * which ties row, mission and selection together. Later answers alter a single mission through
 * Change.
 */
using static Marrowgate.Shared.Quests.Task;

namespace Marrowgate.Client;

/// <summary>The annals: a long story in chapters, each with something to do. All their words come from the server.</summary>
public sealed class AnnalsPanel : OfferPanel<AnnalsPanel>
{
    List<AnnalsMission> annalsMissions = [];
    /// <summary>
    /// Kept when the list is refilled: its name finds the same chapter among the new rows.
    /// </summary>
    Node? select;

    Node miss => skin.Need("Chapters/List/Mask/Content");
    Node Page => skin.Need("Detail/Page");

    public override void OnShowing()
    {
        skin.Need<Button>("BackBtn").Clicked += Close;
        skin.Need<Button>("HelpBtn").Clicked += () => Log.Note("点击帮助按钮");
        Listen("SCLogic_ChronicleXml", ChronicleXmlBack);
        Listen("SCLogic_ReceiveQuestReward", ReceiveQuestRewardBack);
        Listen("SCLogic_AcceptNextQuest", AcceptNextQuestBack);
        MusicMgr.Instance.PlayOneShot("openbook", 1);
        // Comes after the Listen calls, so that the answer finds its handler.
        GetChronicleXmlInfo();
    }

    static void GetChronicleXmlInfo() => GameMgr.Ask("CSLogic_GetChronicleXmlInfo");
    static void GetChronicleReward(int id) => GameMgr.Ask("CSLogic_GetChronicleReward", id);

    AnnalsMission? MissionOf(string id) => annalsMissions.Find(mission => $"{mission.ID}" == id);

    void ChronicleXmlBack(ProtocolBytes proto)
    {
        // A missing or empty list leaves the panel as it was.
        if (proto.GetList(23, AnnalsMission.Read) is not [_, ..] chain)
            return;
        annalsMissions = chain;
        ListPane.Refill(miss.Need("Item"), chain, (row, mission) =>
        {
            row.Name = $"{mission.ID}";
            row.Need<Text>("Title").Content = mission.Name;
            row.Need<Image>("Icon").Sprite = $"AnnalsPanel/{mission.IconNum}";
            row.Need("Lock").Active = mission.IsLock == 0;
            row.Need("Icon/Done").Active = mission.Status == Claimed;
            row.Need<Button>("").Clicked += () => SetMission(row);
        });
        // The chapter selected before comes first, then the last one under way or ready. With 1
        // claimed, 2 ready and 3 under way, a first showing opens 3, but a refill while 1 is
        // selected stays on 1. If neither is found, the hint shows.
        var current = chain.Find(mission => $"{mission.ID}" == select?.Name) ?? chain.FindLast(mission => mission.Status is UnderWay or Ready);
        skin.Need("Detail/Hint").Active = current is null;
        if (current is not null)
            SetMission(miss.Need($"{current.ID}"));
    }

    void HightLightSelect(Node row) => ListPane.Mark(select = row, "Select");

    /// <summary>
    /// The row's name must be the ID of a mission in annalsMissions, or the lookup gives null and
    /// the next use of it throws.
    /// </summary>
    void SetMission(Node row)
    {
        HightLightSelect(row);
        var mission = MissionOf(row.Name)!;
        (Page.Active, skin.Need("Detail/Hint").Active) = (true, false);
        Page.Need<Image>("Icon").Sprite = $"AnnalsPanel/{mission.IconNum}";
        Page.Need<Text>("Title/Name").Content = mission.Name;
        Page.Need("Title/Lock").Active = mission.IsLock == 0;
        Page.Need<Text>("Story/Mask/Text").Content = mission.BackStory;
        Page.Need<Text>("Mission").Content = mission.MissDes;
        ShowGoods(Page.Need("Goods/Content"), mission.Rewards);

        var getBtn = Page.Need("Area/GetBtn");
        (Page.Need("Area/Done").Active, getBtn.Active) = (mission.Status == Claimed, mission.Status != Claimed);
        getBtn.Need("RedTip").Active = mission.Status == Ready;
        // Only Ready lets the button ask for the reward; when Claimed, Done stands in its place.
        if (mission.Status == Ready)
            Allow(getBtn, "{领取}", () => GetChronicleReward(mission.ID));
        else
            Shut(getBtn, "{未达成}");
    }

    /// <summary>
    /// Change doesn't touch the marks on the row, so Done is lit here. For an unknown ID it returns
    /// null, and the assignment is skipped.
    /// </summary>
    void ReceiveQuestRewardBack(ProtocolBytes proto) => Change(proto, _ => { })?.Need("Icon/Done").Active = true;

    void AcceptNextQuestBack(ProtocolBytes proto) => Change(proto, mission => mission.MissDes = proto.GetString())?.Need("Lock").Active = false;

    /// <summary>Takes a chapter's new state, and returns its row.</summary>
    Node? Change(ProtocolBytes proto, Action<AnnalsMission> readRest)
    {
        if (MissionOf($"{proto.GetInt()}") is not { } mission)
            return null;
        mission.Status = proto.GetInt();
        mission.IsLock = proto.GetInt();
        // Reads what follows the three numbers, before the redraw below, so that a new MissDes
        // shows at once.
        readRest(mission);
        var row = miss.Need($"{mission.ID}");
        // Redraws only the chapter on show; news of another one must not move the player's
        // selection.
        if (row == select)
            SetMission(row);
        return row;
    }
}
