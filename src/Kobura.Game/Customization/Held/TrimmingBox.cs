using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization;

/// <summary>Nails, studs and pieces of armour for the avatar: first where, then what, then its colour.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class TrimmingBox : AvatarPart
{
    private static readonly string[] Lengths = ["Short nails", "Longer nails", "Long nails", "Very long nails"];
    private static readonly string[] Signs = ["Plain", "With stars", "With hearts", "With gems"];

    [MenuRows("UTIL_LVL8", "V4")]
    private IReadOnlyList<ActionRow> Nails() =>
    [
        To("All fingers", [.. "rl".SelectMany(static side => TrimmingTemplates.Fingers.Select(finger => $"{side}_{finger}"))], Lengths, static worn => worn.NAILS),
        .. "rl".SelectMany(side => TrimmingTemplates.Fingers.Select(finger => To($"{(side == 'r' ? "Right" : "Left")} {(finger == "pinky" ? "little finger" : finger == "thumb" ? finger : finger + " finger")}", [$"{side}_{finger}"], Lengths, static worn => worn.NAILS))),
    ];

    [MenuRows("UTIL_LVL8", "V3")]
    private IReadOnlyList<ActionRow> Studs() =>
        [ActionRow.To("Studs", () => Limbs(static worn => worn.SPIKES), "star"), ActionRow.To("Armour", () => Limbs(static worn => worn.ARMORS), "shield")];

    private IReadOnlyList<ActionRow> Limbs(Func<EquippedKobura, PlacedItems> set) =>
    [
        To("Upper arms", ["r_arm", "l_arm"], Signs, set), To("Forearms", ["r_forearm", "l_forearm"], Signs, set), To("Knees", ["r_thigh", "l_thigh"], Signs, set), To("Lower legs", ["r_calves", "l_calves"], Signs, set),
    ];

    private ActionRow To(string text, string[] places, string[] kinds, Func<EquippedKobura, PlacedItems> set) => ActionRow.To(text, () =>
    [
        new("Take off", () => Put(places, 1, 1, set), "close"),
        .. kinds.Select((kind, i) => ActionRow.To(kind, () => [.. Trimmings.Colors.Select((color, c) => new ActionRow(color.Name, () => Put(places, i + 2, c + 1, set), "paint"))], "star")),
    ], "hand");

    private void Put(string[] places, int kind, int color, Func<EquippedKobura, PlacedItems> set) => Object.Get<HeldLook>()?.Change(worn =>
    {
        foreach (string place in places)
        {
            set(worn).Put(place.ToUpperInvariant(), kind, color);
        }
    });
}
