using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;

namespace Kobura.Game.Multiplayer;

/// <summary>The player who does a <see cref="RoomDeed"/>, as identified by the server.</summary>
/// <param name="Avatar">Null while none of theirs is in the map.</param>
/// <param name="Player">Null where there is no room.</param>
/// <param name="IsMe">Whether it is the player at this machine.</param>
public readonly record struct Doer(World World, Avatar? Avatar, RoomPlayer? Player, bool IsMe);
