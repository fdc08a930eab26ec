/*
 * Keeps the objects that players' games create and passes on their creation, movement and end.
 * CreateObject checks ids, owners, reach and limits before it adds to _things, and Forget undoes
 * this by giving back the bytes and dropping kept calls. TakeStates only stores the newest state
 * and lists the object in _movedThings. SendStates later turns that list into one batch for all,
 * so several states of one object between two sends cost one entry.
 */
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

public sealed partial class Room
{
    // Games set their clocks by the time in these messages, also while nothing moves.
    private const int IdleMessageMilliseconds = 1000;

    private readonly Things _things = new();
    private readonly List<Thing> _movedThings = [];
    private readonly StateBatch _batch = new();
    /// <summary>
    /// _lastCheck moves with every SendStates, _lastMessage only when a batch goes out.
    /// </summary>
    private long _lastMessage, _lastCheck;

    public RoomRefusal CreateObject(Visitor who, ObjectRow? made) => RunAsMember(who, member =>
    {
        if (made is null || !made.Template.IsName() || !ObjectState.IsValid(made.State))
        {
            return RoomRefusal.Malformed;
        }

        var refusal = made.Data.Check(RoomLimits.MostPayloadBytes);
        if (refusal != RoomRefusal.None)
        {
            return refusal;
        }

        // An avatar belongs to its player. A thing of the map belongs to its present mover, so that others can take it over.
        bool isPlayers = made.Template is LookRecord.Avatar or MapThings.ThingTemplate;
        // Player 3 can name 3 as the owner, or 0 for the room unless the object is an avatar or a
        // thing of the map. In both cases the id must be one of player 3's and unused.
        if (!ObjectIds.IsOf(member.Number, made.Id) || _things[made.Id] is not null || (made.Owner == 0 ? isPlayers : made.Owner != member.Number))
        {
            return RoomRefusal.NotYours;
        }

        if (made.Owner == 0 && member.Number != _masterNumber)
        {
            return RoomRefusal.NotMaster;
        }

        if (made.Template == LookRecord.Avatar && _things.AvatarOf(made.Owner) is { } last)
        {
            // Goes first, so that the old avatar doesn't count in the limits below.
            Forget(last);
            TellAll(c => c.ObjectDestroyed(last.Id), but: member);
        }

        var thing = new Thing(made) { StateTime = Now };
        if (thing.MapName?.IsName() == false)
        {
            return RoomRefusal.Malformed;
        }

        if (!MayTake(member, thing))
        {
            return RoomRefusal.NotYours;
        }

        var others = _things.OwnedBy(made.Owner);
        // Reserving comes last, because it changes the totals and nothing after it may refuse. The
        // new object isn't in others yet, so a limit is reached when others already has that many.
        if ((IsSummoned(thing) && others.Count(IsSummoned) >= (made.Owner == 0 ? RoomLimits.MostSummonedObjectsOfRoom : RoomLimits.MostSummonedObjectsOfPlayer))
            || others.Length >= RoomLimits.MostObjectsOfPlayer || !TryReserveBytes(member, thing.KeptBytes))
        {
            return RoomRefusal.TooMuch;
        }

        // The former owner is told first. Otherwise both games would move the same thing for a moment.
        if (thing is { MapName: not null, Owner: not 0 })
        {
            TakeFromOthers(thing);
        }

        _things.Add(thing);
        TellEach(viewer => Sees(viewer, thing) ? c => c.ObjectCreated(made) : null, but: member, made.Data.Length);

        return RoomRefusal.None;
    });

    public RoomRefusal DestroyObject(Visitor who, int id) => RunAsMember(who, member =>
    {
        if (_things[id] is not { } thing)
        {
            return RoomRefusal.NoSuchObject;
        }

        if (!MayMove(member, thing))
        {
            return RoomRefusal.NotYours;
        }

        Forget(thing);
        TellAll(c => c.ObjectDestroyed(id), but: member);
        return RoomRefusal.None;
    });

