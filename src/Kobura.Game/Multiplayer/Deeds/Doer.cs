using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;

namespace Kobura.Game.Multiplayer;

/// <param name="Avatar">The player's avatar; null while there is none in the map.</param>
/// <param name="Player">The player in the room; null without a room.</param>
public readonly record struct Doer(World World, Avatar? Avatar, RoomPlayer? Player, bool IsMe);
