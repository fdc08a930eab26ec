namespace Kobura.Protocol.Social;

/// <summary>What is done about a player. Only administrators do more than nothing.</summary>
public enum Verdict
{
    Nothing,

    /// <summary>Writes to nobody for a week.</summary>
    ChatBan,

    /// <summary>Meets nobody for a week.</summary>
    Ban,

    /// <summary>Never meets anybody again.</summary>
    Termination,

    NewName,
    NoPicture,

    /// <summary>Builds nothing with others any more.</summary>
    NoBuilding,

    /// <summary>Their clan is called otherwise, for all who belong to it.</summary>
    NewClanName,

    /// <summary>Everybody sees their picture from now on; all moderators may say so.</summary>
    PictureForAll,

    /// <summary>Builds with others again: what <see cref="NoBuilding"/> was for had been somebody else's, or made up.</summary>
    BuildingAgain,

    /// <summary>Writes to others and meets them again: the ban was a mistake.</summary>
    NoBan,
}
