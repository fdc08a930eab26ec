/*
 * Gathers the fields of a token; besides the values passed in, each newly constructed one gets its
 * own uuid and the time of its making.
 */
using System.Globalization;

namespace Kobura.Server.Accounts;

/// <summary>Content of a <see cref="SignedToken"/>, named as the game reads it.</summary>
public sealed record TokenData(string userName, string RPC = "", string iA = "", bool oneTimeToken = false)
{
    public const int OneTimeSeconds = 60;

    public string uuid { get; } = Guid.NewGuid().ToString("N");

    /// <summary>
    /// Universal time; the parts have no leading zeros.
    /// </summary>
    public string created { get; init; } = DateTime.UtcNow.ToString("yyyy M d H m s", CultureInfo.InvariantCulture);

    /// <summary>
    /// Set at construction only: a copy made by "with" keeps its lifetime, and its uuid too.
    /// </summary>
    public int expirationTimeInSeconds { get; } = oneTimeToken ? OneTimeSeconds : 3600;

    public string status { get; init; } = "OK";

    public string statusMsg { get; init; } = "";
}
