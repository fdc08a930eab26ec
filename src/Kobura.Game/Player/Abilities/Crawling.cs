/*
 * Lets an avatar crawl, as an engagement that Toggle begins and ends. GetDown and GetUp run as its
 * start and end and switch the crawl flag and the collider together, while OnFrame makes a resting
 * crawler squat.
 */
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

[PartOf(Home.Avatar)]
public sealed class Crawling : AvatarPart
{
    public static readonly Engagement Kind = new("crawls", Bars.Walking | Bars.Posture | Bars.Hands, Bars.Posture | Bars.Hands | Bars.Talking | Bars.Travelling)
    {
        Refusal = "There is no room to stand up",
    };

    private static readonly (string, string)[] Keys = [("Crawl", "Get up")];

    [Listed(Order = -20)]
    private static readonly KeyHints Hints = new(static avatar => Engagements.Of(avatar).Does(Kind) ? Keys : null);

    private const float SquatDelaySeconds = 0.25f;

    private const float RestMetresPerSecond = 0.2f;

    private float _restSeconds;

    public void Toggle()
    {
        if (Engagements.Does(Kind))
        {
            Engagements.Free(Bars.Posture);
        }
        else if (Body is { m_IsGrounded: true, m_Swimming: false, m_Flying: false })
        {
            // Getting down needs firm ground. Yields hands over canStandUp, since the larger
            // collider needs room above.
            Engagements.Begin(Kind with { Begins = GetDown, Ends = GetUp, Yields = Body.canStandUp });
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (!Body.m_Crawling)
        {
            // Keeping the timer full outside a crawl lets the squat from GetDown last into the
            // first frames instead of breaking off for the delay.
            _restSeconds = SquatDelaySeconds;
            return;
        }

        // Movement resets the timer. Without an animator the comparison is false, which counts as
        // rest.
        _restSeconds = Body.m_Animator?.GetFloat(PaceMeter.Pace) > RestMetresPerSecond ? 0f : _restSeconds + seconds;
        // Under a low ceiling the crawler stays flat even at rest.
        Body.setAnimationBool(PersonController.SquatsParameter, _restSeconds > SquatDelaySeconds && Body.canStandUp());
    }

    private void GetDown()
    {
        Body.m_Crawling = true;
        Body.setAnimationBool(PersonController.SquatsParameter, true);
        Body.SmallChangeCapsuleCollider();
        if (IsOwn)
        {
            World.Interface.Screen<MapHud>()?.ShowHintAgain("Crawl");
        }
    }

    private void GetUp()
    {
        Body.m_Crawling = false;
        Body.LargeChangeCapsuleCollider();
    }
}
