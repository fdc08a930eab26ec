using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>What one view shows, in the order in which it is best drawn.</summary>
internal sealed class SurfaceQueue(DeviceStore store)
{
    private readonly List<DrawItem> _solid = [];
    private readonly List<DrawItem> _clear = [];

    /// <summary>Near things first, equal ones together.</summary>
    public Span<DrawItem> Solid => CollectionsMarshal.AsSpan(_solid);

    /// <summary>Transparent things, the farthest first.</summary>
    public Span<DrawItem> Clear => CollectionsMarshal.AsSpan(_clear);

    public void Fill(World world, in ViewPoint view)
    {
        _solid.Clear();
        _clear.Clear();
        var frustum = new Frustum(view.Both);
        foreach (var component in world.Live<MeshRenderer>())
        {
            var renderer = (MeshRenderer)component;
            if (renderer.Mesh is not null && (view.Layers & (1u << renderer.Object.Layer)) != 0)
            {
                var bounds = renderer.WorldBounds;
                if (frustum.Touches(bounds))
                {
                    Add(renderer, Distance(bounds, view.Eye));
                }
            }
        }

        Solid.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        Clear.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
    }

    private static float Distance(in Bounds box, Vector3 eye) =>
        Vector3.Distance(eye, Vector3.Clamp(eye, box.Min, box.Max));

    private void Add(MeshRenderer renderer, float distance)
    {
        var copy = store.Of(renderer.Mesh!);
        var skeleton = (renderer as SkinnedMeshRenderer)?.Skeleton;
        for (int i = 0; i < copy.Parts.Length && renderer.Materials.Count > 0; i++)
        {
            var material = renderer.Materials[Math.Min(i, renderer.Materials.Count - 1)];
            foreach (var piece in copy.Parts[i])
            {
                (material.Transparent ? _clear : _solid).Add(new DrawItem
                {
                    Piece = piece,
                    Material = material,
                    World = renderer.Transform.WorldMatrix,
                    Skeleton = renderer.Mesh!.IsSkinned ? skeleton : null,
                    Distance = distance,
                    Order = Order(piece, material, distance),
                });
            }
        }
    }

    /// <summary>Roughly by distance, so that hidden pixels are never painted; within that, equal things side by side.</summary>
    private static ulong Order(MeshPiece piece, Material material, float distance) =>
        ((ulong)Math.Min(15, (int)MathF.Log2(distance + 1f) * 2) << 60)
        | ((ulong)(uint)RuntimeHelpers.GetHashCode(material) << 28)
        | (((ulong)piece.Array << 8) & 0x0FFFFFFF)
        | ((ulong)piece.First & 0xFF);
}
