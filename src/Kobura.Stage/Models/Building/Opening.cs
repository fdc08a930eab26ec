/*
 * Describes a hole in a wall by kind, place along the wall and heights, with factory methods that
 * supply the usual measures.
 */
namespace Kobura.Stage.Models;

public enum OpeningKind
{
    Gap,
    Window,

    ShopWindow,

    SlidingDoor,

    DoubleDoor,

    Door,
}

/// <param name="Middle">Distance from the start of the wall.</param>
public readonly record struct Opening(OpeningKind Kind, float Middle, float Width, float Sill, float Top)
{
    /// <summary>
    /// The kind is tested too, so a shop window stays closed to walkers even with its sill at the
    /// floor. Windows from the factory fail on their sill of 0.95.
    /// </summary>
    public bool IsWalkable => Sill < 0.1f && Kind is not OpeningKind.ShopWindow;

    public static Opening Window(float at, float width = 1.6f) => new(OpeningKind.Window, at, width, 0.95f, 2.4f);

    public static Opening Sliding(float at) => new(OpeningKind.SlidingDoor, at, 1.3f, 0f, 2.1f);

    public static Opening Door(float at) => new(OpeningKind.Door, at, 1.1f, 0f, 2.1f);

    public static Opening Double(float at) => new(OpeningKind.DoubleDoor, at, 2.2f, 0f, 2.3f);

    public static Opening Gap(float at, float width, float top = 2.5f) => new(OpeningKind.Gap, at, width, 0f, top);

    public static Opening Shop(float at, float width) => new(OpeningKind.ShopWindow, at, width, 0.55f, 2.4f);
}
