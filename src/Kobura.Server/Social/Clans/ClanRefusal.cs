namespace Kobura.Server.Social.Clans;

/// <summary>Reasons why a player can't found or join a clan.</summary>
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
