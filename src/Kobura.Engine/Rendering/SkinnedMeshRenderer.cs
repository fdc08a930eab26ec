/*
 * Estimates the bounds of a mesh that bones move, without looking at the posed corners. Without a
 * skeleton it behaves like its base class.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed class SkinnedMeshRenderer : MeshRenderer
{
    public Skeleton? Skeleton { get; set; }

    /// <summary>Greatest distance from the first bone, for a mesh that is only a part of a body; 0 for a whole body.</summary>
    public float ReachMetres { get; set; }

    public override Bounds WorldBounds
    {
        get
        {
            if (Mesh is null || Skeleton is not { Bones.Count: > 0 } skeleton)
            {
                return base.WorldBounds;
            }

            var middle = skeleton.Bones[0].Position;
            // A cube around the first bone. The 0.55 is a little over half the diagonal: a
            // diagonal of 2 at scale 1 reaches 1.1 each way.
            var reach = new Vector3((ReachMetres > 0f ? ReachMetres : Mesh.Bounds.Size.Length() * 0.55f) * skeleton.Transform.WorldScale.Y);
            return new Bounds(middle - reach, middle + reach);
        }
    }

    /// <summary>
    /// For a part, the cube also spans the distance to the first bone, so the mesh's own diagonal
    /// tells its size better.
    /// </summary>
    internal override float DiagonalMetres => ReachMetres > 0f && Mesh is { } mesh ? mesh.Bounds.Size.Length() * Transform.WorldScale.Y : WorldBounds.Size.Length();

    public override Bounds ModelledBounds =>
        Mesh is { } mesh && Skeleton is { } skeleton ? mesh.Bounds.Transform(skeleton.Transform.WorldMatrix) : base.ModelledBounds;

    internal override bool IsStill => Skeleton is null && base.IsStill;
}
