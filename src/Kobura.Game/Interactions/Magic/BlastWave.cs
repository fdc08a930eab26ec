using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Interactions;

public sealed class BlastWave : Component
{
    [Listed]
    private static readonly Prank Sweeping = new("energy blast", Immune.Throw, 2, 7f, "has swept you away with an energy blast", "was swept away by an energy blast");

    private const float RollMetresPerSecond = 10f;

    private const float LifeSeconds = 3.5f;

    private readonly HashSet<SceneObject> _swept = [];
    private Vector3 _way;

    public SceneObject Caster { get; private set; } = null!;

    private float Radius => Transform.WorldScale.X;

    public static void Roll(SceneObject caster, Vector3 from, Vector3 way, int power)
    {
        power = Math.Max(10, EnergyBlast.AllowedPower(caster.World, power));
        float radius = power / 200f;
        var it = caster.World.Spawn(BlastBall.Name, from + (way * (radius + 0.4f)) + (Vector3.UnitY * (radius + 0.1f)));
        it.Transform.LocalScale = new Vector3(radius);
        var wave = it.Get<BlastWave>()!;
        (wave.Caster, wave._way) = (caster, way);
        wave._swept.Add(caster);
        it.Get<RigidBody>()!.Mass = power * 2f;
        it.Get<RigidBody>()!.Velocity = way * RollMetresPerSecond;
    }

    protected override void OnStart()
    {
        var physics = World.Get<PhysicsWorld>();
        foreach (var person in World.Live<CharacterBody>())
        {
            physics.Ignore(Object.Get<SphereCollider>()!, (Collider)person);
        }

        StartRoutine(Burst());
    }

    protected override void OnFrame(float seconds)
    {
        foreach (var (it, middle) in Prank.Targets(World).ToArray())
        {
            if (Vector3.Distance(middle, Transform.Position) < Radius + 0.5f && _swept.Add(it))
            {
                ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", middle);
                Sweeping.Apply(it, Caster, it.Transform.Position - Transform.Position + (_way * Radius));
            }
        }
    }

    protected override void OnContactBegin(Contact contact) => contact.Other.Object.GetAbove<LooseBrick>()?.KnockOut(_way);

    private IEnumerable<Wait> Burst()
    {
        yield return Wait.Seconds(LifeSeconds);
        ResourceContainer.Instance.Make("AISplatterItem", "getShockWaveSplatter", Transform.Position);
        ResourceContainer.Instance.Make("AISplatterItem", "getEnergySplatter", Transform.Position);
        Object.Destroy();
    }
}
