namespace Kobura.Game.Player;

/// <summary>What somebody needs for something, and can't have while they are busy with something else.</summary>
[Flags]
public enum Bars
{
    None = 0,

    /// <summary>Going where they want.</summary>
    Walking = 1,

    /// <summary>Choosing how the body stands, sits or lies.</summary>
    Posture = 2,

    /// <summary>Both hands free.</summary>
    Hands = 4,

    /// <summary>Looking where they want.</summary>
    View = 8,

    Talking = 16,
    Spells = 32,
    Dressing = 64,
    Travelling = 128,
    All = 255,
}