    public void TakeStates(Visitor who, byte[] batch) => RunAsMember(who, member =>
    {
        long now = Now;
        foreach (var entry in StateBatch.Read(batch))
        {
            // Skips objects that are gone or that the sender may not move, and still uses the rest
            // of the batch.
            if (_things[entry.Id] is { } thing && MayMove(member, thing))
            {
                thing.State = entry.State.ToArray();
                thing.StateTime = now;
                if (!thing.HasUnsentState)
                {
                    thing.HasUnsentState = true;
                    _movedThings.Add(thing);
                }
            }
        }

        return RoomRefusal.None;
    });

    private static bool IsSummoned(Thing thing) => thing.MapName is null && thing.Template != LookRecord.Avatar;

    /// <summary>
    /// Objects with owner 0 follow the master number, so a change of master needs no change to
    /// them.
    /// </summary>
    private bool MayMove(Member member, Thing thing) =>
        thing.Owner == member.Number || (thing.Owner == 0 && member.Number == _masterNumber);

    private void SendStates(long now)
    {
        foreach (var thing in _movedThings)
        {
            thing.HasUnsentState = false;
            // The object may have been destroyed after it moved.
            if (_things[thing.Id] is not null)
            {
                _batch.Add(thing.Id, now - thing.StateTime, thing.State);
            }
        }

        _movedThings.Clear();
        if (!_batch.IsEmpty || now - _lastMessage >= IdleMessageMilliseconds)
        {
            _lastMessage = now;
            byte[] batch = _batch.Take(now);
            foreach (var member in _members.Values)
            {
                // Gets the time of the previous run, so _lastCheck is set only after this loop.
                // StatesSince fills the same _batch, which is why the common batch is taken
                // before.
                member.Visitor?.TellStates(batch, _lastCheck, since => StatesSince(since, now));
            }
        }

        _lastCheck = now;
    }

    /// <summary>Makes up for batches that a player has missed, since games don't repeat the state of an object at rest.</summary>
    private byte[] StatesSince(long time, long now)
    {
        foreach (var thing in _things.All.Where(t => t.StateTime >= time))
        {
            _batch.Add(thing.Id, now - thing.StateTime, thing.State);
        }

        return _batch.Take(now);
    }

    /// <summary>
    /// Tells players nothing. Callers send ObjectDestroyed, or PlayerLeft when the owner goes.
    /// </summary>
    private void Forget(params Thing[] things)
    {
        Array.ForEach(things, TakeOut);
        var called = things.Where(static t => t.HasKeptCalls).Select(static t => t.Id).ToHashSet();
        if (called.Count == 0)
        {
            return;
        }

        foreach (var sender in _members.Values)
        {
            ForgetCallsOf(sender, c => called.Contains(c.ObjectId));
        }
    }

    private void TakeOut(Thing thing)
    {
        _things.Remove(thing);
        if (thing is { Template: MapThings.ThingTemplate, MapName: { } name } && _left.Count < MostLastPositions)
        {
            _left[name] = thing.Place;
        }

        // The bytes are charged to the maker in the id, not to the owner, so room objects count
        // for the player who made them.
        ReleaseBytes(ObjectIds.MakerOf(thing.Id), thing.KeptBytes);
    }

    private bool TryReserveBytes(Member member, int bytes)
    {
        // Each player can use an equal part of the room's memory, even if others have used up the rest.
        int own = member.KeptBytes + bytes;
        // Say the room has 1000 bytes for 10 players and 990 are used. A player with 60 can still
        // reserve 40, as that makes 100, an equal part, but not 41. The room's total can thus
        // exceed its limit.
        if (own > RoomLimits.MostKeptBytesOfPlayer || (_keptBytes + bytes > RoomLimits.MostKeptBytes && own > RoomLimits.MostKeptBytes / RoomLimits.MostPlayers))
        {
            return false;
        }

        _keptBytes += bytes;
        member.KeptBytes += bytes;
        return true;
    }

    private void ReleaseBytes(int player, int bytes)
    {
        _keptBytes -= bytes;
        // A maker who has left has no member to correct. Join sums up the bytes of the remaining
        // objects if the player returns.
        if (_members.TryGetValue(player, out var member))
        {
            member.KeptBytes -= bytes;
        }
    }
}
