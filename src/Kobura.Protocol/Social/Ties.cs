/*
 * Combines ties as bits: Added, 1, and AddedBack, 2, together make Friends, 3.
 */
namespace Kobura.Protocol.Social;

[Flags]
public enum Ties
{
    None = 0,

    Added = 1,

    AddedBack = 2,

    Friends = Added | AddedBack,

    Blocked = 4,
}
