using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <param name="Name">Must be unique in the lobby.</param>
public sealed record RoomSettings(string Name, int PlayerLimit)
{
    /// <summary>Empty for none.</summary>
    public string Password { get; init; } = "";

    public bool IsOpen { get; init; } = true;

    public bool IsListed { get; init; } = true;

    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>Names of the properties that the lobby sees; null for all.</summary>
    public IReadOnlyCollection<string>? LobbyKeys { get; init; }

    internal RoomRequest ToRequest() =>
        new(Name, PlayerLimit, Password, IsOpen, IsListed, Values.PackTable(Properties), [.. LobbyKeys ?? [.. Properties.Keys, RoomKeys.Title]]);
}
