/*
 * Tells what came of BondBook.Agree; NewBond turns into OldBond after a minute.
 */
namespace Kobura.Server.Social.Friendship;

public enum BondReply
{
    WaitsForOther,

    NewBond,

    OldBond,

    TooManyBonds,
}
