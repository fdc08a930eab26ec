/*
 * Keeps a copy of the server's room list and asks the server to create or join rooms. RoomsListed
 * messages replace or amend the copy, then raise RoomListChanged. The answer to Create or Join
 * only reaches done; the room itself arrives separately in OnJoined.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed partial class RoomsClient
{
    private readonly Dictionary<string, ListedRoom> _rooms = [];

    public event Action? RoomListChanged;

    /// <summary>Isn't updated while the client is in a room.</summary>
    public IReadOnlyDictionary<string, ListedRoom> RoomList => _rooms;

    public bool HasRoomList { get; private set; }

    public bool HasTorch { get; set; } = true;

    /// <summary>Also joins the room, as its master; <see cref="Joined"/> follows.</summary>
    public void Create(RoomSettings settings, Action<RoomRefusal>? done = null)
    {
        // Kept because Settings needs it to reopen a lost room; OnJoined replaces it only if the
        // snapshot carries a password.
        _password = settings.Password;
        Ask(done, nameof(IRoomsHub.Create), settings.ToRequest());
    }

    public void Join(string room, string password = "", Action<RoomRefusal>? done = null)
    {
        _password = password;
        Ask(done, nameof(IRoomsHub.Join), room, password, HasTorch);
    }

    private void ListenInLobby(RoomsLink link) =>
        link.On<bool, RoomRow[], string[]>(nameof(IRoomsClient.RoomsListed), (all, rooms, gone) =>
        {
            HasRoomList = true;
            if (all)
            {
                _rooms.Clear();
            }

            foreach (var row in rooms)
            {
                _rooms[row.Name] = ListedRoom.From(row);
            }

            // Removal comes last, so a name in both arrays ends up removed.
            foreach (string name in gone)
            {
                _rooms.Remove(name);
            }

            RoomListChanged?.Invoke();
        });
}
