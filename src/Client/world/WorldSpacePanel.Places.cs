using System.Numerics;

namespace Marrowgate.Client;

// The cities, passes and ruins on the map, their signs, and the box around what is chosen.
public sealed partial class WorldSpacePanel
{
    static readonly Vector2 ChooseBoxSize = new(63, 44);

    public readonly List<MapItemDefine> itemDefines = [];
    public Node MapUI = null!, ChooseBox = null!;
    /// <summary>The places under siege, and those with news.</summary>
    List<int> OnFightCityNums = [], TipsCityNumsList = [];

    void ItemsInit()
    {
        (MapUI, MapItems, ChooseBox) = (MapContent.Need("MapUI"), MapContent.Need("MapItems"), MapContent.Need("HighestHierarchy/ChooseBox"));
        MapItems.DrawIn(ChooseBox.Parent!);     // no way or caravan hides a lord's pin, yet a wagon on it takes the tap
        Bind(MapContent, "MapImg", TapLand);
        foreach (var item in MapUI.Children)
            if (item.Active)
                InitMapItem(item);
    }

    void InitMapItem(Node mapItem)
    {
        if (Data.Instance.landFaces.Find(face => PointIsInRectTransform(face.MapPos, mapItem)) is not { } place)
        {
            Log.Error("漏掉地标:" + mapItem.Name);
            return;
        }
        var item = new MapItemDefine(place, mapItem);
        itemDefines.Add(item);
        Bind(mapItem, "", () => Choose(item));
        if (mapItem.Find("Image") is { } caravan)
            Bind(caravan, "", () => Choose(item));
        mapItem.Need<Text>("NameText").Content = $"[{place.LandFaceName}]";
    }

    void Choose(MapItemDefine item)
    {
        var id = item.landFace.LandFaceId;
        item.tf.Need("EventTips").Active = false;
        TipsCityNumsList.Remove(id);
        SetChooseBox(item.tf.Position, true, false);
        ChooseBox.Size = item.tf.Size + new Vector2(12, 0);
        if (item.landFace.IsCity)
            OpenCityInfoPL(id);
        else if (item.landFace.faceType == LandFaceType.CheckPoint)
            OpenCheckPointPL(id);
        else
            PanelMgr.instance.OpenPanel<FBTeamPanel>("", id);
        if (item.landFace.faceType != LandFaceType.Ruins)
            ShowBesidePane(item.tf);
    }

    void ShowBesidePane(Node place)
    {
        var view = MapScroll.View;
        float covered = place.To(view, place.Box.Max).X - (view.Box.Max.X - Outside.X);
        if (covered > 0)
            MapCamera.SlideBy(MapContent, view, new(-covered, 0));
    }

    /// <summary>A name counts as what it names, as in the field.</summary>
    void TapLand()
    {
        var tap = Stage.Current.Mouse.Position;
        if (itemDefines.Find(item => IsNamedAt(item.tf)) is { } place)
            Choose(place);
        else if (playerInfos.Find(lord => lord.tf is { } marker && IsNamedAt(marker)) is { tf: { } pin } named)
        {
            SetChooseBox(pin.Position, true, true);
            OpenFriendInfoPL(named, true);      // not the first of those who live so close together
        }
        else
            Unchoose();

        bool IsNamedAt(Node marker) => marker.GetAll<MapLabel>().Any(label => label.IsSeenAt(tap));
    }

    void Unchoose()
    {
        CloseRightPL();
        CloseLeftPL();
        SetChooseBox(GetClickPos(), false, false);
    }

    Vector2 GetClickPos() => MapUI.ToLocal(Stage.Current.Mouse.Position);

    static bool PointIsInRectTransform(Vector2 point, Node rect) => IsWithin(point, rect.Position, rect.Size);

    static bool IsWithin(Vector2 point, Vector2 middle, Vector2 size) => Vector2.LessThanOrEqualAll(Vector2.Abs(point - middle), size / 2);

    /// <summary>On the cities of lords it also opens the pane of the first fellow member under the box, and shows only when there is one.</summary>
    public void SetChooseBox(Vector2 localPos, bool isShow, bool isChoosePlayer)
    {
        askedPlace = 0;
        Want(null);
        (ChooseBox.Position, ChooseBox.Size, ChooseBox.Active) = (localPos, ChooseBoxSize, isShow);
        if (!isChoosePlayer)
            return;
        choosedPlayers = playerInfos.FindAll(lord => lord.userId != Me.UserId && IsWithin(lord.p.MapPos, localPos, ChooseBoxSize));
        ChooseBox.Active &= choosedPlayers.Count > 0;
        if (choosedPlayers.Count == 0)
            return;
        OpenFriendInfoPL(choosedPlayers[0], true);
        ShowBesidePane(ChooseBox);
    }

    // ---- signs ----

    /// <summary>A mark stays until the player looks: the server tells its news once, and may tell the world again at any time.</summary>
    void UpdateTips() => itemDefines.ForEach(item => item.tf.Need("EventTips").Active |= TipsCityNumsList.Contains(item.landFace.LandFaceId));

    void UpdateFightTips()
    {
        const string name = "CityFightIcon";
        foreach (var (place, item) in itemDefines)
        {
            item.Find(name)?.Destroy();
            if (!OnFightCityNums.Contains(place.LandFaceId) || item.Find("Image") is not { } model)
                continue;
            var sign = model.Copy(item);
            // A caravan may rest in a city under siege: the two signs stand side by side.
            (sign.Name, sign.Position, sign.Active) = (name, model.Position with { X = -model.Position.X }, true);
            sign.Need<Image>("").Sprite = "WorldSpace/3";
            sign.Need<Button>("").Only(() => Choose(new(place, item)));
        }
    }

    /// <summary>The union's own places, and those for which it fights. Its own screen borrows the answer's name and hands it back.</summary>
    public void FollowTerritory()
    {
        Listen("SCLogic_UnionMinorInfo", OnReciveTerritory);
        if (Me.UnionId != 0)
            GameMgr.Ask("CSLogic_UnionMinorInfo");
    }

    void OnReciveTerritory(ProtocolBytes protocol)
    {
        var places = protocol.GetList(12, UnionMinorDefInfo.Read).ConvertAll(place => place.CityNum);
        foreach (var (place, item) in itemDefines)
        {
            if (item.Find("Flag") is not { } flag)
                continue;
            flag.Need<Image>("").Sprite = UnionView.Sign(Math.Max(1, myUnionIcon));
            flag.Active = places.Contains(place.LandFaceId);
        }
    }

    /// <summary>A caravan that rests in a city is shown by a sign over the city instead of its figure.</summary>
    void LTIconCheck()
    {
        foreach (var (place, item) in itemDefines)
        {
            if (place.faceType is not (LandFaceType.LargeCity or LandFaceType.City))
                continue;
            var resting = MyTradeInfos.FindAll(trader => trader.state == TradeRoute.Rests && PointIsInRectTransform(trader.NowPos, item));
            item.Need("Image").Active = resting.Count > 0;
            resting.ForEach(trader => trader.tf?.Active = false);
        }
    }
}
