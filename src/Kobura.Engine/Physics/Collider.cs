using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

/// <summary>
/// The solid outline of an object. It follows the object's place, turn and scale. With a <see cref="RigidBody"/> on the same object or above it
/// belongs to that body; without one it is scenery, which costs nothing while it stands still and pushes others when it is moved.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Whether others pass through the collider. Both sides are told when somebody enters or leaves.</summary>
    public bool IsTrigger { get; set => Change(ref field, value); }

    /// <summary>Whether planned paths avoid the collider.</summary>
    public bool BlocksWay { get; set; } = true;

    /// <summary>Whether one sees through the collider, as between rails and bars. It still stops people and things.</summary>
    public bool IsOpen { get; set; }

    /// <summary>
    /// Whether people can walk through the collider after a moment, as through each other. For things that other
    /// players can place in a person's way. Nobody can stand on them, because they could lift or shake people.
    /// </summary>
    public bool GivesWay { get; set; }

    /// <summary>The body that moves the collider; null for none.</summary>
    public RigidBody? Body => Carrier as RigidBody;

    /// <summary>The box around the collider in the world, at the last physics step. Empty while the collider is disabled.</summary>
    public Bounds Bounds
    {
        get
        {
            Bounds? all = null;
            foreach (var shape in Shapes)
            {
                var box = shape.WorldBoundingBox;
                var one = new Bounds(box.Min, box.Max);
                all = all?.Join(one) ?? one;
            }

            return all ?? default;
        }
    }

    internal Component? Carrier { get; set; }

    internal IReadOnlyList<RigidBodyShape> Shapes { get; set; } = [];

    /// <summary>Place in the solver; null for a collider that belongs to a rigid body.</summary>
    internal ScenerySpot? Spot { get; set; }

    /// <summary>Makes the convex outline for a scale. Null if there is none yet.</summary>
    internal abstract Piece? Outline(Vector3 scale);

    /// <summary>Makes an outline with hollows. Null if the convex outline is enough.</summary>
    internal virtual TriangleMesh? Surface(Vector3 scale) => null;

    internal virtual void AddTo(List<NavSolid> solids) => solids.Add(new NavSolid(Bounds.Center, Bounds.Size, Quaternion.Identity));

    protected internal override void OnEnable() => World.Get<PhysicsWorld>().Add(this);

    protected internal override void OnDisable() => World.Get<PhysicsWorld>().Remove(this);

    private protected void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            if (IsLive)
            {
                World.Get<PhysicsWorld>().Replace(this);
            }
        }
    }
}
