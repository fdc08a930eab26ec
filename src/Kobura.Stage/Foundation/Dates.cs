using System.Globalization;

namespace Kobura.Stage;

/// <summary>Dates as the player's language writes them, for all texts that players read.</summary>
public static class Dates
{
    private static readonly string[] Sent = ["yyyy-MM-dd HH:mm:ss", "yyyy-MM-dd HH:mm"];

    /// <param name="at">In universal time, if it doesn't say that it is the player's own.</param>
    public static string Day(DateTime at) => Write(at, TranslationManager.Instance.getValue("DATE"));

    /// <inheritdoc cref="Day"/>
    public static string DayAndTime(DateTime at) => Write(at, TranslationManager.Instance.getValue("DATE") + " HH:mm");

    /// <summary>A day or moment that the server has sent; any other text stays as it is.</summary>
    public static string Read(string sent) =>
        DateTime.TryParseExact(sent, Sent, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var moment) ? DayAndTime(moment)
        : DateTime.TryParseExact(sent, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var day) ? Day(day)
        : sent;

    private static string Write(DateTime at, string form) => at.ToLocalTime().ToString(form, CultureInfo.InvariantCulture);
}
