namespace Marrowgate.Shared;

/// <summary>The scouts' station, as "SCLogic_InvestigationInfoBack" tells it.</summary>
/// <param name="BoxAt">The intel that fills the box.</param>
/// <param name="Price">Food for one trip.</param>
/// <param name="Efficiency">0.25 for 25%.</param>
/// <param name="Seconds">Of one trip, with that efficiency.</param>
/// <param name="SecondsLeft">For each scout that the station has; <see cref="Idle"/> for one who is at home.</param>
public sealed record StationState(
    int Level, int Intel, int BoxAt, int Experience, int NextLevelAt, int Price, int BaseMinutes, float Efficiency, int Seconds, long[] SecondsLeft)
{
    public const long Idle = -1;

    public static StationState Read(ProtocolBytes p) => new(
        p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt(), p.GetInt(), p.GetFloat(), p.GetInt(),
        [.. Enumerable.Range(0, Math.Clamp(p.GetInt(), 0, Limits.ScoutLevels.Length)).Select(_ => p.GetLong())]);

    public void AddTo(ProtocolBytes message)
    {
        message.AddInts(Level, Intel, BoxAt, Experience, NextLevelAt, Price, BaseMinutes);
        message.AddFloat(Efficiency);
        message.AddInt(Seconds);
        message.AddList(SecondsLeft, message.AddLong);
    }
}
