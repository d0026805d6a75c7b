namespace Marrowgate.Client;

/// <summary>One side of a fight that is played blow by blow, on the field or on a battle map.</summary>
/// <param name="Suffer">Shows what a round has done to this side.</param>
public sealed record Duellist(List<FightRoundInfo> Rounds, Action Strike, Action<FightRoundInfo> Suffer)
{
    const float StrikeSeconds = 0.3f, NumbersSeconds = 0.1f;

    int shown;

    /// <summary>As many rounds as both have. In a hurry, all that hasn't been shown falls in one blow.</summary>
    public static IEnumerator<Wait> Play(Duellist first, Duellist second, Func<bool> mustHurry)
    {
        (Action Show, float Seconds)[] round =
            [(first.Strike, StrikeSeconds), (second.SufferNext, NumbersSeconds), (second.Strike, StrikeSeconds), (first.SufferNext, NumbersSeconds)];
        int steps = Math.Min(first.Rounds.Count, second.Rounds.Count) * round.Length;
        for (int step = 0; step < steps && !mustHurry(); step++)
        {
            var (show, seconds) = round[step % round.Length];
            show();
            yield return Wait.Seconds(seconds);
        }
        if (steps == 0 || !mustHurry())
            yield break;
        first.Strike();
        second.SufferRest();
        second.Strike();
        first.SufferRest();
    }

    void SufferNext() => Suffer(Rounds[shown++]);

    /// <summary>A side with no round left keeps its numbers: they would fall to 0.</summary>
    void SufferRest()
    {
        if (shown < Rounds.Count)
            Suffer(PFFightInfo.GetSurplusInfo(Rounds, shown));
    }
}
