/*
 * Keeps the newest state of a networked object beside a Glide that smooths it for display. States
 * set here restart the glide and wait to be sent; received ones are added to it. Both need times
 * on the same clock as the client's ServerSeconds.
 */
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
        Row = row;
        _state = ObjectState.Read(row.State);
        _glide = new Glide(time, _state);
        Values.TryUnpack(row.Data, out object?[]? data);
        Data = data;
    }

    public int Id => Row.Id;

    /// <summary>0 if the object belongs to the room.</summary>
    public int OwnerNumber => Row.Owner;

    public string Template => Row.Template;

    public IReadOnlyList<object?> Data { get; }

    /// <summary>
    /// Asked anew each time, so the answer follows the client's view of who moves the object.
    /// </summary>
    public bool IsMovedHere => _client.Moves(this);

    public ObjectState LatestState => _state;

    /// <summary>
    /// Reading this advances the glide and drops passed states, so it isn't a plain getter.
    /// </summary>
    public ObjectState ShownState => _glide.StateAt(_client.ServerSeconds);

    internal ObjectRow Row { get; }

    internal bool IsOnServer { get; set; }

    internal bool HasUnsentState { get; set; }

    internal void SetState(ObjectState state, double time)
    {
        _state = state;
        // Restarting shows the object's own movement at once, without the glide's delay.
        _glide.Restart(time, state);
        HasUnsentState = true;
    }

    internal void ReceiveState(ObjectState state, double time)
    {
        _state = state;
        _glide.Add(time, state);
    }
}
