namespace Marrowgate.Shared;

/// <summary>The levels of the city hall from which the parts of the game are open.</summary>
public static class OpensAt
{
    public const int WorkList = 3, Vip = 4, World = 6, Expedition = 7, Fortresses = 8, Arena = 9, Ruins = 11, AdventurePass = 13, Warlords = 16;
}
