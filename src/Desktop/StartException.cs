namespace Marrowgate.Desktop;

/// <summary>Something without which there is no game. The message is for the player.</summary>
sealed class StartException(string message, Exception? cause = null) : Exception(message, cause);
