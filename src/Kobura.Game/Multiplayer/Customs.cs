namespace Kobura.Game.Multiplayer;

/// <summary>
/// What a map or a room's host may forbid. Deeds and actions of the menu name to what they belong, and <see cref="HouseRules"/> stop
/// them where it isn't wanted.
/// </summary>
[Flags]
public enum Customs
{
    None = 0,

    /// <summary>Shoes, ice and other things that fly at others.</summary>
    Throws = 1,

    /// <summary>What two do together, and what one does to another.</summary>
    Pairs = 2,

    Magic = 4,

    /// <summary>Gathering energy for a blast.</summary>
    Blasts = 8,

    Flying = 16,

    /// <summary>Advantages in games: sprinting, growing and teleporting.</summary>
    Shortcuts = 32,

    /// <summary>Guests place things. The server watches over it.</summary>
    Building = 64,

    /// <summary>Calling something to ride.</summary>
    Rides = 128,
}
