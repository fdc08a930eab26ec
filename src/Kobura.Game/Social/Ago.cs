/*
 * Puts moments into words for lists and messages, measured against the present time in UTC.
 */
using System.Globalization;

namespace Kobura.Game.Social;

/// <summary>Takes moments in universal time.</summary>
internal static class Ago
{
    public static string Of(DateTime at)
    {
        var since = DateTime.UtcNow - at;
        // The first fitting case wins, so the order matters. A moment in the future gives a
        // negative span and reads "Just now".
        return since switch
        {
            { TotalMinutes: < 2 } => "Just now",
            { TotalHours: < 1 } => $"{since.TotalMinutes:0} minutes ago",
            { TotalHours: < 2 } => "An hour ago",
            { TotalDays: < 1 } => $"{since.TotalHours:0} hours ago",
            { TotalDays: < 2 } => "Yesterday",
            _ => $"{since.TotalDays:0} days ago",
        };
    }

    /// <summary>
    /// Compares local dates: at 00:10, a moment at 23:50 is no longer today and reads "20 minutes
    /// ago".
    /// </summary>
    public static string TimeOrAgo(DateTime at) => at.ToLocalTime().Date == DateTime.Today ? at.ToLocalTime().ToString("HH:mm", CultureInfo.InvariantCulture) : Of(at);

    public static string PlayingTime(DateTime since) => (DateTime.UtcNow - since).TotalDays is >= 2 and var days ? $"Plays here for {days:0} days" : "New here";
}
