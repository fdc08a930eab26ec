using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

[PartOf(Home.Avatar)]
public sealed class Crawling : AvatarPart
{
    /// <summary>Gets down on hands and knees, or up again where there is room.</summary>
    public void Toggle()
    {
        if (Body.m_Crawling)
        {
            StandUp();
        }
        else if (Body is { m_SitPose1: false, m_IsGrounded: true, m_Swimming: false, m_Flying: false } body)
        {
            body.m_Crawling = true;
            body.SmallChangeCapsuleCollider();
        }
    }

    /// <summary>Gets up from crawling; false where there is no room for it.</summary>
    public bool StandUp()
    {
        if (!Body.m_Crawling)
        {
            return true;
        }

        if (!Body.canStandUp())
        {
            Tell("There is no room to stand up");
            return false;
        }

        Body.m_Crawling = false;
        Body.LargeChangeCapsuleCollider();
        return true;
    }
}
