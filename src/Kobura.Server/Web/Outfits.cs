using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;
using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web;

/// <summary>The outfits that can be bought, from "outfits.txt", in the order of the shop.</summary>
public static class Outfits
{
    private static readonly ConcurrentDictionary<int, string> Hashes = [];

    public static IReadOnlyList<Outfit> All { get; } = [.. TextTable.Read("outfits", "server").Rows.Select(static row => new Outfit(row.Number(0), row[1], row[2], row.Number(3)))];

    /// <summary>The file, or null if there is none of that number.</summary>
    public static byte[]? File(int id) => Assets.File("qev" + Key(id));

    /// <summary>SHA-256 of the file; empty if there is none.</summary>
    public static string Hash(int id) => Hashes.GetOrAdd(id, static id => File(id) is { } file ? Convert.ToHexStringLower(SHA256.HashData(file)) : "");

    /// <summary>The key of the possession.</summary>
    public static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);

    /// <param name="Id">Number of its file.</param>
    /// <param name="Name">What players read.</param>
    /// <param name="Gender">"f" or "m": whose body it fits.</param>
    /// <param name="Price">In loyalty points.</param>
    public sealed record Outfit(int Id, string Name, string Gender, int Price)
    {
        public Good Good => new(Possession.Outfit, Key(Id), Price, Currency.Loyalty, $"\"{Name}\" is yours");
    }
}
