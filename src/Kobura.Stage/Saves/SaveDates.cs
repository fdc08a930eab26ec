using System.Globalization;

namespace Kobura.Stage.Saves;

/// <summary>Local times as the save game writes them.</summary>
public static class SaveDates
{
    private const string Form = "dd-MM-yyyy HH:mm:ss";

    public static string ToText(DateTime time) => time.ToString(Form, CultureInfo.InvariantCulture);
}
