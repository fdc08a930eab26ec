using System.Globalization;
using System.Security.Claims;
using Kobura.Server.Data;
using Microsoft.AspNetCore.Authentication;
using Microsoft.AspNetCore.Authentication.BearerToken;
using Microsoft.Extensions.Options;

namespace Kobura.Server.Accounts;

/// <summary>Bearer tokens that tell the rooms who a player is, so that the device's key stays between player and server.</summary>
public sealed class PlayerTokens(IOptionsMonitor<BearerTokenOptions> bearer)
{
    private const string Scheme = BearerTokenDefaults.AuthenticationScheme;

    public static readonly TimeSpan Lifetime = TimeSpan.FromHours(1);

    /// <summary>
    /// Who a player is to the rooms: the user name as the identity's name, the account's number as
    /// <see cref="ClaimTypes.NameIdentifier"/>, and the role if there is one.
    /// </summary>
    public static ClaimsPrincipal Principal(Player player)
    {
        var claims = new List<Claim>
        {
            new(ClaimTypes.Name, player.Name),
            new(ClaimTypes.NameIdentifier, player.Id.ToString(CultureInfo.InvariantCulture)),
        };
        if (player.Role.Length > 0)
        {
            claims.Add(new Claim(ClaimTypes.Role, player.Role));
        }

        return new ClaimsPrincipal(new ClaimsIdentity(claims, Scheme));
    }

    public string Issue(Player player)
    {
        var properties = new AuthenticationProperties { ExpiresUtc = DateTimeOffset.UtcNow + Lifetime };
        return bearer.Get(Scheme).BearerTokenProtector.Protect(new AuthenticationTicket(Principal(player), properties, Scheme));
    }
}
