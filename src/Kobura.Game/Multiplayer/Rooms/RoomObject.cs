using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>A networked object: every client of the room has its own copy, and one client moves it.</summary>
public sealed class RoomObject
{
    private readonly RoomsClient _client;
    private readonly Glide _glide;
    private ObjectState _state;

    internal RoomObject(RoomsClient client, ObjectRow row, double time)
    {
        _client = client;
        Made = row;
        _state = ObjectState.Read(row.State);
        _glide = new Glide(time, _state);
        Values.TryUnpack(row.Data, out object?[]? data);
        Data = data;
    }

    public int Id => Made.Id;

    /// <summary>Number of the player who owns the object, or 0 if it belongs to the room.</summary>
    public int Owner => Made.Owner;

    public string Template => Made.Template;

    public IReadOnlyList<object?> Data { get; }

    /// <summary>Whether this client moves it: its owner, or the master for the room's objects.</summary>
    public bool IsMine => _client.Moves(this);

    /// <summary>The latest state, without delay.</summary>
    public ObjectState Latest => _state;

    /// <summary>The state of a remote object to show in this frame.</summary>
    public ObjectState Shown => _glide.At(_client.ServerTime);

    internal ObjectRow Made { get; }

    /// <summary>Whether the server knows the object.</summary>
    internal bool IsTold { get; set; }

    /// <summary>Whether a state still has to be sent.</summary>
    internal bool HasNews { get; set; }

    /// <summary>Sets the state of an object that this client moves.</summary>
    internal void Put(ObjectState state, double time)
    {
        _state = state;
        _glide.Restart(time, state);
        HasNews = true;
    }

    internal void Hear(ObjectState state, double time)
    {
        _state = state;
        _glide.Add(time, state);
    }
}
