/*
 * Gallery scenes of the union's screens, seen by the master of a large union, a plain member, a
 * lone founder and a lord without a union. Open shows a panel and hands its skin to a follow-up
 * once the server has answered. Alone founds a union first and then opens the panel, and Science
 * opens the tree and presses one science. Scenes that change membership do so on the server before
 * the panel opens, as the panel asks for its data when it appears.
 */
namespace Marrowgate.Gallery;

/// <summary>The union's screens: for the master of a large one, for a founder who is alone, and for a lord who has none.</summary>
sealed class UnionScenes : Scenes
{
    /// <summary>
    /// Paths are built on one another, so a change to Content moves Hall and Groups as well.
    /// </summary>
    const string Content = "BackImg/Created/CreatedContent", Hall = $"{Content}/MainUnionContent";
    const string Groups = $"{Content}/UnionMebListContent/UnionMebList/Mask/UnionMebListLvItemContent";
    const int FirstUnion = 1;

    public override IEnumerable<GalleryScene> All =>
    [
        InGame("union-hall", () => Open<UnionMainPanel>(), rich: true),
        InGame("union-hall-editing", () => Open<UnionMainPanel>(hall =>
        {
            // Both editors are opened in one callback, so the picture shows them together.
            Press(hall.Need($"{Hall}/UnionPublicMsgs/ChangePublicMsgBtn"));
            Press(hall.Need($"{Hall}/UnionMsgs/UnionMasterMsgs/UnionJoinQuest/UnionJoinSetMsgContent/UnionJoinSetBtn"));
        }), rich: true),
        InGame("union-hall-member", () =>
        {
            // Joining a union whose master is missing gives the hall a state that a plain member
            // can see; First throws if there is no such union.
            Server.Game.Do(game => game.Unions.Admit(game.Unions.All.First(game.Unions.MasterIsMissing), Lord));
            Open<UnionMainPanel>();
        }),
        InGame("union-members", () => Open<UnionMebPanel>(page => Press(page.Need($"{Groups}/Item4/ItemContent").Children[2])), rich: true),
        InGame("union-members-alone", Alone<UnionMebPanel>),
        InGame("union-rank-setting", () => Open<UnionMebPanel>(_ =>
            PanelMgr.instance.OpenPanel<UnionMebLvSetPanel>("", UnionMebPanel.instance!.unionMebDatas[2])), rich: true),
        InGame("union-rights", () => Open<UnionJurisdictionPanel>()),
        InGame("union-ranking", () => Open<UnionMebRankPanel>(), rich: true),
        InGame("union-requests", () => Open<UnionExamineMebPanel>(), rich: true),
        InGame("union-requests-empty", Alone<UnionExamineMebPanel>),
        InGame("union-invitations", () => Open<UnionInvitationPanel>(), rich: true),
        InGame("union-log", () => Open<UnionLogsPanel>(), rich: true),
        InGame("union-territory", () => Open<UnionMinorPanel>(_ => SendCities()), rich: true),
        InGame("union-territory-empty", Alone<UnionMinorPanel>),
        InGame("union-sciences", () => Open<UnionSiencePanel>(), rich: true),
        InGame("union-sciences-war", () => Open<UnionSiencePanel>(tree => Press(tree.Need("BackImg/LeftFun/WarBtn"))), rich: true),
        InGame("union-sciences-new", Alone<UnionSiencePanel>),
        InGame("union-science-donating", () => Science(5031), rich: true),
        InGame("union-science-several", () =>
        {
            Science(5031);
            // The donation panel opens only after the tree has answered and the science was
            // pressed. The pattern fails on a missing instance or node, so the wait goes on until
            // the Donate part is there and active.
            Play(UnionSiencePanel.instance!, When(() => UnionDonatePanel.instance?.skin.Find("BackImg/Right/Donate") is { Active: true }, () =>
            {
                // Both ways are pressed in the same frame, without waiting for the first to be
                // answered.
                foreach (string way in new[] { "DonateRedStoneBtn", "DonateSourceBtn" })
                    Press(UnionDonatePanel.instance!.skin.Need($"BackImg/Right/Donate/{way}"));
            }));
        }, seconds: 2, rich: true),
        InGame("union-science-ready", () => Science(5022), rich: true),
        InGame("union-science-waiting", () => Science(5022, UnionRanks.Lowest), rich: true),
        InGame("union-science-researched", () => Science(5021), rich: true),
        InGame("union-science-locked", () => Science(5061), rich: true),
        InGame("union-science-mastered", () => Science(5012), rich: true),
        InGame("union-warehouse", () => Open<UnionWarehousePanel>(null, UnionRanks.Master), rich: true),
        InGame("union-gifts", () => Open<UnionGiftPanel>(), rich: true),
        InGame("union-gifts-empty", Alone<UnionGiftPanel>),
        InGame("union-shop", () => Open<UnionShopPanel>(), rich: true),
        InGame("union-shop-restocking", () => Open<UnionShopPanel>(shop => Press(shop.Need("BackImg/AddItemBtn"))), rich: true),
        InGame("union-shop-empty", Alone<UnionShopPanel>),
        InGame("union-others", () => Open<OtherUnionListPanel>(), rich: true),
        InGame("union-other", () => PanelMgr.instance.OpenPanel<UnionInfoPanel>("", FirstUnion)),
        InGame("union-other-members", () => PanelMgr.instance.OpenPanel<OtherUnionMebPanel>("", FirstUnion)),
        InGame("union-join", () => Open<JoinUnionPanel>(join => Press(join.Need($"BackImg/Left/UnionList/Mask/UnionListContent/{FirstUnion}")))),
        InGame("union-create", () => Open<CreateUnionPanel>(_ => CreateUnionPanel.instance!.SetUnionSign(7, 1))),
        InGame("union-signs", () => PanelMgr.instance.OpenPanel<ChooseUnionSignPanel>("", ChooseUnionSignPanel.ForHall, 7, 1)),
    ];

