using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>The player's account, as in the server's last answer.</summary>
public sealed partial class JSONAccount : LastingRecord
{
    /// <summary>Marks a field that is unset or can't be read on this device.</summary>
    public const string Blank = "-†-";

    /// <summary>The user name, enciphered with the device key.</summary>
    public string USER_NAME = Blank;

    public string USER_NAME_HASH = Blank;

    public int LOYALTY_POINTS;

    public int LOYALTY_POINTS_TOTAL_COLLECTED;
}
