using System.Security.Cryptography;
using System.Text;

namespace Kobura.Engine;

public static class Ciphers
{
    /// <summary>The key text must have 16, 24 or 32 bytes.</summary>
    public static string EncryptText(string plain, string key)
    {
        using var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        return Convert.ToBase64String(aes.EncryptEcb(Encoding.UTF8.GetBytes(plain), PaddingMode.PKCS7));
    }

    /// <summary>Throws a format or cryptographic exception if the text isn't from <see cref="EncryptText"/>.</summary>
    public static string DecryptText(string base64, string key)
    {
        using var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        return Encoding.UTF8.GetString(aes.DecryptEcb(Convert.FromBase64String(base64), PaddingMode.PKCS7));
    }

    public static byte[] EncryptBytes(ReadOnlySpan<byte> plain, byte[] key, byte[] vector)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.EncryptCbc(plain, vector);
    }

    public static byte[] DecryptBytes(ReadOnlySpan<byte> secret, byte[] key, byte[] vector)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.DecryptCbc(secret, vector);
    }

    /// <summary>MD5 as upper-case hexadecimal pairs with "-" between them. A checksum, no protection.</summary>
    public static string Md5(string text) => BitConverter.ToString(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    public static string Sha256(ReadOnlySpan<byte> data) => Convert.ToHexStringLower(SHA256.HashData(data));
}
