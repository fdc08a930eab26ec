/*
 * Makes the avatar jump and shows the jump animation for a moment. The animation flag also blocks
 * a second jump until Fall clears it.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Player;

[PartOf(Home.Avatar)]
public sealed class Jumping : AvatarPart
{
    public const float TakeOffMetresPerSecond = 3.6f;

    private const float RiseSeconds = 0.4f;

    public float HeightFactor { get; set; } = 1f;

    public bool Jump()
    {
        var body = Body;
        // Height grows with the square of the speed, so a factor of 4 doubles the speed. The
        // capsule comes last, because its Jump acts and must not run when another check refuses.
        if (!Engagements.Can(Bars.Posture) || body.getAnimatorValue("Jumping") || body.m_Capsule?.Jump(TakeOffMetresPerSecond * MathF.Sqrt(HeightFactor)) != true)
        {
            return false;
        }

        AudioManagerArchive.Instance.PlayAt("JumpSound", Transform.Position);
        body.setAnimationBool("Jumping", true);
        StartRoutine(Fall(body));
        return true;

        static IEnumerable<Wait> Fall(ThirdPersonCharacter body)
        {
            yield return Wait.Seconds(RiseSeconds);
            body.setAnimationBool("Jumping", false);
        }
    }
}
