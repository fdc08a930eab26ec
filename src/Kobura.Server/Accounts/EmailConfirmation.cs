using System.Security.Cryptography;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>Confirms an e-mail address by a link with a code that only its owner gets. It verifies the account too.</summary>
internal static class EmailConfirmation
{
    private const string Path = "/confirm";

    /// <summary>A new code for the player; returns the link that confirms the address.</summary>
    public static string Begin(Player player, string address, string publicAddress)
    {
        string code = RandomNumberGenerator.GetHexString(32, lowercase: true);
        (player.Email, player.EmailConfirmed, player.EmailCode) = (address, false, DeviceKey.Hash(code));
        return $"{publicAddress}{Path}?code={code}";
    }

    public static void MapEmailConfirmation(this WebApplication app) => app.MapGet(Path, static async (string? code, KoburaDb db, ChangeGate gate) =>
    {
        using var entered = await gate.Enter().ConfigureAwait(false);
        int confirmed = DeviceKey.Hash(code) is { } hash
            ? await db.Players.Where(p => p.EmailCode == hash)
                .ExecuteUpdateAsync(
                    static set => set.SetProperty(p => p.EmailConfirmed, true).SetProperty(p => p.Verified, true).SetProperty(p => p.EmailCode, (string?)null))
                .ConfigureAwait(false)
            : 0;
        return confirmed > 0 ? "Your e-mail address is confirmed. Have fun!" : "This link is no longer valid.";
    });
}
