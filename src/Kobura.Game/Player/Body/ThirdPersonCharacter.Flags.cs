/*
 * Exposes animator parameters as properties of the body. Apart from m_ShoppingCart they store
 * nothing here: they read and write the animator, so without one they are false and setting them
 * has no effect.
 */
namespace Kobura.Game.Player;

public sealed partial class ThirdPersonCharacter
{
    /// <summary>A single blow, which ends by itself.</summary>
    public bool m_Action { get => getAnimatorValue("Action"); set => setAnimationBool("Action", value); }

    public bool m_CleaningWithSponge { get => getAnimatorValue("CleaningWithSponge"); set => setAnimationBool("CleaningWithSponge", value); }

    public bool m_Crawling { get => getAnimatorValue("Crawling"); set => setAnimationBool("Crawling", value); }

    /// <summary>
    /// It has no setter because swimming also switches gravity; use startSwimming and stopSwimming.
    /// </summary>
    public bool m_Swimming => getAnimatorValue("Swimming");

    public bool m_Flying { get => getAnimatorValue("ai/flying"); set => setAnimationBool("ai/flying", value); }

    public bool m_EquippedWithKatana { get => getAnimatorValue("EquippedWithKatana"); set => setAnimationBool("EquippedWithKatana", value); }

    public bool m_SitPose1 { get => getAnimatorValue("SitPose1"); set => setAnimationBool("SitPose1", value); }

    public bool m_Die { get => getAnimatorValue("Die"); set => setAnimationBool("Die", value); }

    public bool m_Crossbow { get => getAnimatorValue("Crossbow"); set => setAnimationBool("Crossbow", value); }

    public bool m_CrossbowAim { get => getAnimatorValue("CrossbowAim"); set => setAnimationBool("CrossbowAim", value); }

    public bool m_ShoppingCart { get; set; }

    public bool CarriesSomebody => getAnimatorValue("action/CarryA") || getAnimatorValue("action/CradleA");

    /// <summary>
    /// Swimming, flying, m_Die and the crossbow flags stay as they are. The grounded flag holds
    /// until the next Move, and clearing the destination keeps the agent from walking on out of the
    /// new pose.
    /// </summary>
    public void resetPose()
    {
        m_Crawling = m_EquippedWithKatana = m_SitPose1 = m_Action = false;
        m_IsGrounded = true;
        Object.Get<Engine.NavAgent>()?.Destination = null;
    }
}
