namespace Kobura.Game.Player;

public sealed partial class ThirdPersonCharacter
{
    private const float Usual = 1.45f, Crawling = 0.62f;

    public float Tallness
    {
        get;
        set
        {
            field = value;
            LargeChangeCapsuleCollider();
        }
    } = 1f;

    private float Standing => Usual * Tallness;

    public void SmallChangeCapsuleCollider() => m_Capsule?.Height = Crawling;

    public void LargeChangeCapsuleCollider() => m_Capsule?.Height = Standing;

    public bool canStandUp() => m_Capsule is not { Enabled: true } capsule || capsule.HasRoom(Standing);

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
