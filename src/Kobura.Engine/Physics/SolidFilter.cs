/*
 * Decides which pairs of colliders may meet in the solver. Filter looks up the owners of two
 * shapes, drops triggers and passable characters, and leaves the rest to Touches, which combines
 * layers and ignored pairs. CanPush is a separate, cheaper test that looks only at the bodies.
 */
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Kobura.Engine;

internal sealed class SolidFilter : IBroadPhaseFilter
{
    /// <summary>
    /// Bit b of entry a tells whether the two layers touch. SetLayersTouch writes both directions,
    /// so the order of arguments doesn't matter; layers must be 0 to 31.
    /// </summary>
    private readonly int[] _touchMasks = Enumerable.Repeat(Layers.All, 32).ToArray();
    private readonly HashSet<(Collider, Collider)> _ignored = [];

    public bool LayersTouch(int a, int b) => (_touchMasks[a] & (1 << b)) != 0;

    public void SetLayersTouch(int a, int b, bool touch)
    {
        _touchMasks[a] = touch ? _touchMasks[a] | (1 << b) : _touchMasks[a] & ~(1 << b);
        _touchMasks[b] = touch ? _touchMasks[b] | (1 << a) : _touchMasks[b] & ~(1 << a);
    }

    public void SetIgnored(Collider a, Collider b, bool ignored)
    {
        // Both orders are stored or removed together, so Touches needs one lookup.
        _ = ignored ? _ignored.Add((a, b)) && _ignored.Add((b, a)) : _ignored.Remove((a, b)) && _ignored.Remove((b, a));
    }

    public void Forget(Collider c)
    {
        if (_ignored.Count > 0)
        {
            _ignored.RemoveWhere(p => p.Item1 == c || p.Item2 == c);
        }
    }

    public bool Touches(Collider a, Collider b) =>
        a != b && !(a is RagDoll ? b is CharacterBody : b is RagDoll && a is CharacterBody)
            && LayersTouch(a.Object.Layer, b.Object.Layer) && (_ignored.Count == 0 || !_ignored.Contains((a, b)));

    public bool Filter(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB) =>
        proxyA is IColliderShape { Owner: var a } && proxyB is IColliderShape { Owner: var b } && !a.IsTrigger && !b.IsTrigger
            && a is not CharacterBody { IsPassable: true } && b is not CharacterBody { IsPassable: true } && Touches(a, b);

    public static bool CanPush(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB)
    {
        // The solver asks this for thousands of pairs whenever a thing comes or goes, so the most frequent case is first.
        if (proxyA is PlacedShape { IsStillScenery: true } && proxyB is PlacedShape { IsStillScenery: true })
        {
            return false;
        }

        // Two bodies that are static or kinematic can't push each other: a lift ignores the floor
        // but meets a dynamic crate.
        var (x, y) = (((RigidBodyShape)proxyA).RigidBody, ((RigidBodyShape)proxyB).RigidBody);
        return x != y && (x.MotionType == MotionType.Dynamic || y.MotionType == MotionType.Dynamic);
    }
}
