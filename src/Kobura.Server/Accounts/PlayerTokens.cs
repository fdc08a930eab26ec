/*
 * Issues bearer tokens that last an hour and carry the account number and a device digest as
 * claims, and reads these claims back. Issue seals the ticket with the bearer scheme's own
 * protector, so that the scheme's handler can open it. AccountOf and DeviceOf then work on the
 * user that comes out.
 */
using System.Globalization;
using System.Security.Claims;
using Kobura.Server.Data;
using Microsoft.AspNetCore.Authentication;
using Microsoft.AspNetCore.Authentication.BearerToken;
using Microsoft.Extensions.Options;

namespace Kobura.Server.Accounts;

/// <summary>Bearer tokens that identify players to the rooms, so that the device's key isn't sent there.</summary>
public sealed class PlayerTokens(IOptionsMonitor<BearerTokenOptions> bearer)
{
    private const string Scheme = BearerTokenDefaults.AuthenticationScheme;

    public static readonly TimeSpan Lifetime = TimeSpan.FromHours(1);

    /// <summary>
    /// Throws if the user has no account claim, so call it only for users who are signed in.
    /// </summary>
    public static long AccountOf(ClaimsPrincipal user) => long.Parse(user.FindFirstValue(ClaimTypes.NameIdentifier)!, CultureInfo.InvariantCulture);

    /// <summary>A digest by <see cref="DeviceKey"/>; empty for none.</summary>
    public static string DeviceOf(ClaimsPrincipal user) => user.FindFirstValue(ClaimTypes.Thumbprint) ?? "";

    public string Issue(Player player, string device = "")
    {
        var number = new Claim(ClaimTypes.NameIdentifier, player.Id.ToString(CultureInfo.InvariantCulture));
        var user = new ClaimsPrincipal(new ClaimsIdentity([number, new Claim(ClaimTypes.Thumbprint, device)], Scheme));
        // The expiry travels inside the sealed ticket; no list of tokens is kept here.
        var properties = new AuthenticationProperties { ExpiresUtc = DateTimeOffset.UtcNow + Lifetime };
        return bearer.Get(Scheme).BearerTokenProtector.Protect(new AuthenticationTicket(user, properties, Scheme));
    }
}
