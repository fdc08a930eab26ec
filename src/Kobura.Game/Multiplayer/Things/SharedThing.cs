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
    private const float HeldSendSeconds = 1f;

    private const float MostOverlapMetres = 0.02f;

    private const float KneeHeightMetres = 0.5f;

    private NetView? _view;
    private string _name = "";
    private Vector3? _lastPlace;

    public SceneObject? Thing => World.First<RoomThings>()?.Find(_name) is { } thing && CanMove(thing) ? thing : null;

    public NetView View => _view!;

    private bool IsMovedHere => World.All<SharedThing>().Any(s => s.View.IsMovedHere && s._name == _name);

    internal static bool CanMove(SceneObject thing) =>
        thing.Get<NetView>() is null
        && (thing.Get<RigidBody>() is { IsKinematic: false } || thing.Get<ShoppingCartItself>() is not null || thing.Get<Ride>() is not null);

    protected override void OnWake()
    {
        _view = Object.Get<NetView>();
        _name = _view?.NetObject.Data is [string name] ? name : "";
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
        if (View.IsMovedHere)
        {
            View.SendSeconds = isHeld ? HeldSendSeconds : 0f;
            Transform.SetPositionAndRotation(thing.Transform.Position, thing.Transform.Rotation);
        }
        else if (isHeld)
        {
            _lastPlace = null;
        }
        else if (Transform.Position != _lastPlace && !HasOtherDriver(thing) && !IsMovedHere && !IsInSomebody(thing, Transform.Position))
        {
            Put(thing, Transform.Position, Transform.Rotation);
        }
    }

    /// <summary>Only called for a new position. Otherwise players couldn't push a resting thing.</summary>
    private void Put(SceneObject thing, Vector3 place, Quaternion turn)
    {
        _lastPlace = place;
        thing.Transform.SetPositionAndRotation(place, turn);
        if (thing.Get<RigidBody>() is { IsKinematic: false } body)
        {
            (body.Velocity, body.Spin) = (default, default);
        }
    }

    /// <summary>Ignores the lower legs of everybody but this machine's player. Otherwise the others couldn't play football.</summary>
    private static bool IsInSomebody(SceneObject thing, Vector3 place)
    {
        if (thing.Get<RigidBody>() is not { IsKinematic: false })
        {
            return false;
        }

        float reach = thing.AllBelow<Collider>().Select(c => Vector3.Distance(c.Bounds.Center, thing.Transform.Position) + (Longest(c.Bounds.Size) / 2f)).DefaultIfEmpty().Max();
        return thing.World.Live<Person>().Any(p => p.Object.Get<CharacterBody>() is { } body && IsIn(body, p.Object.Get<Avatar>() is { IsOwn: true } ? 0f : KneeHeightMetres));

        bool IsIn(CharacterBody body, float from)
        {
            var way = place - body.Transform.Position;
            float size = body.Transform.WorldScale.Y, up = Vector3.Dot(way, body.Up);
            float aside = (way - (body.Up * up)).Length() - (body.Radius * size);
            return Vector2.Max(new(aside, MathF.Max((from * size) - up, up - (body.Height * size))), Vector2.Zero).Length() < reach - MostOverlapMetres;
        }

        static float Longest(Vector3 box) => MathF.Max(box.X, MathF.Max(box.Y, box.Z));
    }

    private bool HasOtherDriver(SceneObject thing) =>
        thing.Get<Carrier>()?.Saddles.Select(static s => s.Seat.Sitter?.Get<Avatar>()).FirstOrDefault(static a => a is not null) is { } first
        && first.PlayerNumber != View.NetObject.OwnerNumber;
}
