namespace Marrowgate.Client;

public sealed partial class Function
{
    /// <summary>How many soldiers a hero may lead.</summary>
    public int RetHeroMaxSolider(int HeroLv, int AdvLv) =>
        HeroLv * 500 + AdvLv switch { 1 => 3000, 2 => 4000, 3 => 6000, 4 => 8000, 5 => 12000, _ => 2000 };
}
