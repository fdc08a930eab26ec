using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// The seats and loose things of a room's map. All games derive the same names from a thing's kind and its first position. So they agree on
/// which player holds which thing.
/// </summary>
[PartOf(Home.Room)]
public sealed class RoomThings : Component
{
    private const float TakeOverMetres = 1.1f;

    private const float MovingMetresPerSecond = 0.5f;

    private const float NearPlayerMetres = 8f;

    private const float CheckSeconds = 0.5f;

    /// <summary>
    /// Measured from the world's origin, not from a thing's home.
    /// </summary>
    internal const float MapRadiusMetres = 1000f;

    private readonly List<RigidBody> _loose = [];
    private readonly Dictionary<string, SceneObject> _things = [];
    private readonly Dictionary<SceneObject, string> _names = [];
    private readonly Dictionary<SceneObject, Vector3> _homes = [];
    /// <summary>
    /// The lists as they were heard, including names that match no object here yet.
    /// </summary>
    private readonly Dictionary<SceneObject, string[]> _heldNames = [];

    // Objects that hold the things of hidden players, by the players' numbers.
    private readonly Dictionary<int, SceneObject> _standIns = [];

    /// <summary>
    /// The own player's list from the last change, to find out what was taken or let go since.
    /// </summary>
    private string[] _ownNames = [];
    private float _untilCheck;
    private bool _hasChanged;

    [Listed]
    private static readonly ClaimWatcher Watcher = new(Changed: Changed);

    private static void Changed(SceneObject who)
    {
        // Claims of other players need no sending from here; their own lists arrive through Hear.
        if (who.Get<Avatar>() is { IsOwn: true } && who.World.First<RoomThings>() is { } room)
        {
            room._hasChanged = true;
        }
    }

    /// <summary>
    /// A destroyed object can stay in the table until the next check, so it is filtered out here.
    /// </summary>
    internal SceneObject? Find(string name) => _things.GetValueOrDefault(name) is { IsDestroyed: false } thing ? thing : null;

    /// <summary>A thing's first position in the map; null for things that players have placed.</summary>
    internal Vector3? HomeOf(SceneObject thing) => _homes.TryGetValue(thing, out var home) ? home : null;

    internal void Hear(Doer by, string[] names)
    {
        if (by.Player is { IsHidden: true } unseen)
        {
            Hear(StandInFor(unseen), names);
        }
        else if (by.Avatar is { } avatar)
        {
            Hear(avatar.Object, names);
        }
    }

    private void Hear(SceneObject who, string[] names)
    {
        var avatar = who.Get<Avatar>();
        bool isOwn = avatar is { IsOwn: true };

        // Unknown names and forbidden seats drop out first, then the first thing of each slot
        // stays. From two seats and a shopping cart, the first seat and the cart remain.
        SceneObject[] held = [.. names.Select(Find).OfType<SceneObject>().Where(t => MayHold(avatar, t)).DistinctBy(SlotOf)];
        if (!isOwn)
        {
            // Compares with the filtered list, so another player also loses things that are still
            // named but no longer allowed.
            foreach (var left in _heldNames.GetValueOrDefault(who, []).Select(Find).OfType<SceneObject>().Except(held))
            {
                TakeFrom(who, left);
            }
        }

        // Keeps the whole list and not just the things found, since Welcome may find more of them
        // later.
        _heldNames[who] = names;

        // This machine's player may have released the thing in the meantime.
        foreach (var thing in held.Where(t => !isOwn || Claims.IsClaimedBy(t, who)))
        {
            Claims.ConfirmHolder(thing, who);
            // Asks again who holds it, since the hands may only receive a thing whose claim really
            // went to this player.
            if (!isOwn && Claims.HolderOf(thing) == who)
            {
                who.Get<Hands>()?.Receive(thing);
            }
        }
    }

    internal void ReleaseThingsOf(SceneObject who)
    {
        string[] names = ReleaseAll(who);
        if (who.Get<NetView>()?.Owner is { IsHidden: true } unseen)
        {
            Hear(StandInFor(unseen), names);
        }
    }

