namespace Kobura.Stage.People;

/// <summary>What a face shows on its cheeks.</summary>
public enum Cheeks
{
    Plain,
    Freckles,

    Star,

    Heart,

    /// <summary>A small plaster across the nose.</summary>
    Plaster,
}
