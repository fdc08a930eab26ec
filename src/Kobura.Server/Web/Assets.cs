using System.Security.Cryptography;
using System.Text;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Web;

/// <summary>Files that the game downloads on demand: voice lines, and the movements and outfits in the folder "files".</summary>
public static class Assets
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "content", "server", "files");

    private static readonly Dictionary<string, byte[]> Voices =
        TextTable.Read("voices", "server").Rows.ToDictionary(static row => row[0], static row => Encoding.UTF8.GetBytes($"voice\n{row[1]}\n"));

    public static IReadOnlyList<Asset> All { get; } = [.. TextTable.Read("assets", "server").Rows.Select(Read)];

    public static byte[]? File(string id)
    {
        if (Voices.TryGetValue(id, out byte[]? voice))
        {
            return voice;
        }

        string file = Path.Combine(Folder, id + ".txt");
        bool isName = id.Length is > 0 and <= 64 && id.All(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_');
        return isName && System.IO.File.Exists(file) ? System.IO.File.ReadAllBytes(file) : null;
    }

    private static Asset Read(TextLine row) => new(id: row[0], asset_category: row[1], asset_name: row[2], description: row[3])
    {
        asset_data = Convert.ToHexStringLower(SHA256.HashData(File(row[0]) ?? throw new InvalidDataException($"The asset {row[0]} has no file"))),
    };

    /// <summary>A movement in the list for players.</summary>
    public sealed record Asset(string id, string asset_category, string asset_name, string description)
    {
        /// <summary>SHA-256 of the file, with which the game recognizes a damaged download.</summary>
        public required string asset_data { get; init; }
    }
}
