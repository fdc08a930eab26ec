namespace Kobura.Protocol.Creations;

public enum CreationState
{
    /// <summary>Other players see it only by its code.</summary>
    Private,

    HandedIn,

    Public,

    /// <summary>The creation's code doesn't work.</summary>
    Refused,
}
