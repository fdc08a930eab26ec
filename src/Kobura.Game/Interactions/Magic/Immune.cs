namespace Kobura.Game.Interactions;

/// <summary>What something protects from. The numbers are saved and sent.</summary>
public enum Immune
{
    None = 0,
    Throw = 1,
    Magic = 2,
    Shoe = 4,
    Ice = 5,

    /// <summary>All of it.</summary>
    TOTALITY = 6,

    /// <summary>All of it, and dragons have respect.</summary>
    TOTALITY_DRAGON = 7,
}
