using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

// How somebody stands, walks and runs. Styles are numbers that players choose; a tenth of them is what the animator gets.
public sealed partial class ThirdPersonCharacter
{
    /// <summary>Number of the way to stand with a weapon.</summary>
    private const float ArmedIdle = 0.9f;

    public void setAnimationStyle(int myIdle, int myWalking, int myRunning)
    {
        setAnimationFloat("ai/MyIdle", myIdle / 10f);
        setAnimationFloat("ai/MyWalking", myWalking / 10f);
        setAnimationFloat("ai/MyRunning", myRunning / 10f);
    }

    /// <summary>The way that the player chose for the avatar.</summary>
    public void applySavedStyles()
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        setAnimationStyle(config.myIdle, config.myWalking, config.myRunning);
    }

    public void setPreviousIdle() => setAnimationFloat("ai/MyIdle", SaveGame.Instance.newJSON.jsonConfig.myIdle / 10f);
}
