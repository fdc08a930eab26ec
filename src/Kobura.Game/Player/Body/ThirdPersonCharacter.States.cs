using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

// How the rest of the game sets and asks what a body does. The names are those of the animator's parameters.
public sealed partial class ThirdPersonCharacter
{
    private const string Special = "SPECIAL";

    public void setAnimationBool(string VAR_NAME, bool VAR_VALUE) => m_Animator?.SetBool(VAR_NAME, VAR_VALUE);

    public void setAnimatorValueTo(string animatorName, bool animatorValue) => setAnimationBool(animatorName, animatorValue);

    public void setAnimationFloat(string VAR_NAME, float VAR_VALUE) => m_Animator?.SetFloat(VAR_NAME, VAR_VALUE);

    public void setAnimationINT(string VAR_NAME, int VAR_VALUE) => m_Animator?.SetInt(VAR_NAME, VAR_VALUE);

    public bool getAnimatorValue(string animatorName) => m_Animator?.GetBool(animatorName) == true;

    public float getAnimatorFloat(string animatorName) => m_Animator?.GetFloat(animatorName) ?? 0f;

    public int getAnimatorInt(string animatorName) => m_Animator?.GetInt(animatorName) ?? 0;

    public void setAnimationShooting(float value) => setAnimationFloat("ai/MyShooting", value);

    public void spellCast() => setAnimationBool("action/SpellCast", true);

    public void spellCastStop() => setAnimationBool("action/SpellCast", false);

    public bool isdriving() => getAnimatorValue("action/Drive");

    public bool isSitting() => m_SitPose1;

    public bool isCarryingDisabled() => !getAnimatorValue("enableCarried");

    public bool isCarryingOrBeingCarried() => getAnimatorValue("action/CarryA") || getAnimatorValue("action/CarryB");

    public void stopCarryingAB()
    {
        setAnimationBool("action/CarryA", false);
        setAnimationBool("action/CarryB", false);
    }

    public void Laugh() => setSpecialAnimationStateWithAutoReset("ai/Laugh1", true, 0.3f);

    public void doSET_RESET_POSE() => m_Animator?.SetTrigger("RESET_POSE");

    /// <summary>Shows a gesture until it is taken back. "IDLE" and "OFF_POSE" stand for none.</summary>
    public void setSpecialAnimationState(string OPTION, bool STATE)
    {
        if (OPTION is not ("OFF_POSE" or "IDLE"))
        {
            setAnimationBool(Special, STATE);
            setAnimationBool(OPTION, STATE);
        }
    }

    /// <summary>Shows a gesture after a delay, and takes it back soon after.</summary>
    public void setSpecialAnimationStateWithAutoReset(string animationState, bool value, float delay)
    {
        if (animationState is not ("NORMAL" or ""))
        {
            After(delay, () =>
            {
                setSpecialAnimationState(animationState, value);
                After(0.7f, () => setSpecialAnimationState(animationState, false));
            });
        }
    }

    /// <summary>Sets something that ends after a moment.</summary>
    public void setAnimationStateRAW(string OPTION, bool STATE)
    {
        setAnimationBool(OPTION, STATE);
        After(0.25f, () => setAnimationBool(OPTION, false));
    }

    public void setAnimationState(string OPTION, bool STATE)
    {
        if (OPTION == "JUMP_ATTACK")
        {
            setAnimationBool("JumpAttack", STATE);
        }
    }

    /// <summary>Lets a gesture fade out.</summary>
    public void resetAnimation(string ANIM) => After(0.75f, () => setSpecialAnimationState(ANIM, false));

    public void resetInt(string VALUE) => After(0.3f, () => setAnimationINT(VALUE, 0));

    /// <summary>Sets it after a moment, back in the person's own way of standing.</summary>
    public void setAnimatorValueToWithDelay(string animatorName, bool animatorValue) => After(0.3f, () =>
    {
        applySavedStyles();
        setAnimationBool(animatorName, animatorValue);
    });

    /// <summary>Runs something later, unless the body is gone by then.</summary>
    private Routine After(float seconds, Action act)
    {
        return StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.Seconds(seconds);
            act();
        }
    }
}
