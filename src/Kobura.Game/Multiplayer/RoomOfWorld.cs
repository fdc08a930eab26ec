using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;

namespace Kobura.Game.Multiplayer;

public static class RoomOfWorld
{
    extension(World world)
    {
        /// <summary>
        /// The player's connection to the room, set as soon as the player has joined, even before the map is loaded. Null without a room.
        /// </summary>
        public RoomsClient? Room => world.Get<RoomDeeds>() is var deeds && (deeds.Client ?? deeds.JoiningRoom) is { Room: not null } client ? client : null;

        public bool IsControlledHere => world.Room is not { IsMaster: false };
    }
}
