/*
 * Passes each hit on its object to the SpringTarget, through a Life whose guard answers default;
 * Target must be set before the first hit.
 */
using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed class HitZone : Component
{
    /// <summary>0 resets the score.</summary>
    public int Points { get; set; }

    public SpringTarget Target { get; set; } = null!;

    protected override void OnWake()
    {
        var life = Object.GetOrAdd<Life>();
        life.Guards.Add(static _ => default);
        life.Met += _ => Target.BeHit(this);
    }
}
