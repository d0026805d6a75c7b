/*
 * Stores single values of the player as the server sends them and refreshes the screens that show
 * them. In SCLogic_UpdatePlayerDate a number for the kind comes first, and its case decides how
 * much is read after it. The values are new totals, not differences, so the helpers compare them
 * with the old ones to find a gain worth an animation. Portrait, name and union have messages of
 * their own.
 */
namespace Marrowgate.Client;

// Single values of the player, each with a number for its kind.
public sealed partial class GameMgr
{
    Push[] ValuePushes =>
    [
        new("SCLogic_UpdatePlayerDate", OnUpdatePlayerDate),
        new("SCLogic_UnionIdChange", OnUnionIdChange),
        new("SCLogic_ChangeHeadImgBack", OnChangeHeadImgBack),
        new("SCLogic_ChangePlayerNameBack", OnChangePlayerNameBack),
    ];

    void OnUpdatePlayerDate(ProtocolBytes proto)
    {
        // The cast accepts any number. One without a case reads nothing more and changes nothing,
        // yet EventUpdate still hears of it.
        var type = (PlayerValue)proto.GetInt();
        switch (type)
        {
            case PlayerValue.HallSkin:
                Me.MainCityFacade = proto.GetInt();
                TellBonuses();
                break;
            case PlayerValue.WallSkin:
                Me.CityWallFacade = proto.GetInt();
                TellBonuses();
                break;
            case PlayerValue.Food:
                // The field goes by reference, so that the helper can compare the old value and
                // then overwrite it; this works with a field but not with a property.
                UpdateResource(type, ref Me.FoodCount, proto);
                break;
            case PlayerValue.Wood:
                UpdateResource(type, ref Me.WoodCount, proto);
                break;
            case PlayerValue.Stone:
                UpdateResource(type, ref Me.StoneCount, proto);
                break;
            case PlayerValue.Iron:
                UpdateResource(type, ref Me.IronCount, proto);
                break;
            case PlayerValue.Resources:
                UpdateResources(proto);
                break;
            case PlayerValue.IdleScouts:
                Me.HasIdlePatrol = proto.GetInt();
                Tell<CityPanel>(city => city.IsNeedHighlight());
                Tell<MainPanel>(main => main.ShowBuildListCout());
                break;
            case PlayerValue.Fame:
                // Three longs in the order of the message; swapping the lines would swap the
                // values.
                Me.BoomValue = proto.GetLong();
                Me.TroopPower = proto.GetLong();
                Me.CultureValue = proto.GetLong();
                Tell<MainPanel>(main => main.UpdateHeadDate());
                break;
            case PlayerValue.IdleSmithy:
                Me.HasIdleMake = proto.GetInt();
                Tell<MainPanel>(main => main.ShowBuildListCout());
                break;
            case PlayerValue.IdleLibrary:
                Me.HasIdlePos = proto.GetInt();
                Tell<MainPanel>(main => main.ShowBuildListCout());
                break;
            case PlayerValue.Gold:
                UpdateMoney(type, ref Me.Gold, proto);
                // Comes after UpdateMoney, when the new amount is already stored.
                Tell<WorldSpacePanel>(world => world.UpdateGoldNum());
                break;
            case PlayerValue.Rubies:
                UpdateMoney(type, ref Me.Rubine, proto);
                Tell<Shop_MoneyPanel>(shop => shop.UpdateMyRubine());
                break;
            case PlayerValue.Vip:
                UpdateVip(proto);
                break;
            case PlayerValue.Stamina:
                Me.Vit = proto.GetInt();
                Tell<MainPanel>(main => main.UpdateHeadDate());
                break;
            case PlayerValue.SkillExperience:
                Me.SkillExp = proto.GetInt();
                Tell<PubPanel>(pub => pub.UpdatePlayerDate());
                break;
        }
        // Runs after the switch, so the values are in place when it is called.
        Function.Instance.EventUpdate(type);
    }

    /// <summary>
    /// With 100 stored, a message of 150 is a gain of 50 and plays the animation; one of 80 gives
    /// -20 and only refreshes the numbers. While UseResPanel is open, no animation plays.
    /// </summary>
    static void UpdateResource(PlayerValue type, ref long stored, ProtocolBytes proto)
    {
        long value = proto.GetLong(), gain = value - stored;
        stored = value;
        if (gain > 0 && !IsOpen<UseResPanel>())
            Tell<MainPanel>(main => main.PlayResAnimation(type, (int)gain));
        ShowResources();
    }

