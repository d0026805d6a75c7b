using System.Security.Cryptography;
using System.Text.Json.Serialization;

namespace Marrowgate.Server;

/// <summary>Who may log in. The password itself is never kept.</summary>
public sealed class Account : Document
{
    public const string Kind = "account";
    const int MostHomes = 4;

    public ulong Id { get; init; }
    public string Name { get; init; } = "";
    public string Phone { get; init; } = "";
    /// <summary>Another one voids the ticket.</summary>
    public required Password Password
    {
        get;
        set => (field, Ticket) = (value, "");
    }
    /// <summary>The addresses from which they have logged in, the latest last.</summary>
    public List<string> Homes { get; set; } = [];
    /// <summary>The player who was played last.</summary>
    public ulong LastRole { get; set; }
    /// <summary>All that is kept of an identity check.</summary>
    public bool HasShownIdentity { get; set; }

    /// <summary>Stands in the password's place once the player has logged in, and lets the game service know them.</summary>
    [JsonIgnore] public string Ticket { get; private set; } = "";

    public void NewTicket() => Ticket = RandomNumberGenerator.GetHexString(32);
    public bool IsTicket(string ticket) => Ticket != "" && Ticket == ticket;

    /// <summary>Who has not logged in yet is at home anywhere.</summary>
    public bool IsAtHome(string address) => Homes.Count == 0 || Homes.Contains(address);

    public void RememberHome(string address)
    {
        if (!Homes.Contains(address))
            Homes = [.. Homes.TakeLast(MostHomes - 1), address];
    }

    internal override Row ToRow() => SaveFormat.Write(this, Kind, Id, Id, Name);
}
