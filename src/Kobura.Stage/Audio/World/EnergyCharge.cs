using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Audio;

/// <summary>An effect of light around its object: rings of sparks, each wider than the one before.</summary>
public sealed class EnergyCharge : Component
{
    private const float Between = 2f;

    private const float Lasts = 15f;

    private static readonly Color[] Colors = [Palette.White, Palette.Sky, Palette.Teal, Palette.Mustard, Palette.Rose];

    private readonly List<SceneObject> _rings = [];

    public int Strength => _rings.Count;

    protected override void OnStart() => StartRoutine(Gather());

    protected override void OnDestroy() => _rings.ForEach(static o => o.Destroy());

    private IEnumerable<Wait> Gather()
    {
        foreach (var color in Colors)
        {
            yield return Wait.Seconds(Between);
            var ring = Object.AddChild("Charge");
            _rings.Add(ring);
            ring.Add<ParticleEmitter>(p =>
            {
                (p.Rate, p.Life, p.Angle, p.Glows) = (20f * Strength, 0.7f, 180f, true);
                (p.Speed, p.StartSize, p.EndSize) = (0.15f * Strength, 0.06f + (0.015f * Strength), 0.02f);
                (p.StartColor, p.EndColor) = (color, color.WithAlpha(0f));
            });
        }

        yield return Wait.Seconds(Lasts - (Between * Colors.Length));
        Destroy();
    }
}
