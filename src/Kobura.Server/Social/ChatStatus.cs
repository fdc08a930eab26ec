namespace Kobura.Server.Social;

/// <summary>The outcome of a message to others.</summary>
public enum ChatStatus
{
    Ok,
    Empty,

    /// <summary>The text exceeds the limit of the room's chat. It would hide the map above the speaker's head.</summary>
    TooLong,

    /// <summary>The player has written to the whole school less than two seconds ago.</summary>
    TooFast,
    BadWord,

    /// <summary>The text contains a telephone number or an address.</summary>
    Contact,

    /// <summary>Too many bad words: the player is now banned for 2 days, or for 7.</summary>
    BannedShort,
    BannedLong,

    /// <summary>The player was banned before.</summary>
    Banned,
}
