namespace Marrowgate.Shared;

public enum LevyState { NoneLeft = -2, Possible = -1, Waiting = 0, Ready = 1 }

public enum LevyAction { Start = 1, Hurry, Collect, Force }

/// <summary>How the two levies stand. Gold is what one of them brings, the prices are rubies.</summary>
public sealed record Taxation(int Gold, LevyState State, bool CanForce, long Seconds, int Left, int ADay, int ForcedLeft, int ForcedADay, int HurryPrice, int ForcePrice)
{
    public static Taxation Read(ProtocolBytes p) =>
        new(p.GetInt(), (LevyState)p.GetInt(), p.GetInt() == 1, p.GetLong(), p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt());

    public void Write(ProtocolBytes p)
    {
        p.AddInts(Gold, (int)State, CanForce ? 1 : 0);
        p.AddLong(Seconds);
        p.AddInts(Left, ADay, ForcedLeft, ForcedADay, HurryPrice, ForcePrice);
    }
}
