/*
 * Reads the player's possessions in one query and writes "1" into the profile for each. The
 * field's name depends on the kind: skills, dragons and exclusives use their own key, while runes
 * of the edition's kind get a name from RuneField. Runes of another edition are left out.
 */
using System.Globalization;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>Sets a field of the profile to "1" for each skill, special unlock, dragon and rune of the player.</summary>
internal sealed class OwnedFields(KoburaDb db) : IProfilePart
{
    private static readonly string[] KindsWithFieldKeys = [Possession.Skill, Possession.Dragon, Possession.Exclusive];

    private static readonly string[] FirstRuneFields =
    [
        "rune_1_chat", "rune_2_story", "rune_3_shopping", "rune_4_scan", "rune_5_addict", "rune_6_force", "rune_7", "rune_8", "rune_9", "rune_10",
    ];

    public async Task AddTo(Dictionary<string, object> profile, Player player, string edition)
    {
        string rune = RuneTask.PossessionKind(edition);
        var owned = await db.Possessions.AsNoTracking().Where(p => p.PlayerId == player.Id && (p.Kind == rune || KindsWithFieldKeys.Contains(p.Kind)))
            .ToListAsync();
        foreach (var possession in owned)
        {
            // A rune's key is its number as text; a key that isn't a number would throw here.
            profile[possession.Kind == rune ? RuneField(int.Parse(possession.Key, CultureInfo.InvariantCulture)) : possession.Key] = "1";
        }
    }

    /// <summary>
    /// Runes count from 1: 1 gives "rune_1_chat", 10 gives "rune_10", and 11 falls past the table
    /// to "rune11", without the second underscore.
    /// </summary>
    private static string RuneField(int number) => number <= FirstRuneFields.Length ? FirstRuneFields[number - 1] : $"rune{number}";
}
