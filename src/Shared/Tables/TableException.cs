namespace Marrowgate.Shared;

/// <summary>A table file is missing or broken.</summary>
public sealed class TableException(string table, string reason, Exception? inner = null)
    : Exception($"Table \"{table}\": {reason}", inner)
{
    public string Table { get; } = table;
}
