using System.Globalization;

namespace Kobura.Stage;

/// <summary>What a token says: who may make which remote call, and when it was issued.</summary>
public sealed class JwtData
{
    public string id = "", userName = "";
    public int pedestal;
    public string created = "";
    public int expirationTimeInSeconds = 3600;
    public string netViewId = "", status = "", RPC = "", iA = "", statusMsg = "", uuid = "";
    public bool oneTimeToken;

    /// <summary>The time of issue, or null if the text holds none.</summary>
    public DateTime? getDatetimeUTC() =>
        DateTime.TryParseExact(created, "yyyy M d H m s", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)
            ? time
            : null;
}
