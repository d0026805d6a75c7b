namespace Marrowgate.Client;

/// <summary>A record and the object that shows it.</summary>
public sealed class KeldWithData<T1, T2>
{
    public required T1 data;
    public required T2 obj;
}
