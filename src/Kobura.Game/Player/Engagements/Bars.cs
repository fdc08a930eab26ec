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

    /// <summary>One hand, as for a sword or the phone.</summary>
    Hand = 4,

    /// <summary>The other hand as well.</summary>
    OtherHand = 8,

    Hands = Hand | OtherHand,

    /// <summary>Looking where they want.</summary>
    View = 16,

    Talking = 32,
    Spells = 64,
    Dressing = 128,
    Travelling = 256,

    /// <summary>All that the player may choose to do.</summary>
    Choices = Walking | View | Talking | Spells | Dressing | Travelling,
}
