/*
 * Converts texts to hashes and Base64 and builds avatar frame paths.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;

namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static string GetMD5Hash(string? text) => string.IsNullOrEmpty(text) ? "" : Ciphers.Md5(text);

    public static string Base64Encode(string plainText) => Convert.ToBase64String(Encoding.UTF8.GetBytes(plainText));

    /// <summary>
    /// Malformed Base64 throws FormatException, which CustomJWT.Read catches.
    /// </summary>
    public static string Base64Decode(string base64EncodedData) => Encoding.UTF8.GetString(Convert.FromBase64String(base64EncodedData));

    /// <summary>
    /// Pads 1 to 9 to two digits: 7 gives "AvatarFrame_07", 12 gives "AvatarFrame_12".
    /// </summary>
    public static string getAvatarFrameUrl(int n) => $"avatarFrame/AvatarFrame_{(n is > 0 and < 10 ? "0" : "")}{n}";
}
