namespace Kobura.Protocol.Creations;

public enum CreationState
{
    /// <summary>Other players see the creation only by its code.</summary>
    Private,

    HandedIn,

    Public,

    /// <summary>A moderator has refused the creation. Friends can't open it by its code either.</summary>
    Refused,
}
