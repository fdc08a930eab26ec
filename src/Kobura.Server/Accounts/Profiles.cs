/*
 * Builds the fields that the game gets about its player. Welcome first records the visit, then
 * fills in the fields from the player's data, and last lets the registered profile parts, such as
 * OwnedFields, add theirs. Most numbers and flags go out as text.
 */
using System.Globalization;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Web;

namespace Kobura.Server.Accounts;

/// <summary>Missing fields of a profile mean the game's default.</summary>
public sealed class Profiles(KoburaDb db, IEnumerable<IProfilePart> parts, SigningKey key, ServerOptions options)
{
    private static readonly object[] Settings = [.. OwnerSettings.Rows.Select(static row => new { name = row.Key, value = row.Value })];

    public async Task<Dictionary<string, object>> Welcome(Player player, Ask ask)
    {
        // Has to come first: it can raise DaysPlayed, which "isNoob" reads below. It only changes
        // tracked entities, and saving them is left to the caller.
        int daysAgo = await PlayDays.RecordPlay(db, player, DateTime.UtcNow);
        var profile = new Dictionary<string, object>
        {
            ["userName"] = player.Name,
            ["accountNumber"] = player.Id,
            ["serverSendsMail"] = options.Mail is not null,
            ["latestVersionMsg"] = MustUpdate(ask.Optional("version")) ? "UPDATE_GAME" : "",
            ["gender"] = player.Gender,
            ["confirmed"] = Flag(player.EmailConfirmed),
            ["user_email"] = player.EmailConfirmed || player.NewEmail.Length == 0 ? player.Email : player.NewEmail,
            ["af"] = player.Verified,
            ["loyalty"] = Text(player.Loyalty),
            ["loyaltyTotal"] = Text(player.LoyaltyTotal),
            ["user_role"] = player.Role,
            ["banned_from_chat"] = Flag(!player.MayChat),
            ["lastTimePlayed"] = Text(daysAgo),
            ["rune_selected"] = Text(player.SelectedRune),
            ["sign"] = Sign.IconOf(player.SelectedRune),
            ["name_colors"] = player.NameColors,
            ["isNoob"] = player.DaysPlayed <= 3 ? 1 : 0,
            ["aiSettings"] = Settings,
            ["jwtCustom"] = SignedToken.Issue(key, new TokenData(player.Name)),
        };
        // The parts run after the fields above are set, so a part that uses one of those names
        // replaces its value.
        foreach (var part in parts)
        {
            await part.AddTo(profile, player, ask.Edition);
        }

        return profile;
    }

    /// <summary>
    /// False if either text isn't a version, so an unreadable one never asks for an update.
    /// Versions compare number by number: "1.9" is older than "1.10", though as text it would come
    /// later.
    /// </summary>
    public bool MustUpdate(string version) =>
        Version.TryParse(version, out var asked) && Version.TryParse(options.OldestVersion, out var oldest) && asked < oldest;

    private static string Flag(bool value) => value ? "1" : "0";

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
