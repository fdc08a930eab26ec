namespace Kobura.Protocol.Rooms;

/// <param name="Password">The password; empty for none. Don't put it into the properties, which all players get.</param>
/// <param name="Properties">A table, packed by <see cref="Values"/>.</param>
/// <param name="LobbyKeys">Names of the properties that the lobby shows.</param>
public sealed record RoomRequest(
    string Name, int PlayerLimit, string Password, bool Open, bool Visible, byte[] Properties, string[] LobbyKeys);
