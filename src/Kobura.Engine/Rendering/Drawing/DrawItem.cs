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

    /// <summary>Part of the view that a transparent thing covers at most; 0 for other things.</summary>
    public float MostViewShare;

    public bool IsFarFromLamps;
}
