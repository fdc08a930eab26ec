namespace Kobura.Protocol.Social;

/// <summary>A decision about a player, often after a complaint. Most need an administrator.</summary>
public enum Verdict
{
    Nothing,

    /// <summary>The player can't write for a week.</summary>
    ChatBan,

    /// <summary>The player can't meet others for a week.</summary>
    Ban,

    /// <summary>The player can never meet others again.</summary>
    Termination,

    NewName,
    NoPicture,

    NoBuilding,

    NewClanName,

    PictureForAll,

    BuildingAgain,

    /// <summary>Ends the bans from writing and from meeting others.</summary>
    NoBan,
}
