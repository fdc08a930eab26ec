namespace Kobura.Protocol.Creations;

/// <summary>Whose creations a list shows.</summary>
public enum CreationShelf
{
    /// <summary>All that the player made.</summary>
    Own,

    /// <summary>Everybody's that are public.</summary>
    Public,

    /// <summary>Public ones that the player has marked.</summary>
    Favourites,

    /// <summary>Public ones that the player likes.</summary>
    Liked,

    /// <summary>Everybody's that wait for a moderator; only for them.</summary>
    HandedIn,
}
