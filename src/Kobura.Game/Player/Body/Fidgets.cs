using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

[PartOf(Home.OwnAvatar)]
public sealed class Fidgets : Component
{
    private const float LeastStillSeconds = 9f;

    private static readonly string[] FidgetMovements = ["idle-2", "idle-5", "idle-6", "idle-11", "idle-12"];

    private float _secondsToNext = LeastStillSeconds;
    private string? _current;

    protected override void OnFrame(float seconds)
    {
        if (Object.Get<Animator>() is not { Enabled: true } animator)
        {
            // A chosen pose turns the animator off. It doesn't count as standing still.
            _secondsToNext = LeastStillSeconds;
            return;
        }

        string state = animator.StateName();
        if (_current is not null && state == _current)
        {
            if (animator.StateTime() >= 1f)
            {
                animator.Play(PersonController.MovingState, blend: 0.6f);
            }

            return;
        }

        _current = null;
        bool isIdle = state == PersonController.MovingState && animator.StateName(PersonController.ArmsLayer) == PersonController.FreeArmsState
            && animator.GetFloat(PaceMeter.Pace) < 0.05f && Engagements.Of(Object).Can(Bars.Talking | Bars.Hand)

            // The tenth part of the standing style's number. Style 9 is on guard. Those from 20 on push or pull a thing, or make music.
            && animator.GetFloat("ai/MyIdle") is < 0.85f or (> 0.95f and < 1.95f);
        _secondsToNext = isIdle ? _secondsToNext - seconds : LeastStillSeconds;
        if (_secondsToNext < 0f)
        {
            _current = FidgetMovements[World.Random.Next(FidgetMovements.Length)];
            _secondsToNext = LeastStillSeconds + (World.Random.NextSingle() * LeastStillSeconds);
            animator.Play(_current, blend: 0.6f);
        }
    }
}
