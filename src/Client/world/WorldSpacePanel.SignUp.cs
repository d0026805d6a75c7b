/*
 * Shows a city's siege sign-up and lets the player pledge union points to it. OpenCityFightJoinPL
 * marks the pane as wanted and asks the server; OnReciveCityFightJoinInfos reads the answer and,
 * if MayOpen agrees, hands it to UpdateCityFightJoinPL. That rebuilds the list of unions and shows
 * either the pledge controls or the own union's result. The amount being set lives in
 * addingUnionIntergral and is sent only on CFInputBtn, for the city in showIngJoinsInfo.
 * CityFightJoinPLInit has to run first, as it finds the nodes.
 */
using System.Numerics;

namespace Marrowgate.Client;

// The pane in which a union pledges points for a siege, and afterwards sees who bid most.
public sealed partial class WorldSpacePanel
{
    const int PledgeStep = 1000, MostPledged = 100_000_000;
    /// <summary>How far a row's sign and name move aside for a rank before them.</summary>
    const float NoJoinMoveXPos = 62;

    public Node CityFightJoinPL = null!;
    public CityFightJoinInfo? showIngJoinsInfo;
    Node CanJoin = null!, CanNotJoin = null!;
    Text CFEndTimeTickText = null!;
    long addingUnionIntergral;

    void CityFightJoinPLInit(Node skinTrans)
    {
        CityFightJoinPL = skinTrans.Need("CityFightJoinPL");
        (CanJoin, CanNotJoin) = (CityFightJoinPL.Need("CanJoin"), CityFightJoinPL.Need("CanNotJoin"));
        CFEndTimeTickText = CanJoin.Need<Text>("CFEndTimeTickText");
        Bind(CityFightJoinPL, "CFBackBtn", CloseLeftPL);
        Bind(CanJoin, "CFCutBtn", () => ChangePledge(-PledgeStep));
        Bind(CanJoin, "CFAddBtn", () => ChangePledge(PledgeStep));
        Bind(CanJoin, "CFInputBtn", () =>
        {
            // Before the first answer there is no city to pledge to, so the click sends nothing.
            if (showIngJoinsInfo is not null)
                RequestAddUnionJoinIntergral(showIngJoinsInfo.CityNum, addingUnionIntergral);
        });
    }

    void ChangePledge(int by)
    {
        // From 0 a step down stays at 0, and from 100,000,000 a step up stays there.
        addingUnionIntergral = Math.Clamp(addingUnionIntergral + by, 0, MostPledged);
        CanJoin.Need<Input>("CFUnionItInputField").Content = $"{addingUnionIntergral:N0}";
    }

    /// <summary>The pane opens with the answer.</summary>
    public void OpenCityFightJoinPL(int CityId)
    {
        Want(CityFightJoinPL);
        RequestCityFightJoinInfo(CityId);
    }

    static void RequestCityFightJoinInfo(int CityId) => GameMgr.Ask("CSLogic_CFJoinInfo", CityId);

    static void RequestAddUnionJoinIntergral(int mapNum, long intergral)
    {
        var request = GameMgr.Request("CSLogic_AddCityFightIntegral");
        request.AddInt(mapNum);
        request.AddLong(intergral);
        NetMgr.srvConn.Send(request);
    }

    void OnReciveCityFightJoinInfos(ProtocolBytes protocol)
    {
        var joinInfo = CityFightJoinInfo.Read(protocol);
        if (MayOpen(CityFightJoinPL))
            UpdateCityFightJoinPL(joinInfo);
        // This runs even when the pane was not allowed to open, because the result matters to the
        // map as well.
        if (joinInfo.IsCanJoin == 0)
            RenewPlace(joinInfo.CityNum);
    }

