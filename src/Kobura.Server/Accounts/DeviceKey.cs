using System.Security.Cryptography;
using System.Text;

namespace Kobura.Server.Accounts;

/// <summary>
/// A device identifier is a random key of at least 128 bits, so a fast digest protects it: nobody can try them all.
/// </summary>
public static class DeviceKey
{
    /// <summary>The digest under which the device is known, or null if the text can't be a key.</summary>
    public static string? Hash(string? identifier) =>
        identifier is { Length: >= 32 and <= 128 }
            ? Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(identifier)))
            : null;
}
