using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

public sealed partial class Room
{
    /// <summary>What each row of a snapshot takes as long as it waits. What the room keeps anyway doesn't count.</summary>
    private const int RowBytes = 100;

    private readonly SortedDictionary<int, Member> _members = [];
    private readonly Dictionary<long, long> _putOut = [];

    // By the network from which somebody was put out: since when, until when, and how many.
    private readonly Dictionary<string, (DateTime Since, long Until, int Players)> _putOutFrom = [];

    // Whom a stranger has put out who rules while the host is away, from where, and what was known of that network before.
    private readonly Stack<(long Account, string Network, (DateTime, long, int) Before)> _putOutMeanwhile = [];

    // Who had each number. Whom somebody wants to put out may have left in that moment, or come in again under another one.
    private readonly Dictionary<int, (long Account, string Network, bool IsModerator)> _had = [];
    // When each account was made that isn't trusted and no friend of the host. The lobby reads it while somebody builds here.
    private volatile DateTime[] _newcomers = [];
    private int _lastNumber;
    private int _master;

    /// <param name="number">The one that the player had before; 0 for who is new.</param>
    internal RoomRefusal Join(Visitor who, string? password, bool hasTorch, int number = 0)
    {
        lock (_gate)
        {
            // The same account again: its game ended without a word, or it plays in a second window.
            var earlier = _members.Values.FirstOrDefault(m => m.Account == who.Account);

            // Who rules while its host is away shuts nobody out of their own room.
            bool isHome = who.Account == _creator && _had.Count > 0;

            // Whose game or connection broke was here with their host's leave, whoever else of their network had to go; friends always have it.
            bool isKnown = isHome || earlier is not null || number > 0 || who.IsHostsFriend;
            var refusal = IsClosed || (number > 0 && IsFilling(who)) ? RoomRefusal.NoSuchRoom
                : who.BanEnds > _time.GetUtcNow().UtcDateTime ? RoomRefusal.Banned
                : number > 0 && !IsAwaited(who, number) ? RoomRefusal.NoSuchPlayer
                : who.IsAdmin ? RoomRefusal.None
                : _putOut.GetValueOrDefault(who.Account) > Now || (!isKnown && IsBackAsSomebodyElse(who)) ? RoomRefusal.PutOut
                : IsForVerified && !who.IsVerified && !isHome ? RoomRefusal.NotVerified
                : number > 0 ? RoomRefusal.None
                : !_open && !isHome && !(who.IsHostsFriend && _isMeantOpen) ? RoomRefusal.RoomClosed
                : !hasTorch && !isHome && NeedsTorch ? RoomRefusal.NoTorch
                : _password.Length > 0 && password != _password && !isHome ? RoomRefusal.WrongPassword
                : RoomRefusal.None;

            // Strangers take no place from the host's friends, or some accounts could fill every room.
            int places = who.IsHostsFriend ? Math.Min(RoomLimits.Players, _playerLimit + _members.Values.Count(m => !m.IsHostsFriend && m.Account != _creator)) : PlacesFor(who);
            if (refusal == RoomRefusal.None && !isHome && _members.Count - (earlier is null ? 0 : 1) >= places)
            {
                refusal = RoomRefusal.RoomFull;
            }

            if (refusal == RoomRefusal.None && !isKnown && who.Account != _creator && !who.IsModerator
                && _had.Values.All(h => h.Account != who.Account) && !who.Strangers.Take())
            {
                refusal = RoomRefusal.TooFast;
            }

            // Last of all: who tries the doors of closed rooms would learn by whom they are blocked, and where those play.
            if (refusal == RoomRefusal.None && IsUnwanted(who))
            {
                refusal = RoomRefusal.PutOut;
            }

            if (refusal != RoomRefusal.None)
            {
                return refusal;
            }

            var member = new Member(number > 0 ? number : NextNumber(), who);

            // What somebody had made for the room before they were cut off still stands here.
            member.KeptBytes = _things.All.Where(t => ObjectIds.MakerOf(t.Id) == member.Number).Sum(static t => t.KeptBytes);
            _cutOff.Remove(who.Account);
            _members.Add(member.Number, member);

            // First of all: the others can't make somebody master whom they don't know.
            TellPlayer(member, but: member);
            if (earlier is not null)
            {
                Remove(earlier, RoomExit.Replaced);
            }

            if (isHome && _open != _isMeantOpen)
            {
                _open = _isMeantOpen;
                TellAll(c => c.RoomChanged(new RoomChange(null, _isMeantOpen, null)), but: member);
            }

            Seat(member, who, 0);
            if (isHome)
            {
                LetComeAgain();

                // Who came while their host was away.
                foreach (var unwanted in _members.Values.Where(m => who.Blocked.Contains(m.Account) && !_had[m.Number].IsModerator).ToList())
                {
                    Remove(unwanted, RoomExit.PutOut);
                }
            }

            NoteMembers();
            return RoomRefusal.None;
        }
    }

