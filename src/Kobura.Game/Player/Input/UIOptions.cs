using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>
/// What the player of this machine moves and looks through in a map; null elsewhere. <see cref="Avatar.Own"/> tells who it is.
/// </summary>
public sealed class UIOptions : Manager<UIOptions>
{
    /// <summary>The body of the player's avatar.</summary>
    public ThirdPersonCharacter? thirdPersonCharacter { get; private set; }

    /// <summary>What the player looks through, over the shoulder as well as with the avatar's own eyes.</summary>
    public Camera? mainCamera1 { get; private set; }

    /// <summary>Makes an avatar the player's own; null when the map ends.</summary>
    public void setPlayer(SceneObject? avatar, Camera? camera)
    {
        thirdPersonCharacter = avatar?.GetOrAdd<ThirdPersonCharacter>();
        mainCamera1 = camera;
    }
}
