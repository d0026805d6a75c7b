/*
 * Shows a pass in a right-hand pane and lets its toll be chosen by slider in a left-hand one. A
 * server answer reaches UpdateCheckPointPL, which keeps it in showingCheckInfo and hands the siege
 * part to passSiege. The toll pane works on that same record and on the limits from
 * OnReciveMaxMinTax; a chosen toll is only requested, and shown in the pass's pane once
 * OnReciveSetTaxBack brings it back. Both init methods must run before answers arrive, as the
 * handlers write into their nodes.
 */
namespace Marrowgate.Client;

// The pane of a pass, and the one in which its toll is set.
public sealed partial class WorldSpacePanel
{
    const int TaxStep = 100;

    public Node CheckPointPL = null!, TaxValSetPL = null!;
    /// <summary>Null while the pane is closed.</summary>
    public WorldMapCheckPointInfo? showingCheckInfo;
    Node passFacts = null!;
    Input TaxesInput = null!;
    SiegeBlock passSiege = null!;
    Slider TaxValSlider = null!;
    /// <summary>0 until the server has told them.</summary>
    int minTaxValue, maxTaxValue;

    void CheckPointPLInit(Node skinTrans)
    {
        CheckPointPL = skinTrans.Need("CheckPointPL");
        passFacts = CheckPointPL.Need("CheckPointDetail/Msg");
        TaxesInput = passFacts.Need<Input>("TaxesLineItem/TaxesInput");
        passSiege = new(this, CheckPointPL.Need("UnionInfo/CityFightJoin"));
        Bind(passFacts, "TaxesLineItem/SetTaxBtn", () =>
        {
            // Without limits the slider would have no range to choose from, so the pane stays shut
            // until both have come.
            if (minTaxValue != 0 && maxTaxValue != 0)
                OpenTaxValSetPL(showingCheckInfo);
        });
    }

    /// <summary>It opens with the answer.</summary>
    public void OpenCheckPointPL(int CheckId) => OpenPlace(CheckId);

    void UpdateCheckPointPL(WorldMapCheckPointInfo? checkPointInfo)
    {
        if (checkPointInfo is null)
            return;
        // A late answer about another pass must not turn the chosen toll into that pass's.
        if (IsOpen(TaxValSetPL) && showingCheckInfo?.CheckNum != checkPointInfo.CheckNum)
            ShrinkLeftPL();
        // This also runs when a renewed answer finds the pane open; the queued movement is then
        // skipped and the contents are redrawn in place.
        OnOpenRightPL(CheckPointPL);
        showingCheckInfo = checkPointInfo;
        passFacts.Need<Text>("NameLineItem/CheckPointNameText").Content = LandFace(checkPointInfo.CheckNum)?.LandFaceName ?? "";
        TaxesInput.Content = $"{checkPointInfo.taxValue:N0}";
        passFacts.Need<Text>("AllTaxesLineItem/AllTaxValText").Content = $"{checkPointInfo.allTax:N0}";
        passSiege.Show(checkPointInfo);
    }

    void CloseCheckPointPL()
    {
        SlideOut(CheckPointPL);
        showingCheckInfo = null;
        // Stops the siege countdown, which would otherwise run on behind the closed pane.
        passSiege.Clear();
    }

    // ---- the toll ----

    void SetTaxValiPLInIt(Node skinTrans)
    {
        TaxValSetPL = skinTrans.Need("TaxValSetPL");
        TaxValSlider = TaxValSetPL.Need<Slider>("TaxContent/TaxValSlider");
        TaxValSlider.Changed += _ => ShowTax(ChosenTax);
        Bind(TaxValSetPL, "TaxBackBtn", CloseLeftPL);
        Bind(TaxValSetPL, "TaxCancelBtn", CloseLeftPL);
        Bind(TaxValSetPL, "TaxSureBtn", () =>
        {
            if (showingCheckInfo is not null)
                RequestSetTaxValue(showingCheckInfo.CheckNum, ChosenTax);
        });
    }

    /// <summary>
    /// Rounds down to a full step, but not below the minimum. With limits 150 and 1,000, the middle
    /// gives 575 and so 500, while the left end gives 100, raised to 150. Math.Round matters: with
    /// 100 to 1,100, a float just under 0.7 would be cut to 699, and the toll would be 700 instead
    /// of 800.
    /// </summary>
    int ChosenTax => Math.Max(minTaxValue, (minTaxValue + (int)Math.Round((double)TaxValSlider.Value * (maxTaxValue - minTaxValue))) / TaxStep * TaxStep);

    void OpenTaxValSetPL(WorldMapCheckPointInfo? checkInfo)
    {
        if (checkInfo is null)
            return;
        // Withdraws earlier requests for other left panes, so that a late answer doesn't open one
        // over this.
        Want(TaxValSetPL);
        OnOpenLeftPL(TaxValSetPL);
        ChooseTax(checkInfo.taxValue);
    }

    void ChooseTax(int toll)
    {
        TaxValSlider.Value = Function.Share(toll - minTaxValue, maxTaxValue - minTaxValue);
        // Written last, so that the text ends on the exact toll even if moving the knob has shown
        // a rounded one.
        ShowTax(toll);
    }

    void ShowTax(int toll) => TaxValSetPL.Need<Text>("TaxContent/TaxValText").Content = $"{{单次税收额}}: {toll:N0}";

    static void RequestSetTaxValue(int landId, int taxVal) => GameMgr.Ask("CSLogic_SetTaxValue", landId, taxVal);

    void OnReciveMaxMinTax(ProtocolBytes protocol)
    {
        minTaxValue = protocol.GetInt();
        maxTaxValue = protocol.GetInt();
        TaxValSetPL.Need<Text>("TaxNoticeText").Content = $"({{单次税收额可设置范围为}}{minTaxValue:N0}~{maxTaxValue:N0},{{每100为一档}})";
    }

    void OnReciveSetTaxBack(ProtocolBytes protocol)
    {
        // Read only to move on to the two numbers behind it.
        protocol.GetInt();
        int place = protocol.GetInt();
        int toll = protocol.GetInt();
        // Also true when no pass is on show, since null differs from any number; below this line
        // the record exists.
        if (showingCheckInfo?.CheckNum != place)
            return;
        // Kept in the record too, so that the toll pane starts from the new value when it is
        // opened again.
        showingCheckInfo.taxValue = toll;
        TaxesInput.Content = $"{toll:N0}";
        ChooseTax(toll);
    }
}
