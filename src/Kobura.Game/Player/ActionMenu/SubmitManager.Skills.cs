/*
 * Starts and ends flight, runs a sprint as a timed routine, and changes the avatar's size in
 * steps, with the present factor kept in _size.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

/// <summary>Flying, sprinting, growing and shrinking.</summary>
public sealed partial class SubmitManager
{
    /// <summary>
    /// Must stay shorter than SprintPause, or the end of one sprint would cut the next one short.
    /// </summary>
    private const float SprintTime = 8f;
    private const float SprintPause = 20f;
    private const float SizeStep = 0.05f;
    private const float Smallest = 0.7f;
    private const float Largest = 1.3f;

    private float _size = 1f;

    private void TakeOff()
    {
        if (AllStaticMemberVariable.DISABLED_E_BLAST_SHARING)
        {
            Tell("Disabled in this Room Setting");
            return;
        }

        FlyingController.logicOnClick_StartFlying();
        // Read after the call, the flag tells whether flight really began.
        if (AllStaticMemberVariable.PLAYER_IS_FLYING)
        {
            makeFly();
        }
    }

    private void Land()
    {
        FlyingController.logicOnClick_StopFlying();
        Enter(MORE);
    }

    private void Sprint()
    {
        if (UIOptions.Instance.targetPlayer?.Get<ThirdPersonUserControl>() is { } legs && Cool(Cooldown.Sprint, SprintPause, "Sprint is ready"))
        {
            StartRoutine(Run());

            IEnumerable<Wait> Run()
            {
                legs.increaseSpeedSkill();
                yield return Wait.Seconds(SprintTime);
                legs.defaultSpeed();
            }
        }
    }

    private void Grow(int steps)
    {
        float size = Math.Clamp(_size + (steps * SizeStep), Smallest, Largest);
        // At a limit the clamp leaves the size as it was: 1.3 + 0.05 gives 1.3 again. Half a step
        // as the threshold absorbs rounding errors.
        if (UIOptions.Instance.targetPlayer is not { } player || MathF.Abs(size - _size) < SizeStep / 2f)
        {
            Tell(steps > 0 ? "You can't grow any taller" : "You can't get any smaller");
            return;
        }

        // Scaling by the ratio takes out the old factor, so steps don't compound: 1.05 follows 1,
        // then 1.1.
        player.Transform.LocalScale *= size / _size;
        _size = size;
        Tell(steps > 0 ? "Size 5% increased" : "Size 5% decreased");
    }
}
