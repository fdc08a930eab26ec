using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Minigames;

/// <summary>
/// Restricts a player's movement on glass. The player can't run at full speed, so no jump is long enough to skip a pane. A cracking pane holds the
/// feet until it falls. The camera doesn't turn with the player, so that the keys for left and right keep their direction.
/// </summary>
internal sealed class CautiousSteps(bool mayJump) : Component
{
    private const float SpeedShare = 0.8f;

    private static readonly Engagement Stuck = new("stands on cracking glass", Bars.None, Bars.Walking | Bars.Posture) { Yields = static () => false, Refusal = "" };

    private static readonly Engagement GlassWalk = new("walks on glass", Bars.None, Bars.Posture) { Yields = static () => false, Refusal = "" };

    private const float HoldSeconds = 0.5f;

    private float _usualLimit;
    private bool _usuallySwings;
    private float _secondsToHold;

    public void HoldFeet()
    {
        if (_secondsToHold <= 0f)
        {
            Engagements.Of(Object).Begin(Stuck);
        }

        _secondsToHold = HoldSeconds;

        // Switching the control off and on stops the feet at once.
        if (Object.Get<ThirdPersonUserControl>() is { Enabled: true } legs)
        {
            legs.Enabled = false;
            legs.Enabled = true;
        }

        if (Object.Get<CharacterBody>() is { } body)
        {
            (body.WalkVelocity, body.ExtraVelocity) = (Vector3.Zero, Vector3.Zero);
        }
    }

    protected override void OnWake()
    {
        if (World.First<FollowCamera>() is { } view)
        {
            (_usuallySwings, view.SwingsBehindAvatar) = (view.SwingsBehindAvatar, false);
        }

        if (!mayJump)
        {
            Engagements.Of(Object).Begin(GlassWalk);
        }

        if (Object.Get<ThirdPersonUserControl>() is { } legs)
        {
            _usualLimit = legs.slowDownLimit;
            (legs.slowDown, legs.slowDownLimit) = (true, SpeedShare);
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (_secondsToHold > 0f && Object.Get<CharacterBody>()?.OnGround != false)
        {
            _secondsToHold -= seconds;
            if (_secondsToHold <= 0f)
            {
                Engagements.Of(Object).End(Stuck);
            }
        }
    }

    protected override void OnDestroy()
    {
        Engagements.Of(Object).End(Stuck);
        Engagements.Of(Object).End(GlassWalk);
        World.First<FollowCamera>()?.SwingsBehindAvatar = _usuallySwings;
        if (Object.Get<ThirdPersonUserControl>() is { } legs)
        {
            (legs.slowDown, legs.slowDownLimit) = (false, _usualLimit);
        }
    }
}
