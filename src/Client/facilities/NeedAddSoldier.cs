namespace Marrowgate.Client;

/// <summary>The soldiers that one hero is about to be given.</summary>
public sealed class NeedAddSoldier
{
    public int SoldierT;
    public int SoldierLv;
    public int NeedAddCount;
}
