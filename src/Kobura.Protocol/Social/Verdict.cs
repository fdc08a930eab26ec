namespace Kobura.Protocol.Social;

/// <summary>What is done about a player. Only administrators do more than nothing.</summary>
public enum Verdict
{
    Nothing,

    /// <summary>No writing for a week.</summary>
    ChatBan,

    /// <summary>No meeting of others for a week.</summary>
    Ban,

    /// <summary>Never meets anybody again.</summary>
    Termination,

    NewName,
    NoPicture,

    /// <summary>Builds nothing with others any more.</summary>
    NoBuilding,

    /// <summary>Their clan gets another name, for all members.</summary>
    NewClanName,

    /// <summary>Everybody sees their picture from now on; all moderators may say so.</summary>
    PictureForAll,

    /// <summary>Takes back <see cref="NoBuilding"/>.</summary>
    BuildingAgain,

    /// <summary>Writes to others and meets them again: the ban was a mistake.</summary>
    NoBan,
}
