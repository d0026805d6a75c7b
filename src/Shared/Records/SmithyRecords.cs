namespace Marrowgate.Shared;

/// <summary>Which request "SCLogic_SynthesisMaterial" answers.</summary>
public enum SmithyJob { Forge = 1, Dismantle = 2, Combine = 4 }

/// <summary>What a group of the smithy is doing. Any other number means that it is at work, too.</summary>
public enum MakingState { Done = 0, Idle = 1, AtWork = 2 }

public static class SmithyRules
{
    /// <summary>These materials are made in time, all others from something.</summary>
    public const int FirstBasic = 1601, LastBasic = 1606;
    public const int MostCombined = 99;
    public const int Succeeded = 1;
}
