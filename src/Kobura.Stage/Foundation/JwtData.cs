using System.Globalization;

namespace Kobura.Stage;

/// <summary>Content of a token: the player, the permitted remote call and the time of issue.</summary>
public sealed class JwtData
{
    public string id = "", userName = "";
    public int pedestal;
    public string created = "";
    public int expirationTimeInSeconds = 3600;
    public string netViewId = "", status = "", RPC = "", iA = "", statusMsg = "", uuid = "";
    public bool oneTimeToken;

    public DateTime? getDatetimeUTC() =>
        DateTime.TryParseExact(created, "yyyy M d H m s", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)
            ? time
            : null;
}
