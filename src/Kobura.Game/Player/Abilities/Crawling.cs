using Kobura.Stage;

namespace Kobura.Game.Player;

[PartOf(Home.Avatar)]
public sealed class Crawling : AvatarPart
{
    public static readonly Engagement Kind = new("crawls", Bars.Walking | Bars.Posture | Bars.Hands, Bars.Posture | Bars.Hands | Bars.Talking | Bars.Travelling)
    {
        Refusal = "There is no room to stand up",
    };

    private static readonly (string, string)[] Keys = [("Crawl", "Get up")];

    /// <summary>Before all others: who got down by chance wants to get up.</summary>
    [Listed(Order = -20)]
    private static readonly KeyHints Hints = new(static avatar => Engagements.Of(avatar).Does(Kind) ? Keys : null);

    /// <summary>Gets down on hands and knees, or up again where there is room.</summary>
    public void Toggle()
    {
        if (Engagements.Does(Kind))
        {
            Engagements.Free(Bars.Posture);
        }
        else if (Body is { m_IsGrounded: true, m_Swimming: false, m_Flying: false })
        {
            Engagements.Begin(Kind with { Begins = GetDown, Ends = GetUp, Yields = Body.canStandUp });
        }
    }

    private void GetDown()
    {
        Body.m_Crawling = true;
        Body.SmallChangeCapsuleCollider();
        if (IsOwn)
        {
            World.Interface.Screen<MapHud>()?.Teach("Crawl");
        }
    }

    private void GetUp()
    {
        Body.m_Crawling = false;
        Body.LargeChangeCapsuleCollider();
    }
}
