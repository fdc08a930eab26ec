namespace Kobura.Protocol.Creations;

/// <summary>A group of creations that a list can show.</summary>
public enum CreationShelf
{
    Own,

    Public,

    /// <summary>Public creations among the player's favourites.</summary>
    Favourites,

    /// <summary>Public creations that the player likes.</summary>
    Liked,

    /// <summary>All creations that wait for a moderator. Only moderators see them.</summary>
    HandedIn,
}
