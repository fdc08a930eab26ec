namespace Kobura.Server.Social;

public enum ChatStatus
{
    Ok,
    Empty,

    TooLong,

    TooFast,
    BadWord,

    Contact,

    BannedShort,
    BannedLong,

    Banned,
}
