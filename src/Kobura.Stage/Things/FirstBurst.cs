using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>
/// Emits a burst of particles just before the object's first frame, so that callers can still place the object. If the emitter makes no particles by
/// itself, the object is removed after the burst.
/// </summary>
internal sealed class FirstBurst : Component
{
    public int Count { get; set; }

    protected override void OnStart()
    {
        var specks = Object.Get<ParticleEmitter>()!;
        specks.Burst(Count);
        if (specks.ParticlesPerSecond == 0f)
        {
            Object.Destroy(specks.LifeSeconds * (1f + specks.LifeSpreadShare));
        }
    }
}
