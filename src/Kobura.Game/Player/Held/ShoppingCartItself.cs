/*
 * A cart that is placed in front of its pusher and carries things as its children. Push sets or
 * clears the pusher, who alone decides whether the cart is solid and follows. The physics step
 * checks the way ahead and brakes the pusher, and the late frame then moves the cart to the
 * pusher's position. Things are held through Loose, and their parent tells whether they are still
 * inside.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

public sealed class ShoppingCartItself : Component
{
    public const int Capacity = 14;

    private const float PusherToMiddleMetres = 0.98f;

    private const float MiddleToFrontMetres = 0.6f;

    private const int PeopleLayers = (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc);

    private readonly List<SceneObject> _things = [];
    private ThirdPersonCharacter? _pusher;

    public int numberOfObjects => _things.Count(IsInBasket);

    public SceneObject? Pusher => _pusher is { IsDestroyed: false } by ? by.Object : null;

    public bool IsPushed => _pusher is { IsDestroyed: false };

    /// <summary>
    /// Null lets go of the cart and makes it solid again. A new pusher gets it in place at once,
    /// without waiting for the next late frame.
    /// </summary>
    internal void Push(ThirdPersonCharacter? by)
    {
        _pusher = by;
        Loose.SetSolid(Object, by is null);
        if (by is not null)
        {
            Follow();
        }
    }

    public bool addObject(SceneObject thing)
    {
        // Things that were destroyed or taken out must go first, or they would use up capacity.
        _things.RemoveAll(t => !IsInBasket(t));
        int place = _things.Count;
        if (place >= Capacity)
        {
            return false;
        }

        _things.Add(thing);
        // Two columns, three rows and then the next layer: place 7 gives x 0.13, height 0.68 and z
        // -0.24. The callback drops a thing that is destroyed in the cart.
        thing.GetOrAdd<Loose>().Take(
            Transform, new Vector3((place % 2 * 0.26f) - 0.13f, 0.52f + (place / 6 * 0.16f), (place / 2 % 3 * 0.24f) - 0.24f),
            0.25f, () => _things.Remove(thing));
        return true;
    }

    public void emptyCart() => Empty(Transform.Right * 0.7f);

    /// <summary>Call this before the cart is removed.</summary>
    internal void LeaveThings() => Empty(Vector3.Zero);

    protected override void OnPhysicsStep(float seconds)
    {
        if (!IsPushed)
        {
            return;
        }

        var body = _pusher!.m_Capsule!;
        var way = _pusher.Transform.Forward;
        var middle = _pusher.Transform.Position + (Vector3.UnitY * 0.55f);
        // Only the forward part of the velocity is removed, so the pusher can still walk backwards
        // or sideways. The cast is shortened by its radius of 0.25 m and so ends at the cart's
        // front, 1.58 m ahead.
        if (Vector3.Dot(body.WalkVelocity, way) > 0f && (Meets(~PeopleLayers, out _) || (Meets(PeopleLayers, out var met) && met.Collider.GivesWay)))
        {
            body.WalkVelocity -= way * Vector3.Dot(body.WalkVelocity, way);
        }

        // People step aside for the cart. Other carts, which are on the same layer as people, stop it.
        bool Meets(int layers, out CastHit hit) => World.Get<PhysicsWorld>().SphereCast(middle, 0.25f, way, out hit, PusherToMiddleMetres + MiddleToFrontMetres - 0.25f, layers);
    }

    protected override void OnLateFrame(float seconds)
    {
        if (IsPushed)
        {
            Follow();
        }
    }

    /// <summary>Another player may have taken the thing out.</summary>
    private bool IsInBasket(SceneObject thing) => !thing.IsDestroyed && thing.Transform.Parent == Transform;

    private void Empty(Vector3 aside)
    {
        foreach (var thing in _things.Where(IsInBasket).ToArray())
        {
            thing.Get<Loose>()!.Release(thing.Transform.Position + aside);
        }

        _things.Clear();
    }

    private void Follow()
    {
        var pusher = _pusher!.Transform;
        Transform.SetPositionAndRotation(pusher.Position + (pusher.Forward * PusherToMiddleMetres), pusher.Rotation);
    }
}
