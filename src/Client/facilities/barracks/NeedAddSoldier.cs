namespace Marrowgate.Client;

/// <summary>An entry of a conscription's plan: how many soldiers of which kind and tier leave the reserve for one hero.</summary>
public sealed class NeedAddSoldier
{
    public int SoldierT;
    public int SoldierLv;
    public int NeedAddCount;
}
