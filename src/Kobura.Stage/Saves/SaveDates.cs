using System.Globalization;

namespace Kobura.Stage.Saves;

/// <summary>Local times as the save game writes them.</summary>
public static class SaveDates
{
    private const string Form = "dd-MM-yyyy HH:mm:ss";

    public static string ToText(DateTime time) => time.ToString(Form, CultureInfo.InvariantCulture);

    /// <summary>The time, or null if the text holds none.</summary>
    public static DateTime? FromText(string text) =>
        DateTime.TryParseExact(text, Form, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time) ? time : null;
}
