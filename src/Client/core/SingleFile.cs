namespace Marrowgate.Client;

/// <summary>A plain object of which there is one, made on first use. A soft restart replaces some of them.</summary>
public abstract class SingleFile<T> where T : class, new()
{
    static readonly Lock lockObj = new();
    static volatile T? _instance;

    public static T Instance
    {
        get
        {
            if (_instance is { } known)
                return known;
            lock (lockObj)
                return _instance ??= new T();
        }
        set => _instance = value;
    }
}
