/*
 * Lets an avatar wipe paint away with a cleaning tool. Toggle begins or ends an engagement, which
 * starts the Wipe routine and, when it ends, clears the flag that keeps the routine going.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

[PartOf(Home.Avatar)]
public sealed class Cleaning : AvatarPart
{
    private static readonly Engagement Kind = new("cleans", Bars.Walking | Bars.Posture, Bars.Posture | Bars.Talking);

    private const float WipeSeconds = 1.1f;

    public void Toggle()
    {
        if (Engagements.Does(Kind))
        {
            Stop();
        }
        else if (Object.Get<ToolBelt>()?.InHand?.Use == ToolUse.Clean && Body.m_IsGrounded)
        {
            // Ends clears the flag however the engagement comes to its end, not just through Stop.
            Engagements.Begin(Kind with { Begins = () => StartRoutine(Wipe(Body)), Ends = () => Body.m_CleaningWithSponge = false });
        }
    }

    public void Stop() => Engagements.End(Kind);

    private IEnumerable<Wait> Wipe(ThirdPersonCharacter body)
    {
        body.m_CleaningWithSponge = true;
        while (true)
        {
            yield return Wait.Seconds(WipeSeconds);
            // Checked after the wait, so a wipe that is broken off makes no sound and removes
            // nothing.
            if (!body.m_CleaningWithSponge)
            {
                yield break;
            }

            AudioManagerArchive.Instance.PlayAt("audioCleaningSound", Transform.Position);
            World.Do(new WipePaint());
        }
    }
}
