namespace Kobura.Protocol.Social;

/// <summary>What somebody complains about.</summary>
public enum ReportKind
{
    /// <summary>What the other one says or writes.</summary>
    Words,
    Name,
    Picture,

    /// <summary>How the other one treats players.</summary>
    Manners,

    /// <summary>What the other one's room is called, or what it is for.</summary>
    Room,

    /// <summary>What the other one's clan is called.</summary>
    Clan,

    /// <summary>What the other one has built in the room.</summary>
    Building,
}
