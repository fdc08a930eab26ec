using Kobura.Protocol.Rooms;
using Kobura.Server.Pacing;

namespace Kobura.Server.Rooms;

// What one player sends goes to all others, and some together could fill their connections.
public sealed partial class Room
{
    // What guests need beyond their own shares.
    private readonly Allowance _bytes, _stateBytes;

    /// <summary>Whether others still have an ear for that much of the asker. Who rules brings the ground along and leads the students.</summary>
    internal bool Hears(Visitor who, int bytes) =>
        bytes == 0 || As(who, member => MayRule(member) || who.Share.Take(bytes) || _bytes.Take(bytes) ? RoomRefusal.None : RoomRefusal.TooFast) != RoomRefusal.TooFast;

    private bool HearsStates(Member member, int bytes) => member.Number == _master || MayRule(member) || member.Visitor!.StateShare.Take(bytes) || _stateBytes.Take(bytes);
}
