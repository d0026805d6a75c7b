namespace Marrowgate.Shared;

/// <summary>What a seat in the library is doing.</summary>
public enum StudyState { Finished, Idle, Studying }

/// <summary>A hero studies for 4, 8 or 12 hours.</summary>
public static class Studies
{
    public const int HoursAStep = 4, Steps = 3;

    public static bool MayLast(int hours) => hours % HoursAStep == 0 && hours / HoursAStep is >= 1 and <= Steps;
}
