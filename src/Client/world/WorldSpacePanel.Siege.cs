namespace Marrowgate.Client;

public sealed partial class WorldSpacePanel
{
    /// <summary>When the place on show was told of. Its pane is drawn anew with each page, and the siege's time must go on.</summary>
    double placeToldAt;
    /// <summary>The place whose pane the player has asked for last; 0 when it has come, or is no longer wanted.</summary>
    int askedPlace;
    /// <summary>Until then an answer about the place on show may be on its way.</summary>
    double mayRenewAt;

    WorldMapPlaceInfo? ShownPlace => (WorldMapPlaceInfo?)showingCityInfo ?? showingCheckInfo;

    void OpenPlace(int place)
    {
        askedPlace = place;
        RequestSysCityInfo(place);
    }

    /// <summary>The world information may come unasked, and say that the siege of the place on show has begun or ended.</summary>
    void FollowSiege()
    {
        if (ShownPlace is { } shown && OnFightCityNums.Contains(shown.Place) != (shown.RemainTime != 0))
            RenewPlace(shown.Place);
    }

    /// <summary>A server needn't tell the map when a siege begins or ends, so it also asks when the time for that has come.</summary>
    void RenewPlace(int place)
    {
        if (Clock.Now < mayRenewAt || ShownPlace?.Place != place)
            return;
        mayRenewAt = Clock.Now + Pause;
        RequestSysCityInfo(place);
    }

    /// <summary>A siege that is overdue ends when the server comes to it.</summary>
    IEnumerator<Wait> RenewLater(int place)
    {
        yield return Wait.Seconds(Pause);
        RenewPlace(place);
    }

    void MarkSiege(int place, bool isBesieged)
    {
        if (OnFightCityNums.Contains(place) == isBesieged)
            return;
        if (!OnFightCityNums.Remove(place))
            OnFightCityNums.Add(place);
        UpdateFightTips();
    }

    /// <summary>What the panes of cities and passes share: what there is to win, who holds the place, and the way to its siege.</summary>
    sealed class SiegeBlock
    {
        const float PropScale = 0.75f;
        static readonly string[] Yields = ["FoodItem", "WoodItem", "StoneItem", "IronItem"];

        readonly WorldSpacePanel map;
        readonly Node rewards, state;
        readonly Text TMTimeTick;
        readonly Button JoinUnionBtn;
        WorldMapPlaceInfo? shown;

        public SiegeBlock(WorldSpacePanel map, Node block)
        {
            (this.map, rewards, state) = (map, block.Need("CityFightPropInfo"), block.Need("CityFightTMInfo/TMInfo"));
            (TMTimeTick, JoinUnionBtn) = (state.Need<Text>("TM/TMTimeTick"), state.Need<Button>("JoinUnionBtn"));
            JoinUnionBtn.Clicked += Join;
            Bind(rewards, "JoinReward/Title/JoinDetailBtn", () =>
            {
                if (shown is not null)
                    PanelMgr.instance.OpenPanel<CityFightRewardPanel>("", shown.Place);
            });
        }

        public void Show(WorldMapPlaceInfo place)
        {
            shown = place;
            ShowRewards(place);
            state.Need<Text>("UnionInfo/UnionOccuText").Content = "{所属联盟}: " + LordView.Union(place.unionName);
            var besieged = place.RemainTime != 0;
            TMTimeTick.Node.Parent!.Active = besieged;
            JoinUnionBtn.Interactable = !besieged || place.isCanFight != 0;
            JoinUnionBtn.Node.Need<Text>("Text").Content = besieged ? "{进入战场}" : "{报名争夺}";
            map.MarkSiege(place.Place, besieged);
            map.AddOneTimeTick(new(TMTimeTick, place.RemainTime - (long)(Clock.Now - map.placeToldAt))
            {
                TickOverCallBack = place.RemainTime > 0 ? _ => map.RenewPlace(place.Place) : null,
            });
            if (place.RemainTime < 0)
                map.Run(map.RenewLater(place.Place), nameof(RenewLater));
        }

        public void Clear()
        {
            shown = null;
            map.RemoveOneTimeTick(TMTimeTick);
        }

        void ShowRewards(WorldMapPlaceInfo place)
        {
            var data = place.rewardData;
            rewards.Need("FirstOccReward").Active = place.Holder == 0;
            ShowProps("FirstOccReward", data.firstOccu, true);
            ShowProps("JoinReward", data.join.Select(id => new Prop(id, 1)), false);
            foreach (var (at, item) in Yields.Index())
                rewards.Need<Text>($"OccReward/RewardList/{item}/ValText").Content = $"{data.sources.Find(yield => yield.PropId == at + 1)?.PropCount ?? 0:N0}/{{天}}";
        }

        void ShowProps(string block, IEnumerable<Prop> props, bool counted)
        {
            var row = rewards.Need(block + "/RewardList/Mask/RewardContent");
            row.DestroyRows();
            foreach (var prop in props)
                GameMgr.Instance.InitPropObj(row, prop, counted).Scale = new(PropScale);
        }

        void Join()
        {
            if (shown is { RemainTime: 0 })
                map.OpenCityFightJoinPL(shown.Place);
            else if (shown is not null)
                PanelMgr.instance.OpenPanel<CityFightJoinPanel>("", shown.Place);
        }
    }
}
