namespace Marrowgate.Client;

/// <summary>What the screens of the city say about the soldiers of one kind and tier.</summary>
static class Soldiers
{
    public static string Picture(int kind, int tier) => $"Soldier/NewImg/{kind}_{tier}";

    /// <summary>Those who wait in the city, and can be given to a hero or upgraded.</summary>
    public static int InReserve(int kind, int tier) =>
        Player.Instance.StoreSoldierList.Find(s => s.SoldierT == kind && s.SoldierLv == tier && s.IsReady())?.SoldierCount ?? 0;
}