    static void UpdateResources(ProtocolBytes proto)
    {
        // Copied before the assignment below overwrites all four.
        long[] old = [Me.FoodCount, Me.WoodCount, Me.StoneCount, Me.IronCount];
        (Me.FoodCount, Me.WoodCount, Me.StoneCount, Me.IronCount) = ReadResources(proto);
        long[] now = [Me.FoodCount, Me.WoodCount, Me.StoneCount, Me.IronCount];
        // A loss becomes 0 and keeps its place, so that the position still tells the resource.
        // From 100, 200, 300, 400 to 150, 200, 250, 400 the gains are 50, 0, 0, 0.
        var gains = now.Zip(old, (value, before) => (int)Math.Max(0, value - before)).ToList();
        if (gains.Exists(gain => gain > 0) && !IsOpen<UseResPanel>())
            Tell<MainPanel>(main => main.PlayResAnimation(gains));
        ShowResources();
    }

    static void ShowResources()
    {
        Tell<MainPanel>(main => main.UpdateResourceDate());
        Tell<UseResPanel>(packs => packs.UpdateResSlider(true));
    }

    /// <summary>
    /// Like UpdateResource, but for ints, and the animation plays even while UseResPanel is open.
    /// </summary>
    static void UpdateMoney(PlayerValue type, ref int stored, ProtocolBytes proto)
    {
        int value = proto.GetInt(), gain = value - stored;
        stored = value;
        if (gain > 0)
            Tell<MainPanel>(main => main.PlayResAnimation(type, gain));
        Tell<MainPanel>(main => main.UpdateResourceDate());
        Tell<PubPanel>(pub => pub.UpdatePlayerDate());
    }

    static void UpdateVip(ProtocolBytes proto)
    {
        // The old rank is kept for the comparison at the end: mere experience refreshes the
        // screens, but only another rank has the bonuses told.
        int rank = Me.VIPLv;
        Me.VIPExp = proto.GetInt();
        Me.VIPUpExp = proto.GetInt();
        Me.VIPLv = proto.GetInt();
        Me.MaxVit = proto.GetInt();
        Me.MaxHeroCount = proto.GetInt();
        Tell<MainPanel>(main => main.UpdateHeadDate());
        Tell<VIPPanel>(vip => vip.UpdateVipValue());
        Tell<VIPPropUsingPanel>(vip => vip.UpdateVipValue());
        Tell<VIPShopPanel>(vip => vip.UpdateVipValue());
        if (Me.VIPLv != rank)
            TellBonuses();
    }

    /// <summary>The screens on which these were chosen may be closed by now.</summary>
    void OnChangeHeadImgBack(ProtocolBytes proto)
    {
        // Two shorts, first the portrait and then its box.
        Me.HeadImgNum = proto.GetShort();
        Me.HeadBoxNum = proto.GetShort();
        Tell<MainPanel>(main => main.UpdateHeadDate());
        Tell<PersonalInfoPanel>(profile => profile.ShowPlayerInfoPage());
        Tell<HeadSelectPanel>(heads => heads.ShowWorn());
    }

    void OnChangePlayerNameBack(ProtocolBytes proto)
    {
        Me.PlayerName = proto.GetString();
        Tell<PersonalInfoPanel>(profile => profile.ShowNewName());
    }

    void OnUnionIdChange(ProtocolBytes proto)
    {
        // Read before it is overwritten, to tell a move into another union from a message about
        // the same one.
        int before = Me.UnionId;
        Me.UnionId = proto.GetInt();
        Me.UnionName = proto.GetString();
        if (Me.UnionId != 0 && Me.UnionId != before)
        {
            // UnionName must be the new one by now, since the lines are compared with it. Only
            // lines of the union channel go, and only on joining; after leaving, the old ones stay
            // until the next union.
            Chat.Chat_Worlds.RemoveAll(line => line.Type == ChatChannel.Union && line.UnionName != Me.UnionName);
            Tell<ChatPanel>(chat => chat.ShowUnionTalk());
        }
        Tell<ChatPanel>(chat => chat.OnOtherUnion());
        TellBonuses();
        // The rest is for a player who now has no union, which is id 0.
        if (Me.UnionId != 0)
            return;
        // Only the union's own screens put these out, and they can't be opened any more.
        RedTipType = 0;
        UpdateUnionRedTip();
    }
}
