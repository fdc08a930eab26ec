using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>What the server last said of the player's account.</summary>
public sealed partial class JSONAccount : LastingRecord
{
    /// <summary>Marks a field that is unset or can't be read here.</summary>
    public const string Blank = "-†-";

    /// <summary>The user name in plain text.</summary>
    public string USER_NAME_BLANK = Blank;

    /// <summary>The user name, enciphered with the device key.</summary>
    public string USER_NAME = Blank;

    /// <summary>MD5 digest text of the enciphered USER_NAME.</summary>
    public string USER_NAME_HASH = Blank;

    /// <summary>Gender, enciphered.</summary>
    public string USER_GENDER = Blank;

    /// <summary>Check sum of the device on which the token was made.</summary>
    public string DEVICE_ID = Blank;

    /// <summary>Time the token was made, "dd-MM-yyyy HH:mm:ss", enciphered.</summary>
    public string DATE = Blank;

    /// <summary>E-mail confirmation state as the server sent it, enciphered.</summary>
    public string EMAIL_CONFIRMED = Blank;

    /// <summary>E-mail address, enciphered.</summary>
    public string EMAIL_ADDRESS = Blank;

    /// <summary>Current loyalty points.</summary>
    public int LOYALTY_POINTS;

    /// <summary>Loyalty points collected in total.</summary>
    public int LOYALTY_POINTS_TOTAL_COLLECTED;

    /// <summary>Role as the server sent it.</summary>
    public string USER_ROLE = "User";
}
