/*
 * Changes the person's outfit on waking and puts the remembered one back when the component goes,
 * with a burst of stars each time.
 */
using Kobura.Engine;
using Kobura.Game.Customization.People;

namespace Kobura.Game.Npc;

/// <summary>Somebody wears a gym suit, until this goes; then they have their own clothes again.</summary>
public sealed class GymSuit : Component
{
    private string _own = "";

    protected override void OnWake()
    {
        var person = Object.Get<Person>()!;
        _own = person.Look.Outfit;
        Wear(person.Kind == BodyKind.Boy ? "BOY_GYM" : "GYM_OUTFIT");
    }

    protected override void OnDestroy()
    {
        // Only the component has gone here; if the whole object is destroyed, there is nobody left
        // to dress.
        if (!Object.IsDestroyed)
        {
            Wear(_own);
        }
    }

    private void Wear(string outfit)
    {
        // Replaces the outfit alone, so other changes made to the look in the meantime stay.
        var person = Object.Get<Person>()!;
        person.Look = person.Look with { Outfit = outfit };
        World.Spawn("Splatter Items/STAR_SPLATTER", Transform.Position + (Transform.Up * 0.8f));
    }
}
