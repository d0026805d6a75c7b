using System.Security.Cryptography;
using System.Text;

namespace Marrowgate.Shared;

/// <summary>
/// The cipher of every frame. Single blocks with zero padding under an 8-byte key is what the servers speak; it hides
/// messages from a casual look and no more.
/// </summary>
public sealed class DES
{
    static readonly Lazy<DES> instance = new(() => new DES());

    /// <summary>Making a cipher costs more than most messages, and a thread mostly stays with one key.</summary>
    [ThreadStatic] static (string Key, SymmetricAlgorithm Cipher)? latest;

    /// <summary>The key while the server has given none.</summary>
    public string InitEncryptKey { get; set; } = "mulgawen@708_946...";

    public static DES GetInstance() => instance.Value;

    public byte[] DesEncrypt(ReadOnlySpan<byte> bytes, string _EncryptKey) =>
        Cipher(_EncryptKey).EncryptEcb(bytes, PaddingMode.Zeros);

    /// <summary>Null when the bytes or the key don't fit the cipher. Padding stays on.</summary>
    public byte[]? DesDecrypt(ReadOnlySpan<byte> bytes, string _EncryptKey)
    {
        try
        {
            return Cipher(_EncryptKey).DecryptEcb(bytes, PaddingMode.None);
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    SymmetricAlgorithm Cipher(string key)
    {
        if (key.Length == 0)
            key = InitEncryptKey;
        if (latest is { } made && made.Key == key)
            return made.Cipher;

        latest?.Cipher.Dispose();
        latest = null;
        var cipher = System.Security.Cryptography.DES.Create();
        cipher.Key = KeyBytes(key);
        latest = (key, cipher);
        return cipher;
    }

    static byte[] KeyBytes(string key)
    {
        var bytes = Encoding.UTF8.GetBytes(key.PadLeft(8, '0')[..8]);
        return bytes.Length == 8 ? bytes : throw new CryptographicException("The first 8 characters of a key must be ASCII.");
    }
}
