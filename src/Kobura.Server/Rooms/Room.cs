/*
 * Holds one open room's settings, listing and host rights, and runs its regular work. TryOpen
 * checks a request, fills the property table and builds the room; afterwards Change alters the
 * properties and Tick sends the batches. The lobby side reads Listing and TakeListingChange, which
 * reports each change once. Work on the members and properties of an open room runs under _gate:
 * requests wait for it, whereas Tick and TakeListingChange give up at once if it is taken.
 */
using Kobura.Protocol.Economy;
using Kobura.Protocol.Pets;
using Kobura.Protocol.Rooms;
using Kobura.Server.Data;

namespace Kobura.Server.Rooms;

public sealed partial class Room
{
    private readonly Lock _gate = new();
    private readonly RoomsOptions _options;
    private readonly TimeProvider _time;
    private readonly DeedGuards _guards;
    private readonly PropertyTable _properties;
    private readonly long _creator;
    private readonly string _password;
    private readonly string[] _lobbyKeys;
    private readonly int _playerLimit;
    /// <summary>
    /// Fixed when the room opens, so that NeedsTorch can tell a room made for the night from one in
    /// which night has fallen since.
    /// </summary>
    private readonly bool _isForNight;

    // Milliseconds that the room's clock adds to the machine's steady one, so that times stay comparable after a restart of the server.
    private readonly long _clockOffset;
    private string _hostName;

    private volatile Visitor _hostVisitor;
    private bool _isOpen;

    private bool _isVisible;
    /// <summary>
    /// Starts as true so that the first TakeListingChange reports the new room.
    /// </summary>
    private bool _listingChanged = true;
    private int _keptBytes;
    private long _nextBatchTime;

    private Room(Visitor creator, RoomRequest request, PropertyTable properties, RoomsOptions options, TimeProvider time, DeedGuards guards)
    {
        Name = request.Name;
        (_creator, _hostName, _hostVisitor) = (creator.Account, Host(creator.Name, creator.HidesRoom), creator);
        _password = request.Password;
        // An odd limit is corrected, not refused: 0 or less becomes 1, and too high a number
        // becomes MostPlayers.
        _playerLimit = Math.Clamp(request.PlayerLimit, 1, RoomLimits.MostPlayers);
        _isOpen = request.Open;
        _isVisible = request.Visible;
        _properties = properties;
        _isForNight = RoomKeys.Night.Equals(properties[RoomKeys.TimeOfDay]);
        _lobbyKeys = request.LobbyKeys;
        _options = options;
        _time = time;
        // If the machine shows 1,000,000 ms and its steady clock 400,000, the offset is 600,000.
        // Five seconds later Now gives 600,000 + 405,000 = 1,005,000, even if someone has set the
        // machine's clock meanwhile.
        _clockOffset = time.GetUtcNow().ToUnixTimeMilliseconds() - (long)time.GetElapsedTime(0).TotalMilliseconds;
        _guards = guards;
        IsListed = creator.MayChat;

        // A random start within the first interval spreads the batches of many rooms over time.
        // With 50 ms the first one is due 0 to 49 ms from now.
        _nextBatchTime = Now + Random.Shared.Next((int)options.BatchInterval.TotalMilliseconds);
    }

    public string Name { get; }

    /// <summary>False once the host is banned from writing, since others would read the room's name in the list.</summary>
    internal bool IsListed { get; private set; }

    internal bool IsClosed { get; private set; }

    /// <summary>Milliseconds since 1970, on a clock that never jumps while the room is open.</summary>
    private long Now => _clockOffset + (long)_time.GetElapsedTime(0).TotalMilliseconds;

    /// <summary>
    /// Null keeps the room out of the list: when it is closed, empty, set to invisible or no longer
    /// listed. The row only tells whether there is a password.
    /// </summary>
    internal RoomRow? Listing
    {
        get
        {
            lock (_gate)
            {
                return IsClosed || _members.Count == 0 || !_isVisible || !IsListed
                    ? null
                    : new RoomRow(Name, _members.Count, _playerLimit, _isOpen, _password.Length > 0, _hostName, HasHostBuildings, _properties.PackForLobby(_lobbyKeys));
            }
        }
    }

