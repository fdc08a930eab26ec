using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;

namespace Kobura.Game.Multiplayer;

/// <summary>Extensions that tell whether the player is in a room with others.</summary>
public static class RoomOfWorld
{
    extension(World world)
    {
        /// <summary>
        /// The player's connection to the room. It exists from the moment of joining, before the map is loaded; null without a room.
        /// </summary>
        public RoomsClient? Room => world.Get<RoomDeeds>() is var deeds && (deeds.Client ?? deeds.Next) is { Room: not null } client ? client : null;

        /// <summary>Whether this game controls objects without an owner. That is true without a room, and for the room's master.</summary>
        public bool IsOurs => world.Room is not { IsMaster: false };
    }
}
