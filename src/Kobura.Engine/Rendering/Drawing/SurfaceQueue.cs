using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>What one view shows, in the order in which it is best drawn.</summary>
internal sealed class SurfaceQueue(DeviceStore store)
{
    /// <summary>Features of large meshes that are smaller than this part of the view are left out.</summary>
    private const float LeastFeature = 0.0007f;

    private readonly List<DrawItem> _solid = [];
    private readonly List<DrawItem> _clear = [];
    private readonly List<DrawItem> _outlined = [];

    /// <summary>Near things first, equal ones together.</summary>
    public Span<DrawItem> Solid => CollectionsMarshal.AsSpan(_solid);

    /// <summary>Transparent things, the farthest first.</summary>
    public Span<DrawItem> Clear => CollectionsMarshal.AsSpan(_clear);

    /// <summary>Those of the solid things that are near enough for an outline.</summary>
    public Span<DrawItem> Outlined => CollectionsMarshal.AsSpan(_outlined);

    public void Fill(World world, in ViewPoint view, Quality quality)
    {
        _solid.Clear();
        _clear.Clear();
        _outlined.Clear();
        var frustum = new Frustum(view.Both);
        foreach (var component in world.Live<MeshRenderer>())
        {
            var renderer = (MeshRenderer)component;
            if (renderer.Mesh is null || (view.Layers & (1u << renderer.Object.Layer)) == 0)
            {
                continue;
            }

            var bounds = renderer.WorldBounds;
            float distance = Vector3.Distance(view.Eye, Vector3.Clamp(view.Eye, bounds.Min, bounds.Max));
            float size = bounds.Size.Length();
            if (distance < size * quality.ViewDistance / 4f && frustum.Touches(bounds))
            {
                float height = view.HeightOf(size, Vector3.Distance(view.Eye, bounds.Center));
                int level = DetailLevel.Choose(height, renderer.Coarser.Count + 1, quality.Detail);
                Add(renderer, renderer.MeshOf(level)!, distance, view.SizeOf(LeastFeature / quality.Detail, distance));
            }
        }

        Solid.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        Clear.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        foreach (ref readonly var item in Solid)
        {
            if (item.Distance < quality.OutlineDistance && item.Material.Outline > 0f)
            {
                _outlined.Add(item);
            }
        }
    }

    private void Add(MeshRenderer renderer, Mesh mesh, float distance, float leastFeature)
    {
        var copy = store.Of(mesh);
        var skeleton = mesh.IsSkinned ? (renderer as SkinnedMeshRenderer)?.Skeleton : null;
        for (int i = 0; i < copy.Parts.Length && renderer.Materials.Count > 0; i++)
        {
            var material = renderer.Materials[Math.Min(i, renderer.Materials.Count - 1)];
            foreach (var whole in copy.Parts[i])
            {
                var piece = copy.Without(i, whole, leastFeature);
                (material.Transparent ? _clear : _solid).Add(new DrawItem
                {
                    Piece = piece,
                    Material = material,
                    World = renderer.Transform.WorldMatrix,
                    Skeleton = skeleton,
                    Distance = distance,
                    Order = Order(piece, material, distance),
                });
            }
        }
    }

    /// <summary>Roughly by distance, so that hidden pixels are never painted; within that, equal things side by side.</summary>
    private static ulong Order(MeshPiece piece, Material material, float distance) =>
        ((ulong)Math.Min(15, (int)(MathF.Log2(distance + 1f) * 2f)) << 60)
        | ((ulong)(uint)RuntimeHelpers.GetHashCode(material) << 28)
        | (((ulong)piece.Array << 8) & 0x0FFFFFFF)
        | ((ulong)piece.First & 0xFF);
}
