using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.Motions;

/// <summary>Tells a person's animator how fast the body really travels, whoever moves it, so that feet don't slide.</summary>
public sealed class PaceMeter : Component
{
    // Faster than anyone runs: the person was put somewhere else.
    private const float Jump = 15f;

    private Vector3? _last;
    private Animator? _animator;

    protected override void OnFrame(float seconds)
    {
        _animator ??= Object.Get<Animator>();
        var now = Transform.Position;
        if (_animator is not null && _last is { } last && seconds > 0f)
        {
            float pace = ((now - last) with { Y = 0f }).Length() / seconds;
            _animator.SetFloat(PersonController.Pace, pace > Jump ? 0f : pace, 0.08f, seconds);
        }

        _last = now;
    }
}
