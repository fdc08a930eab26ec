using System.Globalization;
using System.Security.Cryptography;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>Confirms an e-mail address by a secret link. This also verifies the account, if no other account has confirmed the address.</summary>
internal static class EmailConfirmation
{
    private const string Path = "/confirm";

    public static string NewCode(Player player) => $"{player.Id}-{RandomNumberGenerator.GetHexString(32, lowercase: true)}";

    /// <summary>The link works once <see cref="StoreAddress"/> has stored the code.</summary>
    public static string Link(string publicAddress, string code) => $"{publicAddress}{Path}?code={code}";

    public static void StoreAddress(Player player, string address, string code) => (player.NewEmail, player.EmailCode) = (address, DeviceKey.Hash(code));

    public static void MapEmailConfirmation(this WebApplication app)
    {
        // Mail scanners open links, so the page asks for a click.
        app.MapGet(Path, static () => Guide.Show(
            "Is this your address?", "<p>Confirm it only if the number in the mail is that of your account.</p><form method=\"post\"><button>Yes, confirm it</button></form>"));
        app.MapPost(Path, Confirm);
    }

    private static async Task<string> Confirm(string? code, KoburaDb db, Changes changes)
    {
        string? hash = DeviceKey.Hash(code);
        _ = long.TryParse(code?.Split('-')[0], CultureInfo.InvariantCulture, out long account);

        // Confirm one address at a time, since an address verifies only one account.
        return await changes.Make(0, async () =>
        {
            if (hash is null || await db.Players.SingleOrDefaultAsync(p => p.Id == account && p.EmailCode == hash) is not { } player)
            {
                return "This link is no longer valid.";
            }

            string address = player.NewEmail.Length > 0 ? player.NewEmail : player.Email;
            (player.Email, player.NewEmail, player.EmailConfirmed, player.EmailCode) = (address, "", true, null);
            player.Verified |= !await db.Players.AnyAsync(p => p.Id != account && p.EmailConfirmed && p.Email == address);
            return "Your e-mail address is confirmed. Have fun!";
        });
    }
}
