/*
 * Keeps named byte strings as files in one folder, each encrypted with AES-GCM under a single
 * shared key. Storing seals the content and hands it to WholeFile, which replaces the file as a
 * whole; reading takes the same layout apart again. Both get the key from a file in that folder,
 * which is made on first need.
 */
using System.Security.Cryptography;
using System.Text;

namespace Marrowgate.Engine;

/// <summary>
/// Passwords and the like, by name. They lie encrypted in a folder of the data folder that only this user can open, and
/// without the key that lies beside them they tell nothing.
/// </summary>
public static class Secrets
{
    const string KeyName = ".key";
    const int NonceSize = 12, TagSize = 16;

    static string Folder => Path.Combine(Stage.Current.Host.DataFolder, "protected");

    public static void Store(string name, string text) => Store(name, Encoding.UTF8.GetBytes(text));

    public static void Store(string name, byte[] content)
    {
        try
        {
            // Nonce, tag, then ciphertext as long as the content: 5 bytes make a file of 33, with
            // the ciphertext from 28 on. Read cuts by the same offsets.
            var sealedContent = new byte[NonceSize + TagSize + content.Length];
            var nonce = sealedContent.AsSpan(0, NonceSize);
            // The key stays the same, so each sealing needs a new nonce: GCM breaks down when one
            // repeats.
            RandomNumberGenerator.Fill(nonce);
            using var aes = new AesGcm(Key(), TagSize);
            aes.Encrypt(nonce, content, sealedContent.AsSpan(NonceSize + TagSize), sealedContent.AsSpan(NonceSize, TagSize));
            Write(name, sealedContent);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{name} can't be stored: {error.Message}");
        }
    }

    public static string? Text(string name) => Read(name) is { } content ? Encoding.UTF8.GetString(content) : null;

    /// <summary>None when there is none, or when its key is lost.</summary>
    public static byte[]? Read(string name)
    {
        try
        {
            if (!File.Exists(PathOf(name)))
                return null;
            ReadOnlySpan<byte> stored = File.ReadAllBytes(PathOf(name));
            // Fewer than 28 stored bytes give a negative length, whose OverflowException ends
            // below as none.
            var content = new byte[stored.Length - NonceSize - TagSize];
            using var aes = new AesGcm(Key(), TagSize);
            aes.Decrypt(stored[..NonceSize], stored[(NonceSize + TagSize)..], stored[NonceSize..(NonceSize + TagSize)], content);
            return content;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or CryptographicException or ArgumentException or OverflowException)
        {
            Log.Error($"{name} can't be read: {error.Message}");
            return null;
        }
    }

    // ---- files ----

    static string PathOf(string name) => Path.Combine(Folder, name);

    static byte[] Key()
    {
        if (File.Exists(PathOf(KeyName)) && File.ReadAllBytes(PathOf(KeyName)) is { Length: 32 } known)
            return known;
        var key = RandomNumberGenerator.GetBytes(32);
        // Written before it is used: if this fails, Store seals nothing with a key that would be
        // lost.
        Write(KeyName, key);
        return key;
    }

    static void Write(string name, byte[] content) => WholeFile.Write(PathOf(name), content);
}
