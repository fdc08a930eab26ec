using System.Security.Cryptography;
using System.Text;

namespace Kobura.Server.Accounts;

/// <summary>The key of a device. It is random and has at least 128 bits, so a fast digest is safe.</summary>
public static class DeviceKey
{
    /// <summary>The digest that the server stores instead of the key; null if the text is no valid key.</summary>
    public static string? Hash(string? identifier) =>
        identifier is { Length: >= 32 and <= 128 }
            ? Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(identifier)))
            : null;
}
