using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Minigames;

/// <summary>
/// Restricts a player's movement on glass. Running is off, so no jump is long enough to skip a pane. A cracking pane holds the feet until it falls.
/// The camera doesn't swing round, so that a step to the side stays one.
/// </summary>
internal sealed class CautiousSteps(bool mayJump) : Component
{
    private const float Pace = 0.8f;

    private static readonly Engagement Stuck = new("stands on cracking glass", Bars.None, Bars.Walking | Bars.Posture) { Yields = static () => false, Refusal = "" };

    private static readonly Engagement Walks = new("walks on glass", Bars.None, Bars.Posture) { Yields = static () => false, Refusal = "" };

    private const float SecondsToFall = 0.5f;

    private float _usualLimit;
    private bool _usuallySwings;
    private float _holds;

    public void Hold()
    {
        if (_holds <= 0f)
        {
            Engagements.Of(Object).Begin(Stuck);
        }

        _holds = SecondsToFall;

        // Switching the control off and on stops the feet at once.
        if (Object.Get<ThirdPersonUserControl>() is { Enabled: true } legs)
        {
            legs.Enabled = false;
            legs.Enabled = true;
        }

        if (Object.Get<CharacterBody>() is { } body)
        {
            (body.Walk, body.Momentum) = (Vector3.Zero, Vector3.Zero);
        }
    }

    protected override void OnWake()
    {
        if (World.First<FollowCamera>() is { } view)
        {
            (_usuallySwings, view.SwingsRound) = (view.SwingsRound, false);
        }

        if (!mayJump)
        {
            Engagements.Of(Object).Begin(Walks);
        }

        if (Object.Get<ThirdPersonUserControl>() is { } legs)
        {
            _usualLimit = legs.slowDownLimit;
            (legs.slowDown, legs.slowDownLimit) = (true, Pace);
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (_holds > 0f && Object.Get<CharacterBody>()?.OnGround != false)
        {
            _holds -= seconds;
            if (_holds <= 0f)
            {
                Engagements.Of(Object).End(Stuck);
            }
        }
    }

    protected override void OnDestroy()
    {
        Engagements.Of(Object).End(Stuck);
        Engagements.Of(Object).End(Walks);
        World.First<FollowCamera>()?.SwingsRound = _usuallySwings;
        if (Object.Get<ThirdPersonUserControl>() is { } legs)
        {
            (legs.slowDown, legs.slowDownLimit) = (false, _usualLimit);
        }
    }
}
