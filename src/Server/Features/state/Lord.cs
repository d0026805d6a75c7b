/*
 * Lets stamina grow back with time and turns points into stamina, skill experience and VIP levels,
 * which are kept on the player and sent to the client. Settle counts from StaminaAt, which Create
 * sets to the present. The gaining methods add with Counts.Plus, so a sum stops at int.MaxValue.
 */
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Player
{
    public int Stamina { get; set; } = Lord.MostStamina;
    /// <summary>
    /// The moment up to which regrowth has been paid out.
    /// </summary>
    public DateTime StaminaAt { get; set; }
    public int SkillExperience { get; set; }
    public int VipExperience { get; set; }
    public int VipLevel { get; set; }
    public int MaxHeroes { get; set; } = 50;
}

public sealed partial class Game { public Lord Lord => The<Lord>(); }

/// <summary>What the lord gains for themselves: stamina, VIP levels, skill experience.</summary>
public sealed class Lord(Game game) : Feature(game)
{
    public const int MostStamina = 100;
    static readonly TimeSpan staminaTime = TimeSpan.FromMinutes(5);

    public override void Create(Player player) => player.StaminaAt = Game.Clock.Now;

    /// <summary>One point comes back every few minutes, up to the most that the lord has of themselves.</summary>
    public override void Settle(Player player)
    {
        player.StaminaAt = Game.Clock.EndOf(player.StaminaAt, 0);
        var points = (int)Math.Min(MostStamina, (Game.Clock.Now - player.StaminaAt) / staminaTime);
        if (points < 1)
            return;
        // Only whole points move the time: after 12 minutes two are given and 2 minutes stay. Once
        // the bar is full the time moves to now, so nothing is saved up.
        player.StaminaAt = player.Stamina + points < MostStamina ? player.StaminaAt + points * staminaTime : Game.Clock.Now;
        // GainStamina can lift it above the most, and that surplus is kept.
        if (player.Stamina >= MostStamina)
            return;
        player.Stamina = Math.Min(MostStamina, player.Stamina + points);
        player.Changed = true;
        player.Send(PlayerValue.Stamina, player.Stamina);
    }

    public void GainStamina(Player player, int points)
    {
        player.Stamina = player.Stamina.Plus(points);
        player.Send(PlayerValue.Stamina, player.Stamina);
        player.Send("SCLogic_UseVitPropBack");
    }

    public static void SpendStamina(Player player, int points)
    {
        player.Stamina -= points;
        player.Send(PlayerValue.Stamina, player.Stamina);
    }

    public void GainSkillExperience(Player player, int points)
    {
        player.SkillExperience = player.SkillExperience.Plus(points);
        player.Send(PlayerValue.SkillExperience, player.SkillExperience);
    }

    public bool HasHighestVip(Player player) => player.VipLevel >= Game.Tables.MaxVip - 1;

    public void GainVip(Player player, int points)
    {
        player.VipExperience = player.VipExperience.Plus(points);
        // One gain may raise several levels: 450 points at level 0 without experience take 100 for
        // level 1 and leave 350, short of the next 400.
        while (!HasHighestVip(player) && player.VipExperience >= VipNeed(player))
        {
            player.VipExperience -= VipNeed(player);
            player.VipLevel++;
        }
        // This cuts only at the highest level, where the loop stops however many points are left.
        player.VipExperience = Math.Min(player.VipExperience, VipNeed(player));
        player.Send(PlayerValue.Vip, VipShown(player), VipNeed(player), player.VipLevel, MostStamina, player.MaxHeroes);
    }

    /// <summary>At the highest level the bar is full, since there is nothing left to gain.</summary>
    public int VipShown(Player player) => HasHighestVip(player) ? VipNeed(player) : player.VipExperience;

    public static int VipNeed(Player player) => 100 * (player.VipLevel + 1) * (player.VipLevel + 1);
}
