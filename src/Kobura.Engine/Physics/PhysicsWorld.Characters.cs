/*
 * Keeps the characters that take part in the physics and answers the questions by which they find
 * their way. Sweep, WayOut, Touches and HitsFlatGround first tell _cast who is asking and whether
 * people count, because its filters judge shapes by that; WayOut and Touches also share the list
 * _found. One query must therefore end before the next begins. MoveCharacters runs once in a
 * physics step and hands this world to the characters it steps.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

public sealed partial class PhysicsWorld
{
    private readonly List<CharacterBody> _characters = [];

    internal IReadOnlyList<CharacterBody> Characters => _characters;

    internal bool IsSceneryMoving => _scenery.IsMoving;

    internal void Add(CharacterBody c)
    {
        c.Enter(_solver);
        _characters.Add(c);
        // Colliders below may already sit in the scenery or on a body. Placed anew, they look for
        // their carrier again, and those that find this character become ghosts.
        ReplaceBelow(c.Object);
    }

    internal void Remove(CharacterBody c)
    {
        _filter.Forget(c);
        _characters.Remove(c);
        c.Leave(_solver);
        ReplaceBelow(c.Object);
    }

    /// <param name="half">Half the distance between the capsule's round ends; 0 for a ball.</param>
    /// <param name="getsOut">Whether colliders around the start are ignored.</param>
    internal SweepResult Sweep(
        CharacterBody asker, Vector3 middle, float radius, float half, Quaternion turn, Vector3 way, float distance, out CastHit hit,
        bool getsOut = false, bool seesPeople = true)
    {
        _cast.Ask(asker, _filter, seesPeople);
        if (!_solver.DynamicTree.SweepCastCapsule(
            radius, half, turn, middle, way, distance, _cast.Sweep, getsOut ? _cast.SweepHit : null, out var proxy, out _, out var point, out var normal, out float at))
        {
            hit = default;
            return SweepResult.Free;
        }

        hit = new CastHit(point, -(Vector3)normal, at, ((IColliderShape)proxy!).Owner);
        // A distance of 0 means that the capsule met something before it moved at all, so it is
        // stuck.
        return at > 0f ? SweepResult.Hit : SweepResult.Stuck;
    }

    /// <summary>
    /// The move that frees a capsule from scenery and heavier loose things. Other things don't count,
    /// because they could press the capsule through a wall.
    /// </summary>
    internal Vector3 WayOut(CharacterBody asker, Vector3 middle, float radius, float half, Quaternion turn)
    {
        _cast.Ask(asker, _filter, seesPeople: false);
        _found.Clear();
        // A cube with this half side holds the capsule however it is turned: radius 0.3 and half
        // 0.6 reach 0.9 to each side.
        var reach = new Vector3(radius + half);
        _solver.DynamicTree.Query(_found, new Jitter2.LinearMath.JBoundingBox(middle - reach, middle + reach));
        var capsule = SupportPrimitives.CreateCapsule(radius, half);
        var out_ = Vector3.Zero;
        foreach (var proxy in _found)
        {
            // Passes over bodies that are kinematic or lighter than the asker. One of equal mass
            // still counts, and so does a collider without a body.
            if (!_cast.Accepts(proxy) || (((IColliderShape)proxy).Owner.Body is { } thing && (thing.IsKinematic || thing.Mass < asker.Mass)))
            {
                continue;
            }

            var other = (RigidBodyShape)proxy;
            ref var body = ref other.RigidBody.Data;
            // Tests the capsule where earlier pushes have left it. If one shape lifts it out of a
            // floor, a second shape at the same height finds no overlap and adds nothing.
            if (NarrowPhase.MprEpa(
                capsule, other, turn, body.Orientation, middle + out_, body.Position, out _, out _, out var normal, out float depth))
            {
                // The normal points from the capsule into the other shape, so the way out is
                // against it, with 1 mm to spare.
                out_ -= (Vector3)normal * (depth + 0.001f);
            }
        }

        return out_;
    }

    internal bool Touches(CharacterBody asker, Vector3 middle, float radius, float half)
    {
        _cast.Ask(asker, _filter, seesPeople: false);
        _found.Clear();
        var reach = new Vector3(radius + half);
        _solver.DynamicTree.Query(_found, new Jitter2.LinearMath.JBoundingBox(middle - reach, middle + reach));
        var capsule = SupportPrimitives.CreateCapsule(radius, half);
        var turn = Angles.Between(Vector3.UnitY, asker.Up);
        foreach (var proxy in _found)
        {
            var other = (RigidBodyShape)proxy;
            ref var body = ref other.RigidBody.Data;
            if (_cast.Accepts(proxy) && NarrowPhase.Overlap(capsule, other, turn, body.Orientation, middle, body.Position))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// The way must have length 1, because flat is compared with the cosine of the slope: straight
    /// down onto level ground gives 1, onto a slope of 45 degrees about 0.71.
    /// </summary>
    internal bool HitsFlatGround(CharacterBody asker, Vector3 from, Vector3 way, float distance, float flat)
    {
        _cast.Ask(asker, _filter, seesPeople: false);
        return _solver.DynamicTree.RayCast(from, way, distance, _cast.Ray, _cast.RayHit, out _, out var normal, out _)
            && -Vector3.Dot(normal, way) >= flat;
    }

    private void MoveCharacters(float seconds)
    {
        for (int i = 0; i < _characters.Count; i++)
        {
            var c = _characters[i];
            // A kinematic character takes no step of its own, but its capsule is still brought
            // along below.
            if (!c.IsKinematic)
            {
                c.Step(this, seconds);
            }

            if (!c.TryMoveCapsule())
            {
                c.Leave(_solver);
                c.Enter(_solver);
            }
        }
    }
}
