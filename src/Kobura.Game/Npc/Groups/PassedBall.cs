using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;

namespace Kobura.Game.Npc;

/// <summary>A ball that the members of a group pass to each other through the air.</summary>
public sealed class PassedBall : Component
{
    private const string Volley = "volley";

    private const float Flies = 1.5f;

    private const float Early = 0.28f;

    private const float LongestWait = 0.6f;

    // In m/s². Real gravity would need a higher arc for the same time.
    private const float Gravity = 6.5f;

    private static readonly Vector3 Touch = new(0f, 1.42f, 0.14f);

    private Gathering _group = null!;
    private SceneObject _ball = null!;
    private Vector3 _from;

    private int _to;

    private float _time = Flies;

    protected override void OnWake()
    {
        _group = Object.Get<Gathering>()!;
        _ball = Object.AddChild("Ball");
        LooseThings.Volleyball.Build(_ball);
        _ball.ActiveSelf = false;
    }

    protected override void OnFrame(float seconds)
    {
        var there = _group.There;
        _ball.ActiveSelf = there.Count(static t => t is not null) > 1;
        if (!_ball.ActiveSelf)
        {
            return;
        }

        float before = _time;
        _time += seconds;
        if (there[_to] is not { IsDestroyed: false } player)
        {
            Pass();
            return;
        }

        var animator = player.Get<Animator>()!;
        if (before < Flies - Early && _time >= Flies - Early && !animator.IsLed)
        {
            animator.Play(Volley, blend: 0.12f);
        }

        if (_time >= Flies && (animator.StateName() == Volley || _time > Flies + LongestWait))
        {
            Pass();
        }

        var goal = (there[_to] ?? player).Transform.Point(Touch);
        float t = MathF.Min(_time, Flies);
        _ball.Transform.Position = Vector3.Lerp(_from, goal, t / Flies) + new Vector3(0f, Gravity / 2f * t * (Flies - t), 0f);
        _ball.Transform.Rotation = Angles.ToRotation(_time * 200f, _to * 90f, 0f);
    }

    private void Pass()
    {
        var there = _group.There;
        var last = there[_to];
        _from = last?.Transform.Point(Touch) ?? _ball.Transform.Position;
        do
        {
            _to = (_to + 1) % there.Count;
        }
        while (there[_to] is null);
        _time = 0f;
        if (last is not null && there[_to]!.Get<Mind>() is { } next && !next.Object.Get<Animator>()!.IsLed)
        {
            next.LookAt(last.Transform.Position);
        }
    }
}
