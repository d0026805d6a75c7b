namespace Marrowgate.Server;

/// <summary>All accounts, in one file that is rewritten with each change.</summary>
public sealed class AccountList(JsonFiles files)
{
    private const string File = "accounts.json";
    private readonly List<Account> accounts = files.Read<List<Account>>(File) ?? [];

    public Account? Find(string name) => accounts.Find(account => account.Name == name);
    public Account? Find(ulong id) => accounts.Find(account => account.Id == id);
    public Account? FindPhone(string phone) => accounts.Find(account => account.Phone == phone);

    public Account Add(string name, string password, string phone = "")
    {
        var account = new Account { Id = accounts.Count == 0 ? 1 : accounts.Max(other => other.Id) + 1, Name = name, Phone = phone };
        account.SetPassword(password);
        accounts.Add(account);
        Save();
        return account;
    }

    public void Save() => files.Write(File, JsonFiles.Bytes(accounts));
}
