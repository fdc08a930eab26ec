using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>A room to open.</summary>
/// <param name="Name">No other room of the lobby may have it.</param>
public sealed record RoomSettings(string Name, int PlayerLimit)
{
    /// <summary>Empty for none. Only the server knows it; rows of the lobby tell whether there is one.</summary>
    public string Password { get; init; } = "";

    /// <summary>Whether more players may join.</summary>
    public bool Open { get; init; } = true;

    /// <summary>Whether the lobby lists it.</summary>
    public bool Visible { get; init; } = true;

    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>Names of the properties that the lobby sees; null for all, and for a title that a moderator gives it.</summary>
    public IReadOnlyCollection<string>? LobbyKeys { get; init; }

    internal RoomRequest ToRequest() =>
        new(Name, PlayerLimit, Password, Open, Visible, Values.PackTable(Properties), [.. LobbyKeys ?? [.. Properties.Keys, RoomKeys.Title]]);
}