    /// <summary>
    /// As many as the host wants, and some more: accounts that aren't trusted take none from players who are, or who were here before them. Else new ones would fill every
    /// room, and nobody would meet strangers any more. However they take turns, they leave some to those who are trusted, and all of them some to the host's friends.
    /// </summary>
    private int PlacesFor(Visitor who)
    {
        int quarter = Math.Min(_playerLimit, RoomLimits.Players - _playerLimit) / 4, newcomers = _newcomers.Count(made => who.Neighbours.AreTrusted || made > who.Created);
        return _playerLimit + Math.Min(quarter * (who.Neighbours.AreTrusted ? 3 : 2), newcomers);
    }

    private void NoteMembers() => (_newcomers, _listingChanged) =
        ([.. _members.Values.Where(m => !m.IsTrusted && !m.IsHostsFriend && m.Account != _creator).Select(static m => m.Created)], true);

    /// <summary>The host is back and decides who is here. Two put out by a stranger would have kept a whole school from them.</summary>
    private void LetComeAgain()
    {
        while (_putOutMeanwhile.TryPop(out var last))
        {
            _putOut.Remove(last.Account);
            _putOutFrom[last.Network] = last.Before;
        }
    }

    /// <summary>
    /// Who has opened the room and left it keeps nobody from those who play on there. Whoever asked before it was opened may have waited since, and nobody knew then
    /// whose it would be.
    /// </summary>
    private bool IsUnwanted(Visitor who) => !who.IsModerator && (who.IsBlockedByHost || _opener.Blocked.Contains(who.Account))
        && _members.Values.Any(m => m.Account == _creator);

    /// <summary>
    /// An account is made in a second, and somebody could have many; but others of their house or class come, too, some for the first time. Two
    /// of three signs are enough: the account was made since somebody had to go, a second one had to go, and the room was opened elsewhere. Whose account is trusted
    /// is nobody else: two new ones that were made to be put out would have their whole school kept out.
    /// </summary>
    private bool IsBackAsSomebodyElse(Visitor who)
    {
        if (who.Neighbours.AreTrusted || !_putOutFrom.TryGetValue(who.Network, out var last) || last.Until <= Now)
        {
            return false;
        }

        var (isNewer, isStranger) = (who.Created > last.Since, who.Network != Network);
        return last.Players > 1 ? isNewer || isStranger : isNewer && isStranger;
    }

    /// <summary>A new one for each, until those who come and go have used them up; then one that names nobody and nothing any more.</summary>
    private int NextNumber() => _lastNumber < ObjectIds.MostPlayers ? ++_lastNumber
        : Enumerable.Range(1, _lastNumber).First(n => !_members.ContainsKey(n) && _cutOff.Values.All(c => c.Number != n)
            && _things.All.All(t => ObjectIds.MakerOf(t.Id) != n));

    internal RoomRefusal Rejoin(Visitor who, long seat, long heardCall)
    {
        lock (_gate)
        {
            if (_members.Values.FirstOrDefault(m => m.Seat == seat && m.Account == who.Account) is not { } member)
            {
                return RoomRefusal.NoSuchPlayer;
            }

            if (who.BanEnds > _time.GetUtcNow().UtcDateTime)
            {
                return RoomRefusal.Banned;
            }

            if (IsUnwanted(who))
            {
                return RoomRefusal.PutOut;
            }

            // The old connection may be dead without the server having noticed.
            if (member.Visitor is { } old)
            {
                old.Room = null;
                old.Tell(c => c.Removed(RoomExit.Replaced));
            }

            Seat(member, who, heardCall);
            TellAll(c => c.PlayerAway(member.Number, false), but: member);
            return RoomRefusal.None;
        }
    }

    public RoomRefusal Leave(Visitor who) => As(who, member =>
    {
        Remove(member, RoomExit.Left);
        return RoomRefusal.None;
    });

    /// <summary>The account plays in another room now: in several at once it would take places from others. Who opened this one keeps it.</summary>
    internal void GiveUpPlace(Visitor who) => As(who, member =>
    {
        if (member.Account != _creator)
        {
            Remove(member, RoomExit.Replaced);
        }

        return RoomRefusal.None;
    });

    /// <summary>The account of who has that number, or had it; 0 for nobody.</summary>
    internal long AccountOf(int player)
    {
        lock (_gate)
        {
            return _had.GetValueOrDefault(player).Account;
        }
    }

    /// <summary>Whether anybody of that network is or was in the room.</summary>
    internal bool HasHadAnybodyFrom(string network)
    {
        lock (_gate)
        {
            return _had.Values.Any(h => h.Network == network);
        }
    }

