/*
 * Answers rays, sweeps and overlap tests by asking each tree in turn and keeping the nearest hit,
 * or all colliders that overlap. These queries first go through Prepare, which places waiting
 * colliders and loads the shared filter with the layers and flags of the query. IsCrowded does
 * without both and compares only boxes in the solver's own tree. The filter and the list of
 * candidates are shared fields, so one query has to finish before the next begins.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

// Casts find bodies where the last physics step left them, and also things that were added since then.
public sealed partial class PhysicsWorld
{
    private const float DefaultCastMetres = 10_000f;

    private readonly CastFilter _cast = new();
    private readonly List<IDynamicTreeProxy> _found = [];

    /// <summary>Colliders around the start don't count, nor do surfaces seen from behind.</summary>
    /// <param name="open">Whether transparent colliders count.</param>
    public bool Raycast(
        Vector3 origin, Vector3 direction, out CastHit hit, float distance = DefaultCastMetres, int layers = Layers.All, bool triggers = false, bool open = true)
    {
        hit = default;
        // A direction of zero length hits nothing.
        if (!Prepare(ref direction, layers, triggers, open))
        {
            return false;
        }

        foreach (var tree in _trees)
        {
            if (tree.RayCast(origin, direction, distance, _cast.Ray, _cast.RayHit, out var proxy, out var normal, out float at))
            {
                // Shortens the ray for the remaining trees, so a later hit can only be nearer:
                // after a hit at 7 metres the next tree is searched just that far.
                distance = at;
                hit = new CastHit(origin + (direction * at), normal, at, ((IColliderShape)proxy!).Owner);
            }
        }

        return hit.Collider is not null;
    }

    public bool Raycast(Vector3 origin, Vector3 direction, float distance = DefaultCastMetres, int layers = Layers.All, bool triggers = false) =>
        Raycast(origin, direction, out _, distance, layers, triggers);

    /// <summary>
    /// Two equal points see each other, since a ray without length hits nothing. A collider around
    /// the target hides it too if its surface lies before the end point, unless the layers leave it
    /// out.
    /// </summary>
    public bool CanSee(Vector3 from, Vector3 to, int layers = Layers.All, bool open = true) =>
        !Raycast(from, to - from, out _, Vector3.Distance(from, to), layers, open: open);

    /// <summary>Colliders that the ball touches at the start don't count.</summary>
    public bool SphereCast(
        Vector3 origin, float radius, Vector3 direction, out CastHit hit, float distance = DefaultCastMetres, int layers = Layers.All, bool triggers = false) =>
        CapsuleCast(origin, origin, radius, direction, out hit, distance, layers, triggers);

    public bool CapsuleCast(
        Vector3 a, Vector3 b, float radius, Vector3 direction, out CastHit hit, float distance = DefaultCastMetres, int layers = Layers.All, bool triggers = false)
    {
        hit = default;
        if (!Prepare(ref direction, layers, triggers))
        {
            return false;
        }

        var axis = b - a;
        float half = axis.Length() / 2f;
        // The capsule stands along Y until it is turned. For a = (0, 0, 0) and b = (0, 0, 2), half
        // is 1 and the unit axis (0, 0, 1). When the ends coincide, as in SphereCast, there is no
        // axis and the division would fail.
        var turn = half > 1e-5f ? Angles.Between(Vector3.UnitY, axis / (2f * half)) : Quaternion.Identity;
        foreach (var tree in _trees)
        {
            if (tree.SweepCastCapsule(
                radius, half, turn, (a + b) / 2f, direction, distance, _cast.Sweep, _cast.SweepHit,
                out var proxy, out _, out var point, out var normal, out float at))
            {
                distance = at;
                hit = new CastHit(point, -(Vector3)normal, at, ((IColliderShape)proxy!).Owner);
            }
        }

        return hit.Collider is not null;
    }

    public int OverlapSphere(Vector3 center, float radius, List<Collider> into, int layers = Layers.All, bool triggers = false) =>
        Overlap(SupportPrimitives.CreateSphere(radius), center, Quaternion.Identity, new Vector3(radius), into, layers, triggers);

    /// <summary>
    /// The solver takes half sizes. The reach is half the diagonal, so the searched box encloses
    /// the shape however it is turned: size (2, 2, 1) has a diagonal of 3 and a reach of 1.5.
    /// </summary>
    public int OverlapBox(
        Vector3 center, Vector3 size, Quaternion rotation, List<Collider> into, int layers = Layers.All, bool triggers = false) =>
        Overlap(SupportPrimitives.CreateBox(size / 2f), center, rotation, new Vector3(size.Length() / 2f), into, layers, triggers);

    /// <summary>
    /// A rough count: the boxes in the tree are expanded ones, so colliders just outside can count.
    /// The set counts a collider with many shapes once, and the search stops as soon as the limit
    /// is passed.
    /// </summary>
    public bool IsCrowded(Bounds box, int most)
    {
        var (tree, met, open) = (_solver.DynamicTree, new HashSet<Collider>(), new Stack<int>());
        var asked = new Jitter2.LinearMath.JBoundingBox(box.Min, box.Max);
        open.Push(tree.Root);
        while (met.Count <= most && open.TryPop(out int at))
        {
            // A box that misses rules out the whole branch below it. The null check covers an
            // empty tree.
            if (at == DynamicTree.NullNode || tree.Nodes[at].ExpandedBox.Disjoint(asked))
            {
                continue;
            }

            var node = tree.Nodes[at];
            if (node.IsLeaf)
            {
                met.Add(((IColliderShape)node.Proxy!).Owner);
            }
            else
            {
                open.Push(node.Left);
                open.Push(node.Right);
            }
        }

        return met.Count > most;
    }

    private int Overlap<T>(
        in T shape, Vector3 center, Quaternion rotation, Vector3 reach, List<Collider> into, int layers, bool triggers)
        where T : ISupportMappable
    {
        // An overlap has no direction, so any vector of some length will do and the result can be
        // ignored.
        var any = Vector3.UnitX;
        Prepare(ref any, layers, triggers);
        // The list may hold earlier results. Only entries from here on are checked for duplicates
        // and counted, so a collider that was already in it can be added again.
        int before = into.Count;
        foreach (var tree in _trees)
        {
            _found.Clear();
            tree.Query(_found, new Jitter2.LinearMath.JBoundingBox(center - reach, center + reach));
            foreach (var proxy in _found)
            {
                var other = (RigidBodyShape)proxy;
                // Skips further shapes of a collider that has been added, before the costlier
                // exact test.
                if (!_cast.Accepts(proxy) || into.IndexOf(((IColliderShape)proxy).Owner, before) >= 0)
                {
                    continue;
                }

                ref var body = ref other.RigidBody.Data;
                if (NarrowPhase.Overlap(shape, other, rotation, body.Orientation, center, body.Position))
                {
                    into.Add(((IColliderShape)proxy).Owner);
                }
            }
        }

        return into.Count - before;
    }

    private bool Prepare(ref Vector3 direction, int layers, bool triggers, bool open = true)
    {
        // Whatever was added since the last step is placed by the first query that follows, which
        // pays for it.
        if (_new.Count > 0 || _unbuilt.Count > 0)
        {
            PlaceNew();
        }

        _cast.Ask(layers, triggers, open);
        float length = direction.Length();
        // A unit direction makes the distances of hits come out in metres. Zero length gives NaN
        // here, so callers that use the direction must stop on false.
        direction /= length;
        return length > 1e-9f;
    }
}
