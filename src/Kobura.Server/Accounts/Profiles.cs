using System.Globalization;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>Makes the profile that the game loads at its start. What it leaves out has the game's default.</summary>
public sealed class Profiles(KoburaDb db, SigningKey key, ServerOptions options)
{
    private static readonly object[] Settings =
    [
        .. ServerContent.Table("settings.txt").Select(static row => new { name = row[0], value = int.Parse(row[1], CultureInfo.InvariantCulture) }),
    ];

    /// <summary>Possessions whose key is the name of a field that says "1".</summary>
    private static readonly string[] Flags = [Possession.Skill, Possession.Dragon, Possession.Exclusive];

    private static readonly string[] FirstRunes =
    [
        "rune_1_chat", "rune_2_story", "rune_3_shopping", "rune_4_scan", "rune_5_addict", "rune_6_force", "rune_7", "rune_8", "rune_9", "rune_10",
    ];

    /// <summary>Notes that the player has come, and returns the profile.</summary>
    public async Task<Dictionary<string, object>> Welcome(Player player, string version)
    {
        int daysAgo = PlayDays.Note(player, DateTime.UtcNow);
        var profile = new Dictionary<string, object>
        {
            ["userName"] = player.Name,
            ["latestVersionMsg"] = MustUpdate(version) ? "UPDATE_GAME" : "",
            ["gender"] = player.Gender,
            ["confirmed"] = Flag(player.EmailConfirmed),
            ["user_email"] = player.Email,
            ["af"] = player.Verified,
            ["loyalty"] = Text(player.Loyalty),
            ["loyaltyTotal"] = Text(player.LoyaltyTotal),
            ["user_role"] = player.Role,
            ["banned_from_chat"] = Flag(player.BannedFromChat),
            ["lastTimePlayed"] = Text(daysAgo),
            ["rune_selected"] = Text(player.SelectedRune),
            ["isNoob"] = player.DaysPlayed <= 3 ? 1 : 0,
            ["aiSettings"] = Settings,
            ["jwtCustom"] = SignedToken.Issue(key, new TokenData(player.Name)),
        };
        foreach (var owned in await Owned(player).ConfigureAwait(false))
        {
            profile[owned] = "1";
        }

        return profile;
    }

    public bool MustUpdate(string version) =>
        Version.TryParse(version, out var asked) && Version.TryParse(options.OldestVersion, out var oldest) && asked < oldest;

    /// <summary>Names of the profile's flags for what the player owns.</summary>
    public async Task<HashSet<string>> Owned(Player player)
    {
        var all = await db.Possessions.AsNoTracking().Where(p => p.PlayerId == player.Id).ToListAsync().ConfigureAwait(false);
        return
        [
            .. all.Where(static p => Flags.Contains(p.Kind)).Select(static p => p.Key),
            .. all.Where(static p => p.Kind == Possession.Rune).Select(static p => RuneField(int.Parse(p.Key, CultureInfo.InvariantCulture))),
        ];
    }

    private static string RuneField(int number) => number <= FirstRunes.Length ? FirstRunes[number - 1] : $"rune{number}";

    private static string Flag(bool value) => value ? "1" : "0";

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
