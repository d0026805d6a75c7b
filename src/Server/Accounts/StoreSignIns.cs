using System.Security.Cryptography;
using Marrowgate.Shared;

namespace Marrowgate.Server;

public sealed partial class Game { public StoreSignIns StoreSignIns { get; } = new(); }

/// <summary>Who stands behind a store's token. This server can ask no store, so it knows only what a test has told it.</summary>
public sealed class StoreSignIns
{
    readonly Dictionary<(PayChannel Store, string Token), string> customers = [];

    /// <summary>Says what the store would: that this token is that customer's.</summary>
    public void Vouch(PayChannel store, string token, string customer) => customers[(store, token)] = customer;

    /// <summary>The first sign-in makes the account. No password fits it, and its name is too long for anybody to register.</summary>
    public Account? AccountOf(PayChannel store, string token, AccountList accounts)
    {
        if (!customers.TryGetValue((store, token), out var customer))
            return null;
        var name = $"customer of {store}: {customer}";
        return accounts.Find(name) ?? accounts.Add(name, new Password(RandomNumberGenerator.GetBytes(16), RandomNumberGenerator.GetBytes(32)));
    }
}
