using Kobura.Engine;

namespace Kobura.Game.Things;

/// <summary>Throws out specks once its object has been put in place: a new object still lies at the origin.</summary>
internal sealed class FirstBurst : Component
{
    public int Count { get; set; }

    protected override void OnStart() => Object.Get<ParticleEmitter>()!.Burst(Count);
}
