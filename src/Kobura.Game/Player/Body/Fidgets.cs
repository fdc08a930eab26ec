using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

/// <summary>Lets the player's avatar stretch, rock or look about after it has stood still for a while.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Fidgets : Component
{
    private const float PauseSeconds = 9f;

    private static readonly string[] All = ["idle-2", "idle-5", "idle-6", "idle-11", "idle-12"];

    private float _untilNext = PauseSeconds;
    private string? _now;

    protected override void OnFrame(float seconds)
    {
        if (Object.Get<Animator>() is not { Enabled: true } animator)
        {
            // A chosen pose doesn't count as standing still.
            _untilNext = PauseSeconds;
            return;
        }

        string state = animator.StateName();
        if (_now is not null && state == _now)
        {
            if (animator.StateTime() >= 1f)
            {
                animator.Play(PersonController.Moving, blend: 0.6f);
            }

            return;
        }

        _now = null;
        bool isIdle = state == PersonController.Moving && animator.StateName(PersonController.Arms) == PersonController.Free
            && animator.GetFloat(PaceMeter.Pace) < 0.05f && Engagements.Of(Object).Can(Bars.Talking | Bars.Hand)

            // People on guard, or pushing or pulling a thing, don't fidget.
            && animator.GetFloat("ai/MyIdle") is < 0.85f or (> 0.95f and < 1.95f);
        _untilNext = isIdle ? _untilNext - seconds : PauseSeconds;
        if (_untilNext < 0f)
        {
            _now = All[World.Random.Next(All.Length)];
            _untilNext = PauseSeconds + (World.Random.NextSingle() * PauseSeconds);
            animator.Play(_now, blend: 0.6f);
        }
    }
}
