using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>
/// What a guest builds stands only in the host's room. Who is put out there, loses the room, or goes after much of it was taken away has it among
/// their own worlds and lands. So does who goes last, or leaves something new where nobody keeps it,
/// and a host who loses a room in somebody else's world. For all others there is <see cref="LeftWithHost"/>.
/// </summary>
[PartOf(Home.Room)]
public sealed class GuestsWork : Component
{
    /// <summary>So many things are more than a try.</summary>
    internal const int MuchOfThings = 10;

    /// <summary>So many things that are gone are a loss, whatever is left.</summary>
    private const int MostGone = 25;

    private const float LookEvery = 2f;

    /// <summary>Seconds in which all has come that stood there before.</summary>
    private const float Arriving = 6f;

    /// <summary>Seconds in which the host's game, which may still load the map, has brought the host's land.</summary>
    private const float Settled = 60f;

    private RoomsClient _client = null!;
    private PlacedThing[] _things = [];
    private GuestsLand? _land;
    private int _thingsLeft;
    private HashSet<string> _thingsBefore = [];
    private float _untilLook, _here;
    private int _drafted;
    private Func<string>? _draftedLand;

    // Whether they are in the host's own land, and so in the host's file.
    private bool _areThingsKept = true, _areCubesKept = true;

    private LeftWithHost? _left;
    private bool _hasLooked, _isCompared;

    private bool AreThingsTheirs => IsMuch(_things.Length - _thingsLeft, _things.Length)
        || (!_areThingsKept && _things.Count(t => !_thingsBefore.Contains(t.Id)) >= MuchOfThings);

    /// <summary>Whether so many things of all that somebody has built are a loss. Friends who build together move some of each other's.</summary>
    internal static bool IsMuch(int gone, int all) => gone >= Math.Clamp(all / 4, MuchOfThings, MostGone);

    protected override void OnWake()
    {
        _client = World.First<RoomWorld>()!.Client;
        _client.Exited += Leave;
    }

    protected override void OnFrame(float seconds)
    {
        (_untilLook, _here) = (_untilLook - seconds, _here + World.Time.RealDelta);
        if (_untilLook > 0f || _client is not { Room: { } room, Me.Account: var me })
        {
            return;
        }

        _untilLook = LookEvery;
        if (!_hasLooked)
        {
            _hasLooked = true;

            // In another land nobody sees whether it still stands in the host's own.
            LeftWithHost.GiveOld(World, me, IsOfHost(room, DocumentKind.Things) && IsOfHost(room, DocumentKind.Cubes) ? room.Creator : 0);
        }

        if (room.Creator == me)
        {
            // The builder tells hosts that they have to keep such a world themselves. Who loses the room can't any more.
            _things = World.First<LentWorld>() is not { IsKept: true }
                && World.First<BuildingGround>() is { IsForeign: true } lent && lent.WouldLose(keeps: false) ? [.. lent.Things] : [];
            _thingsLeft = _things.Length;
            return;
        }

        if (World.First<BuildingGround>() is { } ground)
        {
            // What the host has changed is no longer the player's work either, nor what they have put there again as their own.
            PlacedThing[] own = [.. ground.Made];
            var here = own.Select(static t => t.Id).ToHashSet();
            _things = [.. own, .. _things.Where(t => !here.Contains(t.Id) && !ground.HasTakenAway(t.Id))];
            _thingsLeft = own.Count(t => ground.Things[t.Id] == t);

            // What was too much for the room, the host doesn't have.
            _areThingsKept = HostKeeps(room, DocumentKind.Things) && ground.IsSeenByHost
                && own.Length - _client.Document(DocumentKind.Things).CountOf(me) < MuchOfThings;
        }

        bool isArriving = _here < Arriving;
        _thingsBefore = isArriving ? [.. _things.Select(static t => t.Id)] : _thingsBefore;
        _areCubesKept = HostKeeps(room, DocumentKind.Cubes);
        var land = World.First<CubeGround>();
        _land ??= land is null ? null : new GuestsLand(land, me);
        _land?.Look(_client.Expected(DocumentKind.Cubes), isArriving, World.Time.RealNow);
        _left = new LeftWithHost(me, room.Creator, World.ActiveScene.Name, World.First<BuildingGround>(), land);
        if (!_isCompared && (_areThingsKept || _areCubesKept) && (_here > Settled || (!isArriving && _left.IsTouched)))
        {
            _isCompared = true;
            _left.Compare(_areThingsKept, _areCubesKept);
        }

        Draft();
    }

    protected override void OnDestroy()
    {
        _client.Exited -= Leave;
        Leave(RoomExit.Left);
    }

    private bool HostKeeps(JoinedRoom room, DocumentKind kind) =>
        _client.State == ConnectionState.Connected && _client.Players.Any(p => p.Account == room.Creator) && IsOfHost(room, kind);

    /// <summary>Whether the host's own land is there, and not one that they have loaded.</summary>
    private static bool IsOfHost(JoinedRoom room, DocumentKind kind) =>
        room.Properties.GetValueOrDefault(RoomKeys.World) is null && room.Properties.GetValueOrDefault(RoomKeys.Lent(kind)) is not true;

    private void Leave(RoomExit why)
    {
        bool isUnwilling = why is RoomExit.PutOut or RoomExit.Lost;

        // Who is put out gets all of it at once, with what they had left there on other days.
        bool isGiven = why == RoomExit.PutOut && _areThingsKept && _left is not null;
        if (!isGiven && (AreThingsTheirs || (isUnwilling && _things.Length >= MuchOfThings)))
        {
            Keep(World, _things, static name => $"What you have built there is kept as \"{name}\"");
            _left?.Forget(_things);
        }
        else if (_areThingsKept)
        {
            _left?.Note(_things);
        }

        if (why == RoomExit.Lost && _client.Lost is { } lost)
        {
            // Since the last look.
            _land?.Add(lost.Unheard.Where(static u => u.Kind == DocumentKind.Cubes).SelectMany(static u => u.Entries));
        }

        if (_land?.Keep(_areCubesKept, isUnwilling) == true)
        {
            _left?.Forget(_land.Built);
        }
        else if (_land is not null && _areCubesKept)
        {
            _left?.Note(_land.Built);
        }

        if (why == RoomExit.PutOut)
        {
            // They may never come back.
            _left?.Give(World);
        }

        (_things, _land, _left) = ([], null, null);
        Draft();
    }

    /// <summary>Writes down what would be theirs if they went now: a power cut lets nobody leave.</summary>
    private void Draft()
    {
        int things = AreThingsTheirs ? World.First<BuildingGround>()?.Version ?? _drafted : 0;
        if (things != _drafted)
        {
            _drafted = things;
            GuestsDraft.Instance.Write(things == 0 ? null : BuiltWorld.Of(World, _things));
        }

        var land = _land?.Lost(_areCubesKept);
        if (land != _draftedLand)
        {
            _draftedLand = land;
            GuestsDraft.Instance.Write(land);
        }
    }

    /// <summary>Keeps things as a world of the player's, and tells its name.</summary>
    internal static void Keep(World world, IEnumerable<PlacedThing> things, Func<string, string> news) => Keep(world, BuiltWorld.Of(world, things), news);

    internal static void Keep(World world, WorldRecord record, Func<string, string> news)
    {
        var worlds = new SaveSlots<WorldRecord>(WorldsMenu.Folder);
        string name = worlds.FreeName();
        worlds.Keep(name, record);
        world.Interface.Notice(news(name));
    }
}
