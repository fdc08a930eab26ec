namespace Kobura.Game.Multiplayer;

/// <summary>Activities that a map or a room's host can forbid.</summary>
[Flags]
public enum Customs
{
    None = 0,

    Throws = 1,

    /// <summary>Actions of two players together, and actions on another player.</summary>
    Pairs = 2,

    Magic = 4,

    Blasts = 8,

    Flying = 16,

    /// <summary>Advantages in games, such as sprinting and teleporting.</summary>
    Shortcuts = 32,

    /// <summary>Placing things as a guest. The server enforces this rule.</summary>
    Building = 64,

    Rides = 128,
}
