using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>
/// Throws out specks once its object has been put in place, since a new object still lies at
/// the origin. An effect without a rate is then removed when its specks are gone.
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
