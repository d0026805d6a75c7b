namespace Marrowgate.Shared;

/// <summary>What lacked resources: the client opens its screen again once the player has enough.</summary>
public enum Asking { Build = 1, Upgrade, Science, FinishScience, Train, Hospital }
