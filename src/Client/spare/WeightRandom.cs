/*
 * Two kinds of draw on the shared random source of Function: WeightRandom answers yes or no for
 * one weight, WeightRandomList picks one id from a list.
 */
namespace Marrowgate.Client;

/// <summary>Chances out of a total.</summary>
public sealed class WeightRandom(int AllWeight = 100)
{
    public bool GetPassAble(int weight) =>
        weight >= 1 && (weight >= AllWeight || Function.Instance.GetRandomNext(1, AllWeight) <= weight);
}

public readonly record struct WeightMsg(int id, int weight);

/// <summary>Draws ids, the heavier the more often.</summary>
public sealed class WeightRandomList
{
    public readonly List<WeightMsg> weightMsgs;
    public readonly int allWeight;

    public WeightRandomList(List<WeightMsg> weightMsgs)
    {
        this.weightMsgs = [.. weightMsgs.Where(m => m.weight >= 1).OrderBy(m => m.weight)];
        // Sums the list as given, so weights below 1 count here though the draw leaves them out.
        allWeight = weightMsgs.Sum(m => m.weight);
        if (allWeight < 1)
            Debugger.LogError("all Weight <=0");
    }

    /// <summary>-1 when there is nothing to draw.</summary>
    public int GetTheNextId()
    {
        if (weightMsgs.Count == 0)
            return -1;
        int at = Function.Instance.GetRandomNext(0, weightMsgs.Sum(m => m.weight));
        // Takes weights off until the number falls below 0. With weights 2 and 3, a draw of 2 goes
        // to 0, then to -3: the second id.
        return weightMsgs.First(m => (at -= m.weight) < 0).id;
    }
}
