namespace Kobura.Stage.Models;

public enum OpeningKind
{
    /// <summary>A hole without frame or door.</summary>
    Gap,
    Window,

    /// <summary>A large window with clear glass.</summary>
    ShopWindow,

    /// <summary>A door that slides aside, as in class rooms.</summary>
    SlidingDoor,

    /// <summary>Two leaves that swing open.</summary>
    DoubleDoor,

    /// <summary>One leaf that swings open.</summary>
    Door,
}

/// <summary>A hole in a wall: the position of its middle along the wall, its width, and the heights of its lower and upper edge.</summary>
public readonly record struct Opening(OpeningKind Kind, float At, float Width, float Sill, float Top)
{
    public bool IsWalkable => Sill < 0.1f && Kind is not OpeningKind.ShopWindow;

    public static Opening Window(float at, float width = 1.6f) => new(OpeningKind.Window, at, width, 0.95f, 2.4f);

    public static Opening Sliding(float at) => new(OpeningKind.SlidingDoor, at, 1.3f, 0f, 2.1f);

    public static Opening Door(float at) => new(OpeningKind.Door, at, 1.1f, 0f, 2.1f);

    public static Opening Double(float at) => new(OpeningKind.DoubleDoor, at, 2.2f, 0f, 2.3f);

    public static Opening Gap(float at, float width, float top = 2.5f) => new(OpeningKind.Gap, at, width, 0f, top);

    public static Opening Shop(float at, float width) => new(OpeningKind.ShopWindow, at, width, 0.55f, 2.4f);
}
