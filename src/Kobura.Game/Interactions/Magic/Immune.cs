namespace Kobura.Game.Interactions;

/// <summary>Protections against kinds of attacks. The table "equipment" contains these names.</summary>
public enum Immune
{
    None = 0,
    Throw = 1,
    Magic = 2,
    Shoe = 4,
    Ice = 5,

    TOTALITY = 6,

    /// <summary>Protects against all kinds, and scares dragons.</summary>
    TOTALITY_DRAGON = 7,
}