    /// <summary>Puts a player out for a while, for who rules.</summary>
    /// <param name="isHostsFriend">Whether who opened the room has that player as a friend.</param>
    public RoomRefusal PutOut(Visitor who, int player, bool isHostsFriend) => As(who, member =>
    {
        if (!MayRule(member))
        {
            return RoomRefusal.NotMaster;
        }

        var here = _had.TryGetValue(player, out var other) ? _members.Values.FirstOrDefault(m => m.Account == other.Account) : null;
        if (other.Account == 0 || here == member || (here is null && _putOut.GetValueOrDefault(other.Account) > Now))
        {
            return RoomRefusal.NoSuchPlayer;
        }

        // Nor does who rules in the meantime keep the host out, or the host's friends.
        if (!who.IsAdmin && (other.IsModerator || other.Account == _creator || (isHostsFriend && !MayTidy(member))))
        {
            return RoomRefusal.NotMaster;
        }

        bool isMeanwhile = !MayTidy(member) && !who.IsAdmin && !member.IsHostsFriend;
        if (isMeanwhile && here is { IsTrusted: true } && !_putOutByStrangers.Take())
        {
            return RoomRefusal.TooFast;
        }

        string from = _had[here?.Number ?? player].Network;
        _putOut[other.Account] = Now + (long)_options.PutOutFor.TotalMilliseconds;
        var last = NotePutOut(from);
        if (isMeanwhile)
        {
            _putOutMeanwhile.Push((other.Account, from, last));
        }

        if (here is not null)
        {
            Remove(here, RoomExit.PutOut);
        }

        return RoomRefusal.None;
    });

    /// <summary>Puts somebody out who is banned, or blocked by the host. They don't come back as somebody else either.</summary>
    internal void PutOut(Visitor who) => As(who, member =>
    {
        NotePutOut(who.Network);
        Remove(member, RoomExit.PutOut);
        return RoomRefusal.None;
    });

    /// <returns>What was known of that network before.</returns>
    private (DateTime Since, long Until, int Players) NotePutOut(string network)
    {
        var last = _putOutFrom.GetValueOrDefault(network);
        _putOutFrom[network] = (_time.GetUtcNow().UtcDateTime, Now + (long)_options.PutOutFor.TotalMilliseconds, last.Until > Now ? last.Players + 1 : 1);
        return last;
    }

    private void Seat(Member member, Visitor who, long heardCall)
    {
        member.Visitor = who;
        who.Room = this;
        _opener = who.Account == _creator ? who : _opener;
        _had[member.Number] = (who.Account, who.Network, who.IsModerator);
        PassMasterOn(but: member);
        var snapshot = new RoomSnapshot(
            Name, member.Seat, member.Number, _master, Now, _time.GetUtcNow().ToUnixTimeMilliseconds(),
            _creator, member.Account == _creator ? _password : null, _playerLimit, _open, _visible, _properties.Packed,
            [.. _members.Values.Select(m => RowFor(member, m))],
            [.. _things.All.Where(t => Sees(member, t)).Select(static t => t.Row)],
            CallsFor(member, heardCall));
        who.Tell(c => c.Joined(snapshot), (snapshot.Objects.Length + snapshot.Players.Length) * RowBytes);
        TellFromStart(member);
    }

    /// <summary>Keeps the place of a player who is away, but lets another be master meanwhile.</summary>
    private void KeepOrGiveUp(Member member, long now)
    {
        if (member.Visitor is not null)
        {
            member.Visitor = null;
            member.KeptUntil = now + (long)_options.KeepPlace.TotalMilliseconds;
            TellAll(c => c.PlayerAway(member.Number, true));
            PassMasterOn();
        }
        else if (member.KeptUntil <= now)
        {
            Remove(member, RoomExit.Lost);
        }
    }

    private void Remove(Member member, RoomExit why)
    {
        _members.Remove(member.Number);
        if (why == RoomExit.Lost)
        {
            AwaitBack(member.Account, member.Number);
        }

        Forget(_things.Of(member.Number));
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
        PassMasterOn();
        NoteMembers();
        CloseIfOver();
    }

    /// <summary>
    /// Who opened the room is master whenever they are here; else, if the master is away or gone, of the host's friends, or of the trusted players, the one who is here
    /// longest follows. An account that was made for it would wait for that, and put everybody out.
    /// </summary>
    private void PassMasterOn(Member? but = null)
    {
        var here = _members.Values.Where(static m => m.Visitor is not null).ToList();
        var next = here.Find(m => m.Account == _creator) ?? here.Find(m => m.Number == _master)
            ?? here.MaxBy(static m => (m.IsHostsFriend, m.IsTrusted));
        if (next is not null && next.Number != _master)
        {
            _master = next.Number;
            TellAll(c => c.MasterChanged(next.Number), but);
        }
    }
}
