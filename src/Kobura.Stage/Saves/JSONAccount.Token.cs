/*
 * Keeps the account's user name enciphered, next to a hash of the ciphertext. Reading compares the
 * hash first and deciphers only on a match; failures end in a placeholder name.
 */
using System.Security.Cryptography;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONAccount
{
    private const string KeyPadding = "KOBURA_ACCOUNT_TOKEN_OF_A_DEVICE";

    /// <summary>
    /// The padding alone has 32 characters, so the slice can't run out of range even with an empty
    /// device identifier; a longer identifier displaces padding.
    /// </summary>
    private static string DeviceKey => (SystemInfoDeviceUniqueIdentifier.getDeviceInfo() + KeyPadding)[..32];

    public void createToken(string userName, int loyaltyCurrent, int loyaltyTotalCollected)
    {
        USER_NAME = Ciphers.EncryptText(userName, DeviceKey);
        // Hashes the ciphertext just stored, so this must follow the line above.
        USER_NAME_HASH = AllStaticMemberVariable.GetMD5Hash(USER_NAME);
        LOYALTY_POINTS = loyaltyCurrent;
        LOYALTY_POINTS_TOTAL_COLLECTED = loyaltyTotalCollected;
    }

    /// <summary>The user name; <see cref="Blank"/> with a random number if the field is unset, was changed or can't be read on this device.</summary>
    public string getUserName() =>
        AllStaticMemberVariable.GetMD5Hash(USER_NAME) == USER_NAME_HASH && Read(USER_NAME) is { } name && name != Blank
            ? name
            : Blank + AllStaticMemberVariable.getRandomValueFromTo(10000, 99999);

    private static string Read(string field)
    {
        try
        {
            return field == Blank ? Blank : Ciphers.DecryptText(field, DeviceKey);
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            return Blank;
        }
    }
}
