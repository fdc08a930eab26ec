namespace Kobura.Protocol.Creations;

public enum CreationState
{
    /// <summary>Only the maker sees it.</summary>
    Private,

    /// <summary>The maker and the moderators see it, until the moderators decide.</summary>
    HandedIn,

    Public,

    /// <summary>Only the maker sees it, since moderators have refused it.</summary>
    Refused,
}
