using System.Numerics;

namespace Kobura.Engine;

/// <summary>One part of a visible thing: what to draw, with which material and where.</summary>
internal struct DrawItem
{
    public MeshPiece Piece;
    public Material Material;
    public Matrix4x4 World;
    public Skeleton? Skeleton;
    public float Distance;
    public float Opacity;
    public ulong Order;

    /// <summary>Of the view, how much it can cover at most; for transparent things only.</summary>
    public float Share;

    /// <summary>No lamp shines on it.</summary>
    public bool IsFarFromLamps;
}
