using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Player;

[PartOf(Home.Avatar)]
public sealed class Jumping : AvatarPart
{
    public const float Speed = 3.6f;

    private const float Rising = 0.4f;

    public float Higher { get; set; } = 1f;

    public bool Jump()
    {
        var body = Body;
        if (!Engagements.Can(Bars.Posture) || body.getAnimatorValue("Jumping") || body.m_Capsule?.Jump(Speed * MathF.Sqrt(Higher)) != true)
        {
            return false;
        }

        AudioManagerArchive.Instance.PlayAt("JumpSound", Transform.Position);
        body.setAnimationBool("Jumping", true);
        StartRoutine(Fall(body));
        return true;

        static IEnumerable<Wait> Fall(ThirdPersonCharacter body)
        {
            yield return Wait.Seconds(Rising);
            body.setAnimationBool("Jumping", false);
        }
    }
}
