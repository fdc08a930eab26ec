/*
 * Turns the contacts of a step and the overlaps with triggers into calls on components.
 * TellTouches gathers them in four lists, tells what ended before what began, and empties the
 * lists for the next step. Both sides of a touch are told, and on each side the collider's object
 * hears it first, then the object of its carrier.
 */
namespace Kobura.Engine;

// Reports touches to components after the step, when everything is in place.
public sealed partial class PhysicsWorld
{
    private readonly ContactWatch _contacts = new();
    private readonly List<Contact> _begun = [];
    private readonly List<Contact> _ended = [];
    private readonly List<(Collider Trigger, Collider Visitor)> _entered = [];
    private readonly List<(Collider Trigger, Collider Visitor)> _left = [];

    private void TellTouches()
    {
        _contacts.Collect(_begun, _ended);
        // Visits to a trigger that is gone still need a round, so that their exits are told.
        if (_ghosts.All.Count > 0 || _ghosts.HasVisits)
        {
            VisitTriggers();
        }

        foreach (var (trigger, visitor) in _left)
        {
            Tell(trigger, c => c.OnTriggerExit(visitor));
            Tell(visitor, c => c.OnTriggerExit(trigger));
        }

        foreach (var contact in _ended)
        {
            Tell(contact.Own, c => c.OnContactEnd(contact));
            Tell(contact.Other, c => c.OnContactEnd(Turned(contact)));
        }

        foreach (var (trigger, visitor) in _entered)
        {
            Tell(trigger, c => c.OnTriggerEnter(visitor));
            Tell(visitor, c => c.OnTriggerEnter(trigger));
        }

        foreach (var contact in _begun)
        {
            Tell(contact.Own, c => c.OnContactBegin(contact));
            Tell(contact.Other, c => c.OnContactBegin(Turned(contact)));
        }

        _left.Clear();
        _ended.Clear();
        _entered.Clear();
        _begun.Clear();
    }

    private void VisitTriggers()
    {
        _ghosts.BeginRound();
        foreach (var body in _bodies)
        {
            foreach (var shape in body.Solver!.Shapes)
            {
                // A collider may have several shapes but visits once, with its first.
                if (shape is IColliderShape { Owner: var c } && c.Shapes[0] == shape)
                {
                    _ghosts.Visit(c, _entered);
                }
            }
        }

        foreach (var ragDoll in _ragDolls)
        {
            _ghosts.Visit(ragDoll, _entered);
        }

        foreach (var character in _characters)
        {
            _ghosts.Visit(character, _entered);
        }

        foreach (var mover in _scenery.Movers)
        {
            _ghosts.Visit(mover, _entered);
        }

        foreach (var ghost in _ghosts.All)
        {
            // A trigger without a carrier is visited but doesn't visit, so two of them don't
            // report each other.
            if (ghost.Carrier is not null)
            {
                _ghosts.Visit(ghost, _entered);
            }
        }

        // Must follow the last visit, or a visitor not yet seen in this round would count as
        // having left.
        _ghosts.EndRound(_left);
    }

    /// <summary>
    /// The same contact seen from the other side: a normal of (0, 1, 0) becomes (0, -1, 0).
    /// </summary>
    private static Contact Turned(Contact c) => new(c.Other, c.Own, c.Point, -c.Normal, c.Speed);

    private void Tell(Collider to, Action<Component> hook)
    {
        Tell(to.Object, hook);
        // A touch on a wheel below a car's body is told on the wheel and then on the car; objects
        // between them hear nothing.
        if (to.Carrier is { } carrier && carrier.Object != to.Object)
        {
            Tell(carrier.Object, hook);
        }
    }

    private void Tell(SceneObject o, Action<Component> hook)
    {
        // Hooks may add and remove components.
        for (int i = 0; i < o.Components.Count; i++)
        {
            if (o.Components[i] is { IsLive: true } c)
            {
                World.Guard(c, hook);
            }
        }
    }
}
