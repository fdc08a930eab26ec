/*
 * Sorts the wearables into the shelves of the dressing page. A shelf names the slots it covers,
 * and Things picks from Wearables.All what fits those slots, the edition and the body, with a left
 * and right pair as one entry. OtherSide finds the partner in such a pair, both for Things and for
 * code that dresses or compares two sides.
 */
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

public sealed record Shelf(string Name, string Icon, params IReadOnlyList<string> Slots)
{
    /// <summary>
    /// The order is that of the page's tabs, and the icons also choose the camera view there.
    /// </summary>
    public static readonly IReadOnlyList<Shelf> All =
    [
        new("Outfits", "shirt", "UNIFORM"),
        new("Patterns", "paint", [.. PaintedPart.All.Select(static p => p.PrintSlot)]),
        new("Hair", "hair", "HAIR", "TIE_HAIR"),
        new("Eyes and skin", "smile", "LENSE"),
        new("Head", "hat", "HAT", "EAR", "CROWN", "HALO", "HORN"),
        new("Glasses", "glasses", "GLASSES", "EYEPATCH_RIGHT", "EYEPATCH_LEFT", "MASK", "WHISKERS", "LOLLIPOP"),
        new("Neck", "scarf", "SCARF", "ACCESSORY_NECK", "TIE_FRONT", "SHOULDER_RIGHT", "SHOULDER_LEFT", "FLAG"),
        new("On the back", "wing", "WING", "CAPE", "BAG_BACK", "BAG_RIGHT", "BAG_LEFT"),
        new("Waist", "tail", "TAIL", "TAIL_SPECIAL", "MERMAID", "BELT"),
        new("Arms", "hand", "ARMLET_RIGHT", "ARMLET_LEFT", "ARM_SCARF_RIGHT", "ARM_SCARF_LEFT", "BANGLE_RIGHT", "BANGLE_LEFT"),
        new("Feet", "shoe", "LOOSE_SOCKS_RIGHT", "LOOSE_SOCKS_LEFT", "BOOTS_RIGHT", "BOOTS_LEFT"),
    ];

    public bool HasSides => Slots.Any(static s => s.EndsWith("_LEFT", StringComparison.Ordinal));

    /// <summary>
    /// A left thing is dropped if it has a right twin, so the right one stands for the pair. Of
    /// hair and uniforms with the same model the first in Wearables.All stays. The sort follows the
    /// order of Slots and keeps ties as they were.
    /// </summary>
    public IEnumerable<JSONUniform> Things(BodyKind kind) =>
        Wearables.All.Where(w => Slots.Contains(w.type) && (!w.type.EndsWith("_LEFT", StringComparison.Ordinal) || OtherSide(w) is null) && Suits(w, kind))
            .DistinctBy(static w => w.type is "HAIR" or "UNIFORM" ? Dresser.ModelOf(w.type, w.key) : w.key).OrderBy(w => Slots.ToList().IndexOf(w.type));

    /// <summary>
    /// Swaps the ending and looks for the same name: "BOOTS_LEFT" loses four letters and becomes
    /// "BOOTS_RIGHT". Null if the type has no side or no twin exists.
    /// </summary>
    public static JSONUniform? OtherSide(JSONUniform thing)
    {
        string type = thing.type.EndsWith("_LEFT", StringComparison.Ordinal) ? thing.type[..^4] + "RIGHT"
            : thing.type.EndsWith("_RIGHT", StringComparison.Ordinal) ? thing.type[..^5] + "LEFT" : "";
        return type.Length == 0 ? null : Wearables.All.FirstOrDefault(w => w.type == type && w.name == thing.name);
    }

    /// <summary>
    /// Hair opacity below 1 leaves the choice to the edition alone, before the check of hairstyles
    /// for the body.
    /// </summary>
    private static bool Suits(JSONUniform thing, BodyKind kind) => thing.type == "UNIFORM"
        ? SmallUniforms.IsSmallUniform(thing.key) == EditionHas.SmallFigures
        : Prints.HairOpacityOf(thing.key) < 1f ? EditionHas.HeroOutfits
        : thing.type != "HAIR" || HairStyles.KeysFor(kind).Contains(thing.textureLink.Split('/')[^1]);
}
