namespace Marrowgate.Client;

/// <summary>
/// An account that this device remembers, its password where only this user can read it. Each login server has its own:
/// none is ever shown what belongs to another.
/// </summary>
public sealed class StoredAccount(string accountKey, string passwordKey)
{
    /// <summary>The one that logged in last, and does so by itself at the next start.</summary>
    public static readonly StoredAccount Last = new("Account", "Password");
    /// <summary>Kept whoever else logs in: a guest never chose the password, and has no phone to get another.</summary>
    public static readonly StoredAccount Guest = new("GuestAccount", "GuestPassword");

    /// <summary>A key as it is called for the present server. The one inside the program is the same whatever its ports.</summary>
    public static string OnThisServer(string key) => Ip_address.Setup.IsInside
        ? key
        : $"{key}@{Uri.EscapeDataString(Root.instance.LoginHost.ToLowerInvariant())}_{Ip_address.Port}";     // also a file's name

    public (string Account, string Password)? Read()
    {
        string account = Settings.Get(OnThisServer(accountKey), ""), password = Secrets.Text(OnThisServer(passwordKey)) ?? "";
        return account == "" || password == "" ? null : (account, password);
    }

    public void Store(string account, string password)
    {
        if (account == "" || password == "")
            return;
        Settings.Set(OnThisServer(accountKey), account);
        Secrets.Store(OnThisServer(passwordKey), password);
    }
}
