using Kobura.Stage;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Lets the running game's player into the rooms.</summary>
public static class RoomsAccount
{
    /// <summary>A client for the game's server and account, not yet connected.</summary>
    public static RoomsClient NewClient() => new(GameState.ServerAddress, Token, GameState.Clock);

    private static async Task<string?> Token()
    {
        var reply = await WebApi.Ask("getRoomsToken").ConfigureAwait(false);
        return reply.IsOk ? reply[1] : null;
    }
}
