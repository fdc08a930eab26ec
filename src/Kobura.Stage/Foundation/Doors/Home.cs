namespace Kobura.Stage;

/// <summary>The owner of a marked class. The class is created and removed with it. See <see cref="PartOfAttribute"/>.</summary>
public enum Home
{
    /// <summary>The game. The part is made once and survives changes of scene.</summary>
    Game,

    /// <summary>Each map that players walk in.</summary>
    Map,

    /// <summary>The camera of a map that players walk in.</summary>
    View,

    /// <summary>Each map that players walk in, while the player is in a room with others.</summary>
    Room,

    /// <summary>Every person, avatars included.</summary>
    Person,

    Avatar,

    /// <summary>The avatar of the player at this machine.</summary>
    OwnAvatar,
}
