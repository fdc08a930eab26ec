namespace Kobura.Server.Social;

public enum ChatStatus
{
    Ok,
    Empty,

    /// <summary>The text exceeds the limit of the room's chat.</summary>
    TooLong,

    TooFast,
    BadWord,

    /// <summary>The text contains a telephone number or an address.</summary>
    Contact,

    /// <summary>The player is banned from now on, because of too many bad words. The first ban is the short one.</summary>
    BannedShort,
    BannedLong,

    /// <summary>The player was banned before.</summary>
    Banned,
}
