namespace Kobura.Protocol.Creations;

public enum CreationState
{
    /// <summary>Other players see it only by its code.</summary>
    Private,

    /// <summary>It waits for a moderator.</summary>
    HandedIn,

    Public,

    /// <summary>A moderator has refused it. Its code doesn't work.</summary>
    Refused,
}
