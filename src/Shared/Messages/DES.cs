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

    const int Block = 8;

    /// <summary>Making a cipher costs more than most messages, and a thread mostly stays with one key.</summary>
    [ThreadStatic] static (string Key, ICryptoTransform Encryptor, ICryptoTransform Decryptor)? latest;

    /// <summary>The key while the server has given none.</summary>
    public string InitEncryptKey { get; set; } = "mulgawen@708_946...";

    public static DES GetInstance() => instance.Value;

    public byte[] DesEncrypt(ReadOnlySpan<byte> bytes, string _EncryptKey)
    {
        var padded = new byte[(bytes.Length + Block - 1) / Block * Block];
        bytes.CopyTo(padded);
        return Cipher(_EncryptKey).Encryptor.TransformFinalBlock(padded, 0, padded.Length);
    }

    /// <summary>Null when the bytes or the key don't fit the cipher. Padding stays on.</summary>
    public byte[]? DesDecrypt(ReadOnlySpan<byte> bytes, string _EncryptKey)
    {
        if (bytes.Length % Block != 0)
            return null;
        try
        {
            return Cipher(_EncryptKey).Decryptor.TransformFinalBlock(bytes.ToArray(), 0, bytes.Length);
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    (string Key, ICryptoTransform Encryptor, ICryptoTransform Decryptor) Cipher(string key)
    {
        if (key.Length == 0)
            key = InitEncryptKey;
        if (latest is { } made && made.Key == key)
            return made;

        // Many systems no longer have the single cipher. The triple one with three times the same key gives the same bytes.
        var once = KeyBytes(key);
        byte[] thrice = [.. once, .. once, .. once];
        using var cipher = TripleDES.Create();
        (cipher.Mode, cipher.Padding) = (CipherMode.ECB, PaddingMode.None);
        latest?.Encryptor.Dispose();
        latest?.Decryptor.Dispose();
        latest = (key, cipher.CreateEncryptor(thrice, null), cipher.CreateDecryptor(thrice, null));
        return latest.Value;
    }

    static byte[] KeyBytes(string key)
    {
        var bytes = Encoding.UTF8.GetBytes(key.PadLeft(Block, '0')[..Block]);
        return bytes.Length == Block ? bytes : throw new CryptographicException("The first 8 characters of a key must be ASCII.");
    }
}
