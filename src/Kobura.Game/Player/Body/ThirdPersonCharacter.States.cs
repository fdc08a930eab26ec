/*
 * Sets and reads animator parameters by name, and plays gestures that end by themselves. The named
 * shortcuts go through setAnimationBool, which does nothing without an animator. Timed gestures
 * use After, which runs an action in a routine of this component.
 */
using Kobura.Engine;

namespace Kobura.Game.Player;

public sealed partial class ThirdPersonCharacter
{
    private const string Special = "SPECIAL";

    public void setAnimationBool(string VAR_NAME, bool VAR_VALUE) => m_Animator?.SetBool(VAR_NAME, VAR_VALUE);

    public void setAnimatorValueTo(string animatorName, bool animatorValue) => setAnimationBool(animatorName, animatorValue);

    public void setAnimationFloat(string VAR_NAME, float VAR_VALUE) => m_Animator?.SetFloat(VAR_NAME, VAR_VALUE);

    public bool getAnimatorValue(string animatorName) => m_Animator?.GetBool(animatorName) == true;

    public float getAnimatorFloat(string animatorName) => m_Animator?.GetFloat(animatorName) ?? 0f;

    public void spellCast() => setAnimationBool("action/SpellCast", true);

    public void spellCastStop() => setAnimationBool("action/SpellCast", false);

    public bool isSitting() => m_SitPose1;

    public void Cheer() => setSpecialAnimationStateWithAutoReset("ai/Jump1", true, 0.3f);

    public void Laugh() => setSpecialAnimationStateWithAutoReset("ai/Laugh1", true, 0.3f);

    public void doSET_RESET_POSE() => m_Animator?.SetTrigger("RESET_POSE");

    /// <summary>Shows or ends a gesture. "IDLE" and "OFF_POSE" stand for none.</summary>
    public void setSpecialAnimationState(string OPTION, bool STATE)
    {
        if (OPTION is not ("OFF_POSE" or "IDLE"))
        {
            // Gestures share this flag, so ending one clears it even if another gesture's own
            // parameter is still set.
            setAnimationBool(Special, STATE);
            setAnimationBool(OPTION, STATE);
        }
    }

    /// <summary>
    /// The delay comes before the gesture, which then lasts 0.7 s: Cheer starts after 0.3 s and
    /// ends after about 1 s. "NORMAL" and an empty name start no routine.
    /// </summary>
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

    public void setAnimationStateRAW(string OPTION, bool STATE)
    {
        // Unlike the special gestures, this starts at once, leaves the "SPECIAL" flag alone and
        // clears the parameter after 0.25 s.
        setAnimationBool(OPTION, STATE);
        After(0.25f, () => setAnimationBool(OPTION, false));
    }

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
