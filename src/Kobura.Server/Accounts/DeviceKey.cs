using System.Security.Cryptography;
using System.Text;

namespace Kobura.Server.Accounts;

/// <summary>The key of a device. It is random and has at least 128 bits, so a fast digest is safe.</summary>
public static class DeviceKey
{
    public static string? Hash(string? identifier) =>
        identifier is { Length: >= 32 and <= 128 }
            ? Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(identifier)))
            : null;
}
