using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

/// <summary>
/// How the whole game reaches the player of this machine. Between two maps there is no player: everything is null then.
/// </summary>
public sealed class UIOptions : Manager<UIOptions>
{
    /// <summary>The player's avatar.</summary>
    public SceneObject? targetPlayer { get; private set; }

    /// <summary>The avatar's body.</summary>
    public ThirdPersonCharacter? thirdPersonCharacter { get; private set; }

    /// <summary>What the player looks through, over the shoulder as well as with the avatar's own eyes.</summary>
    public Camera? mainCamera1 { get; private set; }

    /// <summary>Makes an avatar the player's own; null when the map ends.</summary>
    public void setPlayer(SceneObject? avatar, Camera? camera)
    {
        targetPlayer = avatar;
        thirdPersonCharacter = avatar?.GetOrAdd<ThirdPersonCharacter>();
        mainCamera1 = camera;
    }
}
