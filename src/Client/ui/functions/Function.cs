namespace Marrowgate.Client;

/// <summary>Look-ups, texts and rules that every screen shares; one file for each theme.</summary>
public sealed partial class Function : SingleFile<Function>
{
    /// <summary>All chance of the client. Tests bring their own.</summary>
    public static Random Luck { get; set; } = Random.Shared;

    /// <summary>From start up to, but not including, end_1.</summary>
    public int GetRandomNext(int start, int end_1) => Luck.Next(start, end_1);

    /// <summary>The platform as the login messages name it.</summary>
    public byte GetNowPlatform() => (byte)Platform.Current.Kind;

    /// <summary>Of records: nothing in the copy is shared with the original.</summary>
    public T? DeepCopy<T>(T obj) => Serialization.GetInstance.DeepCopy(obj);
}
