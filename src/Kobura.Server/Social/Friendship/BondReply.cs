namespace Kobura.Server.Social.Friendship;

/// <summary>What comes of a yes.</summary>
public enum BondReply
{
    /// <summary>The other one's yes isn't here yet.</summary>
    Waits,

    Bond,

    /// <summary>The two have had a bond for long.</summary>
    Old,

    /// <summary>One of them can't have more.</summary>
    TooMany,
}
