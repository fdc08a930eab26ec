using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>The player's avatar and camera; null outside maps. See also <see cref="Avatar.Own"/>.</summary>
public sealed class UIOptions : Manager<UIOptions>
{
    public ThirdPersonCharacter? thirdPersonCharacter { get; private set; }

    public Camera? mainCamera1 { get; private set; }

    public void setPlayer(SceneObject? avatar, Camera? camera)
    {
        thirdPersonCharacter = avatar?.GetOrAdd<ThirdPersonCharacter>();
        mainCamera1 = camera;
    }
}
