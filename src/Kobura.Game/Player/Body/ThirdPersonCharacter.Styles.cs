/*
 * Sets the animator's idle, walking and running styles, from given numbers or from the save game.
 */
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

// The animator takes a tenth of a style's number.
public sealed partial class ThirdPersonCharacter
{
    private const float ArmedIdleStyle = 0.9f;

    public void setAnimationStyle(int myIdle, int myWalking, int myRunning)
    {
        setAnimationFloat("ai/MyIdle", myIdle / 10f);
        setAnimationFloat("ai/MyWalking", myWalking / 10f);
        setAnimationFloat("ai/MyRunning", myRunning / 10f);
    }

    public void applySavedStyles()
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        setAnimationStyle(config.myIdle, config.myWalking, config.myRunning);
    }

    /// <summary>
    /// Undoes the armed idle style. Clear the weapon flags first, or the next Move sets that style
    /// again.
    /// </summary>
    public void setPreviousIdle() => setAnimationFloat("ai/MyIdle", SaveGame.Instance.newJSON.jsonConfig.myIdle / 10f);
}
