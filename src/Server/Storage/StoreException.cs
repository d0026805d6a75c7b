namespace Marrowgate.Server;

/// <summary>Why a store can't be opened.</summary>
public enum StoreFault
{
    /// <summary>Another server has it open: mostly the game is already running.</summary>
    InUse,
    /// <summary>What it holds can't be read by this version.</summary>
    Damaged,
    /// <summary>The system doesn't let us read or write it.</summary>
    Closed,
}

/// <summary>The server can't start on its store, and has left it as it was.</summary>
public sealed class StoreException(StoreFault reason, string message, string? copy = null, Exception? cause = null) : IOException(message, cause)
{
    public StoreFault Reason { get; } = reason;

    /// <summary>Where the copy from the last good start lies, if there is one.</summary>
    public string? Copy { get; } = copy;
}
