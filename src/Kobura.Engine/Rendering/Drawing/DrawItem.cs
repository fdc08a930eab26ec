using System.Numerics;

namespace Kobura.Engine;

internal struct DrawItem
{
    public MeshPiece Piece;
    public Material Material;
    public Matrix4x4 World;
    public Skeleton? Skeleton;
    public float Distance;
    public float Opacity;
    public ulong Order;

    /// <summary>Largest part of the view that the thing can cover; for transparent things only.</summary>
    public float Share;

    /// <summary>Whether no lamp shines on the thing.</summary>
    public bool IsFarFromLamps;
}
