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

    /// <summary>0 if the object belongs to the room.</summary>
    public int Owner => Made.Owner;

    public string Template => Made.Template;

    public IReadOnlyList<object?> Data { get; }

    public bool IsMine => _client.Moves(this);

    public ObjectState Latest => _state;

    public ObjectState Shown => _glide.At(_client.ServerTime);

    internal ObjectRow Made { get; }

    internal bool IsTold { get; set; }

    internal bool HasNews { get; set; }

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
