namespace Kobura.Protocol.Social;

public enum ReportKind
{
    /// <summary>Texts or lines of the player.</summary>
    Words,
    Name,
    Picture,

    /// <summary>The player's behaviour towards others.</summary>
    Manners,

    /// <summary>Name or purpose of the player's room.</summary>
    Room,

    Clan,

    /// <summary>The player's buildings in the room.</summary>
    Building,
}
