namespace Kobura.Game.Player;

/// <summary>Abilities that an action needs, and that other actions may block.</summary>
[Flags]
public enum Bars
{
    None = 0,

    Walking = 1,

    Posture = 2,

    Hand = 4,

    OtherHand = 8,

    Hands = Hand | OtherHand,

    View = 16,

    Talking = 32,
    Spells = 64,
    Dressing = 128,
    Travelling = 256,

    Choices = Walking | View | Talking | Spells | Dressing | Travelling,
}
