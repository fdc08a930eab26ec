/*
 * Fits the body's capsule to standing, crawling and swimming. Changing the height doesn't start
 * the crawling animation, so callers handle both.
 */
namespace Kobura.Game.Player;

public sealed partial class ThirdPersonCharacter
{
    private const float UsualHeightMetres = 1.45f, CrawlingHeightMetres = 0.62f;

    /// <summary>
    /// Setting it applies the new standing height at once: 1.25 gives about 1.81 m.
    /// </summary>
    public float HeightFactor
    {
        get;
        set
        {
            field = value;
            LargeChangeCapsuleCollider();
        }
    } = 1f;

    private float StandingHeightMetres => UsualHeightMetres * HeightFactor;

    public void SmallChangeCapsuleCollider() => m_Capsule?.Height = CrawlingHeightMetres;

    public void LargeChangeCapsuleCollider() => m_Capsule?.Height = StandingHeightMetres;

    /// <summary>
    /// Without an enabled capsule nothing can block the body, so the answer is true.
    /// </summary>
    public bool canStandUp() => m_Capsule is not { Enabled: true } capsule || capsule.HasRoom(StandingHeightMetres);

    public void startSwimming()
    {
        setAnimationBool("Swimming", true);
        m_Capsule?.UsesGravity = false;
    }

    public void stopSwimming()
    {
        setAnimationBool("Swimming", false);
        m_Capsule?.UsesGravity = true;
    }
}