    private string[] ReleaseAll(SceneObject who)
    {
        _heldNames.Remove(who, out string[]? names);
        foreach (string name in names ?? [])
        {
            if (Find(name) is { } left)
            {
                TakeFrom(who, left);
            }
        }

        return names ?? [];
    }

    private SceneObject StandInFor(RoomPlayer unseen) =>
        _standIns.TryGetValue(unseen.Number, out var standIn) ? standIn : _standIns[unseen.Number] = Object.AddChild("Unseen player");

    private void RemoveStandIns(RoomsClient room)
    {
        foreach (var (number, standIn) in _standIns.ToArray())
        {
            var player = room.Players.FirstOrDefault(p => p.Number == number);
            var avatar = Avatar.Of(World, number);
            if (player is null || (!player.IsHidden && avatar is not null))
            {
                string[] names = ReleaseAll(standIn);
                _standIns.Remove(number);
                standIn.Destroy();
                if (avatar is not null)
                {
                    Hear(avatar.Object, names);
                }
            }
        }
    }

    /// <summary>Another player may already hold the object or sit on it.</summary>
    internal void Welcome(RoomName it)
    {
        Name(it.Object, it.Name);
        // Seats count from 0: a thing named "Boat" has the seats "Boat 0", "Boat 1" and so on.
        foreach (var (number, seat) in it.Object.AllBelow<Seat>().Index())
        {
            Name(seat.Object, $"{it.Name} {number}");
        }

        // Lists may have arrived before this thing existed. The prefix also finds its seats, and
        // the loop runs on a copy because Hear writes to _heldNames.
        foreach (var (who, names) in _heldNames.ToArray())
        {
            if (names.Any(n => n.StartsWith(it.Name, StringComparison.Ordinal)))
            {
                Hear(who, names);
            }
        }
    }

    private void Name(SceneObject it, string name)
    {
        // A destroyed object gives its name free, so that a successor can take it.
        if (_things.TryGetValue(name, out var old) && old.IsDestroyed)
        {
            _things.Remove(name);
            _names.Remove(old);
            _homes.Remove(old);
        }

        // The first one wins: an object keeps its first name, and a second object with a name in
        // use stays unnamed and is not shared.
        if (!_names.ContainsKey(it) && _things.TryAdd(name, it))
        {
            _names[it] = name;
            // Without a place in its name a thing gets no home, so ReturnLostThings never moves
            // it.
            if (MapThings.PlaceIn(name) is not null)
            {
                _homes[it] = it.Transform.Position;
            }
        }
    }

    protected override void OnWake()
    {
        // Components that started before this one may have found no RoomThings to welcome them.
        foreach (var named in World.All<RoomName>())
        {
            Welcome(named);
        }

        foreach (var it in World.All<Seat>().Select(static s => s.Object).Concat(World.All<RigidBody>().Select(static b => b.Object)))
        {
            if (it.GetAbove<RoomName>() is not null)
            {
                continue;
            }

            // Has to happen while things stand at their first positions, since the name is made
            // from these. An object with both a seat and a body comes twice, and Name ignores the
            // second time.
            Name(it, MapThings.NameOf(it.Name, it.Transform.Position));
        }

        _loose.AddRange(World.All<RigidBody>().Where(b => _names.ContainsKey(b.Object)));
    }

    protected override void OnFrame(float seconds)
    {
        if (Avatar.Own(World) is not { } own || World.First<RoomWorld>() is not { } room)
        {
            return;
        }

        foreach (var body in _loose)
        {
            // Only sideways movement counts, since things that other games move also fall a little between two received positions.
            if (!body.IsDestroyed && (body.Velocity with { Y = 0f }).LengthSquared() > MovingMetresPerSecond * MovingMetresPerSecond
                && Vector3.Distance(body.Transform.Position, own.Transform.Position) < TakeOverMetres && Claims.HolderOf(body.Object) is null)
            {
                TakeOver(room, body.Object);
            }
        }

        if (_hasChanged)
        {
            string[] has = [.. _names.Where(n => !n.Key.IsDestroyed && Claims.IsClaimedBy(n.Key, own.Object)).Select(static n => n.Value)];
            // Both what was taken and what was let go: from [a, b] to [b, c] these are a and c. A
            // thing just thrown still needs this game to send its flight.
            foreach (string name in _ownNames.Except(has).Concat(has.Except(_ownNames)))
            {
                if (Find(name) is { } moved && moved.Get<RigidBody>() is not null)
                {
                    TakeOver(room, moved);
                }
            }

            _ownNames = has;
            // If the deed isn't accepted, the list is sent again in the next frame. _ownNames is
            // already up to date then, so nothing is taken over twice.
            _hasChanged = !World.Do(new HaveThings(has));
        }

        _untilCheck -= seconds;
        if (_untilCheck <= 0f)
        {
            _untilCheck = CheckSeconds;
            ReturnLostThings();
            if (own.Object.Get<Rider>()?.SteeredRide is { } ride)
            {
                TakeOver(room, ride.Object);
            }

            RemoveStandIns(room.Client);
        }
    }

