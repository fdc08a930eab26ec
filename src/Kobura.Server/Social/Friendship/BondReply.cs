namespace Kobura.Server.Social.Friendship;

/// <summary>The outcome of a player's consent to a bond.</summary>
public enum BondReply
{
    /// <summary>The other player hasn't agreed yet.</summary>
    Waits,

    Bond,

    /// <summary>The two players have had a bond for some time.</summary>
    Old,

    /// <summary>One of the two players has too many bonds.</summary>
    TooMany,
}
