namespace Marrowgate.Shared;

public enum ArenaChangeKind { Added = 1, Replaced, Moved, Exchanged, SoldierSet }

/// <summary>
/// One change of the arena's troops, which server and client both make to their copies of the heroes. After the hero come:
/// troop and place when added, place and troop when moved, the other hero when replaced or exchanged, or the type of soldiers.
/// </summary>
public readonly record struct ArenaChange(ArenaChangeKind Kind, int HeroId, int First, int Second = 0)
{
    /// <summary>In the arena everybody leads a full number of soldiers of this level.</summary>
    const int SoldierLevel = 3;

    public int[] Numbers => NamesPlace(Kind) ? [(int)Kind, HeroId, First, Second] : [(int)Kind, HeroId, First];

    public static ArenaChange Read(ProtocolBytes message)
    {
        var kind = (ArenaChangeKind)message.GetInt();
        return Enum.IsDefined(kind) ? new(kind, message.GetInt(), message.GetInt(), NamesPlace(kind) ? message.GetInt() : 0) : default;
    }

    static bool NamesPlace(ArenaChangeKind kind) => kind is ArenaChangeKind.Added or ArenaChangeKind.Moved;

    public void ApplyTo(List<Hero> heroes)
    {
        Hero? Find(int id) => heroes.Find(hero => hero.HeroId == id);
        if (Find(HeroId) is not { } hero)
            return;
        switch (Kind)
        {
            case ArenaChangeKind.Added:
                (hero.TroopsNum, hero.FightPOSNum) = (First, Second);
                break;
            case ArenaChangeKind.Moved:
                (hero.FightPOSNum, hero.TroopsNum) = (First, Second);
                break;
            case ArenaChangeKind.Replaced when Find(First) is { } entering:
                (entering.TroopsNum, entering.FightPOSNum) = (hero.TroopsNum, hero.FightPOSNum);
                (hero.TroopsNum, hero.FightPOSNum, hero.SoldierT, hero.SoldierLv, hero.SoldierCount) = (0, 0, 0, 0, 0);
                break;
            case ArenaChangeKind.Exchanged when Find(First) is { } other:
                (hero.TroopsNum, other.TroopsNum) = (other.TroopsNum, hero.TroopsNum);
                (hero.FightPOSNum, other.FightPOSNum) = (other.FightPOSNum, hero.FightPOSNum);
                break;
            case ArenaChangeKind.SoldierSet:
                Arm(hero, First);
                break;
        }
    }

    public static void Arm(Hero hero, int type) =>
        (hero.SoldierT, hero.SoldierLv, hero.SoldierCount) = (type, SoldierLevel, Limits.HeroSoldiers(hero.HeroLv, hero.AdvLv));
}
