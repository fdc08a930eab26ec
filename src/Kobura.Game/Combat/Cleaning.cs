using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>Gets down and wipes paint off the ground until told to stop.</summary>
[PartOf(Home.Avatar)]
public sealed class Cleaning : AvatarPart
{
    private const float WipeEvery = 1.1f;

    public void Toggle()
    {
        if (Body.m_CleaningWithSponge)
        {
            Body.m_CleaningWithSponge = false;
        }
        else if (Object.Get<ToolBelt>()?.InHand?.Use == ToolUse.Clean && Body is { HeldThing: null, m_IsGrounded: true } body)
        {
            body.m_CleaningWithSponge = true;
            StartRoutine(Wipe(body));
        }
    }

    private IEnumerable<Wait> Wipe(ThirdPersonCharacter body)
    {
        while (true)
        {
            yield return Wait.Seconds(WipeEvery);
            if (!body.m_CleaningWithSponge)
            {
                yield break;
            }

            AudioManagerArchive.Instance.PlayAt("audioCleaningSound", Transform.Position);
            Splashes.Of(World).Wipe(Transform.Position + (Transform.Forward * 0.4f));
        }
    }
}
