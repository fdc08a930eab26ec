/*
 * Shows moments in local time, in the form that the translation "DATE" gives.
 */
using System.Globalization;

namespace Kobura.Stage;

public static class Dates
{
    private static readonly string[] ServerFormats = ["yyyy-MM-dd HH:mm:ss", "yyyy-MM-dd HH:mm"];

    /// <param name="at">Counts as universal time unless it is marked as local.</param>
    public static string Day(DateTime at) => Write(at, TranslationManager.Instance.getValue("DATE"));

    public static string DayAndTime(DateTime at) => Write(at, TranslationManager.Instance.getValue("DATE") + " HH:mm");

    /// <summary>
    /// Values with a time are read as universal time. A bare date is read as local, since
    /// conversion could otherwise move it to the previous day. Texts in other forms are returned
    /// unchanged.
    /// </summary>
    public static string Read(string sent) =>
        DateTime.TryParseExact(sent, ServerFormats, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var moment) ? DayAndTime(moment)
        : DateTime.TryParseExact(sent, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var day) ? Day(day)
        : sent;

    private static string Write(DateTime at, string form) => at.ToLocalTime().ToString(form, CultureInfo.InvariantCulture);
}
