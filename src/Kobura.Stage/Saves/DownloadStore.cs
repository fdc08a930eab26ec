using System.Security.Cryptography;
using System.Text;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>Downloaded files, encrypted, in a folder of this machine.</summary>
public sealed class DownloadStore(string folder)
{
    private const int KeyBytes = 32, VectorBytes = 16, KeyIterations = 100;

    private static readonly byte[] Key = Rfc2898DeriveBytes.Pbkdf2(
        Environment.GetEnvironmentVariable("KOBURA_CACHE_PHRASE") ?? "cherrytree7",
        Encoding.UTF8.GetBytes(Environment.GetEnvironmentVariable("KOBURA_CACHE_SALT") ?? "Kbra"),
        KeyIterations, HashAlgorithmName.SHA256, KeyBytes);

    /// <summary>Whether an identifier can be a file's name. The server chooses identifiers, but not where files go.</summary>
    public static bool IsSafe(string id) => id.Length is > 0 and <= 64 && id.All(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_');

    public bool Has(string id) => IsSafe(id) && GameState.Storage.Exists(PathOf(id));

    public byte[]? Read(string id, string hash) => Read(id, file => Ciphers.Sha256(file) == hash);

    /// <summary>The file, or null if it is missing or fails the test. A damaged file is removed.</summary>
    public byte[]? Read(string id, Func<byte[], bool> isGood)
    {
        if (!IsSafe(id) || GameState.Storage.ReadBytes(PathOf(id)) is not { } secret)
        {
            return null;
        }

        try
        {
            byte[] file = Ciphers.DecryptBytes(secret.AsSpan(VectorBytes), Key, secret[..VectorBytes]);
            if (isGood(file))
            {
                return file;
            }
        }
        catch (Exception e) when (e is CryptographicException or ArgumentException)
        {
            // An unreadable file is deleted like one that fails the test.
        }

        GameState.Storage.Delete(PathOf(id));
        return null;
    }

    public void Write(string id, byte[] file)
    {
        byte[] vector = RandomNumberGenerator.GetBytes(VectorBytes);
        GameState.Storage.WriteBytes(PathOf(id), [.. vector, .. Ciphers.EncryptBytes(file, Key, vector)]);
    }

    private string PathOf(string id) => ServerFiles.Shared($"{folder}/{id}");
}