    /// <summary>
    /// Callers must go by the answer and not by the room: with NotVerified, room is set although it
    /// may not be used.
    /// </summary>
    internal static RoomRefusal TryOpen(Visitor creator, RoomRequest? request, RoomsOptions options, TimeProvider time, DeedGuards guards, out Room? room)
    {
        room = null;
        if (request is not { Password: not null, LobbyKeys: not null } || !request.Name.IsName())
        {
            return RoomRefusal.Malformed;
        }

        if (request.Password.Length > RoomLimits.MostNameCharacters || request.LobbyKeys.Length > RoomLimits.MostProperties)
        {
            return RoomRefusal.TooMuch;
        }

        var properties = new PropertyTable();
        var refusal = properties.Change(request.Properties);
        if (refusal == RoomRefusal.None)
        {
            room = new Room(creator, request, properties, options, time, guards);
            // This check needs the finished room, since IsForVerified reads the unpacked
            // properties.
            refusal = room.IsForVerified && !creator.IsVerified && !creator.IsAdmin ? RoomRefusal.NotVerified : RoomRefusal.None;
        }

        return refusal;
    }

    internal long Creator => _creator;

    internal string Title
    {
        get
        {
            lock (_gate)
            {
                // A missing title, or a value that isn't text, falls back to the name.
                return _properties[RoomKeys.Title] as string ?? Name;
            }
        }
    }

    /// <summary>
    /// True only while the creator is among the members, so a room that its host has left for good
    /// doesn't count towards the limit for each host.
    /// </summary>
    internal bool IsHostedBy(long account)
    {
        lock (_gate)
        {
            return _creator == account && _members.Values.Any(m => m.Account == account);
        }
    }

    internal bool TakeListingChange()
    {
        // If the room is busy, the flag stays set, and a later call reports the change.
        if (!_gate.TryEnter())
        {
            return false;
        }

        try
        {
            (bool isChanged, _listingChanged) = (_listingChanged, false);
            return isChanged;
        }
        finally
        {
            _gate.Exit();
        }
    }

    internal void UpdateAccount(Player player)
    {
        lock (_gate)
        {
            // The host's part applies even if the host isn't a member at the moment. IsListed can
            // only go from true to false: a host who may write again doesn't bring the room back
            // into the list.
            if (player.Id == _creator)
            {
                (_hostName, IsListed, _listingChanged) = (Host(player.Name, player.HidesRoom), IsListed && player.MayChat, true);
            }

            var member = _members.Values.FirstOrDefault(m => m.Account == player.Id);
            if (member is not null && member.Name != player.Name)
            {
                member.Name = player.Name;
                TellPlayer(member);
            }

            // Makes the other games load the player's status and clan again. If the player may no longer write, they also remove the player's pets,
            // which have names.
            if (member is not null)
            {
                if (!player.MayChat)
                {
                    ForgetCallsOf(member, static c => c.Name == PetRules.Deed);
                    TellOthers(PetRules.Deed, Array.Empty<string>(), Array.Empty<string>(), Array.Empty<int>(), false);
                }

                TellOthers(PresenceRules.Deed);
            }

            void TellOthers(string deed, params object?[] values)
            {
                TellCall(new CallRow(0, member.Number, 0, deed, Values.Pack(values)), but: member);
            }
        }
    }

    /// <summary>Skips a turn while another thread locks the room, so that no other room waits.</summary>
    internal void Tick()
    {
        if (!_gate.TryEnter())
        {
            return;
        }

        try
        {
            long now = Now;
            if (now < _nextBatchTime)
            {
                return;
            }

            // Keeps the rhythm after a small delay but doesn't catch up on lost turns. With 50 ms
            // and a batch due at 1000, a tick at 1010 sets 1050, while a tick at 1200 sets 1200
            // and not 1050, so no burst of batches follows.
            _nextBatchTime = Math.Max(_nextBatchTime + (long)_options.BatchInterval.TotalMilliseconds, now);
            // Picks members without a live connection. The list is a copy, so the loop doesn't
            // depend on _members staying the same while KeepOrGiveUp runs.
            foreach (var member in _members.Values.Where(m => m.Visitor is null or { IsGone: true }).ToList())
            {
                KeepOrGiveUp(member, now);
            }

            ForgetLatePlayers(now);
            SendStates(now);
            SendPieces();
        }
        finally
        {
            _gate.Exit();
        }
    }

