/*
 * Keeps colliders in a second solver world, used here for its tree and never stepped by this
 * class. Each collider gets a static body there, which Follow moves when the transform has
 * changed. Visits to triggers are found in rounds: BeginRound, then Visit for each possible
 * visitor, then EndRound, which reports the pairs that the round didn't renew.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.DataStructures;
using Jitter2.Dynamics;

namespace Kobura.Engine;

/// <summary>Colliders that push nobody: triggers, and colliders that characters wear. Casts find them in a tree of their own.</summary>
internal sealed class Ghosts(SolidFilter filter) : IDisposable
{
    private readonly Jitter2.World _space = new();
    private readonly List<Collider> _all = [];
    /// <summary>
    /// The value is the last round in which the pair overlapped.
    /// </summary>
    private readonly Dictionary<(Collider Trigger, Collider Visitor), int> _visits = [];
    private readonly List<(Collider Trigger, Collider Visitor)> _gone = [];
    private readonly List<IDynamicTreeProxy> _candidates = [];
    private int _round;

    public DynamicTree Tree => _space.DynamicTree;

    public IReadOnlyList<Collider> All => _all;

    public bool HasVisits => _visits.Count > 0;

    /// <summary>
    /// A number is only a place in a list, so the entry there must also be this very collider.
    /// </summary>
    public bool Holds(Collider c) => c.Spot is { } spot && spot.Number < _all.Count && _all[spot.Number] == c;

    public void Add(Collider c)
    {
        var t = c.Transform;
        var body = _space.CreateRigidBody();
        body.MotionType = MotionType.Static;
        c.Spot = new ScenerySpot { Body = body, SharesBody = false, Scale = t.WorldScale, Number = _all.Count };
        _all.Add(c);
        // Without an outline the collider still gets a body and a number, so Remove and Follow
        // work, but no query finds it.
        if (c.ConvexOutline(t.WorldScale) is { } piece)
        {
            var shape = new PlacedShape(c, piece, Vector3.Zero, Quaternion.Identity);
            body.AddShape(shape, MassInertiaUpdateMode.Preserve);
            c.Shapes = [shape];
        }

        Place(c, c.Spot);
    }

    public void Remove(Collider c)
    {
        // The last collider fills the gap, so that nothing else moves: removing number 1 of four
        // turns number 3 into number 1. The spot is cleared only afterwards, because its number
        // and body are needed until then.
        var last = _all[^1];
        _all[c.Spot!.Number] = last;
        last.Spot!.Number = c.Spot.Number;
        _all.RemoveAt(_all.Count - 1);
        _space.Remove(c.Spot.Body);
        c.Spot = null;
        c.Shapes = [];
    }

    public void Follow()
    {
        // Runs backwards because Remove and Add put the collider at the end and move the last one
        // here, which has been checked already.
        for (int i = _all.Count - 1; i >= 0; i--)
        {
            var c = _all[i];
            if (c.Transform.Version != c.Spot!.Version)
            {
                // The scale is built into the shape, so a new one is needed.
                if (Vector3.DistanceSquared(c.Transform.WorldScale, c.Spot.Scale) > 1e-8f)
                {
                    Remove(c);
                    Add(c);
                }
                else
                {
                    Place(c, c.Spot);
                }
            }
        }
    }

    public void BeginRound() => _round++;

    public void Visit(Collider visitor, List<(Collider, Collider)> entered)
    {
        foreach (var shape in visitor.Shapes)
        {
            var box = shape.WorldBoundingBox;
            Tree.Query(_candidates, box);
            foreach (var proxy in _candidates)
            {
                var trigger = ((IColliderShape)proxy).Owner;
                // The exact overlap test costs the most and so comes last; the tree has compared
                // only boxes.
                if (trigger.IsTrigger && filter.Touches(trigger, visitor) && !BelongTogether(trigger, visitor) && Overlap(shape, (RigidBodyShape)proxy))
                {
                    if (!_visits.ContainsKey((trigger, visitor)))
                    {
                        entered.Add((trigger, visitor));
                    }

                    // Stored at once, so a visitor with several shapes enters only once.
                    _visits[(trigger, visitor)] = _round;
                }
            }

            _candidates.Clear();
        }
    }

    public void EndRound(List<(Collider, Collider)> left)
    {
        foreach (var (pair, round) in _visits)
        {
            // A pair last seen in round 6 has parted if round 7 didn't renew it. This also ends
            // visits of colliders that were removed, and of any visitor that Visit was not called
            // for.
            if (round != _round)
            {
                _gone.Add(pair);
            }
        }

        foreach (var pair in _gone)
        {
            _visits.Remove(pair);
            left.Add(pair);
        }

        _gone.Clear();
    }

    public void Dispose() => _space.Dispose();

    private static void Place(Collider c, ScenerySpot spot)
    {
        spot.Body.Position = c.Transform.Position;
        spot.Body.Orientation = c.Transform.Rotation;
        spot.Version = c.Transform.Version;
    }

    /// <summary>
    /// Two colliders without a carrier are separate scenery, hence the null check. The last two
    /// cases cover a collider that is itself the carrier of the other.
    /// </summary>
    private static bool BelongTogether(Collider a, Collider b) =>
        a.Object == b.Object || (a.Carrier is not null && a.Carrier == b.Carrier) || a.Carrier == b || b.Carrier == a;

    private static bool Overlap(RigidBodyShape a, RigidBodyShape b)
    {
        ref var x = ref a.RigidBody.Data;
        ref var y = ref b.RigidBody.Data;
        return NarrowPhase.Overlap(a, b, x.Orientation, y.Orientation, x.Position, y.Position);
    }
}
