/*
 * Tells whether a chat line was posted, or why not.
 */
namespace Kobura.Server.Social;

public enum ChatStatus
{
    Ok,
    Empty,

    TooLong,

    TooFast,
    BadWord,

    ContactDetails,

    NewShortBan,
    NewLongBan,

    AlreadyBanned,
}
