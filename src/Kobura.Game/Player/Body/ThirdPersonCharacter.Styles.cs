using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

// The styles in which a person stands, walks and runs. Players choose them by numbers; the animator gets a tenth of the number.
public sealed partial class ThirdPersonCharacter
{
    /// <summary>The animator's value of the style for standing with a weapon.</summary>
    private const float ArmedIdle = 0.9f;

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

    public void setPreviousIdle() => setAnimationFloat("ai/MyIdle", SaveGame.Instance.newJSON.jsonConfig.myIdle / 10f);
}
