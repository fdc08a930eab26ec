namespace Kobura.Server.Social.Friendship;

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
