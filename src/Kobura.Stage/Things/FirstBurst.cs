using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>Bursts before the first frame, so that callers can still place the new object. An effect without a rate is removed afterwards.</summary>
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
