using System.Security.Cryptography;

namespace Marrowgate.Server;

/// <summary>
/// The codes that prove a phone number. This server sends no text messages: it writes them into its log. A code serves
/// once, for ten minutes. After five wrong guesses a number takes no code for ten minutes, however many new ones are sent.
/// </summary>
public sealed class Codes(ServerClock clock, Action<string> log)
{
    const int MostWrong = 5;
    static readonly TimeSpan life = TimeSpan.FromMinutes(10);

    readonly Dictionary<string, Code> sent = [];
    readonly Dictionary<string, (int Count, DateTime End)> wrong = [];
    DateTime forgottenAt;

    /// <summary>The code, if one was made.</summary>
    public string? Send(string purpose, string phone)
    {
        if (phone.Length is < 1 or > 20)
            return null;
        var code = RandomNumberGenerator.GetString("0123456789", 6);
        Forget();
        sent[purpose + phone] = new(code, clock.Now + life);
        log($"the code for {new string([.. phone.Where(char.IsAsciiDigit)])} is {code}");
        return code;
    }

    public bool Take(string purpose, string phone, string code)
    {
        var tries = wrong.TryGetValue(phone, out var earlier) && earlier.End > clock.Now ? earlier.Count : 0;
        if (tries >= MostWrong || !sent.TryGetValue(purpose + phone, out var known) || known.End <= clock.Now)
            return false;
        if (known.Text == code)
            return sent.Remove(purpose + phone);
        wrong[phone] = (tries + 1, clock.Now + life);
        return false;
    }

    /// <summary>Now and then, what has run out.</summary>
    void Forget()
    {
        if (clock.Now - forgottenAt < life)
            return;
        forgottenAt = clock.Now;
        foreach (var (key, _) in sent.Where(pair => pair.Value.End <= forgottenAt))
            sent.Remove(key);
        foreach (var (phone, _) in wrong.Where(pair => pair.Value.End <= forgottenAt))
            wrong.Remove(phone);
    }

    sealed record Code(string Text, DateTime End);
}