    public RoomRefusal Change(Visitor who, RoomChange? change) => RunAsMember(who, member =>
    {
        bool isRenamed = who.IsModerator && IsHarmlessTitle(change);
        bool isOfMaster = member.Number == _masterNumber && change is { Open: null, Visible: null } && !Sets(change, RoomKeys.OfHost);
        // A title passes only as a moderator's harmless one, sent alone; not even the host can set
        // another. Other changes need host rights, or the master's number if they leave Open,
        // Visible and the keys of RoomKeys.OfHost alone.
        if (!isRenamed && (Sets(change, RoomKeys.Title) || !(HasHostRights(member) || isOfMaster)))
        {
            return RoomRefusal.NotMaster;
        }

        var refusal = change is null ? RoomRefusal.Malformed
            : change.Properties is null ? RoomRefusal.None
            : _properties.Change(change.Properties, alwaysFits: isRenamed);
        if (refusal == RoomRefusal.None)
        {
            // Change can't be null here, since null was answered with Malformed above. A null Open
            // or Visible keeps the present value.
            _isOpen = change!.Open ?? _isOpen;
            _isVisible = change.Visible ?? _isVisible;
            _listingChanged = true;
            TellAll(c => c.RoomChanged(change), bytes: change.Properties?.Length ?? 0);
        }

        return refusal;
    });

    /// <summary>
    /// Finds the member by connection and not by account, so a request from an older connection of
    /// the same player gets NotInRoom. The request runs under the lock, and its member has a
    /// Visitor.
    /// </summary>
    private RoomRefusal RunAsMember(Visitor who, Func<Member, RoomRefusal> request)
    {
        lock (_gate)
        {
            return _members.Values.FirstOrDefault(m => m.Visitor == who) is { } member ? request(member) : RoomRefusal.NotInRoom;
        }
    }

    private static string Host(string name, bool isHidden) => isHidden ? "" : name;

    internal static string? TitleIn(byte[]? properties) =>
        properties is not null && Values.TryUnpackTable(properties, out var table) ? table.GetValueOrDefault(RoomKeys.Title) as string : null;

    /// <summary>
    /// Exactly one property is allowed, so that a moderator can't slip in others beside the title.
    /// </summary>
    private static bool IsHarmlessTitle(RoomChange? change) => change is { Open: null, Visible: null, Properties: { } packed }
        && Values.TryUnpackTable(packed, out var properties) && properties.Count == 1 && HarmlessTitle.Is(TitleIn(packed));

    /// <summary>
    /// A key counts even if its value is null. Unreadable properties count as setting nothing here;
    /// _properties.Change judges them afterwards.
    /// </summary>
    private static bool Sets(RoomChange? change, params IEnumerable<string> keys) =>
        change?.Properties is { } packed && Values.TryUnpackTable(packed, out var properties) && keys.Any(properties.ContainsKey);

    /// <summary>
    /// A room opened by day needs no torch when night falls, unless its time also stands still. One
    /// opened at night needs it whenever it is night.
    /// </summary>
    private bool NeedsTorch => RoomKeys.Night.Equals(_properties[RoomKeys.TimeOfDay]) && (_isForNight || _properties[RoomKeys.TimeStandsStill] is true);

    private bool IsForVerified => _properties[RoomKeys.VerifiedOnly] is true || RoomKeys.PaintRangeMap.Equals(_properties[RoomKeys.Map]);

    /// <summary>Moderators don't have these rights: they could put a player out of every room.</summary>
    private bool HasHostRights(Member member) => IsHost(member) || member.Visitor!.IsAdmin;

    private bool IsHost(Member member) => member.Account == _creator;

    private void TellAll(Func<IRoomsClient, Task> notice, Member? but = null, int bytes = 0) => TellEach(_ => notice, but, bytes);
}
