/*
 * Mirrors the room's networked objects and exchanges their creation, destruction and movement with
 * the server. Local creation and destruction change _objects at once and are then reported to the
 * server. SetState records movement of objects that this client moves, SendStates sends it in
 * batches at a limited rate, and OnStates applies what arrives for the others. After a broken
 * connection, CatchUp calls CatchUpObjects to reconcile _objects with the server's snapshot.
 * OnPlayerLeft and ForgetRoom also remove entries from _objects.
 */
using System.Numerics;
using Kobura.Protocol.Rooms;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed partial class RoomsClient
{
    private readonly Dictionary<int, RoomObject> _objects = [];
    private readonly StateBatch _states = new();

    private double _sentAt;
    private int _createdObjects;

    /// <summary>Not raised for objects that this client creates.</summary>
    public event Action<RoomObject>? ObjectCreated;

    /// <summary>Not raised for objects that this client destroys.</summary>
    public event Action<RoomObject>? ObjectDestroyed;

    public IReadOnlyDictionary<int, RoomObject> Objects => _objects;

    public int MostSendsPerSecond { get; set; } = 7;

    /// <summary>
    /// Larger rooms send less often. With the default of 7 sends, up to 12 players wait 1/7 s, 13
    /// to 24 wait 1/6 s, and more than 24 wait 1/4 s.
    /// </summary>
    private double SendPauseSeconds => (Players.Count switch { > 24 => 7.0 / 4.0, > 12 => 7.0 / 6.0, _ => 1.0 }) / MostSendsPerSecond;

    /// <summary>Null without a room. If the server refuses the object, <see cref="ObjectDestroyed"/> follows.</summary>
    /// <param name="ofRoom">Whether the object belongs to the room and stays when this player leaves. Only the master may create one.</param>
    public RoomObject? CreateObject(
        string template, Vector3 position, Quaternion rotation, IReadOnlyCollection<object?>? data = null, bool ofRoom = false)
    {
        if (Room is null)
        {
            return null;
        }

        // The ID comes from the player's number and a counter that restarts with each stay, so no
        // answer from the server is needed first. Owner 0 marks an object of the room.
        var row = new ObjectRow(
            ObjectIds.Of(_myNumber, ++_createdObjects),
            ofRoom ? 0 : _myNumber,
            template,
            Values.Pack(data ?? []),
            new ObjectState(position, rotation).ToBytes());
        var made = new RoomObject(this, row, ServerSeconds);
        _objects.Add(made.Id, made);
        Publish(made);
        return made;
    }

    public void DestroyObject(RoomObject made)
    {
        // Removing the object first means that a later ObjectDestroyed message for this ID finds
        // nothing and raises no event.
        if (made.IsMovedHere && _objects.Remove(made.Id))
        {
            Ask(_ => { }, nameof(IRoomsHub.DestroyObject), made.Id);
        }
    }

    /// <summary>Can be called in every frame, since only the latest state is sent.</summary>
    /// <param name="extra">State besides position and rotation, at most <see cref="ObjectState.MostExtraBytes"/>.</param>
    public void SetState(RoomObject mine, Vector3 position, Quaternion rotation, ReadOnlyMemory<byte> extra = default)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(extra.Length, ObjectState.MostExtraBytes);
        var last = mine.LatestState;
        if (mine.IsMovedHere && (position != last.Position || rotation != last.Rotation || !extra.Span.SequenceEqual(last.Extra.Span)))
        {
            mine.SetState(new ObjectState(position, rotation, extra), ServerSeconds);
        }
    }

    /// <summary>
    /// Objects with owner 0 follow whoever is master. The check of Room matters because _myNumber
    /// is 0 outside rooms and would match them.
    /// </summary>
    internal bool Moves(RoomObject thing) => Room is not null && (thing.OwnerNumber == _myNumber || (thing.OwnerNumber == 0 && IsMaster));

    private void ListenToObjects(RoomsLink link)
    {
        link.On<ObjectRow>(nameof(IRoomsClient.ObjectCreated), OnObjectCreated);
        link.On<int>(nameof(IRoomsClient.ObjectDestroyed), OnObjectDestroyed);
        link.On<CallRow>(nameof(IRoomsClient.Called), OnCalled, arriving: link.Place.Hear);
        link.OnTimed<byte[]>(nameof(IRoomsClient.States), OnStates, _clock);
    }

    /// <summary>
    /// Sends the latest state instead of the one at creation, since the object may have moved
    /// before it is sent again. Once IsOnServer is true, a later refusal doesn't reset it.
    /// </summary>
    private void Publish(RoomObject made) => Ask(
        refusal =>
        {
            made.IsOnServer |= refusal == RoomRefusal.None;

            // Without a connection the object is sent again later.
            if (refusal is not (RoomRefusal.None or RoomRefusal.NotConnected))
            {
                OnObjectDestroyed(made.Id);
                Refused?.Invoke(nameof(IRoomsHub.CreateObject), refusal);
            }
        },
        nameof(IRoomsHub.CreateObject),
        made.Row with { State = made.LatestState.ToBytes() });

    private void OnObjectCreated(ObjectRow row)
    {
        // A known ID is ignored, so a repeated message neither replaces the object nor raises the
        // event twice.
        if (Room is not null && !_objects.ContainsKey(row.Id))
        {
            var made = new RoomObject(this, row, ServerSeconds);
            _objects.Add(row.Id, made);
            ObjectCreated?.Invoke(made);
        }
    }

    private void OnObjectDestroyed(int id)
    {
        if (_objects.Remove(id, out var gone))
        {
            ObjectDestroyed?.Invoke(gone);
        }
    }

    private void OnStates(byte[] batch, double arrived)
    {
        long time = StateBatch.TimeOf(batch);
        _clock.Hear(time, arrived);
        foreach (var entry in StateBatch.Read(batch))
        {
            // States of objects that this client moves are skipped, so the server can't overwrite
            // newer local movement.
            if (_objects.TryGetValue(entry.Id, out var thing) && !thing.IsMovedHere)
            {
                // Dates the state by its age within the batch: a batch time of 5000 ms and an age
                // of 200 ms give 4.8 s.
                thing.ReceiveState(ObjectState.Read(entry.State), (time - entry.AgeMilliseconds) / 1000.0);
            }
        }
    }

    private void SendStates()
    {
        if (State != ConnectionState.Connected || _clock.LocalSeconds - _sentAt < SendPauseSeconds)
        {
            return;
        }

        _sentAt = _clock.LocalSeconds;
        foreach (var thing in _objects.Values.Where(o => o.HasUnsentState))
        {
            thing.HasUnsentState = false;
            _states.Add(thing.Id, 0, thing.LatestState.ToBytes());
            // Checked after adding, so a batch can exceed half the limit by up to one entry; the
            // other half leaves space for it.
            if (_states.Length > RoomLimits.MostMessageBytes / 2)
            {
                _ = _link!.SendStates(_states.Take(0));
            }
        }

        if (!_states.IsEmpty)
        {
            _ = _link!.SendStates(_states.Take(0));
        }
    }

    /// <summary>After a broken connection, objects that this client moves keep their state, and all others get the server's.</summary>
    private void CatchUpObjects(RoomSnapshot room)
    {
        // CatchUp has already updated the players and the master, so IsMovedHere and the owner
        // checks below use the new roles.
        var told = room.Objects.ToDictionary(o => o.Id);
        foreach (var thing in _objects.Values.Where(o => !told.ContainsKey(o.Id)).ToList())
        {
            // If the server kept the player's place, an object it once accepted but no longer
            // lists was destroyed meanwhile. While waiting outside, its absence proves nothing, so
            // the next branch decides.
            if (thing.IsOnServer && !_isWaitingOutside)
            {
                OnObjectDestroyed(thing.Id);
            }
            else if (thing.OwnerNumber == _myNumber || (_isReopening && thing.OwnerNumber == 0 && ObjectIds.IsOf(_myNumber, thing.Id)))
            {
                // Covers the player's own objects and, when this client reopens the room, the
                // room's objects whose IDs were made from its number.
                Publish(thing);
            }
            else
            {
                OnObjectDestroyed(thing.Id);
            }
        }

        // Objects at rest send no states, so their last state is sent and shown once more.
        foreach (var thing in _objects.Values)
        {
            if (thing.IsMovedHere)
            {
                thing.HasUnsentState = true;
            }
            else if (told.TryGetValue(thing.Id, out var row))
            {
                thing.ReceiveState(ObjectState.Read(row.State), ServerSeconds);
            }
        }

        foreach (var row in room.Objects.Where(o => !_objects.ContainsKey(o.Id)))
        {
            // The server still lists an object of this player that is no longer here, so its
            // destruction is requested again instead of showing it.
            if (row.Owner == _myNumber)
            {
                Ask(_ => { }, nameof(IRoomsHub.DestroyObject), row.Id);
            }
            else
            {
                OnObjectCreated(row);
            }
        }
    }
}
