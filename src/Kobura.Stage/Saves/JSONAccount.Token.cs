using System.Security.Cryptography;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONAccount
{
    private const string Padding = "KOBURA_ACCOUNT_TOKEN_OF_A_DEVICE";

    // Built whenever it is needed and never stored.
    private static string DeviceKey => (SystemInfoDeviceUniqueIdentifier.getDeviceInfo() + Padding)[..32];

    private static string DeviceMark => AllStaticMemberVariable.GetMD5Hash(SystemInfoDeviceUniqueIdentifier.getDeviceInfo());

    /// <summary>Keeps what the server said of the account, readable on this device only.</summary>
    public void createToken(
        string userName, string gender, string emailConfirmed, string email, int loyaltyCurrent, int loyaltyTotalCollected, string userRole)
    {
        string key = DeviceKey;
        USER_NAME_BLANK = userName;
        DEVICE_ID = DeviceMark;
        USER_NAME = Ciphers.EncryptText(userName, key);
        USER_NAME_HASH = AllStaticMemberVariable.GetMD5Hash(USER_NAME);
        USER_GENDER = Ciphers.EncryptText(gender, key);
        DATE = Ciphers.EncryptText(SaveDates.ToText(DateTime.Now), key);
        EMAIL_CONFIRMED = Ciphers.EncryptText(emailConfirmed, key);
        EMAIL_ADDRESS = Ciphers.EncryptText(email, key);
        LOYALTY_POINTS = loyaltyCurrent;
        LOYALTY_POINTS_TOTAL_COLLECTED = loyaltyTotalCollected;
        USER_ROLE = userRole;
    }

    /// <summary>The user name, or a numbered blank if the field was changed or comes from another device.</summary>
    public string getUserName() =>
        AllStaticMemberVariable.GetMD5Hash(USER_NAME) == USER_NAME_HASH && Read(USER_NAME) is { } name && name != Blank
            ? name
            : Blank + AllStaticMemberVariable.getRandomValueFromTo(10000, 99999);

    public string getUserGender() => Read(USER_GENDER);

    public string getEmailConfirmed() => Read(EMAIL_CONFIRMED);

    public string getEmaiAddress() => Read(EMAIL_ADDRESS);

    /// <summary>True for an hour after the server was asked, on the same device.</summary>
    public bool isTokenValid() =>
        getUserGender() != Blank && getEmailConfirmed() != Blank && getEmaiAddress() != Blank
        && DEVICE_ID == DeviceMark
        && SaveDates.FromText(Read(DATE)) is { } made && DateTime.Now - made < TimeSpan.FromHours(1);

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
