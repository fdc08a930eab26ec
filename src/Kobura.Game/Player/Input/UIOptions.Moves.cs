using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places;

namespace Kobura.Game.Player;

// Jumping and crawling.
public sealed partial class UIOptions
{
    private const float JumpSpeed = 3.6f;

    // The rest of a jump is falling.
    private const float Rising = 0.4f;

    /// <summary>Jumps, unless something holds the player; says whether it did.</summary>
    public bool uiButtonJump()
    {
        if (thirdPersonCharacter is not { m_Crawling: false, m_SitPose1: false } body || AllStaticMemberVariable.currentlySwimming
            || AllStaticMemberVariable.G_ACTION is AllStaticMemberVariable.GAction.PLAYER_IS_BEING_CARRIED or AllStaticMemberVariable.GAction.PLAYER_IS_BEING_CARRIED_IN_BASKET
            || body.getAnimatorValue("Jumping") || body.m_Capsule?.Jump(JumpSpeed) != true)
        {
            return false;
        }

        AudioManagerArchive.Instance.PlayAt("JumpSound", body.Transform.Position);
        body.setAnimationBool("Jumping", true);
        StartRoutine(Fall(body));
        return true;

        static IEnumerable<Wait> Fall(ThirdPersonCharacter body)
        {
            yield return Wait.Seconds(Rising);
            body.setAnimationBool("Jumping", false);
        }
    }

    /// <summary>Gets down on hands and knees, or up again where there is room.</summary>
    public void toggleCrawl()
    {
        if (AllStaticMemberVariable.currentlyCrawling)
        {
            stopCrawl();
        }
        else if (targetPlayer?.Get<Sitter>()?.IsSeated != true && thirdPersonCharacter is { m_IsGrounded: true } body
            && !AllStaticMemberVariable.currentlySwimming && !AllStaticMemberVariable.PLAYER_IS_FLYING)
        {
            AllStaticMemberVariable.currentlyCrawling = body.m_Crawling = true;
            body.SmallChangeCapsuleCollider();
        }
    }

    /// <summary>Gets up from crawling; false where there is no room for it.</summary>
    public bool stopCrawl()
    {
        if (!AllStaticMemberVariable.currentlyCrawling || thirdPersonCharacter is not { } body)
        {
            return true;
        }

        if (AllStaticMemberVariable.preventToStayUpFromCrawling || !body.canStandUp())
        {
            World.Interface.Notice("There is no room to stand up");
            return false;
        }

        AllStaticMemberVariable.currentlyCrawling = body.m_Crawling = false;
        body.LargeChangeCapsuleCollider();
        return true;
    }
}
