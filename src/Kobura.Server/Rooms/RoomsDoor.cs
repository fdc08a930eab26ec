using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Authorization;

namespace Kobura.Server.Rooms;

/// <summary>Lets in who shows a token of an account that exists.</summary>
internal static class RoomsDoor
{
    public static void Guard(AuthorizationPolicyBuilder policy) => policy.RequireAuthenticatedUser().RequireAssertion(IsKnown);

    /// <summary>The account behind a connection that was let in.</summary>
    public static Player KnownPlayer(this HttpContext http) => (Player)http.Items[typeof(Player)]!;

    private static async Task<bool> IsKnown(AuthorizationHandlerContext context)
    {
        if (context.User.Identity?.IsAuthenticated != true || context.Resource is not HttpContext http)
        {
            return false;
        }

        using var turn = await http.RequestServices.GetRequiredService<Turns>()
            .Take(http.Connection.RemoteIpAddress.Network(), isSlow: false, http.RequestAborted).ConfigureAwait(false);

        // Since the token was given the account may have got another name or role, or be gone, and the device be logged out.
        using var scope = http.RequestServices.CreateScope();
        var accounts = scope.ServiceProvider.GetRequiredService<AccountBook>();
        var player = await accounts.Player(PlayerTokens.AccountOf(context.User)).ConfigureAwait(false);
        http.Items[typeof(Player)] = player;
        string device = PlayerTokens.DeviceOf(context.User);
        if (player is null || (device.Length > 0 && await accounts.Find(device).ConfigureAwait(false) != player.Id))
        {
            return false;
        }

        http.Features.Get<Caller>()?.Device = device;
        return true;
    }
}
