using System.Numerics;

namespace Kobura.Engine;

/// <summary>A rag doll needs a <see cref="Skeleton"/> on the same object.</summary>
public sealed partial class RagDoll : Collider
{
    /// <summary>Parents first. A new list counts from the next time that the rag doll is switched on.</summary>
    public IReadOnlyList<RagDollBone> Bones { get; set; } = [];

    public bool IsOn
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Refresh();
            }
        }
    }

    public IReadOnlyList<RagDollLimb> Limbs => _limbs;

    /// <summary>Null while the rag doll is off or has no such limb.</summary>
    public RagDollLimb? this[string bone] => _limbs.Find(l => l.Bone.Name == bone);

    /// <param name="strength">Pull in newtons for each metre between the limb and the place.</param>
    public void Hold(string bone, Transform at, float strength = 1500f)
    {
        Release(bone);
        if (this[bone] is { } limb)
        {
            limb.Hold(World.Get<PhysicsWorld>().Solver, at, strength, World.Time.PhysicsStepSeconds);
        }
    }

    public void Release(string bone) => this[bone]?.Release(World.Get<PhysicsWorld>().Solver);
}
