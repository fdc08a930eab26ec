namespace Kobura.Protocol.Rooms;

/// <param name="Password">The password; empty for none. It never leaves the server, so don't put it into the properties.</param>
/// <param name="Properties">A table, packed by <see cref="Values"/>.</param>
/// <param name="LobbyKeys">Names of the properties that the lobby shows.</param>
public sealed record RoomRequest(
    string Name, int PlayerLimit, string Password, bool Open, bool Visible, byte[] Properties, string[] LobbyKeys);
