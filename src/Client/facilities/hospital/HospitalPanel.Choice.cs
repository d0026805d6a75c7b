namespace Marrowgate.Client;

// How many of the wounded are chosen, and what their cure takes.
public sealed partial class HospitalPanel
{
    /// <summary>Both by kind of soldiers: "2_3".</summary>
    readonly OrderedDictionary<string, StoreSoldier> CureDic = [];
    readonly Dictionary<string, Cost> CostDic = [];

    /// <summary>Those who are chosen, or being healed; and how many of them one cure takes.</summary>
    int CureingCount, maxCureCapacity;
    /// <summary>What the server multiplies the time of a cure by.</summary>
    float buffCount = 1;
    int FoodCost, IronCost, StoneCost, WoodCost, TimeCost;

    static string Key(int type, int lv) => $"{type}_{lv}";

    /// <summary>The rows fill up in their order, until the beds are taken.</summary>
    void SliderMax()
    {
        var sliders = Sliders;
        sliders.ForEach(slider => slider.Value = 0);
        sliders.ForEach(slider => slider.Value = slider.Most);
    }

    List<Slider> Sliders => [.. HurtListTrans.Children.Where(row => row.Active).Select(row => row.Find("Slider")?.Get<Slider>()).OfType<Slider>()];

    /// <summary>Those among whom the player chooses are still the same.</summary>
    bool ShowsTheWounded() => NeedCure.Active && !CureingSoldierList.Exists(soldiers => soldiers.ReMainTime > 0)
        && Sliders.Select(slider => (slider.Node.Parent!.Name, (int)slider.Most))
            .SequenceEqual(CureSoldierList.Select(soldiers => (Key(soldiers.SoldierT, soldiers.SoldierLv), soldiers.SoldierCount)));

    /// <summary>By kind; null while all are chosen that find a bed, as in the beginning.</summary>
    Dictionary<string, int>? ChosenByHand() => NeedCure.Active && CureingCount < Math.Min(maxCureCapacity, Sliders.Sum(slider => slider.Most))
        ? CureDic.ToDictionary(kind => kind.Key, kind => kind.Value.SoldierCount) : null;

    /// <summary>The wounded have been told anew: as many are chosen as before, or as there are.</summary>
    void ChooseAgain(Dictionary<string, int> amounts)
    {
        foreach (var (kind, amount) in amounts)
            HurtListTrans.Find($"{kind}/Slider")?.Need<Slider>("").Value = amount;
    }

    void OnSoldierSliderChange(StoreSoldier soldier, Node row, int value)
    {
        var slider = row.Need<Slider>("Slider");
        row.Need<Text>("Count").Content = $"{value:N0}/{slider.Most:N0}";
        UpdateCureDic(soldier.SoldierT, soldier.SoldierLv, value);
        CureingCount = CureDic.Values.Sum(chosen => chosen.SoldierCount);
        if (CureingCount > maxCureCapacity && value > 0)
        {
            slider.Value -= CureingCount - maxCureCapacity;     // which comes back here
            return;
        }
        RepeirCost(soldier.SoldierT, soldier.SoldierLv, value);
        ShowTotals();
    }

    void UpdateCureDic(int type, int lv, int value)
    {
        if (value > 0)
            CureDic[Key(type, lv)] = new() { SoldierT = type, SoldierLv = lv, SoldierCount = value };
        else
            CureDic.Remove(Key(type, lv));
    }

    void RepeirCost(int SoldierType, int SoldierLv, float value)
    {
        var info = Function.Instance.GetSoldierInfo(SoldierType, SoldierLv) ?? new();
        CostDic[Key(SoldierType, SoldierLv)] = new()
        {
            FoodCost = (int)(info.Cure_food * value),
            IronCost = (int)(info.Cure_iron * value),
            StoneCost = (int)(info.Cure_stone * value),
            WoodCost = (int)(info.Cure_wood * value),
            TimeCost = (int)(info.Cure_Time * value),
        };
    }

    void CalculateCost()
    {
        var costs = CostDic.Values;
        (FoodCost, IronCost) = (costs.Sum(cost => cost.FoodCost), costs.Sum(cost => cost.IronCost));
        (StoneCost, WoodCost) = (costs.Sum(cost => cost.StoneCost), costs.Sum(cost => cost.WoodCost));
        TimeCost = Cures.Seconds(CureingCount, costs.Sum(cost => cost.TimeCost), buffCount);
    }

    void ShowTotals()
    {
        CalculateCost();
        CoutText.Content = $"{CureingCount:N0}/{maxCureCapacity:N0}";
        ShowBeds();
        HealingBtn.Interactable = CureDic.Count > 0;
        HealNowBtn.Interactable = isHealing || CureDic.Count > 0;
        RightPanel.Need<Image>("Beds/Fill").Fill = Function.Share(CureingCount, maxCureCapacity);
        if (isHealing)
            return;
        ShowRepeirResCost();
        ShowRepeirRubCost();
    }

    /// <summary>Whoever is badly wounded when they are all taken is lost.</summary>
    void ShowBeds()
    {
        int taken = CureSoldierList.Concat(CureingSoldierList).Sum(soldiers => soldiers.SoldierCount);
        LeftPanel.Need<Text>("ListName/Beds").Content = $"{{伤兵容量}}: {Function.RedIf(taken >= maxCureCapacity, $"{taken:N0}")}/{maxCureCapacity:N0}";
    }

    void ShowRepeirResCost()
    {
        foreach (var need in ResourceNeed.From([FoodCost, WoodCost, StoneCost, IronCost]))
        {
            var tile = NeedCure.Need($"ResGrid/{need.Name}");
            string amount = Function.ConverToW(need.Need, beside: need.Stock);
            tile.Need<Text>("Count").Content = need.IsMet ? amount : $"<color=#FF2929FF>{amount}</color>";
            tile.Need<Text>("Stock").Content = $"{Function.ConverToW(need.Stock, beside: need.Need)} /";
        }
        HealingBtn.Node.Need<Text>("Time").Content = Function.Instance.RetTime_Val(TimeCost);
    }

    void ShowRepeirRubCost() => ShowRubies(Function.Instance.GetNeedRubineNumber(TimeCost, WoodCost, FoodCost, StoneCost, IronCost, 0));

    void ShowRubies(int rubineCost) => HealNowBtn.Node.Need<Text>("Cost").Content = $"{rubineCost:N0}";
}
