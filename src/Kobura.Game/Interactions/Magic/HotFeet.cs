/*
 * Makes an avatar hop after dragon fire and shows smoke while it does. Begin either refuses with a
 * message or starts an engagement, whose start runs Hop and whose end runs End. Hop only plays the
 * animation state, waits and ends the engagement. OnFrame reads that state back from the animator,
 * so smoke and messages follow the animation and not the call to Begin.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

/// <summary>A player hit by dragon fire hops from foot to foot for a moment, visible to all players.</summary>
[PartOf(Home.Avatar)]
public sealed class HotFeet : AvatarPart
{
    private const float UsualHopSeconds = 4f;

    private const string HopState = "hot-feet";

    private static readonly Engagement Kind = new("hops about", Bars.Walking | Bars.Posture | Bars.Hands, Bars.Walking | Bars.Posture)
    {
        Yields = static () => false, Refusal = "Hot, hot, hot!",
    };

    private SceneObject? _smoke;

    /// <param name="rider">Name of the dragon's rider; empty for a little dragon.</param>
    internal void Begin(float lasts = UsualHopSeconds, string rider = "")
    {
        // Protection is checked first, so a player with a dragon scepter gets that message even
        // while busy or in respite.
        if (Object.Get<Protection>() is { ScaresDragons: true })
        {
            Tell("The dragon has respect for your scepter");
        }
        else if (!Engagements.Can(Kind.Needs) || Object.Get<Respite>() is { IsOn: true })
        {
            Tell("The dragon spares you while you are busy");
        }
        else if (Engagements.Begin(Kind with { Begins = () => StartRoutine(Hop(lasts)), Ends = End }))
        {
            Tell(rider.Length > 0 ? $"You got hit by Dragon Flame. It came from the dragon of \"{rider}\"" : "A little dragon has sneezed at you");
        }
    }

    protected override void OnFrame(float seconds)
    {
        bool hops = Object.Get<Animator>()?.StateName() == HopState;
        // _smoke also remembers that the effects have begun, so sound and message come once per
        // hop and not in each frame.
        if (hops && _smoke is null)
        {
            _smoke = ResourceContainer.Instance.Make("AISplatterItem", "getSmoke", parent: Transform);
            if (IsOwn)
            {
                AudioManagerArchive.Instance.playOuchRandom(Transform.Position);
            }

            Onlookers.Tell(Object.Get<Avatar>(), "was sneezed at by a dragon");
        }
        else if (!hops && _smoke is not null)
        {
            _smoke.Destroy();
            _smoke = null;
        }
    }

    private void End()
    {
        Body.doSET_RESET_POSE();
        // While this respite is on, Begin refuses the next hit.
        Object.Get<Respite>()?.Begin();
    }

    private IEnumerable<Wait> Hop(float lasts)
    {
        Body.m_Animator?.Play(HopState);
        yield return Wait.Seconds(lasts);
        Engagements.End(Kind);
    }
}
