/*
 * Ends the flight of a thrown object at its first contact with anything but its thrower, applying
 * the prank if the target can be hit.
 */
using Kobura.Engine;

namespace Kobura.Game.Interactions;

public sealed class Missile : Component
{
    public Prank Prank { get; set; } = null!;

    public SceneObject By { get; set; } = null!;

    protected override void OnContactBegin(Contact contact)
    {
        var other = contact.Other.Object;
        if (other == By)
        {
            return;
        }

        if (Prank.CanHit(other))
        {
            // The push points from the thrower to the target, not along the flight.
            Prank.Apply(other, By, other.Transform.Position - By.Transform.Position);
        }

        Destroy();
    }
}
