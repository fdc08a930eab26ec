/*
 * Dresses the person in Outfit on waking and gives the whole earlier look back when the component
 * alone is removed.
 */
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

/// <summary>Replaces a person's clothes, and hides the bag, until this component is removed.</summary>
public sealed class OtherClothes : Component
{
    private const string BagPlacePrefix = "BAG_";

    private Look _ownLook = new();

    public required string Outfit { get; init; }

    /// <summary>
    /// Must remember the look before changing it, because the painting and the bags dropped here
    /// can come back only from _ownLook. Calling it again with another look makes that the one to
    /// restore.
    /// </summary>
    internal Look ReplaceOutfit(Look own)
    {
        _ownLook = own;
        return own with { Outfit = Outfit, ClothesPainting = "", Accessories = [.. own.Accessories.Where(static a => !a.Place.StartsWith(BagPlacePrefix, StringComparison.Ordinal))] };
    }

    protected override void OnWake() => Wear(ReplaceOutfit(Object.Get<Person>()!.Look));

    protected override void OnDestroy()
    {
        if (!Object.IsDestroyed)
        {
            Wear(_ownLook);
        }
    }

    private void Wear(Look look)
    {
        Object.Get<Person>()!.Look = look;
        World.Spawn("Splatter Items/STAR_SPLATTER", Transform.Position + (Transform.Up * 0.8f));
    }
}
