using Kobura.Engine;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

/// <summary>The nails, studs and armour in a record. For each place it stores a kind (2 to 5; any other number stands for none) and a colour.</summary>
public static class Trimmings
{
    /// <summary>Records count the colours from 1.</summary>
    public static readonly IReadOnlyList<(string Name, Color Color)> Colors =
    [
        .. "Red #DB4A48,White #FFFDF7,Green #56A368,Blue #4F82D8,Teal #3B9A9C,Pink #F6A9BE,Yellow #FFD05E,Orange #F39A4B,Purple #8A63C9,Black #2D2C3A"
            .Split(',').Select(static c => c.Split(' ')).Select(static c => (c[0], Color.FromHex(c[1]))),
    ];

    internal static IEnumerable<WornThing> Of(EquippedKoburaTransfer record) => new[]
    {
        TrimmingSet.Of("nails", From("nail", record.NAILS, TrimmingTemplates.Fingers)),
        TrimmingSet.Of("limbs", [.. From("studs", record.SPIKES, TrimmingTemplates.LimbParts), .. From("armor", record.ARMORS, TrimmingTemplates.LimbParts)]),
    }.OfType<WornThing>();

    private static IEnumerable<(string, Color)> From(string what, PlacedItems worn, string[] places)
    {
        foreach (string place in places)
        {
            foreach (char side in "rl")
            {
                var (kind, color) = worn.At($"{side}_{place}");
                if (kind is >= 2 and <= 5)
                {
                    yield return ($"{what}-{place}-{kind - 1}-{side}", Colors[Math.Clamp(color, 1, Colors.Count) - 1].Color);
                }
            }
        }
    }
}
