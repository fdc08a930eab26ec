/*
 * Counts how many shape pairs touch for each pair of colliders and turns that count into one begun
 * and one ended contact. The events of watched bodies reach Begin and End, which change the count
 * and queue the touch; Collect works through the queue and fills the caller's lists. Collect has
 * to run once a step, because it measures the time apart in its own calls.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

/// <summary>
/// Combines the solver's contacts between shapes into contacts between colliders, so that a ball that rolls over the many
/// triangles of a floor touches the floor only once.
/// </summary>
internal sealed class ContactWatch
{
    // A contact ends only after this many steps apart. Landing things tremble and would otherwise report many touches.
    private const int PartingSteps = 4;

    /// <summary>
    /// Remembers which colliders a shape pair was counted for, so that End can undo exactly what
    /// Begin did without searching the shapes again.
    /// </summary>
    private readonly Dictionary<ArbiterKey, (Collider, Collider)> _shapes = [];
    private readonly Dictionary<(Collider, Collider), Touch> _touches = [];
    /// <summary>
    /// Touches that Collect still has to look at. IsChanged is true exactly while a touch is in
    /// this list.
    /// </summary>
    private readonly List<Touch> _changed = [];

    public void Watch(SolverBody body)
    {
        body.BeginCollide += Begin;
        body.EndCollide += End;
    }

    public void Collect(List<Contact> begun, List<Contact> ended)
    {
        for (int i = 0; i < _changed.Count; i++)
        {
            var touch = _changed[i];
            if (touch.Shapes > 0)
            {
                touch.StepsSinceParting = 0;
                if (!touch.IsReported)
                {
                    touch.IsReported = true;
                    begun.Add(touch.Contact);
                }
            }
            else if (++touch.StepsSinceParting < PartingSteps)
            {
                // Stays queued, so that the next call counts on. With four parting steps, three
                // calls end here and the fourth reports the end.
                continue;
            }
            else
            {
                _touches.Remove((touch.Contact.Own, touch.Contact.Other));
                ended.Add(touch.Contact with { Speed = 0f });
            }

            touch.IsChanged = false;
            // Stepping back makes the loop visit the touch that moves into this place.
            _changed.RemoveAt(i--);
        }
    }

    /// <summary>Ends all contacts of a collider, because the solver doesn't report removed shapes.</summary>
    public void Forget(Collider c)
    {
        // Each stored shape pair counts towards a stored touch, so without touches there are no
        // shape pairs to drop either.
        if (_touches.Count == 0)
        {
            return;
        }

        foreach (var (key, (a, b)) in _shapes)
        {
            if (a == c || b == c)
            {
                // A Dictionary allows Remove while it is being enumerated.
                _shapes.Remove(key);
            }
        }

        foreach (var ((a, b), touch) in _touches)
        {
            if (a == c || b == c)
            {
                // The end is still reported by Collect after the usual delay. A late End event for
                // these shapes finds no key and can't push the count below zero.
                touch.Shapes = 0;
                Note(touch);
            }
        }
    }

    private void Begin(Arbiter arbiter)
    {
        ref var data = ref arbiter.Handle.Data;
        // When both bodies are watched, the same key arrives twice but must count once. Shapes
        // without an owner and pairs within one collider are left out.
        if (_shapes.ContainsKey(data.Key)
            || OwnerOf(arbiter.Body1, data.Key) is not { } a || OwnerOf(arbiter.Body2, data.Key) is not { } b || a == b)
        {
            return;
        }

        _shapes.Add(data.Key, (a, b));
        if (!_touches.TryGetValue((a, b), out var touch))
        {
            var normal = (Vector3)data.Contact0.Normal;
            var point = (Vector3)(arbiter.Body1.Position + data.Contact0.RelativePosition1);
            // Only the part of the velocity along the normal counts, so sliding past adds nothing.
            // Point, normal and speed come from the first shape pair and stay as they are while
            // the touch lasts.
            float speed = MathF.Abs(Vector3.Dot(ImpactVelocity(arbiter.Body1) - ImpactVelocity(arbiter.Body2), normal));
            _touches[(a, b)] = touch = new Touch { Contact = new Contact(a, b, point, -normal, speed) };
        }

        touch.Shapes++;
        Note(touch);
    }

    private void End(Arbiter arbiter)
    {
        if (_shapes.Remove(arbiter.Handle.Data.Key, out var pair) && _touches.TryGetValue(pair, out var touch))
        {
            touch.Shapes--;
            Note(touch);
        }
    }

    private void Note(Touch touch)
    {
        if (!touch.IsChanged)
        {
            touch.IsChanged = true;
            _changed.Add(touch);
        }
    }

    // The solver may have stopped the body already.
    private static Vector3 ImpactVelocity(SolverBody body) => body.Tag is RigidBody owner ? owner.VelocityBeforeStep : body.Velocity;

    /// <summary>
    /// The key holds the ids of both shapes in no assumed order, so each shape of this body is
    /// compared with both.
    /// </summary>
    private static Collider? OwnerOf(SolverBody body, ArbiterKey key)
    {
        foreach (var shape in body.Shapes)
        {
            if (shape.ShapeId == key.Key1 || shape.ShapeId == key.Key2)
            {
                return (shape as IColliderShape)?.Owner;
            }
        }

        return null;
    }

    private sealed class Touch
    {
        public Contact Contact { get; init; }

        public int Shapes { get; set; }

        public int StepsSinceParting { get; set; }

        /// <summary>
        /// Keeps a pair that parts for a step or two and meets again from being announced twice.
        /// </summary>
        public bool IsReported { get; set; }

        public bool IsChanged { get; set; }
    }
}
