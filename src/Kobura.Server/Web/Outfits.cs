/*
 * Reads the outfit table once, on first use, and makes each row a good that is paid for with
 * loyalty points. An outfit's number leads to its asset file and to that file's hash, and hashes
 * are kept while the server runs.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;
using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web;

public static class Outfits
{
    private static readonly ConcurrentDictionary<int, string> Hashes = [];

    public static IReadOnlyList<Outfit> All { get; } = [.. TextTable.Read("outfits", "server").Rows.Select(static row => new Outfit(row.Number(0), row[1], row[2], row.Number(3)))];

    public static byte[]? File(int id) => Assets.File("qev" + Key(id));

    /// <summary>
    /// The file is read only for the first question about a number. A missing file gives an empty
    /// text, which is remembered as well.
    /// </summary>
    public static string Hash(int id) => Hashes.GetOrAdd(id, static id => File(id) is { } file ? Convert.ToHexStringLower(SHA256.HashData(file)) : "");

    public static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);

    /// <param name="Gender">"f" or "m": the body that the outfit fits.</param>
    public sealed record Outfit(int Id, string Name, string Gender, int Price)
    {
        public Good Good => new(Possession.Outfit, Key(Id), Price, Currency.Loyalty, $"\"{Name}\" is yours");
    }
}
