/*
 * Creates room clients that fetch their token through a function when needed; a failed request
 * gives null.
 */
using Kobura.Stage;

namespace Kobura.Game.Multiplayer.Rooms;

public static class RoomsAccount
{
    public static RoomsClient NewClient() => new(GameState.ServerAddress, Token, GameState.Clock);

    private static async Task<string?> Token()
    {
        var reply = await WebApi.Ask("getRoomsToken").ConfigureAwait(false);
        return reply.IsOk ? reply[1] : null;
    }
}
