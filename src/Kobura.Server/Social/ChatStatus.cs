namespace Kobura.Server.Social;

/// <summary>What became of something that a player wrote to others.</summary>
public enum ChatStatus
{
    Ok,
    Empty,

    /// <summary>Longer than the field of the room's chat allows. The text over the speaker's head would hide the map.</summary>
    TooLong,

    /// <summary>The whole school reads one line of a player in two seconds.</summary>
    TooFast,
    BadWord,

    /// <summary>A telephone number or an address.</summary>
    Contact,

    /// <summary>Bad words too often: from now on banned for 2 days, or for 7.</summary>
    BannedShort,
    BannedLong,

    /// <summary>Banned since earlier.</summary>
    Banned,
}
