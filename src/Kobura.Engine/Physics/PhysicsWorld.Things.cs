/*
 * Sorts colliders to where the solver or the triggers find them, and keeps the lists of bodies and
 * rag dolls. Add and Replace queue a collider; PlaceNew later looks up its carrier and makes it a
 * ghost, a part of a rigid body or scenery. Adding or removing a body, or a teleport, sends the
 * colliders below through this again. Unplace undoes whichever placing was done, so Replace calls
 * it before it queues the collider.
 */
namespace Kobura.Engine;

// New things join before the next step or cast, when they are in their final place.
public sealed partial class PhysicsWorld
{
    private readonly List<Collider> _new = [];
    private readonly List<RigidBody> _bodies = [];
    private readonly List<RigidBody> _unbuilt = [];
    private readonly List<RagDoll> _ragDolls = [];

    internal event Action<Bounds>? SceneryChanged
    {
        add => _scenery.Changed += value;
        remove => _scenery.Changed -= value;
    }

    /// <summary>
    /// Walks up from the collider's own object to the nearest live carrier, and prefers a rigid
    /// body to a character on the same object. A character doesn't carry itself, so its search goes
    /// on above.
    /// </summary>
    internal static Component? CarrierOf(Collider c)
    {
        for (var o = c.Object; o is not null; o = o.Parent)
        {
            if (o.Get<RigidBody>() is { IsLive: true } body)
            {
                return body;
            }

            if (o.Get<CharacterBody>() is { IsLive: true } person && person != c)
            {
                return person;
            }
        }

        return null;
    }

    /// <summary>Call this before an object is set to another place nearby. Otherwise it would glide there and push everything on its way.</summary>
    public void PrepareTeleport(SceneObject it) => ReplaceBelow(it);

    internal void Add(Collider c) => _new.Add(c);

    internal void Remove(Collider c)
    {
        _filter.Forget(c);
        Unplace(c);
    }

    internal void Replace(Collider c)
    {
        if (c is CharacterBody character)
        {
            character.Leave(_solver);
            character.Enter(_solver);
        }
        else if (c is not RagDoll)
        {
            Unplace(c);
            _new.Add(c);
        }
    }

    internal void Add(RigidBody body)
    {
        _bodies.Add(body);
        _unbuilt.Add(body);
        ReplaceBelow(body.Object);
    }

    internal void Remove(RigidBody body)
    {
        _bodies.Remove(body);
        _unbuilt.Remove(body);
        ForgetContacts(body);
        // Must come before ReplaceBelow: Unplace asks for a rebuild while the carrier has a solver
        // body, and would put the removed body back into the queue.
        body.Leave(_solver);
        ReplaceBelow(body.Object);
    }

    internal void Add(RagDoll ragDoll) => _ragDolls.Add(ragDoll);

    internal void Remove(RagDoll ragDoll) => _ragDolls.Remove(ragDoll);

    internal Jitter2.Dynamics.RigidBody Build(RigidBody body)
    {
        // Taken from the queue first, which is what lets the loop in PlaceNew end.
        _unbuilt.Remove(body);
        bool isNew = body.Solver is null;
        // Contacts are found through the present shapes, which Build replaces, so they are
        // forgotten first. The solver body itself outlives a rebuild and is watched once, when it
        // is new.
        ForgetContacts(body);
        body.Build(_solver);
        if (isNew)
        {
            _contacts.Watch(body.Solver!);
        }

        return body.Solver!;
    }

    internal void Rebuild(RigidBody body)
    {
        if (!_unbuilt.Contains(body))
        {
            _unbuilt.Add(body);
        }
    }

    private void Follow(float seconds)
    {
        if (_scenery.Follow(seconds) is { } gone)
        {
            gone.ForEach(Replace);
        }

        _ghosts.Follow();
        // Has to run before the loop, because FollowObject needs the solver body that is built
        // here.
        PlaceNew();
        foreach (var body in _bodies)
        {
            body.FollowObject(_solver, seconds);
        }
    }

    internal void PlaceNew()
    {
        for (int i = 0; i < _new.Count; i++)
        {
            // Passes over a collider that was switched off while it waited or already has its
            // spot, as when it was queued twice.
            if (_new[i] is { IsLive: true, Spot: null } c)
            {
                Place(c);
            }
        }

        _new.Clear();
        // Bodies wait until the colliders are placed, because Place may queue their carriers. A
        // body with five new colliders is thus built once, not five times.
        while (_unbuilt.Count > 0)
        {
            Build(_unbuilt[^1]);
        }
    }

    private void Place(Collider c)
    {
        c.Carrier = CarrierOf(c);
        if (c.IsTrigger || c.Carrier is CharacterBody)
        {
            _ghosts.Add(c);
        }
        else if (c.Carrier is RigidBody body)
        {
            Rebuild(body);
        }
        else
        {
            _scenery.Add(c);
        }
    }

    private void ForgetContacts(RigidBody body)
    {
        if (body.Solver is not null)
        {
            foreach (var shape in body.Solver.Shapes)
            {
                _contacts.Forget(((IColliderShape)shape).Owner);
            }
        }
    }

    private void Unplace(Collider c)
    {
        _contacts.Forget(c);
        if (c.Spot is not null)
        {
            if (_ghosts.Holds(c))
            {
                _ghosts.Remove(c);
            }
            else
            {
                _scenery.Remove(c);
            }
        }
        else if (c.Shapes.Count > 0 && c.Carrier is RigidBody { Solver: not null } body)
        {
            // A carried shape isn't pulled out alone: the whole body is built again from the
            // colliders it still carries.
            c.Shapes = [];
            Rebuild(body);
        }
    }

    private void ReplaceBelow(SceneObject o)
    {
        foreach (var c in o.AllBelow<Collider>())
        {
            if (c.IsLive && c is not CharacterBody)
            {
                Replace(c);
            }
        }
    }
}
