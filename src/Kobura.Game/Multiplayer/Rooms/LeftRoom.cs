using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>A room that the player has lost, as needed to come back to it later.</summary>
/// <param name="Settings">Opens it again as it was.</param>
/// <param name="IsOwn">Whether the player had opened it.</param>
/// <param name="Unheard">What the player has built there since the connection was gone.</param>
public sealed record LeftRoom(RoomSettings Settings, bool IsOwn, IReadOnlyList<(DocumentKind Kind, DocumentEntry[] Entries)> Unheard);
