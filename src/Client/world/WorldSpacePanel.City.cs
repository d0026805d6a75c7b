/*
 * Fills the pane of a city, with one page for its trade and one for its siege. A request goes out
 * by OpenCityInfoPL, and OnReciveSysCityInfoBack decides whether the answer is still wanted before
 * UpdateCityInfoPL draws it. The record is kept in showingCityInfo, from which the page buttons
 * and the caravan list redraw without asking again. CloseCityPL sets it back to null.
 */
using System.Numerics;

namespace Marrowgate.Client;

// The pane of a city: what it trades in, and who holds it.
public sealed partial class WorldSpacePanel
{
    public Node CityInfoPL = null!;
    /// <summary>Null while the pane is closed.</summary>
    public WorldMapCityInfo? showingCityInfo;
    Node TradePage = null!, CityFightPage = null!, GoodsList = null!, TradeContent = null!;
    Button TargTradeBtn = null!, CityFightBtn = null!;
    SiegeBlock citySiege = null!;

    void CityInfoPLInit(Node skinTrans)
    {
        CityInfoPL = skinTrans.Need("CityInfoPL");
        (TradePage, CityFightPage) = (CityInfoPL.Need("TradePage"), CityInfoPL.Need("CityFightPage"));
        (GoodsList, TradeContent) = (TradePage.Need("GoodsList"), TradePage.Need("Trade/TradeScroll/Mask/TradeContent"));
        (TargTradeBtn, CityFightBtn) = (CityInfoPL.Need<Button>("Head/TargTradeBtn"), CityInfoPL.Need<Button>("Head/CityFightBtn"));
        // Redraws from the record at hand; if that is null, UpdateCityInfoPL does nothing.
        TargTradeBtn.Clicked += () => UpdateCityInfoPL(showingCityInfo, true);
        CityFightBtn.Clicked += () => UpdateCityInfoPL(showingCityInfo, false);
        citySiege = new(this, CityFightPage.Need("CityFightJoin"));
    }

    /// <summary>It opens with the answer.</summary>
    public void OpenCityInfoPL(int cityId) => OpenPlace(cityId);

    static void RequestSysCityInfo(int cityId) => GameMgr.Ask("CSLogic_GetSysCityInfo", cityId);

    void OnReciveSysCityInfoBack(ProtocolBytes protocol)
    {
        if (WorldMapPlaceInfo.Read(protocol) is not { } place)
            return;
        // An answer counts in two cases: its place is on show and gets renewed, or it is the one
        // last asked for and opens now.
        bool isShown = ShownPlace?.Place == place.Place;
        if (!isShown && askedPlace != place.Place)
            return;     // its pane was closed meanwhile, or the player wants another
        if (askedPlace == place.Place)
            askedPlace = 0;
        (placeToldAt, mayRenewAt) = (Clock.Now, 0);
        if (place is WorldMapCityInfo city)
            UpdateCityInfoPL(city, isShown ? TradePage.Active : city.Trades);
        else
            UpdateCheckPointPL(place as WorldMapCheckPointInfo);
    }

    void UpdateCityInfoPL(WorldMapCityInfo? cityInfo, bool isTradePage)
    {
        if (cityInfo is null)
            return;
        OnOpenRightPL(CityInfoPL);
        showingCityInfo = cityInfo;
        var place = LandFace(cityInfo.CityNum);
        CityInfoPL.Need<Text>("NameText").Content = place?.LandFaceName ?? "--";
        CityInfoPL.Need<Image>("CityImg").Sprite = GetCitySprite(cityInfo.CityType);
        // A city without trade gets the siege page, whichever page was wanted.
        ShowCityPage(cityInfo, isTradePage && cityInfo.Trades);
        if (cityInfo.Trades)
        {
            ShowCityGoods(cityInfo, place);
            ShowCityTraders(cityInfo);
        }
        ShowCityFacts(place);
        citySiege.Show(cityInfo);
    }

    /// <summary>
    /// The switch binds tighter than the plus, so the folder goes before each name: a LargeCity
    /// gives FieldBuilds/UI_2/bigCity. Types not listed give the folder alone.
    /// </summary>
    static string GetCitySprite(int CityType) => "FieldBuilds/UI_2/" + (LandFaceType)CityType switch
    {
        LandFaceType.MainCity or LandFaceType.LargeCity => "bigCity",
        LandFaceType.City => "smallCity",
        LandFaceType.CheckPoint => "ChickPoint",
        _ => "",
    };

    /// <summary>
    /// The button of the open page can't be pressed. Without trade its button is hidden, and the
    /// siege button moves from 206 to 63.
    /// </summary>
    void ShowCityPage(WorldMapCityInfo city, bool trade)
    {
        (TradePage.Active, CityFightPage.Active) = (trade, !trade);
        (TargTradeBtn.Interactable, CityFightBtn.Interactable) = (!trade, trade);
        TargTradeBtn.Node.Active = city.Trades;
        CityFightBtn.Node.Position = new(city.Trades ? 206 : 63, -8.8f);
    }

    void ShowCityGoods(WorldMapCityInfo city, WorldMapLandFace? place)
    {
        var detail = TradePage.Need("CityDetail");
        detail.Need<Text>("MsgNameText").Content = (place?.LandFaceName ?? "{无}") + "{的小道消息}";
        detail.Need<Text>("Msg/MsgScroll/Mask/CityMsgContent").Content = city.Msg == "" ? "{无}" : city.Msg;
        var goods = detail.Need("SPProp/PropList/Mask/SPPropContent");
        goods.DestroyRows();
        // Zero means that the city has no special good. Otherwise it comes first, with a sign on
        // it, and the loop below leaves it out so that it isn't listed twice.
        if (city.SPPropId != 0)
        {
            var sign = CityInfoPL.Need("Sign").Copy(GameMgr.Instance.InitPropObj(goods, new(city.SPPropId, 0), false));
            (sign.Scale, sign.Position, sign.Active) = (new Vector2(2), new Vector2(-17, 36), true);
        }
        foreach (var id in city.SellProps.Where(id => id != city.SPPropId))
            GameMgr.Instance.InitPropObj(goods, new(id, 0), false);
    }

    void ShowCityFacts(WorldMapLandFace? place)
    {
        var facts = CityFightPage.Need("CityFightJoin/CityInfoLib");
        facts.Need<Text>("RegionInfoLine/Text").Content = place is null ? "--" : Function.Instance.SelectName(place.RegionId);
        facts.Need<Text>("CityTypeInfoLine/Text").Content = place?.ChineseFaceTypeName ?? "--";
        facts.Need<Text>("CityNameInfoLine/Text").Content = place?.LandFaceName ?? "--";
    }

    void CloseCityPL()
    {
        // The goods list is hidden by the callback given to SlideOut, but the record is dropped at
        // once, so FollowTraders no longer redraws this city's caravans.
        SlideOut(CityInfoPL, () => GoodsList.Active = false);
        showingCityInfo = null;
        citySiege.Clear();
    }
}
