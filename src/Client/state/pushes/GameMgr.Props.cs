namespace Marrowgate.Client;

// What is put into the bag and taken out of it.
public sealed partial class GameMgr
{
    Push[] PropPushes =>
    [
        new("SCLogic_GetNewProp", OnGetNewProp),
        new("SCLogic_FightGetNewProp", OnFightGetNewProp),
        new("SCLogic_CostProp", OnCostProp),
        new("SCLogic_GetBuffInfo", OnGetBuffInfo),
    ];

    /// <summary>The one request for using things that the player owns. The bag changes only when the server says so.</summary>
    internal static void UseProp(int id, int count) => Ask("CSLogic_UseProp", id, count);

    void OnGetNewProp(ProtocolBytes proto)
    {
        var rewards = proto.GetProps();
        TakeIntoBag(rewards);
        WaitShowPropList.Enqueue(rewards);
        ShowNextNews();
    }

    void OnFightGetNewProp(ProtocolBytes proto)
    {
        int result = proto.GetInt();
        var stars = proto.GetList(8, p => new StarLvDes { StarState = p.GetInt(), Des = p.GetString() });
        var rewards = proto.GetProps();
        TakeIntoBag(rewards);
        Open<FightRetPanel>(result, stars, rewards);
    }

    /// <summary>Resources are counted elsewhere and never lie in the bag.</summary>
    static void TakeIntoBag(List<Prop> props)
    {
        foreach (var gained in props)
        {
            if (gained.PropId < PropIds.FirstInBag)
                continue;
            var stack = Me.PropList.Find(p => p.PropId == gained.PropId);
            if (stack is null)
                Me.PropList.Add(stack = new(gained.PropId, 0));
            stack.PropCount += gained.PropCount;
            TellBag(stack);
        }
    }

    void OnCostProp(ProtocolBytes proto)
    {
        foreach (var spent in proto.GetProps())
        {
            if (Me.PropList.Find(p => p.PropId == spent.PropId) is not { } stack)
                continue;
            stack.PropCount -= spent.PropCount;
            if (stack.PropCount <= 0)
                Me.PropList.Remove(stack);
            TellBag(stack);
            TellUsers(stack);
        }
    }

    /// <summary>It comes when a charm begins or ends, too.</summary>
    void OnGetBuffInfo(ProtocolBytes proto)
    {
        Tell<AffairsPanel>(affairs => affairs.GetBuffInfo(proto));
        TellBonuses();
    }

    /// <summary>There are more or fewer of a thing, for the first time some, or none any more.</summary>
    static void TellBag(Prop stack)
    {
        Tell<PackPanel>(bag => bag.ShowStack(stack));
        if (stack.PropId == Scrolls.Prop)
            Tell<PubPanel>(pub => pub.UpdatePlayerDate());
        Log.Guard("Prop_Event", () => Event_Manage.Instance.DispatchListener("Prop_Event", [stack]));
    }

    /// <summary>Some things have a screen of their own in which they are used up.</summary>
    static void TellUsers(Prop prop)
    {
        switch (prop.PropId)
        {
            case >= StoreRules.FirstVipProp and <= StoreRules.LastVipProp:
                Tell<VIPPropUsingPanel>(vip => vip.UpdateProp(prop));
                break;
            case >= PropIds.FirstRefreshment and <= PropIds.LastRefreshment:
                Tell<VitPropUsingPanel>(drinks => drinks.UpdateProp(prop));
                break;
            case var id when SpeedUps.Seconds(id) > 0:
                Tell<AddSpeedPanel>(speed => speed.UpdateInfo());
                break;
            case >= ResourcePacks.First and <= ResourcePacks.Last:
                Tell<UseResPanel>(packs => packs.UpdatePropCount(prop));
                break;
            case var id when Growth.ExperienceProps.Contains(id):
                Tell<HeroExpPanel>(books => books.UpdateProp(prop));
                break;
        }
    }
}
