using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Kobura.Engine;

/// <summary>Boxes are much cheaper: use this only for shapes that a few boxes can't follow, and with a coarse mesh.</summary>
public sealed class MeshCollider : Collider
{
    /// <summary>Null takes the mesh that the object shows.</summary>
    public Mesh? Mesh { get; set => Change(ref field, value); }

    /// <summary>Whether hollows are filled, as they always are on triggers and bodies.</summary>
    public bool IsConvex { get; set => Change(ref field, value); }

    internal Mesh? UsedMesh => Mesh ?? Object.Get<MeshRenderer>()?.Mesh;

    internal override Piece? ConvexOutline(Vector3 scale)
    {
        if (UsedMesh is not { Positions.Length: > 3 } mesh)
        {
            return null;
        }

        var points = new JVector[mesh.Positions.Length];
        for (int i = 0; i < points.Length; i++)
        {
            points[i] = mesh.Positions[i] * scale;
        }

        return new Piece(new PointCloudShape(ShapeHelper.SampleHull(points, 3)), Vector3.Zero, Quaternion.Identity);
    }

    internal override TriangleMesh? Surface(Vector3 scale) =>
        IsConvex || UsedMesh is not { Indices.Length: > 0 } mesh ? null : World.Get<PhysicsWorld>().Surfaces.Get(mesh, scale);

    internal override void AddTo(List<NavSolid> solids)
    {
        if (UsedMesh is { Indices.Length: > 0 } mesh)
        {
            var place = Transform.WorldMatrix;
            solids.Add(new NavSolid([.. mesh.Indices.Select(i => Vector3.Transform(mesh.Positions[i], place))]));
        }
    }
}
