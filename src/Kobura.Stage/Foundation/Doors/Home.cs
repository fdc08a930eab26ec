namespace Kobura.Stage;

/// <summary>What <see cref="PartOfAttribute"/> adds components and screens to.</summary>
public enum Home
{
    /// <summary>The game. The part is made once and survives changes of scene.</summary>
    Game,

    /// <summary>Each map that players walk in.</summary>
    Map,

    /// <summary>The camera of a map that players walk in.</summary>
    View,

    /// <summary>Each map that players walk in, while the player is in an online room.</summary>
    Room,

    /// <summary>Every person, avatars included.</summary>
    Person,

    Avatar,

    OwnAvatar,
}
