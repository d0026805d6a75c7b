/*
 * Holds the accounts in one list that each lookup searches from the front; finding by name or id
 * and adding mark the account as Changed, while WithPhone and All leave that mark alone, so
 * whoever alters an account got from those must set it.
 */
namespace Marrowgate.Server;

/// <summary>All accounts. One that is found counts as <see cref="Document.Changed"/>.</summary>
public sealed class AccountList
{
    readonly List<Account> accounts = [];

    public IReadOnlyList<Account> All => accounts;

    public Account? Find(string name) => Find(account => account.Name == name);
    public Account? Find(ulong id) => Find(account => account.Id == id);
    public List<Account> WithPhone(string phone) => accounts.FindAll(account => account.Phone == phone);

    public Account Add(string name, string password, string phone = "") => Add(name, Password.Of(password), phone);

    /// <summary>
    /// Ids go on from the highest one present: none gives 1, and 1, 2 and 7 give 8.
    /// </summary>
    public Account Add(string name, Password password, string phone = "") =>
        Add(new() { Id = accounts.Count == 0 ? 1 : accounts.Max(other => other.Id) + 1, Name = name, Password = password, Phone = phone });

    internal Account Add(Account account)
    {
        accounts.Add(account);
        account.Changed = true;
        return account;
    }

    Account? Find(Predicate<Account> match)
    {
        var account = accounts.Find(match);
        account?.Changed = true;
        return account;
    }
}
