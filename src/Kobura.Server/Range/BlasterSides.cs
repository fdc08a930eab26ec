/*
 * Stores which skin is on each side of a blaster, one possession for each side. The key is
 * blaster, side and skin with spaces between, such as "laser_1 0 42"; Put writes it, Clear finds
 * it by its start, and SkinsOf takes it apart. Names therefore have to come through ReadName,
 * which lets no space in.
 */
using System.Globalization;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Range;

/// <summary>The skins on the sides of a player's blasters. They are stored as possessions whose key names blaster, side and skin.</summary>
public sealed class BlasterSides(KoburaDb db)
{
    public const int SideCount = 2;

    private const string PossessionKind = "blaster-side";

    private const int MostNameLetters = 30;

    public static string ReadName(Ask ask) =>
        ask.Text("weapon", MostNameLetters) is { Length: > 0 } name && name.All(static c => char.IsAsciiLetterOrDigit(c) || c == '_')
            ? name
            : throw new Refusal("There is no such blaster");

    /// <summary>Call it inside a transaction.</summary>
    public async Task Clear(Player player, string blaster, int? side = null)
    {
        // The space at the end keeps "laser" from matching "laser_1" too. The rows are only marked
        // for removal until the caller saves.
        string start = side is { } one ? string.Create(CultureInfo.InvariantCulture, $"{blaster} {one} ") : blaster + " ";
        db.Possessions.RemoveRange(await db.Possessions.Where(p => p.PlayerId == player.Id && p.Kind == PossessionKind && p.Key.StartsWith(start)).ToListAsync());
    }

    /// <summary>
    /// The side has to be 0 or 1, as SkinsOf uses it as an index.
    /// </summary>
    public async Task Put(Player player, string blaster, int side, long skin)
    {
        await Clear(player, blaster, side);
        // The same skin put on again has the same key as the row removed, so that has to be gone
        // first.
        await db.SaveChangesAsync();
        db.Give(player.Id, PossessionKind, string.Create(CultureInfo.InvariantCulture, $"{blaster} {side} {skin}"));
    }

    public async Task<string[]> SkinsOf(Player player, string blaster)
    {
        // A side without a possession stays "0".
        string[] skins = ["0", "0"];
        foreach (string key in await db.Possessions.Where(p => p.PlayerId == player.Id && p.Kind == PossessionKind && p.Key.StartsWith(blaster + " "))
            .Select(static p => p.Key).ToListAsync())
        {
            string[] parts = key.Split(' ');
            skins[int.Parse(parts[1], CultureInfo.InvariantCulture)] = parts[2];
        }

        return skins;
    }
}
