/*
 * Works out how many soldiers can be ordered and what that costs in goods, time and rubies. The
 * slider and changes of the stock lead to ShowCosts; OfferMost and KeepAmount first set the
 * slider's upper end anew, and OfferMost also moves it there. RecruitCost gives the price for the
 * tier in SLv, which ShowCosts then spreads over the rows and buttons.
 */
namespace Marrowgate.Client;

// How many soldiers are chosen, and what they cost.
public sealed partial class TrainPanel
{
    /// <summary>What the server multiplies the time of a batch by.</summary>
    float buffCount = 1;
    Slider amount = null!;

    int SliderValue => (int)amount.Value;

    void BindAmount()
    {
        amount = ResAndCount.Need<Slider>("TrainCountSlider/Slider");
        amount.Changed += _ => ShowCosts();
        ResAndCount.Need<Button>("TrainCountSlider/Less").Clicked += () => amount.Value--;
        ResAndCount.Need<Button>("TrainCountSlider/More").Clicked += () => amount.Value++;
        WatchStock(ShowCosts);
        WatchRubies();
    }

    /// <summary>
    /// An upgrade can't take more than stand in reserve at the tier they leave: 120 there and a
    /// MaxTrain of 500 give 120.
    /// </summary>
    int MostAtOnce => isLevelUp ? Math.Min(Reserve(SLv), Function.Instance.MaxTrain(SType)) : Function.Instance.MaxTrain(SType);

    void OfferMost()
    {
        amount.Most = MostAtOnce;
        amount.Value = amount.Most;
        // Called outright, because another tier has another price even where the amount stays the
        // same.
        ShowCosts();
    }

    /// <summary>The chosen amount stays, as far as there may still be so many.</summary>
    void KeepAmount()
    {
        amount.Most = MostAtOnce;
        ShowCosts();
    }

    /// <summary>An upgrade pays the difference to the highest tier.</summary>
    Cost RecruitCost(int SoldierLv, float value)
    {
        // For training, a blank SoldierInfo is what they had, so one subtraction serves both
        // cases. An upgrade of 10 from a tier at 30 food to one at 50 costs (50 - 30) * 10 = 200.
        var (wanted, had) = isLevelUp ? (InfoOf(HighestLv), InfoOf(SoldierLv)) : (InfoOf(SoldierLv), new SoldierInfo());
        int Total(Func<SoldierInfo, int> each) => (int)((each(wanted) - each(had)) * value);
        return new()
        {
            FoodCost = Total(info => info.Recruit_food),
            IronCost = Total(info => info.Recruit_iron),
            StoneCost = Total(info => info.Recruit_stone),
            WoodCost = Total(info => info.Recruit_wood),
            TimeCost = Total(info => info.Recruit_Time),
        };
    }

    void ShowCosts()
    {
        // During a batch the ruby price belongs to ShowTimeLeft, and the stock may still change;
        // without this return the two would overwrite each other.
        if (isTrainIng)
            return;
        var cost = RecruitCost(SLv, SliderValue);
        // Rounded up to whole seconds: 101 at a factor of 0.5 gives 51.
        int seconds = (int)MathF.Ceiling(cost.TimeCost * buffCount);
        foreach (var need in ResourceNeed.From([cost.FoodCost, cost.WoodCost, cost.StoneCost, cost.IronCost]))
        {
            var row = ResAndCount.Need($"ResCost/{need.Name}");
            row.Active = need.Need > 0;
            row.Need<Text>("Count").Content = Function.RedIf(!need.IsMet, Function.ConverToW(need.Need, beside: need.Stock));
            row.Need<Text>("Stock").Content = $"{Function.ConverToW(need.Stock, beside: need.Need)} /";
        }
        ResAndCount.Need<Text>("TrainCountSlider/Count").Content = $"{SliderValue:N0}";
        BtnList.Need<Text>("TrainBtn/Count").Content = Function.Instance.RetTime_Val(seconds);
        // Wood comes before food here, unlike in the list for ResourceNeed above. All are ints, so
        // the compiler wouldn't notice a swap.
        ShowRubies(Function.Instance.GetNeedRubineNumber(seconds, cost.WoodCost, cost.FoodCost, cost.StoneCost, cost.IronCost, 0));
    }

    void ShowRubies(int price) => BtnList.Need<Text>("NowCompletBtn/Count").Content = $"{price:N0}";
}
