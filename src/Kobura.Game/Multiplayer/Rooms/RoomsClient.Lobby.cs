using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed partial class RoomsClient
{
    private readonly Dictionary<string, ListedRoom> _rooms = [];

    public event Action? RoomListChanged;

    /// <summary>The lobby's visible rooms by name. The list isn't updated while the client is in a room.</summary>
    public IReadOnlyDictionary<string, ListedRoom> RoomList => _rooms;

    /// <summary>Whether the lobby has sent its list of rooms, even if the list is empty.</summary>
    public bool KnowsRooms { get; private set; }

    /// <summary>Whether the player has a torch. Only players with a torch can join rooms at night.</summary>
    public bool HasTorch { get; set; } = true;

    /// <summary>Opens a room and joins it as its master; <see cref="Joined"/> follows.</summary>
    public void Create(RoomSettings settings, Action<RoomRefusal>? done = null)
    {
        _password = settings.Password;
        Ask(done, nameof(IRoomsHub.Create), settings.ToRequest());
    }

    /// <summary>Joins a room; <see cref="Joined"/> follows.</summary>
    public void Join(string room, string password = "", Action<RoomRefusal>? done = null)
    {
        _password = password;
        Ask(done, nameof(IRoomsHub.Join), room, password, HasTorch);
    }

    private void ListenInLobby(RoomsLink link) =>
        link.On<bool, RoomRow[], string[]>(nameof(IRoomsClient.RoomsListed), (all, rooms, gone) =>
        {
            KnowsRooms = true;
            if (all)
            {
                _rooms.Clear();
            }

            foreach (var row in rooms)
            {
                _rooms[row.Name] = ListedRoom.From(row);
            }

            foreach (string name in gone)
            {
                _rooms.Remove(name);
            }

            RoomListChanged?.Invoke();
        });
}
