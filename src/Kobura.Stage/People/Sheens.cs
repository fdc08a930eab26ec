/*
 * Holds a fixed list of named hair reflections and finds them by the number that a record keeps.
 * The number is the place in the list plus one, so 2 gives "Rainbow" at index 1, while 0 and 11
 * give null.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Reflections that hair can have, by their numbers in records, from 1 on.</summary>
public static class Sheens
{
    /// <summary>
    /// Must stay above the list: static fields are set in textual order, and below it these would
    /// still be zero there.
    /// </summary>
    private static readonly Vector3 Half = new(0.5f), RainbowPhases = new(0f, 0.33f, 0.67f);

    /// <summary>
    /// Records keep places in this list, so inserting, removing or reordering entries changes the
    /// sheen of existing looks.
    /// </summary>
    public static readonly IReadOnlyList<(string Name, Sheen Sheen)> All =
    [
        ("Blue fog", new(new(0.52f, 0.66f, 0.90f), new(0.16f, 0.16f, 0.08f), Vector3.Zero, 1f)),
        ("Rainbow", new(new(0.6f), new(0.4f), RainbowPhases, 1f)),
        ("Rainbow upside down", new(new(0.6f), new(0.4f), new(0f, 0.67f, 0.33f), 1f)),
        ("Colours", new(Half, Half, RainbowPhases, 2.5f)),
        ("Bright", new(new(0.92f, 0.92f, 0.86f), new(0.08f), Vector3.Zero, 2f)),
        ("Orange", new(new(0.95f, 0.60f, 0.25f), new(0.05f, 0.22f, 0.15f), Vector3.Zero, 1f)),
        ("Rainbow rings", new(new(0.6f), new(0.4f), RainbowPhases, 4f)),
        ("Soft rainbow", new(new(0.78f), new(0.2f), RainbowPhases, 1f)),
        ("Red", new(new(0.86f, 0.28f, 0.34f), new(0.12f, 0.20f, 0.20f), Vector3.Zero, 1f)),
        ("Wild", new(new(0.6f, 0.4f, 0.7f), new(0.4f, 0.4f, 0.3f), new(0f, 0.5f, 0.2f), 3f)),
    ];

    public static Sheen? Find(int number) => number > 0 && number <= All.Count ? All[number - 1].Sheen : null;
}
