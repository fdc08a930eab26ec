namespace Kobura.Game.Multiplayer;

/// <summary>Activities that a map or a room's host can forbid. Deeds and menu actions name the activities they belong to.</summary>
[Flags]
public enum Customs
{
    None = 0,

    /// <summary>Throwing shoes, ice and other things at players.</summary>
    Throws = 1,

    /// <summary>Actions of two players together, and actions on another player.</summary>
    Pairs = 2,

    Magic = 4,

    /// <summary>Blasts of gathered energy.</summary>
    Blasts = 8,

    Flying = 16,

    /// <summary>Advantages in games, such as sprinting and teleporting.</summary>
    Shortcuts = 32,

    /// <summary>Placing things as a guest. The server enforces this rule.</summary>
    Building = 64,

    /// <summary>Calling animals or vehicles to ride.</summary>
    Rides = 128,
}
