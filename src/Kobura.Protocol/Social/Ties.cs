namespace Kobura.Protocol.Social;

/// <summary>How a player stands to another one.</summary>
[Flags]
public enum Ties
{
    None = 0,

    /// <summary>The player has added the other one as a friend.</summary>
    Added = 1,

    /// <summary>The other one has added the player.</summary>
    AddedBack = 2,

    /// <summary>Friends have added each other.</summary>
    Friends = Added | AddedBack,

    /// <summary>The player wants to hear nothing of the other one.</summary>
    Blocked = 4,
}
