namespace Marrowgate.Server;

/// <summary>
/// Whoever guesses passwords gets slower: on each connection, at each address, and above all at each account. Only its owner may
/// always try from where they usually play, whatever strangers do.
/// </summary>
public sealed class Guessing(ServerClock clock)
{
    const int FreeTries = 5, TiringAddress = 10;
    static readonly TimeSpan memory = TimeSpan.FromMinutes(10), longestPause = TimeSpan.FromMinutes(5), longestRest = TimeSpan.FromSeconds(5);

    readonly Tally tries = new(clock, memory), wrongFrom = new(clock, memory);

    /// <summary>Whether this account takes a try from there now. Counts it until it has proved <see cref="Right"/>.</summary>
    public bool MayTry(Session session, string name, Account? account)
    {
        var (count, last) = tries[name];
        if (account?.IsAtHome(session.Address) != true && count >= FreeTries && clock.Now < last + PauseAfter(count))
            return false;
        tries.Add(name);
        return true;
    }

    static TimeSpan PauseAfter(int count) => TimeSpan.FromSeconds(Math.Min(longestPause.TotalSeconds, Math.Pow(2, count - FreeTries)));

    public void Right(string name) => tries.TakeBack(name);

    public void Wrong(Session session)
    {
        wrongFrom.Add(session.Address);
        session.Rest = TimeSpan.FromSeconds(Math.Min(longestRest.TotalSeconds, session.WrongGuesses++));
    }

    /// <summary>For <see cref="SlowWork"/>. Those who are at home and have guessed nothing wrong go first, and needn't wait for a crowd beside them.</summary>
    public int WeightOf(Session session, string name = "", Account? account = null)
    {
        var weight = Math.Min(FreeTries, tries[name].Count) + session.WrongGuesses + (account?.IsAtHome(session.Address) == true ? 0 : 1);
        return weight > 1 && wrongFrom[session.Address].Count >= TiringAddress ? SlowWork.Heavy + weight : weight;
    }
}
