using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Lets a character's bones fall and be pulled. It needs a <see cref="Skeleton"/> on the same object.
/// While it is on, the object's <see cref="Animator"/>, <see cref="CharacterBody"/> and
/// <see cref="NavAgent"/> rest, the object follows below its bones, and people can walk through it.
/// </summary>
public sealed partial class RagDoll : Collider
{
    /// <summary>The bones that become limbs, parents first. A new list counts from the next time that the rag doll is switched on.</summary>
    public IReadOnlyList<RagDollBone> Bones { get; set; } = [];

    /// <summary>
    /// Whether the limbs fall. They begin in the present pose of the bones. After switching off, the last pose stays until the
    /// animator continues.
    /// </summary>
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

    /// <summary>The limb that moves a bone; null if there is none now.</summary>
    public RagDollLimb? this[string bone] => _limbs.Find(l => l.Bone.Name == bone);

    /// <summary>Pulls a limb to a moving place, such as a hand, until <see cref="Release"/>. The other limbs dangle from it.</summary>
    /// <param name="strength">Pull in newtons for each metre between the limb and the place.</param>
    public void Hold(string bone, Transform at, float strength = 1500f)
    {
        Release(bone);
        if (this[bone] is { } limb)
        {
            limb.Hold(World.Get<PhysicsWorld>().Solver, at, strength, World.Time.PhysicsStep);
        }
    }

    public void Release(string bone) => this[bone]?.Release(World.Get<PhysicsWorld>().Solver);
}
