using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>
/// Emits particles only before the first frame, so that callers can still move a new object. An effect without a rate is then removed.
/// </summary>
internal sealed class FirstBurst : Component
{
    public int Count { get; set; }

    protected override void OnStart()
    {
        var specks = Object.Get<ParticleEmitter>()!;
        specks.Burst(Count);
        if (specks.Rate == 0f)
        {
            Object.Destroy(specks.Life * (1f + specks.LifeSpread));
        }
    }
}
