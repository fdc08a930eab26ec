using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;

namespace Kobura.Game.Multiplayer;

/// <summary>The one way to ask whether others play along.</summary>
public static class RoomOfWorld
{
    extension(World world)
    {
        /// <summary>
        /// The player's connection to the room. It exists from the moment of joining, before the map is loaded; null for a player alone.
        /// </summary>
        public RoomsClient? Room => world.Get<RoomDeeds>() is var deeds && (deeds.Client ?? deeds.Next) is { Room: not null } client ? client : null;

        /// <summary>Whether this game decides about what has no owner: alone always, in a room as its master.</summary>
        public bool IsOurs => world.Room is not { IsMaster: false };
    }
}
