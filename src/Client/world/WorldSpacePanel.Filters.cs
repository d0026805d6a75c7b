/*
 * Six toggles choose what the map shows, and each choice is saved in the settings. InitToggle must
 * run first, as it finds the toggles and loads their state; ApplyFilters then brings the map in
 * line with all of them. Later a click saves and applies just its own filter.
 */
namespace Marrowgate.Client;

// What the map shows and hides. The choice is kept for the next time.
public sealed partial class WorldSpacePanel
{
    Toggle CheckPointToggle = null!, MyCityToggle = null!, MyTradeToggle = null!, RuinToggle = null!, FriendCityToggle = null!, FriendTradeToggle = null!;

    bool isMyTradeToggle => MyTradeToggle.On;
    bool isFriendCityToggle => FriendCityToggle.On;
    bool isFriendTradeToggle => FriendTradeToggle.On;

    void InitToggle()
    {
        CheckPointToggle = Filter("CheckPointToggle", "isCheckPointToggle", SetCheckPointShowHidden);
        MyCityToggle = Filter("MyCityToggle", "isMyCityToggle", SetCityShowHidden);
        MyTradeToggle = Filter("MyTradeToggle", "isMyTradeToggle", SetMyTradeShowHidden);
        RuinToggle = Filter("RuinToggle", "isRuinToggle", SetRuinShowHidden);
        // The setting keys are spelt differently from the toggles. Changing them would lose the
        // saved choices.
        FriendCityToggle = Filter("FriendCityToggle", "isFrientCityToggle", SetFriendCityShowHidden);
        FriendTradeToggle = Filter("FriendTradeToggle", "isFrientTradeToggle", SetFriendTadeShowHidden, atFirst: false);
    }

    Toggle Filter(string name, string setting, Action<bool> apply, bool atFirst = true)
    {
        var toggle = skin.Need<Toggle>("LeftTop/CheckBg/" + name);
        // Set before the handler is added, so loading neither saves nor applies anything. The
        // default counts only while no choice is saved.
        toggle.On = Settings.Get(setting, atFirst ? 1 : 0) == 1;
        toggle.Changed += on =>
        {
            Settings.Set(setting, on ? 1 : 0);
            apply(on);
        };
        return toggle;
    }

    void ApplyFilters()
    {
        SetCheckPointShowHidden(CheckPointToggle.On);
        SetCityShowHidden(MyCityToggle.On);
        SetMyTradeShowHidden(isMyTradeToggle);
        SetRuinShowHidden(RuinToggle.On);
        SetFriendCityShowHidden(isFriendCityToggle);
        SetFriendTadeShowHidden(isFriendTradeToggle);
    }

    void SetCheckPointShowHidden(bool isShow) => ShowPlaces(place => place.faceType == LandFaceType.CheckPoint, "", isShow);
    void SetCityShowHidden(bool isShow) => ShowPlaces(place => place.IsCity, "", isShow);
    /// <summary>
    /// Ruins lose only their name; the ruin itself stays on the map.
    /// </summary>
    void SetRuinShowHidden(bool isShow) => ShowPlaces(place => place.faceType == LandFaceType.Ruins, "NameText", isShow);

    /// <summary>
    /// Reaches only places already in itemDefines, so places added later need the filters applied
    /// again.
    /// </summary>
    void ShowPlaces(Func<WorldMapLandFace, bool> meant, string part, bool isShow)
    {
        foreach (var (place, item) in itemDefines)
            if (meant(place))
                item.Need(part).Active = isShow;
    }

    void SetFriendCityShowHidden(bool isShow)
    {
        if (isShow)
            RequestFriendCityInfo();
        else
            UpdatePlayers();
    }
}
