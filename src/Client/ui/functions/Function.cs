namespace Marrowgate.Client;

/// <summary>Look-ups, texts and rules that every screen shares; one file for each theme.</summary>
public sealed partial class Function : SingleFile<Function>;
