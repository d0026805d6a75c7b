using Marrowgate.Shared;

namespace Marrowgate.Server;

/// <summary>One condition for a star, and whether it was met.</summary>
public sealed record FightStar(string Condition, bool IsEarned);

/// <summary>How a battle has ended for a player, as the screen of its result shows it.</summary>
public sealed record FightEnd(bool IsVictory, List<FightStar> Stars)
{
    const int Victory = 1, Defeat = -1;

    public int StarsEarned => Stars.Count(star => star.IsEarned);

    public void Send(Player player, List<Prop> reward)
    {
        var message = player.Message("SCLogic_FightGetNewProp");
        message.AddInt(IsVictory ? Victory : Defeat);
        message.AddList(Stars, star =>
        {
            message.AddInt(star.IsEarned ? 1 : 0);
            message.AddString(star.Condition);
        });
        message.AddProps(reward);
        player.Send(message);
    }
}
