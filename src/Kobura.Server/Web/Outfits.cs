using System.Globalization;

namespace Kobura.Server.Web;

/// <summary>The outfits that can be bought, from "outfits.txt", in the order of the shop.</summary>
public static class Outfits
{
    public static IReadOnlyList<Outfit> All { get; } = [.. ServerContent.Table("outfits.txt").Select(static row =>
        new Outfit(int.Parse(row[0], CultureInfo.InvariantCulture), row[1], row[2], int.Parse(row[3], CultureInfo.InvariantCulture)))];

    /// <summary>The file, or null if there is none of that number.</summary>
    public static byte[]? File(int id) => Assets.File("qev" + Key(id));

    /// <summary>The key of the possession.</summary>
    public static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);

    /// <param name="Id">Number of its file.</param>
    /// <param name="Name">What players read.</param>
    /// <param name="Gender">"f" or "m": whose body it fits.</param>
    /// <param name="Price">In loyalty points.</param>
    public sealed record Outfit(int Id, string Name, string Gender, int Price);
}
