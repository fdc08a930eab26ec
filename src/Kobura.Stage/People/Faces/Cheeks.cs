namespace Kobura.Stage.People;

public enum Cheeks
{
    Plain,
    Freckles,

    Star,

    Heart,

    /// <summary>A small plaster across the nose.</summary>
    Plaster,
}
