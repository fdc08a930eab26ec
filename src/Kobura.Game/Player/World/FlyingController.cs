using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

/// <summary>Lets the player fly: up and down by the buttons here or by the keys for jumping and crawling, and down to the ground to land.</summary>
public static class FlyingController
{
    private const float Lift = 100f;
    private const float Drop = 130f;

    // Pushes fade while there is nothing to stand on.
    private const float Air = 1.6f;

    /// <summary>Takes off; who flies already rises.</summary>
    public static void logicOnClick_StartFlying()
    {
        AudioManagerArchive.Instance.playAudioClick();
        if (UIOptions.Instance.thirdPersonCharacter is not { m_SitPose1: false, m_Capsule: { } body } person || AllStaticMemberVariable.amIridingHorse() || !UIOptions.Instance.stopCrawl())
        {
            return;
        }

        if (AllStaticMemberVariable.currentlySwimming)
        {
            AllStaticMemberVariable.currentlySwimming = false;
            person.stopSwimming();
        }

        AllStaticMemberVariable.PLAYER_IS_FLYING = true;
        (body.UsesGravity, body.Damping) = (false, Air);
        body.Push(body.Transform.Up * Lift);
        person.setAnimationBool("ai/flying", true);
        person.setAnimationStateRAW("ai/flyingUp", true);
    }

    public static void logicOnClick_FlyingDown()
    {
        AudioManagerArchive.Instance.playAudioClick();
        if (AllStaticMemberVariable.PLAYER_IS_FLYING && UIOptions.Instance.thirdPersonCharacter?.m_Capsule is { } body)
        {
            body.Push(body.Transform.Up * -Drop);
        }
    }

    /// <summary>Lets gravity have the player again.</summary>
    public static void logicOnClick_StopFlying()
    {
        AudioManagerArchive.Instance.playAudioClick();
        AllStaticMemberVariable.PLAYER_IS_FLYING = false;
        if (UIOptions.Instance.thirdPersonCharacter is { } person)
        {
            person.setAnimationBool("ai/flying", false);
            if (person.m_Capsule is { } body)
            {
                (body.UsesGravity, body.Damping) = (true, 0f);
            }
        }
    }
}
