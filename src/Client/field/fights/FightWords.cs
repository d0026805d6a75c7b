using System.Numerics;

namespace Marrowgate.Client;

/// <summary>The numbers that float over one side of a fight: its losses, and a moment later its healing.</summary>
public sealed class FightWords
{
    const int DigitWidth = 32;
    const float HealingDelay = 0.2f;
    /// <summary>A line below the losses, which it would cover.</summary>
    static readonly Vector2 HealingShift = new(0, -44);

    readonly List<Node> words = [];

    public void Show(Node from, Node layer, int dir, FightRoundInfo round)
    {
        if (round.DmgCount > 0)
            Float($"-{round.DmgCount}", ArtWordType.RedWord, 0, Vector2.Zero);
        if (round.CureCount > 0)
            Float($"+{round.CureCount}", ArtWordType.GreenWord, HealingDelay, HealingShift);

        void Float(string text, ArtWordType type, float delay, Vector2 shift)
        {
            var word = ArtWordMgr.Instance.GetArtWord(text, layer, type, DigitWidth);
            word.Position = from.To(layer, shift);
            words.Add(word);
            var motion = FieldArmyMgr.Instance.GetFightWordAction(word, dir);
            motion.WaitTime = delay;
            motion.OnEndCall = () =>
            {
                words.Remove(word);
                word.Destroy();
            };
            ActionMgr.instance.RunAction(motion);
        }
    }

    /// <summary>Their motions end with them.</summary>
    public void Clear()
    {
        words.ForEach(word => word.Destroy());
        words.Clear();
    }
}
