using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

/// <summary>
/// The solid outline of an object. It follows the object's place, turn and scale. With a <see cref="RigidBody"/> on the
/// same object or above it belongs to that body; without one it is scenery, which costs nothing while it stands still
/// and pushes others when it is moved.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Others pass through it and are told when they enter and leave.</summary>
    public bool IsTrigger { get; set => Change(ref field, value); }

    /// <summary>People can't walk through it when ways are planned. Off for doors that open by themselves.</summary>
    public bool BlocksWay { get; set; } = true;

    /// <summary>It holds people and things, but one sees through it, as between rails and bars.</summary>
    public bool IsOpen { get; set; }

    /// <summary>
    /// Other players can put it in a person's way, or below them. People can walk through it after a moment, as through each other. It is no ground to
    /// stand on, because it could lift or shake them.
    /// </summary>
    public bool GivesWay { get; set; }

    /// <summary>The body that it belongs to; null for scenery.</summary>
    public RigidBody? Body => Carrier as RigidBody;

    /// <summary>The box around it in the world, as of the last physics step; empty while it is disabled.</summary>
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

    /// <summary>The <see cref="RigidBody"/> or <see cref="CharacterBody"/> that it moves with.</summary>
    internal Component? Carrier { get; set; }

    internal IReadOnlyList<RigidBodyShape> Shapes { get; set; } = [];

    /// <summary>Where scenery was last placed; null for what belongs to a body.</summary>
    internal ScenerySpot? Spot { get; set; }

    /// <summary>Makes the bulging outline for that scale, or null if it has none yet.</summary>
    internal abstract Piece? Outline(Vector3 scale);

    /// <summary>Makes an outline with hollows, or null if the bulging one tells all.</summary>
    internal virtual TriangleMesh? Surface(Vector3 scale) => null;

    /// <summary>Tells the planner of ways what it fills.</summary>
    internal virtual void AddTo(List<NavSolid> solids) => solids.Add(new NavSolid(Bounds.Center, Bounds.Size, Quaternion.Identity));

    protected internal override void OnEnable() => World.Get<PhysicsWorld>().Add(this);

    protected internal override void OnDisable() => World.Get<PhysicsWorld>().Remove(this);

    /// <summary>Sets a value that shapes the outline.</summary>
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
