namespace Kobura.Protocol.Social;

/// <summary>The relation of a player to another.</summary>
[Flags]
public enum Ties
{
    None = 0,

    Added = 1,

    AddedBack = 2,

    Friends = Added | AddedBack,

    Blocked = 4,
}
