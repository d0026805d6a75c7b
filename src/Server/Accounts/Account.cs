using System.Security.Cryptography;
using System.Text.Json.Serialization;

namespace Marrowgate.Server;

/// <summary>Who may log in. The password itself is never kept.</summary>
public sealed class Account
{
    const int Rounds = 100_000;

    public ulong Id { get; init; }
    public string Name { get; init; } = "";
    public string Phone { get; init; } = "";
    public byte[] Salt { get; set; } = [];
    public byte[] Hash { get; set; } = [];
    /// <summary>The player who was played last.</summary>
    public ulong LastRole { get; set; }

    /// <summary>Stands in the password's place once the player has logged in, and lets the game service know them.</summary>
    [JsonIgnore] public string Ticket { get; private set; } = "";

    public void SetPassword(string password)
    {
        Salt = RandomNumberGenerator.GetBytes(16);
        Hash = HashOf(password);
    }

    public bool IsPassword(string password) => CryptographicOperations.FixedTimeEquals(Hash, HashOf(password));
    public void NewTicket() => Ticket = RandomNumberGenerator.GetHexString(32);
    public bool IsTicket(string ticket) => Ticket != "" && Ticket == ticket;

    byte[] HashOf(string password) => Rfc2898DeriveBytes.Pbkdf2(password, Salt, Rounds, HashAlgorithmName.SHA256, 32);
}
