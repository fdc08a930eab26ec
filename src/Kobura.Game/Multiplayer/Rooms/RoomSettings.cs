using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <param name="Name">The room's name, which must be unique in the lobby.</param>
public sealed record RoomSettings(string Name, int PlayerLimit)
{
    /// <summary>The room's password; empty for none. The lobby's list only shows whether there is one.</summary>
    public string Password { get; init; } = "";

    /// <summary>Whether more players may join.</summary>
    public bool Open { get; init; } = true;

    /// <summary>Whether the lobby lists the room.</summary>
    public bool Visible { get; init; } = true;

    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>Names of the properties that the lobby sees; null for all.</summary>
    public IReadOnlyCollection<string>? LobbyKeys { get; init; }

    internal RoomRequest ToRequest() =>
        new(Name, PlayerLimit, Password, Open, Visible, Values.PackTable(Properties), [.. LobbyKeys ?? [.. Properties.Keys, RoomKeys.Title]]);
}
