using System.Security.Cryptography;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>Confirms an e-mail address by a link with a code that only its owner gets. It verifies the account too.</summary>
internal static class EmailConfirmation
{
    private const string Path = "/confirm";

    public static string NewCode() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    /// <summary>The link that confirms an address, once <see cref="Await"/> was told of the code.</summary>
    public static string Link(string publicAddress, string code) => $"{publicAddress}{Path}?code={code}";

    /// <summary>The player's confirmed address stays until the link is opened.</summary>
    public static void Await(Player player, string address, string code) => (player.NewEmail, player.EmailCode) = (address, DeviceKey.Hash(code));

    public static void MapEmailConfirmation(this WebApplication app) => app.MapGet(Path, static async (string? code, KoburaDb db, ChangeGate gate) =>
    {
        using var entered = await gate.Enter().ConfigureAwait(false);
        int confirmed = DeviceKey.Hash(code) is { } hash
            ? await db.Players.Where(p => p.EmailCode == hash)
                .ExecuteUpdateAsync(
                    static set => set.SetProperty(p => p.Email, p => p.NewEmail != "" ? p.NewEmail : p.Email).SetProperty(p => p.NewEmail, "")
                        .SetProperty(p => p.EmailConfirmed, true).SetProperty(p => p.Verified, true).SetProperty(p => p.EmailCode, (string?)null))
                .ConfigureAwait(false)
            : 0;
        return confirmed > 0 ? "Your e-mail address is confirmed. Have fun!" : "This link is no longer valid.";
    });
}
