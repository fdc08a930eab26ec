namespace Kobura.Stage.People;

/// <summary>What is on somebody's cheeks.</summary>
public enum Cheeks
{
    Plain,
    Freckles,

    /// <summary>Painted for a feast.</summary>
    Star,

    Heart,

    /// <summary>A small one, across the nose.</summary>
    Plaster,
}
