/*
 * Surrounds its object with rings of particles that build up one by one and then vanish together.
 * Gather adds a ring every 2 seconds, one for each colour, and finally destroys the component,
 * whereupon OnDestroy removes the rings. This also clears them if the component is removed early.
 */
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Audio;

public sealed class EnergyCharge : Component
{
    private const float RingIntervalSeconds = 2f;

    private const float EffectSeconds = 15f;

    private static readonly Color[] Colors = [Palette.White, Palette.Sky, Palette.Teal, Palette.Mustard, Palette.Rose];

    private readonly List<SceneObject> _rings = [];

    public int RingCount => _rings.Count;

    protected override void OnStart() => StartRoutine(Gather());

    protected override void OnDestroy() => _rings.ForEach(static o => o.Destroy());

    private IEnumerable<Wait> Gather()
    {
        foreach (var color in Colors)
        {
            yield return Wait.Seconds(RingIntervalSeconds);
            var ring = Object.AddChild("Charge");
            // Must come before the emitter is set up, since RingCount has to include this ring.
            // The rate thus grows from 20 particles a second for the first ring to 100 for the
            // fifth.
            _rings.Add(ring);
            ring.Add<ParticleEmitter>(p =>
            {
                (p.ParticlesPerSecond, p.LifeSeconds, p.MostTiltDegrees, p.Glows) = (20f * RingCount, 0.7f, 180f, true);
                (p.StartSpeed, p.StartSize, p.EndSize) = (0.15f * RingCount, 0.06f + (0.015f * RingCount), 0.02f);
                (p.StartColor, p.EndColor) = (color, color.WithAlpha(0f));
            });
        }

        // The five rings take 10 of the 15 seconds, so 5 remain. With more than seven colours this
        // would become negative.
        yield return Wait.Seconds(EffectSeconds - (RingIntervalSeconds * Colors.Length));
        Destroy();
    }
}
