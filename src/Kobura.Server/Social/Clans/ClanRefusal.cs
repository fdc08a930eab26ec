/*
 * Tells why ClanBook turned down a founding or request; None means success.
 */
namespace Kobura.Server.Social.Clans;

public enum ClanRefusal
{
    None,
    NameTaken,
    ShortNameTaken,
    BadNames,
    TooPoor,
    IsMember,
    IsPresident,
    Full,
    Unknown,
}
