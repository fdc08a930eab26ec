using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

public sealed partial class Room
{
    private readonly List<(CallRow Call, bool ForSender)> _calls = [];
    private long _callCount;

    /// <summary>Passes a remote call on, and keeps it for later players if it is buffered.</summary>
    public RoomRefusal Call(Visitor who, CallTarget target, int objectId, string name, byte[] arguments, bool buffered) => As(who, member =>
    {
        var refusal = arguments.Check(RoomLimits.CallBytes);
        if (refusal != RoomRefusal.None || !name.IsName())
        {
            return refusal == RoomRefusal.None ? RoomRefusal.Malformed : refusal;
        }

        if (objectId != 0 && !_things.ContainsKey(objectId))
        {
            return RoomRefusal.NoSuchObject;
        }

        bool toMany = target == CallTarget.All || target == CallTarget.Others;
        var receiver = _members.GetValueOrDefault(target == CallTarget.Master ? _master : target.Code)?.Visitor;
        if (!toMany && (receiver is null || buffered))
        {
            return buffered ? RoomRefusal.Malformed : RoomRefusal.NoSuchPlayer;
        }

        // In one step, or somebody who joins between the two would miss both.
        if (buffered && !Replace(member, c => c.Sender == member.Number && c.Name == name && c.ObjectId == objectId, arguments.Length + name.Length))
        {
            return RoomRefusal.TooMuch;
        }

        var call = new CallRow(buffered ? ++_callCount : 0, member.Number, objectId, name, arguments);
        if (buffered)
        {
            _calls.Add((call, target == CallTarget.All));
            member.KeptCalls++;
        }

        if (toMany)
        {
            TellAll(c => c.Called(call), but: target == CallTarget.Others ? member : null, arguments.Length);
        }
        else
        {
            receiver!.Tell(c => c.Called(call), arguments.Length);
        }

        return RoomRefusal.None;
    });

    /// <summary>Drops a player's buffered calls of one name; another's only as master.</summary>
    public RoomRefusal ForgetCalls(Visitor who, string name, int player) => As(who, member =>
    {
        if (player != member.Number && member.Number != _master)
        {
            return RoomRefusal.NotMaster;
        }

        ForgetCallsWhere(c => c.Sender == player && c.Name == name);
        return RoomRefusal.None;
    });

    /// <summary>The buffered calls that a player has not heard yet.</summary>
    private CallRow[] CallsFor(Member member, long heard) =>
        [.. _calls.Where(c => c.Call.Count > heard && (c.ForSender || c.Call.Sender != member.Number)).Select(c => c.Call)];

    private void ForgetThingsAndCallsOf(int player)
    {
        foreach (var thing in _things.Values.Where(t => t.Owner == player).ToList())
        {
            Forget(thing);
        }

        ForgetCallsWhere(c => c.Sender == player);
    }

    /// <summary>Forgets the kept calls that the next one takes the place of; false, and nothing is changed, if there is no room for that one.</summary>
    private bool Replace(Member member, Predicate<CallRow> which, int bytes)
    {
        var old = _calls.Where(c => which(c.Call)).Select(c => c.Call).ToArray();
        int less = old.Sum(static c => c.Arguments.Length + c.Name.Length);
        int own = member.KeptCalls - old.Length;
        if (own >= RoomLimits.KeptCallsOfPlayer || (_calls.Count - old.Length >= RoomLimits.KeptCalls && own >= RoomLimits.KeptCalls / RoomLimits.Players)
            || !Keep(member, bytes - less))
        {
            return false;
        }

        _calls.RemoveAll(c => which(c.Call));
        member.KeptCalls -= old.Length;
        return true;
    }

    private void ForgetCallsWhere(Predicate<CallRow> which) => _calls.RemoveAll(kept =>
    {
        if (!which(kept.Call))
        {
            return false;
        }

        Release(kept.Call.Sender, kept.Call.Arguments.Length + kept.Call.Name.Length);
        if (_members.TryGetValue(kept.Call.Sender, out var sender))
        {
            sender.KeptCalls--;
        }

        return true;
    });
}
