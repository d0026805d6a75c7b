using System.Security.Cryptography;

namespace Marrowgate.Server;

/// <summary>
/// The codes that prove a phone number. This server sends no text messages: it writes them into its log. A code serves
/// once, for ten minutes, and stands five wrong guesses.
/// </summary>
public sealed class Codes(ServerClock clock, Action<string> log)
{
    readonly Dictionary<string, Code> sent = [];

    /// <summary>The code, if one was made.</summary>
    public string? Send(string purpose, string phone)
    {
        if (phone.Length is < 1 or > 20)
            return null;
        var code = RandomNumberGenerator.GetString("0123456789", 6);
        sent[purpose + phone] = new(code, clock.Now.AddMinutes(10));
        log($"the code for {new string([.. phone.Where(char.IsAsciiDigit)])} is {code}");
        return code;
    }

    public bool Take(string purpose, string phone, string code)
    {
        if (!sent.TryGetValue(purpose + phone, out var known))
            return false;
        var right = known.Text == code && known.End > clock.Now;
        if (right || ++known.Wrong >= 5)
            sent.Remove(purpose + phone);
        return right;
    }

    sealed class Code(string text, DateTime end)
    {
        public string Text { get; } = text;
        public DateTime End { get; } = end;
        public int Wrong { get; set; }
    }
}
