/*
 * Passes calls between the members of a room and keeps buffered ones for players who come later.
 * Call checks a call, reserves space, stores it with its sender and then tells the receivers.
 * CallsFor picks the kept calls that a member has yet to hear. A kept call weighs its arguments
 * plus its name; reserving, replacing and forgetting must all use that same sum.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

public sealed partial class Room
{
    /// <summary>
    /// Numbers buffered calls from 1 across all senders, which gives their order; unbuffered calls
    /// carry 0.
    /// </summary>
    private long _callCount;

    public RoomRefusal Call(Visitor who, CallTarget target, int objectId, string name, byte[] arguments, bool buffered) => RunAsMember(who, member =>
    {
        var refusal = arguments.Check(RoomLimits.MostPayloadBytes);
        if (refusal != RoomRefusal.None || !name.IsName())
        {
            return refusal == RoomRefusal.None ? RoomRefusal.Malformed : refusal;
        }

        var thing = _things[objectId];
        // Id 0 stands for a call without an object, so only other ids must exist.
        if (objectId != 0 && thing is null)
        {
            return RoomRefusal.NoSuchObject;
        }

        bool toMany = target == CallTarget.All || target == CallTarget.Others;
        var receiver = _members.GetValueOrDefault(target == CallTarget.Master ? _masterNumber : target.Code);
        // A call to one player needs that player connected and can't be buffered; only All and
        // Others can.
        if (!toMany && (receiver?.Visitor is null || buffered))
        {
            return buffered ? RoomRefusal.Malformed : RoomRefusal.NoSuchPlayer;
        }

        // The call is kept and passed on in one locked step. Otherwise a player who joins in between would miss it.
        if (buffered && !TryReplaceCalls(member, c => c.Name == name && c.ObjectId == objectId, arguments.Length + name.Length))
        {
            return RoomRefusal.TooMuch;
        }

        var call = new CallRow(buffered ? ++_callCount : 0, member.Number, objectId, name, arguments);
        if (buffered)
        {
            // Remembers whether the sender is to get the call again, too, which holds for All but
            // not for Others.
            member.KeptCalls.Add((call, target == CallTarget.All));
            thing?.HasKeptCalls = true;
        }

        if (toMany)
        {
            TellCall(call, but: target == CallTarget.Others ? member : null);
        }
        else if (Hears(receiver!, call))
        {
            receiver!.Visitor!.Tell(c => c.Called(call), arguments.Length);
        }

        return RoomRefusal.None;
    });

    /// <summary>
    /// With heard at 7, only calls from number 8 on are given, oldest first.
    /// </summary>
    private CallRow[] CallsFor(Member member, long heard) =>
        [.. _members.Values.SelectMany(static m => m.KeptCalls).Where(c => c.Call.Count > heard && (c.ForSender || c.Call.Sender != member.Number))
            .Select(static c => c.Call).Where(c => Hears(member, c)).OrderBy(static c => c.Count)];

    /// <summary>
    /// Replaces the member's matching calls. Only the difference is reserved: 500 bytes in place of
    /// 300 take 200 more.
    /// </summary>
    private bool TryReplaceCalls(Member member, Predicate<CallRow> which, int bytes)
    {
        var old = member.KeptCalls.Where(c => which(c.Call)).Select(c => c.Call).ToArray();
        int less = old.Sum(static c => c.Arguments.Length + c.Name.Length);
        int own = member.KeptCalls.Count - old.Length;
        int all = _members.Values.Sum(static m => m.KeptCalls.Count) - old.Length;
        // Once the room is full, a member below an even share may still add calls; 1000 calls
        // among 10 players would leave 100 each. Bytes are reserved last, so a refusal by count
        // reserves none.
        if (own >= RoomLimits.MostKeptCallsOfPlayer || (all >= RoomLimits.MostKeptCalls && own >= RoomLimits.MostKeptCalls / RoomLimits.MostPlayers)
            || !TryReserveBytes(member, bytes - less))
        {
            return false;
        }

        // Their bytes aren't released here, as the reservation has already offset them.
        member.KeptCalls.RemoveAll(c => which(c.Call));
        return true;
    }

    private void ForgetCallsOf(Member sender, Predicate<CallRow> which) => sender.KeptCalls.RemoveAll(kept =>
    {
        if (!which(kept.Call))
        {
            return false;
        }

        ReleaseBytes(sender.Number, kept.Call.Arguments.Length + kept.Call.Name.Length);
        return true;
    });
}
