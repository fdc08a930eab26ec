/*
 * Builds menus for nails, studs and armour that lead from place to kind to colour, all from the
 * data of a TrimmingFamily. The last step writes through the family's own Put, so this class
 * needn't know how each is saved.
 */
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Customization;

[PartOf(Home.OwnAvatar)]
public sealed class TrimmingBox : AvatarPart
{
    [MenuRows("UTIL_LVL8", "V4")]
    private IReadOnlyList<ActionRow> Nails() => Places(TrimmingFamily.Nails, "All fingers");

    [MenuRows("UTIL_LVL8", "V3")]
    private IReadOnlyList<ActionRow> Studs() =>
        [.. new[] { TrimmingFamily.Studs, TrimmingFamily.Armour }.Select(family => ActionRow.To(family.Name, () => Places(family, "Arms and legs"), family.Icon))];

    /// <summary>
    /// The first row carries the keys of all places, so one choice trims them together; the others
    /// carry one key each.
    /// </summary>
    private IReadOnlyList<ActionRow> Places(TrimmingFamily family, string all) =>
        [To(family, all, [.. family.Places.Select(static p => p.Key)]), .. family.Places.Select(p => To(family, p.Text, [p.Key]))];

    private ActionRow To(TrimmingFamily family, string text, string[] places) => ActionRow.To(text, () =>
    [
        new("Take off", () => Put(family, places, -1, 0), "close"),
        .. family.Kinds.Select((kind, i) => ActionRow.To(
            kind.Text, () => [.. family.Colors.Select((color, c) => new ActionRow(color.Name, () => Put(family, places, i, c), "paint"))], "star")),
    ], "hand");

    /// <summary>
    /// All places are changed within a single Change of the look. Kind -1 removes what is there.
    /// </summary>
    private void Put(TrimmingFamily family, string[] places, int kind, int color) =>
        Object.Get<HeldLook>()?.Change(worn => Array.ForEach(places, place => family.Put(worn, place, kind, color)));
}
