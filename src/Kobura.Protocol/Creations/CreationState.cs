namespace Kobura.Protocol.Creations;

/// <summary>Who can see what a player made.</summary>
public enum CreationState
{
    /// <summary>Only its maker.</summary>
    Private,

    /// <summary>Its maker and the moderators, who decide about it.</summary>
    HandedIn,

    Public,

    /// <summary>Only its maker, as moderators didn't let it pass.</summary>
    Refused,
}
