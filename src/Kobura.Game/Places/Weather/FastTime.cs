using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Places;

/// <summary>Lets time in the game run faster.</summary>
internal static class FastTime
{
    [MenuAction("UTIL_LVL12", "V1", OutsideParties = true)]
    private static void SpeedUp()
    {
        var world = GameState.World;
        int most = AllStaticMemberVariable.AISettings.BLOCK_FAST_IN_ROOMS_BIGGER_THAN();
        if (world.FindAllTagged(AllStaticMemberVariable.Tag.PLAYER).Count > most)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D($"Time runs as usual where more than {most} players are");
        }
        else
        {
            world.Time.Scale = 2f;
        }
    }

    [MenuAction("UTIL_LVL12", "V2")]
    private static void SlowDown() => AllStaticMemberVariable.normalizeTime();
}
