/*
 * Shows output, waiting amount and capacity for four resources and lets the player collect them
 * all at once. The full reply fills every row and stores the capacities; the reply with waiting
 * amounts alone reuses them through ShowWaiting.
 */
namespace Marrowgate.Client;

// The left half of the first page: what the city makes, and what waits to be collected.
public sealed partial class AffairsPanel
{
    /// <summary>In the order of the messages, which count them from 1.</summary>
    static readonly string[] ResourceRows = ["Info/Prop_Wood", "Info/Prop_Food", "Info/Prop_Stone", "Info/Prop_Iron"];

    readonly int[] capacities = new int[ResourceRows.Length];

    Node HarvestDot => ResourcePage.Need("Info/OneKeyGetBtn/Tips");

    void BindHarvest()
    {
        var collect = ResourcePage.Need<Button>("Info/OneKeyGetBtn");
        collect.Clicked += () =>
        {
            // The dot goes out at once, without waiting for the reply.
            GameMgr.Ask("CSLogic_GetAffairsRes");
            HarvestDot.Active = false;
        };
        AddBtnSizeEffct(collect);
    }

    void GetAffairsResourceInfoBack(ProtocolBytes proto)
    {
        for (int at = 0; at < ResourceRows.Length; at++)
        {
            int output = proto.GetInt();
            int waiting = proto.GetInt();
            int capacity = proto.GetInt();
            // These two values are not used, but must be read so that the next resource starts at
            // the right place.
            proto.GetLong();
            proto.GetInt();
            // Stored before ShowWaiting, which reads it for the text, the colour and the bar.
            capacities[at] = capacity;
            ResourcePage.Need<Text>($"{ResourceRows[at]}/Val_CL").Content = $"{Function.ConverToW(output)} / {{时}}";
            ShowWaiting(at, waiting);
            if (Limits.IsWorthCollecting(waiting, capacity))
                HarvestDot.Active = true;
        }
    }

    void GetAffairsResBack(ProtocolBytes proto)
    {
        foreach (var (resource, waiting) in proto.GetList(8, p => (p.GetInt(), p.GetInt())))
            if (resource >= 1 && resource <= ResourceRows.Length)
                ShowWaiting(resource - 1, waiting);
    }

    void ShowWaiting(int at, int waiting)
    {
        var row = ResourcePage.Need(ResourceRows[at]);
        string shown = Function.ConverToW(waiting, beside: capacities[at]);
        // Without a known capacity the amount stands alone. Otherwise it turns red once full, as
        // at 500 of 500.
        row.Need<Text>("Val_DJ").Content =
            capacities[at] > 0 ? $"{Function.RedIf(waiting >= capacities[at], shown)} / {Function.ConverToW(capacities[at], beside: waiting)}" : shown;
        row.Need<Image>("Bar/Fill").Fill = Function.Share(waiting, capacities[at]);
    }
}
