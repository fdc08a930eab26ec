namespace Kobura.Protocol.Social;

/// <summary>The relation of a player to another.</summary>
[Flags]
public enum Ties
{
    None = 0,

    /// <summary>The player has added the other as a friend.</summary>
    Added = 1,

    /// <summary>The other has added the player as a friend.</summary>
    AddedBack = 2,

    Friends = Added | AddedBack,

    Blocked = 4,
}
