/*
 * Remembers the current room, the seat in it and the highest call count heard, plus the seat last
 * left. Arrive and Hear update the place and Leave clears it; the lock keeps its three values
 * consistent between threads.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>What a client needs to return to its room after a broken connection.</summary>
internal sealed class RoomPlace
{
    private readonly Lock _gate = new();

    private (string Room, long Seat, long HeardCall)? _place;

    private long _leftSeat;

    public (string Room, long Seat, long HeardCall)? Current
    {
        get
        {
            lock (_gate)
            {
                return _place;
            }
        }
    }

    public void Arrive(RoomSnapshot room)
    {
        lock (_gate)
        {
            // A snapshot for the seat just left is ignored, so a late one can't undo Leave.
            if (room.Seat != _leftSeat)
            {
                long heard = _place is { } place && place.Seat == room.Seat ? place.HeardCall : 0;
                // On the same seat the count never falls: 7 heard and calls 5 and 9 give 9.
                _place = (room.Name, room.Seat, room.Calls.Aggregate(heard, (most, call) => Math.Max(most, call.Count)));
            }
        }
    }

    public void Hear(CallRow call)
    {
        lock (_gate)
        {
            if (_place is { } place && call.Count > place.HeardCall)
            {
                _place = place with { HeardCall = call.Count };
            }
        }
    }

    public void Leave()
    {
        lock (_gate)
        {
            // A second Leave finds no place and keeps the remembered seat.
            _leftSeat = _place?.Seat ?? _leftSeat;
            _place = null;
        }
    }

    public bool HasLeft(long seat)
    {
        lock (_gate)
        {
            return seat == _leftSeat;
        }
    }
}
