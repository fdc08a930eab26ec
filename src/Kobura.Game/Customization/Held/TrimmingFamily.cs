/*
 * Describes each family of small ornaments by its places, kinds and colours, with functions that
 * write and read them in the saved equipment. Callers count kinds and colours from 0 and use -1
 * for nothing, and the functions translate that to the saved form. Rings go through HeldThings,
 * while the other families share the numbering in Of.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

/// <param name="Kinds">Names that players read, and the rank of friendship needed for each.</param>
/// <param name="Put">Puts a kind in a colour on a place, both counted from 0. Kind -1 removes the thing there.</param>
/// <param name="At">The kind and colour on a place, both counted from 0. Kind -1 stands for nothing.</param>
public sealed record TrimmingFamily(
    string Name, string Icon, IReadOnlyList<(string Key, string Text)> Places, IReadOnlyList<(string Text, int Rank)> Kinds,
    IReadOnlyList<(string Name, Color Color)> Colors, Action<EquippedKobura, string, int, int> Put,
    Func<EquippedKobura, string, (int Kind, int Color)> At)
{
    private const string Table = "equipment";

    /// <summary>
    /// Static fields are set in the order they are written, so this has to stay above the families
    /// that use it.
    /// </summary>
    private static readonly (string Key, string Text)[] Limbs =
    [
        .. from side in "RL"
           from part in new[] { ("ARM", "upper arm"), ("FOREARM", "forearm"), ("THIGH", "knee"), ("CALVES", "lower leg") }
           select ($"{side}_{part.Item1}", $"{(side == 'R' ? "Right" : "Left")} {part.Item2}"),
    ];

    /// <summary>
    /// Only rings take their ranks from the table; Of gives all its kinds rank 0.
    /// </summary>
    public static readonly TrimmingFamily
        Rings = new(
            "Rings",
            "gem",
            [.. ActionOption.Read(Table, "Fingers").Select(static f => (f.Key, f.Text))],
            [.. ActionOption.Read(Table, "Rings").Select(static r => (r.Text, int.Parse(r.More[1], CultureInfo.InvariantCulture)))],
            [.. ActionOption.Read(Table, "Colours").Select(static c => (c.Text, Color.FromHex(c.More[0])))],
            static (worn, place, kind, color) => HeldThings.PutOn(worn, place, kind < 0 ? null : ActionOption.Read(Table, "Rings").ElementAt(kind), color),
            HeldThings.RingAt),
        Nails = Of(
            "Nails", "hand",
            [.. from side in "RL" from finger in TrimmingTemplates.Fingers select ($"{side}_{finger.ToUpperInvariant()}", NameOf(side, finger))],
            ["Short nails", "Longer nails", "Long nails", "Very long nails"], static worn => worn.NAILS),
        Studs = Of("Studs", "star", Limbs, ["Plain", "With stars", "With hearts", "With gems"], static worn => worn.SPIKES),
        Armour = Of("Armour", "shield", Limbs, ["Plain", "With stars", "With hearts", "With gems"], static worn => worn.ARMORS);

    /// <summary>
    /// Has to stay below the families, or it would be filled with nulls.
    /// </summary>
    public static readonly IReadOnlyList<TrimmingFamily> All = [Rings, Nails, Studs, Armour];

    /// <summary>
    /// For the right side, "pinky" gives "Right little finger", "thumb" gives "Right thumb" and
    /// "index" gives "Right index finger".
    /// </summary>
    private static string NameOf(char side, string finger) =>
        $"{(side == 'R' ? "Right" : "Left")} {(finger == "pinky" ? "little finger" : finger == "thumb" ? finger : finger + " finger")}";

    /// <summary>
    /// Saved kinds begin at 2 and colours at 1: kind 0 in colour 3 is stored as 2 and 4, and
    /// removing stores 1 and 1. Reading takes the same amounts off, and saved kinds of 1 or less
    /// all come back as -1.
    /// </summary>
    private static TrimmingFamily Of(string name, string icon, IReadOnlyList<(string, string)> places, string[] kinds, Func<EquippedKobura, PlacedItems> set) =>
        new(name, icon, places, [.. kinds.Select(static k => (k, 0))], Trimmings.Colors, (worn, place, kind, color) => set(worn).Put(place, kind + 2, kind < 0 ? 1 : color + 1),
            (worn, place) => set(worn).At(place) is var (item, color) ? (Math.Max(item - 2, -1), color - 1) : default);
}