    /// <param name="then">Gets the skin, when the server has answered.</param>
    static void Open<T>(Action<Node>? then = null, params object[] args) where T : PanelBase<T>, new()
    {
        // The arguments are passed on as the panel's own, such as the rank given by Science;
        // without any, the array is empty.
        PanelMgr.instance.OpenPanel<T>("", args);
        var panel = PanelBase<T>.instance!;
        // The follow-up runs after the answer because the rows it looks for are filled from it.
        Play(panel, WhenAnswered(() => then?.Invoke(panel.skin)));
    }

    /// <summary>
    /// The row is taken from the two digits before the last: 5031 / 10 = 503, and 503 % 100 = 3, so
    /// the node is Row3/Sience_5031. The rank goes to the panel as an argument, which lets a scene
    /// show the same science to a lower rank.
    /// </summary>
    static void Science(int id, int rank = UnionRanks.Master) => Open<UnionSiencePanel>(tree =>
        Press(tree.Need($"BackImg/SienceList/Mask/SienceListContent/RowLineContent/Row{id / 10 % 100}/Sience_{id}/BtnMask")), rank);

    static void Alone<T>() where T : PanelBase<T>, new()
    {
        // Founded before opening, so the first answer is already that of a new union with one
        // member.
        Server.Game.Do(game => game.Unions.Found(Lord, "Hearthstead"));
        Open<T>();
    }

    /// <summary>One under siege, and two that yield.</summary>
    static void SendCities() => Server.Game.Do(_ =>
    {
        // Three zeros are added so that lands[0] to lands[2] exist even when the table has fewer
        // than three places.
        var lands = Data.Instance.landFaces.Select(land => land.LandFaceId).Concat([0, 0, 0]).ToList();
        var reply = Lord.Message("SCLogic_UnionMinorInfo");
        // Writes the numbers in the order given. The message has no field names, so the order and
        // type of each value below must match what the client reads.
        void Add(params int[] numbers) => Array.ForEach(numbers, reply.AddInt);
        // Three records follow, one for each land; the first, under siege, is laid out differently
        // from the other two.
        Add(3, lands[0], UnionMinorDefInfo.Besieged);
        reply.AddString("Iron Oath");
        Add(14, 9);
        reply.AddLong(3661);
        // The leading 3 is the count of the numbers after it.
        Add(3, 1600, 1603, 1616);
        // After the land and its state, 4 announces four pairs of kind and amount, from (1,
        // 120000) to (4, 24000). The next record has 2 and two pairs; a count that did not match
        // would shift all that is read after it.
        Add(lands[1], 0, 4, 1, 120000, 2, 96000, 3, 48000, 4, 24000);
        Add(lands[2], 0, 2, 1, 12000, 4, 500);
        Lord.Send(reply);
    });
}
