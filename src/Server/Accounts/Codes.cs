using System.Security.Cryptography;

namespace Marrowgate.Server;

/// <summary>
/// The codes that prove a phone number. This server sends no text messages: it writes them into its log. A code serves
/// once, for ten minutes. After five wrong guesses a number takes no code for ten minutes, however many new ones are sent; and an
/// address that has got twenty gets no more for as long.
/// </summary>
public sealed class Codes(ServerClock clock, Action<string> log)
{
    const int MostWrong = 5, MostAsked = 20;
    static readonly TimeSpan life = TimeSpan.FromMinutes(10);

    readonly Dictionary<string, Code> sent = [];
    readonly Tally wrong = new(clock, life), asked = new(clock, life);
    DateTime forgottenAt;

    public bool MayAsk(string address) => asked[address].Count < MostAsked;

    /// <summary>The code, if one was made.</summary>
    public string? Send(string purpose, string phone, string address)
    {
        if (phone.Length is < 1 or > 20)
            return null;
        asked.Add(address);
        var code = RandomNumberGenerator.GetString("0123456789", 6);
        Forget();
        sent[purpose + phone] = new(code, clock.Now + life);
        log($"the code for {new string([.. phone.Where(char.IsAsciiDigit)])} is {code}");
        return code;
    }

    public bool Take(string purpose, string phone, string code) => IsRight(purpose, phone, code) && sent.Remove(purpose + phone);

    /// <summary>Leaves a right one for the next try.</summary>
    public bool IsRight(string purpose, string phone, string code)
    {
        if (wrong[phone].Count >= MostWrong || !sent.TryGetValue(purpose + phone, out var known) || known.End <= clock.Now)
            return false;
        if (known.Text != code)
            wrong.Add(phone);
        return known.Text == code;
    }

    /// <summary>Now and then, what has run out.</summary>
    void Forget()
    {
        if (clock.Now - forgottenAt < life)
            return;
        forgottenAt = clock.Now;
        foreach (var (key, _) in sent.Where(pair => pair.Value.End <= forgottenAt))
            sent.Remove(key);
    }

    sealed record Code(string Text, DateTime End);
}
