namespace Marrowgate.Server;

/// <summary>All accounts. They share one file.</summary>
public sealed class AccountList(List<Account> accounts)
{
    public IReadOnlyList<Account> All => accounts;
    /// <summary>Something has changed since the file was written.</summary>
    public bool Changed { get; set; }

    public Account? Find(string name) => accounts.Find(account => account.Name == name);
    public Account? Find(ulong id) => accounts.Find(account => account.Id == id);
    public Account? FindPhone(string phone) => accounts.Find(account => account.Phone == phone);

    public Account Add(string name, string password, string phone = "")
    {
        var account = new Account { Id = accounts.Count == 0 ? 1 : accounts.Max(other => other.Id) + 1, Name = name, Phone = phone };
        account.SetPassword(password);
        accounts.Add(account);
        Changed = true;
        return account;
    }

    public void Remove(Account account) => accounts.Remove(account);
}
