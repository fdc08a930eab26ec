using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>Confirms an e-mail address by a link with a code that only its owner gets. It verifies the account too, if no other one has the address.</summary>
internal static class EmailConfirmation
{
    private const string Path = "/confirm";

    /// <summary>It begins with the account's number: to look through all accounts for each code that somebody tries would keep others waiting.</summary>
    public static string NewCode(Player player) => $"{player.Id}-{RandomNumberGenerator.GetHexString(32, lowercase: true)}";

    /// <summary>The link that confirms an address, once <see cref="Await"/> was told of the code.</summary>
    public static string Link(string publicAddress, string code) => $"{publicAddress}{Path}?code={code}";

    /// <summary>The player's confirmed address stays until the link is opened.</summary>
    public static void Await(Player player, string address, string code) => (player.NewEmail, player.EmailCode) = (address, DeviceKey.Hash(code));

    public static void MapEmailConfirmation(this WebApplication app)
    {
        // Programs that look through mails open each link: that alone must not give anybody's address to whoever wrote it into their account.
        app.MapGet(Path, static () => Guide.Show(
            "Is this your address?", "<p>Confirm it only if the number in the mail is that of your account.</p><form method=\"post\"><button>Yes, confirm it</button></form>"));
        app.MapPost(Path, Confirm);
    }

    private static async Task<string> Confirm(HttpContext http, string? code, KoburaDb db, Changes changes)
    {
        const string Old = "This link is no longer valid.";
        string? hash = DeviceKey.Hash(code);
        _ = long.TryParse(code?.Split('-')[0], CultureInfo.InvariantCulture, out long account);
        var waiting = db.Players.Where(p => p.Id == account && p.EmailCode == hash);

        // Nor does anybody who changes something wait for whoever tries codes.
        if (hash is null || !await waiting.AnyAsync().ConfigureAwait(false))
        {
            return Old;
        }

        // One after the other, whichever account it is for, or one inbox would verify all that ask at the same moment.
        return await changes.Make(0, async () =>
        {
            if (await waiting.SingleOrDefaultAsync().ConfigureAwait(false) is not { } player)
            {
                return Old;
            }

            if (player is { Verified: true, EmailConfirmed: true })
            {
                // It goes on standing for them, or two inboxes would verify any number of accounts.
                await db.Count(player.Id, Used(Inbox(player.Email))).ConfigureAwait(false);
            }

            string address = player.NewEmail.Length > 0 ? player.NewEmail : player.Email;
            (player.Email, player.NewEmail, player.EmailConfirmed, player.EmailCode) = (address, "", true, null);
            player.Verified |= !await IsOfAnother(db, player).ConfigureAwait(false);
            return "Your e-mail address is confirmed. Have fun!";
        }).ConfigureAwait(false);
    }

    /// <summary>What stands behind a "+" leads to the same inbox. So do dots at the largest provider; elsewhere they tell two people apart.</summary>
    public static string Inbox(string address)
    {
        string[] parts = address.ToLowerInvariant().Split('@');
        string user = parts[0].Split('+')[0];
        return $"{(parts[1] is "gmail.com" or "googlemail.com" ? user.Replace(".", "") : user)}@{parts[1]}";
    }

    /// <summary>One inbox verifies one player, or it would do so for any number of accounts.</summary>
    private static async Task<bool> IsOfAnother(KoburaDb db, Player player)
    {
        string inbox = Inbox(player.Email), used = Used(inbox), user = inbox.Split('@')[0], host = inbox[user.Length..], letters = user.Replace(".", "");
        var others = await db.Players
            .Where(p => p.Id != player.Id && p.EmailConfirmed && p.Email.ToLower().Replace(".", "").StartsWith(letters) && p.Email.ToLower().EndsWith(host))
            .Select(static p => p.Email).ToListAsync().ConfigureAwait(false);
        return others.Exists(o => Inbox(o) == inbox) || await db.Counters.AnyAsync(c => c.Name == used && c.PlayerId != player.Id).ConfigureAwait(false);
    }

    /// <summary>Name of the counter of who had that inbox before. It doesn't tell the address.</summary>
    private static string Used(string inbox) => $"inbox {Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(inbox)))}";
}
