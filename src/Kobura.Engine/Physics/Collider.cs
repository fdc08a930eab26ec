using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

/// <summary>The solid outline of an object. It belongs to the nearest body on the object or its parents; without one it is scenery.</summary>
public abstract class Collider : Component
{
    public bool IsTrigger { get; set => Change(ref field, value); }

    public bool BlocksPaths { get; set; } = true;

    public bool IsTransparent { get; set; }

    /// <summary>Whether people walk through the collider once it has blocked them for a moment, so that it shuts nobody in.</summary>
    public bool GivesWay { get; set; }

    public RigidBody? Body => Carrier as RigidBody;

    /// <summary>Box in the world at the last physics step. Empty for a new or disabled collider.</summary>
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

    internal ScenerySpot? Spot { get; set; }

    internal abstract Piece? ConvexOutline(Vector3 scale);

    /// <summary>Null if the convex outline is enough.</summary>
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
