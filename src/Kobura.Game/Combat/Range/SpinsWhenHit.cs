/*
 * Turns a figure when its Life reports a hit: the handler sets _left to 1, and OnFrame runs it
 * down to 0.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

public sealed class SpinsWhenHit : Component
{
    private const float TurnCount = 2f;

    private const float SpinSeconds = 1.1f;

    private float _left;

    public Transform Figure { get; set; } = null!;

    protected override void OnWake()
    {
        var life = Object.GetOrAdd<Life>();
        life.Guards.Add(static _ => default);
        life.Met += _ =>
        {
            _left = 1f;
            AudioManagerArchive.Instance.PlayAt("qev_metalimpact3", Transform.Position);
        };
    }

    protected override void OnFrame(float seconds)
    {
        if (_left > 0f)
        {
            _left = MathF.Max(0f, _left - (seconds / SpinSeconds));
            // Squared, so the spin starts fast and ends gently: from 720 degrees, a whole number
            // of turns, through 180 at half time to 0.
            Figure.LocalAngles = new System.Numerics.Vector3(0f, 360f * TurnCount * _left * _left, 0f);
        }
    }
}
