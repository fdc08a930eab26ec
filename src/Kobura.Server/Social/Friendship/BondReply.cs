namespace Kobura.Server.Social.Friendship;

public enum BondReply
{
    Waits,

    Bond,

    Old,

    TooMany,
}