    internal void TakeOver(RoomWorld room, SceneObject thing)
    {
        // Skips things that this game already moves, or each push would make another shared
        // object. The name passed as data is what SharedThing uses to find the thing.
        if (_names.ContainsKey(thing) && SharedThing.CanMove(thing) && !World.All<SharedThing>().Any(s => s.View.IsMovedHere && s.Thing == thing))
        {
            room.Make(ThingTemplate.Name, thing.Transform.Position, thing.Transform.Rotation, [_names[thing]]);
        }
    }

    private void ReturnLostThings()
    {
        foreach (var (thing, name) in _names)
        {
            if (thing.IsDestroyed)
            {
                // Removing entries during the loop is allowed for a Dictionary in modern .NET;
                // adding one would make the loop throw.
                _names.Remove(thing);
                _homes.Remove(thing);
                if (_things.GetValueOrDefault(name) == thing)
                {
                    _things.Remove(name);
                }
            }
            else if (SharedThing.CanMove(thing) && Claims.HolderOf(thing) is null && HomeOf(thing) is { } home
                && (thing.Transform.Position.Length() > MapRadiusMetres || IsStranded(thing, home)))
            {
                // Something that fell to 1001 metres below the origin comes back here. Its speed
                // is cleared too, or it would fly on from its home.
                thing.Transform.Position = home;
                thing.Get<RigidBody>()?.Velocity = default;
            }
        }
    }

    /// <summary>
    /// Stranded means almost at rest, with no way on foot to its home, and with each avatar more
    /// than 8 metres away and unable to walk to it. One avatar that is near or connected is enough
    /// to leave it there.
    /// </summary>
    private bool IsStranded(SceneObject thing, Vector3 home) => thing.Get<RigidBody>() is { Velocity: var speed } && speed.LengthSquared() < MovingMetresPerSecond * MovingMetresPerSecond
        && World.Get<Navigation>() is { IsReady: true } ground && thing.Transform.Position is var at && !ground.AreConnected(at, home)
        && World.All<Avatar>().All(a => Vector3.Distance(a.Transform.Position, at) > NearPlayerMetres && !ground.AreConnected(a.Transform.Position, at));

    /// <summary>In a ride, the player who called it steers, and invited players sit behind.</summary>
    private static bool MayHold(Avatar? avatar, SceneObject thing) =>
        avatar is null or { IsOwn: true } || thing.Get<Saddle>() is not { Carrier: Ride { Caller: { } caller } ride } saddle || caller.Number == avatar.PlayerNumber
        || (saddle.Number > 0 && ride.InvitedAvatarIds.Contains(avatar.Object.Get<NetView>()?.Id ?? 0));

    /// <summary>
    /// Things with equal keys compete for one place, so Hear keeps one seat, one cart and one thing
    /// in the hands per player.
    /// </summary>
    private static object SlotOf(SceneObject thing) =>
        thing.Get<Seat>() is not null ? typeof(Seat)
        : thing.Get<ShoppingCartItself>() is not null ? typeof(ShoppingCartItself)
        : CarriedTool.Of(thing) ?? (object)typeof(Hands);

    private static void TakeFrom(SceneObject who, SceneObject thing)
    {
        Claims.Leave(thing, who);
        Engagements.Of(who).Lose(thing);
    }
}
