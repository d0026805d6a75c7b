using System.Text.Json.Serialization;

namespace Marrowgate.Server;

/// <summary>What has a row of its own in the store: an account, a lord, the world.</summary>
public abstract class Document
{
    /// <summary>
    /// It may differ from its row: at the end of this turn it is compared, and written if it does. Whoever asks, is looked
    /// up by id or gets a message of their own has it set. Set it yourself only for one whom you change without any of that.
    /// </summary>
    [JsonIgnore] public bool Changed { get; set; }

    /// <summary>The hash of the JSON in its row.</summary>
    internal byte[] Stored { get; set; } = [];

    internal abstract Row ToRow();
}
