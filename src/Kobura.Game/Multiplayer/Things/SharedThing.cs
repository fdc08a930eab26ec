using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Synchronizes a ball or another movable thing in a room. The game of the player who moved it last sends its position.
/// </summary>
public sealed class SharedThing : Component
{
    /// <summary>Seconds between two sent positions while a player holds the thing.</summary>
    private const float HeldEvery = 1f;

    /// <summary>Metres by which a loose thing may overlap with a person.</summary>
    private const float Slack = 0.02f;

    /// <summary>Height of the knees in metres above the feet. Things that roll on the ground are below.</summary>
    private const float Knees = 0.5f;

    private NetView? _view;
    private string _name = "";
    private Vector3? _last;

    /// <summary>The thing in this map; null if there is none or it can't move.</summary>
    public SceneObject? Thing => World.First<RoomThings>()?.Find(_name) is { } thing && CanMove(thing) ? thing : null;

    public NetView View => _view!;

    /// <summary>Whether this game has taken the thing over. The former game may not know it yet.</summary>
    private bool IsMovedHere => World.All<SharedThing>().Any(s => s.View.IsMine && s._name == _name);

    /// <summary>Whether a thing is synchronized here. Called things have their own synchronization, and fixed things of the map never move.</summary>
    internal static bool CanMove(SceneObject thing) =>
        thing.Get<NetView>() is null
        && (thing.Get<RigidBody>() is { IsKinematic: false } || thing.Get<ShoppingCartItself>() is not null || thing.Get<Ride>() is not null);

    protected override void OnWake()
    {
        _view = Object.Get<NetView>();
        _name = _view?.Made.Data is [string name] ? name : "";
        Enabled = _view is not null;
    }

    protected override void OnLateFrame(float seconds)
    {
        if (Thing is not { } thing)
        {
            return;
        }

        // A held thing moves with its holder. Its position is only needed by the server and by players who join later.
        bool isHeld = Claims.HolderOf(thing) is not null;
        if (View.IsMine)
        {
            View.TellsEvery = isHeld ? HeldEvery : 0f;
            Transform.SetPositionAndRotation(thing.Transform.Position, thing.Transform.Rotation);
        }
        else if (isHeld)
        {
            _last = null;
        }
        else if (Transform.Position != _last && !HasOtherRider(thing) && !IsMovedHere && !IsInSomebody(thing, Transform.Position))
        {
            Put(thing, Transform.Position, Transform.Rotation);
        }
    }

    /// <summary>Moves the thing to a place. It is only called for a new position, so that players can push a resting thing.</summary>
    private void Put(SceneObject thing, Vector3 place, Quaternion turn)
    {
        _last = place;
        thing.Transform.SetPositionAndRotation(place, turn);
        if (thing.Get<RigidBody>() is { IsKinematic: false } body)
        {
            (body.Velocity, body.Spin) = (default, default);
        }
    }

    /// <summary>Whether a loose thing would overlap with a person. At other people's feet it may, so that they can play football.</summary>
    private static bool IsInSomebody(SceneObject thing, Vector3 place)
    {
        if (thing.Get<RigidBody>() is not { IsKinematic: false })
        {
            return false;
        }

        // The radius covers the thing in any direction.
        float reach = thing.AllBelow<Collider>().Select(c => Vector3.Distance(c.Bounds.Center, thing.Transform.Position) + (Longest(c.Bounds.Size) / 2f)).DefaultIfEmpty().Max();
        return thing.World.Live<Person>().Any(p => p.Object.Get<CharacterBody>() is { } body && IsIn(body, p.Object.Get<Avatar>() is { IsOwn: true } ? 0f : Knees));

        bool IsIn(CharacterBody body, float from)
        {
            var way = place - body.Transform.Position;
            float size = body.Transform.WorldScale.Y, up = Vector3.Dot(way, body.Up);
            float aside = (way - (body.Up * up)).Length() - (body.Radius * size);
            return Vector2.Max(new(aside, MathF.Max((from * size) - up, up - (body.Height * size))), Vector2.Zero).Length() < reach - Slack;
        }

        static float Longest(Vector3 box) => MathF.Max(box.X, MathF.Max(box.Y, box.Z));
    }

    /// <summary>Whether another player drives the thing. The driver sits in front.</summary>
    private bool HasOtherRider(SceneObject thing) =>
        thing.Get<Carrier>()?.Saddles.Select(static s => s.Seat.Sitter?.Get<Avatar>()).FirstOrDefault(static a => a is not null) is { } first
        && first.Player != View.Made.Owner;
}
