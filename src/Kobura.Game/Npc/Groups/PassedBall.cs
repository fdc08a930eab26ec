/*
 * Keeps a volleyball flying between the people of a group. OnWake builds the ball as a child, and
 * OnFrame moves it along an arc to the present receiver, starts that person's volley shortly
 * before it arrives and then calls Pass, which picks the next receiver and restarts the clock. It
 * needs a Gathering on the same object, whose list of people is read again in each frame.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;

namespace Kobura.Game.Npc;

public sealed class PassedBall : Component
{
    private const string Volley = "volley";

    private const float FlightSeconds = 1.5f;

    private const float SecondsToTouch = 0.28f;

    private const float MostWaitForVolleySeconds = 0.6f;

    // In m/s². Real gravity would need a higher arc for the same time.
    private const float Gravity = 6.5f;

    private static readonly Vector3 TouchOffset = new(0f, 1.42f, 0.14f);

    private Gathering _group = null!;
    private SceneObject _ball = null!;
    private Vector3 _start;

    private int _receiverRole;

    /// <summary>
    /// Starts as if a flight had just ended: the ball then sits at the receiver, and _start has no
    /// effect until Pass sets it.
    /// </summary>
    private float _secondsSincePass = FlightSeconds;

    protected override void OnWake()
    {
        _group = Object.Get<Gathering>()!;
        _ball = Object.AddChild("Ball");
        LooseThings.Volleyball.Build(_ball);
        _ball.ActiveSelf = false;
    }

    protected override void OnFrame(float seconds)
    {
        var there = _group.PeopleInRoles;
        _ball.ActiveSelf = there.Count(static t => t is not null) > 1;
        if (!_ball.ActiveSelf)
        {
            return;
        }

        float before = _secondsSincePass;
        _secondsSincePass += seconds;
        if (there[_receiverRole] is not { IsDestroyed: false } player)
        {
            Pass();
            return;
        }

        var animator = player.Get<Animator>()!;
        // True only in the frame in which the clock crosses 1.22 s, so the volley begins once per
        // flight, 0.28 s before the ball arrives.
        if (before < FlightSeconds - SecondsToTouch && _secondsSincePass >= FlightSeconds - SecondsToTouch && !animator.IsLed)
        {
            animator.Play(Volley, blend: 0.12f);
        }

        // If the volley hasn't begun when the ball arrives, the ball waits with the receiver for
        // up to 0.6 s and is then passed anyway, so a busy animator can't stop the game.
        if (_secondsSincePass >= FlightSeconds && (animator.StateName() == Volley || _secondsSincePass > FlightSeconds + MostWaitForVolleySeconds))
        {
            Pass();
        }

        var goal = (there[_receiverRole] ?? player).Transform.Point(TouchOffset);
        float t = MathF.Min(_secondsSincePass, FlightSeconds);
        // A straight line plus a parabola that is zero at both ends. Halfway, at 0.75 s, it adds
        // 3.25 * 0.75 * 0.75, about 1.83 m.
        _ball.Transform.Position = Vector3.Lerp(_start, goal, t / FlightSeconds) + new Vector3(0f, Gravity / 2f * t * (FlightSeconds - t), 0f);
        _ball.Transform.Rotation = Angles.ToRotation(_secondsSincePass * 200f, _receiverRole * 90f, 0f);
    }

    private void Pass()
    {
        var there = _group.PeopleInRoles;
        var last = there[_receiverRole];
        // If the receiver has left, the ball flies on from where it is now.
        _start = last?.Transform.Point(TouchOffset) ?? _ball.Transform.Position;
        // Skips empty roles: with roles 0 and 2 taken, 0 is followed by 2. The loop ends because
        // OnFrame calls this only while at least two roles are taken.
        do
        {
            _receiverRole = (_receiverRole + 1) % there.Count;
        }
        while (there[_receiverRole] is null);
        _secondsSincePass = 0f;
        if (last is not null && there[_receiverRole]!.Get<Mind>() is { } next && !next.Object.Get<Animator>()!.IsLed)
        {
            next.LookAt(last.Transform.Position);
        }
    }
}
