namespace Kobura.Protocol.Social;

public enum ReportKind
{
    Words,
    Name,
    Picture,

    Manners,

    /// <summary>Name or purpose of the player's room.</summary>
    Room,

    Clan,

    Building,
}