    void UpdateCityFightJoinPL(CityFightJoinInfo joinInfo)
    {
        OnOpenLeftPL(CityFightJoinPL);
        showIngJoinsInfo = joinInfo;
        // The countdown of the previous answer goes first; ShowPledging adds a new one only if
        // this answer has an end time.
        RemoveOneTimeTick(CFEndTimeTickText);
        var isRanked = joinInfo.IsCanJoin == 0;
        // Bids are sorted only once sign-up is over. The sort is stable, so equal bids keep the
        // server's order and still get different ranks: 500, 300, 300 become 1, 2, 3.
        var unions = isRanked ? [.. joinInfo.unionJoinDatas.OrderByDescending(union => union.unionAddIntergral)] : joinInfo.unionJoinDatas;
        var list = CityFightJoinPL.Need("JoinUnions/JoinUnionsScroll/Mask/JoinUnionsContent");
        list.DestroyRows();
        foreach (var (at, union) in unions.Index())
            ShowBid(list.Need("Item").Row(), union, isRanked ? at + 1 : null);

        // Id 0 is left out, or a player without a union would match a row that has no union
        // either.
        var own = unions.Find(union => union.unionId == Me.UnionId && union.unionId != 0);
        (CanJoin.Active, CanNotJoin.Active) = (joinInfo.IsCanJoin == 1, joinInfo.IsCanJoin != 1);
        if (CanJoin.Active)
            ShowPledging(joinInfo, own);
        else
            ShowOwnBid(own, own is null ? null : unions.IndexOf(own) + 1);
    }

    static void ShowBid(Node row, UnionJoinData union, int? rank)
    {
        row.Need<Image>("CFUnionSign/UnionSignBodyImg").Sprite = UnionView.Sign(Math.Clamp(union.flagNum, 1, UnionRules.Signs));
        row.Need<Text>("CFUnionNameText").Content = Text.Literal(union.unionName);
        row.Need<Text>("CFUnionAddIntergral").Content = rank is null ? "{待公布}" : $"{union.unionAddIntergral:N0}";
        row.Need("Rank").Active = rank is not null;
        ShowRank(row, rank);
        // The shift is added to the present position, so this must run once per row; a second call
        // would move the parts by another 62.
        foreach (var part in new[] { "CFUnionSign", "CFUnionNameText" })
            row.Need(part).Position += new Vector2(rank is null ? 0 : NoJoinMoveXPos, 0);
    }

    /// <summary>
    /// A null rank makes the comparison with Medals false, so the words are shown and not the
    /// medal. Negating the whole comparison matters: "rank &gt; Medals" would also be false for
    /// null and hide both.
    /// </summary>
    static void ShowRank(Node row, int? rank)
    {
        var (medal, words) = (row.Need("Rank/RankIcon"), row.Need<Text>("Rank/UnionARankText"));
        (medal.Active, words.Node.Active) = (rank <= LordView.Medals, !(rank <= LordView.Medals));
        medal.Need<Image>("").Sprite = medal.Active ? $"RankImg/{rank}" : null;
        medal.Need<Text>("UnionBRankText").Content = $"{rank}";
        words.Content = "{排名}\n" + (rank?.ToString() ?? "{未报名}");
    }

    void ShowPledging(CityFightJoinInfo joinInfo, UnionJoinData? own)
    {
        CanJoin.Need<Text>("UnionItBg/CFUnionIntergralText").Content = $"{{联盟积分}}: {joinInfo.unionIntergral:N0}";
        CanJoin.Need<Text>("UnionItBg/CFJoinedUnionIntergralText").Content = $"{{投入积分}}: {own?.unionAddIntergral ?? 0:N0}";
        // Without a time the sign-up still waits for its first pledge.
        CFEndTimeTickText.Node.Active = joinInfo.endTime > 0;
        // At zero the server is asked again, so its answer and not the local clock ends the
        // pledging.
        if (joinInfo.endTime > 0)
            AddOneTimeTick(new(CFEndTimeTickText, joinInfo.endTime) { TickOverCallBack = _ => RequestCityFightJoinInfo(joinInfo.CityNum) });
    }

    /// <summary>
    /// Without a bid, own and rank are null: the sign is hidden, the points read 0 and ShowRank
    /// shows its text for no rank.
    /// </summary>
    void ShowOwnBid(UnionJoinData? own, int? rank)
    {
        var row = CanNotJoin.Need("MyUnionJoinInfo");
        ShowRank(row, rank);
        var sign = row.Need<Image>("CFUnionSign/UnionSignBodyImg");
        (sign.Sprite, sign.Node.Active) = (UnionView.Sign(Math.Max(1, own?.flagNum ?? myUnionIcon)), own is not null);
        row.Need<Text>("CFUnionAddIntergral").Content = $"{own?.unionAddIntergral ?? 0:N0}";
        row.Need<Text>("CFUnionNameText").Content = LordView.Union(Me.UnionName);
    }

    /// <summary>
    /// The tick must go too, or the countdown would still send its request after the pane is
    /// closed.
    /// </summary>
    void CloseCityFightJoinPL()
    {
        CityFightJoinPL.Active = false;
        RemoveOneTimeTick(CFEndTimeTickText);
    }
}
