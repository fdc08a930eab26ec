namespace Kobura.Protocol.Creations;

public enum CreationShelf
{
    Own,

    Public,

    Favourites,

    Liked,

    /// <summary>All creations that wait for a moderator. Only moderators see them.</summary>
    HandedIn,
}
