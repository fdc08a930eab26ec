namespace Kobura.Protocol.Creations;

/// <summary>Who can see what a player made.</summary>
public enum CreationState
{
    /// <summary>Only who made it.</summary>
    Private,

    /// <summary>Who made it and the moderators, who decide about it.</summary>
    HandedIn,

    Public,

    /// <summary>Only who made it, as moderators didn't let it pass.</summary>
    Refused,
}
