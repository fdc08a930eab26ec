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
        /// The connection to the room in which the player is, from the moment they are let in, when its map still has to load; null
        /// for who plays alone.
        /// </summary>
        public RoomsClient? Room =>
            (world.Get<RoomDeeds>().Client ?? (RoomVisit.Exists ? RoomVisit.Instance.Client : null)) is { Room: not null } client ? client : null;

        /// <summary>
        /// The avatars that count for the player: all but those whom they have blocked or hidden. Whatever goes to the nearest one, waits for somebody or
        /// keeps away asks here.
        /// </summary>
        public IEnumerable<Avatar> Company => world.Live<Avatar>().Cast<Avatar>().Where(static a => a.IsOwn || !Prank.IsAvoided(a.Object));

        /// <summary>Whether this game decides what happens to what nobody owns: alone always, in a room as its master.</summary>
        public bool IsOurs => world.Room is not { IsMaster: false };

        /// <summary>Whether somebody decides it whom the player has blocked or hidden: then it goes on here by itself.</summary>
        public bool HasUnwelcomeMaster => world.Room is { IsMaster: false, Master: { } master } && Prank.IsAvoided(world, master.Account);
    }
}
