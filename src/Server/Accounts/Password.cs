using System.Security.Cryptography;

namespace Marrowgate.Server;

/// <summary>What is kept of a password. Making and checking one is slow on purpose: see <see cref="Game.Aside"/>.</summary>
public sealed record Password(byte[] Salt, byte[] Hash)
{
    const int Rounds = 100_000;

    public static Password Of(string text)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return new(salt, HashOf(text, salt));
    }

    public bool Is(string text) => CryptographicOperations.FixedTimeEquals(Hash, HashOf(text, Salt));

    static byte[] HashOf(string text, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(text, salt, Rounds, HashAlgorithmName.SHA256, 32);
}
