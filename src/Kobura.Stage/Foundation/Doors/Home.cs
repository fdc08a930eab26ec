namespace Kobura.Stage;

/// <summary>What a marked class belongs to, and comes and goes with. See <see cref="PartOfAttribute"/>.</summary>
public enum Home
{
    /// <summary>The game: it is made once and survives changes of scene.</summary>
    Game,

    /// <summary>Each map that players walk in.</summary>
    Map,

    /// <summary>The camera of such a map.</summary>
    View,

    /// <summary>Such a map while the player is in a room with others.</summary>
    Room,

    /// <summary>Everybody who can move, players and students alike.</summary>
    Person,

    /// <summary>Everybody's avatar.</summary>
    Avatar,

    /// <summary>The avatar of the player at this machine.</summary>
    OwnAvatar,
}
