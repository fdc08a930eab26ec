/*
 * Looks up the main and trim colours for a gear number, the same for each category.
 */
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class GearColors
{
    private static readonly (Color Main, Color Trim)[] All =
    [
        (Palette.WoodLight, Palette.Coral), (Palette.Sky, Palette.Navy), (Palette.Mustard, Palette.Brick), (Palette.Rose, Palette.Teal),
        (Palette.LeafLight, Palette.WoodDark), (Palette.Cream, Palette.Red), (Palette.Teal, Palette.Mustard), (Palette.Navy, Palette.Mustard),
    ];

    /// <summary>
    /// Numbers start at 1 and wrap, so 9 gives the first pair again; 0 would give index -1 and
    /// throw.
    /// </summary>
    public static (Color Main, Color Trim) Of(int number) => All[(number - 1) % All.Length];
}
