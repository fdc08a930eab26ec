using System.Security.Claims;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.AspNetCore.Authorization;

namespace Kobura.Server.Rooms;

/// <summary>Admits connections with the token of an existing account.</summary>
internal static class RoomsDoor
{
    public static void Guard(AuthorizationPolicyBuilder policy) => policy.RequireAuthenticatedUser().RequireAssertion(IsKnown);

    /// <summary>The account as it was when the connection began.</summary>
    public static Player KnownPlayer(this HttpContext http) => (Player)http.Items[typeof(Player)]!;

    /// <summary>The present account. Null if it was deleted or the device logged out since the token was issued.</summary>
    public static async Task<Player?> FindPlayer(this HttpContext http, ClaimsPrincipal user)
    {
        string device = PlayerTokens.DeviceOf(user);
        using var scope = http.RequestServices.CreateScope();
        var accounts = scope.ServiceProvider.GetRequiredService<AccountBook>();
        var player = await accounts.Player(PlayerTokens.AccountOf(user));
        return player is null || (device.Length > 0 && await accounts.Find(device) != player.Id) ? null : player;
    }

    private static async Task<bool> IsKnown(AuthorizationHandlerContext context)
    {
        if (context.User.Identity?.IsAuthenticated != true || context.Resource is not HttpContext http
            || await http.FindPlayer(context.User) is not { } player)
        {
            return false;
        }

        http.Items[typeof(Player)] = player;
        return true;
    }
}
