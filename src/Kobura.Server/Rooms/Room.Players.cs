/*
 * Manages who is in the room, from joining to leaving, and which player is master. Join makes a
 * new member and Rejoin finds an old one by its seat; both hold _gate and end in Seat, which links
 * visitor and member, chooses the master and sends the snapshot. KeepOrGiveUp holds the place of a
 * lost connection for a while and then calls Remove. Remove takes out the member with objects and
 * calls, tells the others, chooses a new master and closes the room if it is over.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

public sealed partial class Room
{
    /// <summary>What a row adds to the limit of unsent bytes. Its content doesn't count, as it is in memory anyway.</summary>
    private const int SnapshotRowBytes = 100;

    /// <summary>
    /// Sorted, so ChooseMaster falls back on the lowest number.
    /// </summary>
    private readonly SortedDictionary<int, Member> _members = [];

    // By account, in milliseconds on the room's clock.
    private readonly Dictionary<long, long> _exclusionEnds = [];
    private int _highestNumber;
    private int _masterNumber;

    /// <param name="number">The player's earlier number; 0 for a newcomer.</param>
    internal RoomRefusal Join(Visitor who, string? password, bool hasTorch, int number = 0)
    {
        lock (_gate)
        {
            // Looked up before the new member is added, who has the same account.
            var earlier = _members.Values.FirstOrDefault(m => m.Account == who.Account);
            var refusal = JoinRefusal(who, password, hasTorch, number);
            if (refusal != RoomRefusal.None)
            {
                return refusal;
            }

            var member = new Member(number > 0 ? number : NextNumber(), who);

            // Objects that the player made for the room before a lost connection are still here.
            member.KeptBytes = _things.All.Where(t => ObjectIds.MakerOf(t.Id) == member.Number).Sum(static t => t.KeptBytes);
            _awaitedPlayers.Remove(who.Account);
            // Added before the earlier member goes. Otherwise a player alone in the room could
            // close it by joining again.
            _members.Add(member.Number, member);

            // Sends the new player before the new master, since games can't make an unknown player master.
            TellPlayer(member, but: member);
            if (earlier is not null)
            {
                Remove(earlier, RoomExit.Replaced);
            }

            Seat(member, who, 0);
            _listingChanged = true;
            return RoomRefusal.None;
        }
    }

    /// <summary>
    /// The first match decides. A ban and an unknown number stop even the host, while admins and
    /// the host pass everything below. A returning player gets into a closed or full room without
    /// the password, but not during an exclusion. A moderator escapes exclusion and block but not
    /// the later checks.
    /// </summary>
    private RoomRefusal JoinRefusal(Visitor who, string? password, bool hasTorch, int number) =>
        IsClosed || (number > 0 && MustAwaitRestore(who)) ? RoomRefusal.NoSuchRoom
        : IsBanned(who) ? RoomRefusal.Banned
        : number > 0 && !IsAwaited(who, number) ? RoomRefusal.NoSuchPlayer
        : who.IsAdmin || who.Account == _creator ? RoomRefusal.None
        : !who.IsModerator && (_exclusionEnds.GetValueOrDefault(who.Account) > Now || HostHasBlocked(who)) ? RoomRefusal.PutOut
        : IsReturning(who) ? RoomRefusal.None
        : !_isOpen ? RoomRefusal.RoomClosed
        : IsForVerified && !who.IsVerified ? RoomRefusal.NotVerified
        : NeedsTorch && !hasTorch ? RoomRefusal.NoTorch
        : _password.Length > 0 && !_password.Equals(password, StringComparison.OrdinalIgnoreCase) ? RoomRefusal.WrongPassword
        : _members.Count >= _playerLimit ? RoomRefusal.RoomFull
        : RoomRefusal.None;

    private bool IsReturning(Visitor who) => _awaitedPlayers.ContainsKey(who.Account) || _members.Values.Any(m => m.Account == who.Account);

    private bool IsBanned(Visitor who) => who.BanEnds > _time.GetUtcNow().UtcDateTime;

    private bool HostHasBlocked(Visitor who) => who.IsBlockedByHost || _hostVisitor.BlockedAccounts.Contains(who.Account);

    /// <summary>
    /// Once the highest number is used up, takes the lowest one that nobody holds or is awaited
    /// with. Numbers in the ids of remaining objects are skipped as well, or a newcomer would count
    /// as their maker.
    /// </summary>
    private int NextNumber() => _highestNumber < ObjectIds.HighestPlayerNumber ? ++_highestNumber
        : Enumerable.Range(1, _highestNumber).First(n => !_members.ContainsKey(n) && _awaitedPlayers.Values.All(c => c.Number != n)
            && _things.All.All(t => ObjectIds.MakerOf(t.Id) != n));

    internal RoomRefusal Rejoin(Visitor who, long seat, long heardCall)
    {
        lock (_gate)
        {
            // Seat and account must both fit, so a seat number alone gives nobody another player's
            // place.
            if (_members.Values.FirstOrDefault(m => m.Seat == seat && m.Account == who.Account) is not { } member)
            {
                return RoomRefusal.NoSuchPlayer;
            }

            if (IsBanned(who))
            {
                return RoomRefusal.Banned;
            }

            if (!who.IsModerator && HostHasBlocked(who))
            {
                return RoomRefusal.PutOut;
            }

            if (member.Visitor is { } old)
            {
                // The old connection may still be open and must let go of the seat.
                old.Room = null;
                old.Tell(c => c.Removed(RoomExit.Replaced));
            }

            Seat(member, who, heardCall);
            TellAll(c => c.PlayerAway(member.Number, false), but: member);
            return RoomRefusal.None;
        }
    }

    public RoomRefusal Leave(Visitor who) => RunAsMember(who, member =>
    {
        Remove(member, RoomExit.Left);
        return RoomRefusal.None;
    });

    internal void GiveUpPlace(Visitor who) => RunAsMember(who, member =>
    {
        if (member.Account != _creator)
        {
            Remove(member, RoomExit.Replaced);
        }

        return RoomRefusal.None;
    });

    public RoomRefusal PutOut(Visitor who, long account) => RunAsMember(who, member =>
    {
        var other = _members.Values.FirstOrDefault(m => m.Account == account);
        if (!HasHostRights(member) || (!who.IsAdmin && other is { IsModerator: true }))
        {
            return RoomRefusal.NotMaster;
        }

        if (account == member.Account || account == _creator)
        {
            return RoomRefusal.NoSuchPlayer;
        }

        // Also set for an account that isn't in the room, so that JoinRefusal finds it when that
        // player comes.
        _exclusionEnds[account] = Now + (long)_options.ExclusionTime.TotalMilliseconds;
        if (other is not null)
        {
            Remove(other, RoomExit.PutOut);
        }

        return RoomRefusal.None;
    });

    internal void PutOut(Visitor who) => RunAsMember(who, member =>
    {
        Remove(member, RoomExit.PutOut);
        return RoomRefusal.None;
    });

    private void Seat(Member member, Visitor who, long heardCall)
    {
        // The order matters. ChooseMaster counts only members with a visitor, and the snapshot
        // must hold its result, since the new player is left out of MasterChanged.
        member.Visitor = who;
        who.Room = this;
        _hostVisitor = who.Account == _creator ? who : _hostVisitor;
        ChooseMaster(but: member);
        var snapshot = new RoomSnapshot(
            Name, member.Seat, member.Number, _masterNumber, Now, _time.GetUtcNow().ToUnixTimeMilliseconds(),
            _creator, member.Account == _creator ? _password : null, _playerLimit, _isOpen, _isVisible, _properties.Packed,
            [.. _members.Values.Select(m => RowFor(member, m))],
            [.. _things.All.Where(t => Sees(member, t)).Select(static t => t.Row)],
            CallsFor(member, heardCall));
        // For example, 3 players and 40 objects count as 4300 bytes.
        who.Tell(c => c.Joined(snapshot), (snapshot.Objects.Length + snapshot.Players.Length) * SnapshotRowBytes);
        QueueAllPieces(member);
    }

    private void KeepOrGiveUp(Member member, long now)
    {
        // The first call after a loss marks the player as away and starts the time. A later call
        // removes the member once KeptUntil is reached, and a return in between goes through
        // Rejoin.
        if (member.Visitor is not null)
        {
            member.Visitor = null;
            member.KeptUntil = now + (long)_options.PlaceTimeout.TotalMilliseconds;
            TellAll(c => c.PlayerAway(member.Number, true));
            ChooseMaster();
        }
        else if (member.KeptUntil <= now)
        {
            Remove(member, RoomExit.Lost);
        }
    }

    private void Remove(Member member, RoomExit why)
    {
        // Goes first, or ChooseMaster could pick the leaving player again and CloseIfOver would
        // still count the member.
        _members.Remove(member.Number);
        if (why == RoomExit.Lost)
        {
            // Only lost players have their number kept for a return. For the host this must
            // precede CloseIfOver, which leaves an empty room open while the host is awaited.
            AwaitReturn(member.Account, member.Number);
        }

        Forget(_things.OwnedBy(member.Number));
        ForgetCallsOf(member, static _ => true);
        if (member.Visitor is { } visitor)
        {
            visitor.Room = null;
            if (why != RoomExit.Left)
            {
                visitor.Tell(c => c.Removed(why));
            }
        }

        TellAll(c => c.PlayerLeft(member.Number, why));
        ChooseMaster();
        _listingChanged = true;
        CloseIfOver();
    }

    /// <summary>The master's game moves the objects of the room itself, such as students and monsters.</summary>
    private void ChooseMaster(Member? but = null)
    {
        var here = _members.Values.Where(static m => m.Visitor is not null).ToList();
        // With players 2, 5 and 7 here and 5 as master, 5 stays. If 5 goes, 2 follows, and the
        // host takes over whenever present.
        var next = here.Find(m => m.Account == _creator) ?? here.Find(m => m.Number == _masterNumber) ?? here.FirstOrDefault();
        // With nobody here the old number stays, so that player is master again without a message
        // if first to come back.
        if (next is not null && next.Number != _masterNumber)
        {
            _masterNumber = next.Number;
            TellAll(c => c.MasterChanged(next.Number), but);
        }
    }
}
