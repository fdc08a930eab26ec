/*
 * Chooses what is drawn of a world in one view and sorts it into lists for the painter.
 * CollectInView comes first: it keeps the view, picks a mesh for each renderer in sight and, in
 * large scenes, has a worker find the space hidden behind large covers. Fill then waits for that
 * worker, drops hidden things, splits the others into draw items and orders the lists. Both steps
 * share the view, frustum and quality, so each Fill belongs to the CollectInView before it. The
 * spans handed out point into the lists and hold only until the next Fill.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

internal sealed class SurfaceQueue(DeviceStore store)
{
    /// <summary>
    /// Share of the view's height below which details of a cluster may be dropped, at a detail of
    /// 1. That is about one pixel in a picture 1080 pixels high.
    /// </summary>
    private const float LeastFeatureViewShare = 0.0009f;

    /// <summary>
    /// Lower bound of the detail for unlit things. At a detail of 0.25 their limit is 0.0018 of the
    /// view's height instead of 0.0036.
    /// </summary>
    private const float LeastTextDetail = 0.5f;

    private const float MergedCornersViewShare = 0.0015f;

    /// <summary>
    /// Nearer meshes keep their corners, whatever the quality.
    /// </summary>
    private const float SimplificationMetres = 15f;

    /// <summary>Smaller things are drawn last. They hide little, and equal ones can then be drawn together at any distance.</summary>
    private const float SmallThingViewShare = 0.2f;

    /// <summary>
    /// In smaller scenes no search is started, and nothing counts as hidden.
    /// </summary>
    private const int LeastThingsForHiddenSearch = 150;

    /// <summary>
    /// Equal transparent things are left out where nearer ones fill the view this many times. Hardly anything of them would be visible, and thousands
    /// of panes would take seconds to draw.
    /// </summary>
    private const float MostTransparentLayers = 12f;

    private readonly List<DrawItem> _solid = [];
    private readonly List<DrawItem> _clear = [];
    private readonly List<DrawItem> _behind = [];
    private readonly List<DrawItem> _faded = [];
    private readonly List<DrawItem> _outlined = [];
    /// <summary>
    /// View shares added up so far for each pair of piece and material. Used only within
    /// LeaveOutDeepLayers.
    /// </summary>
    private readonly Dictionary<(MeshPiece, Material), float> _layers = [];
    private readonly List<(MeshRenderer Renderer, Mesh Mesh, float Distance)> _inView = [];
    /// <summary>
    /// Filled before the worker starts and only read by it, so the worker needs neither the store
    /// nor the renderers.
    /// </summary>
    private readonly List<(Cover Cover, Matrix4x4 World)> _covers = [];
    private readonly HiddenSpace _hidden = new();
    private Lazy<HiddenSpace>? _hiddenSearch;
    private LampLight? _lamps;
    private ViewPoint _view;
    private Frustum _frustum;
    private Quality _quality = Quality.Low;

    public Span<DrawItem> Solid => CollectionsMarshal.AsSpan(_solid);

    /// <summary>The farthest first, and texts after everything else.</summary>
    public Span<DrawItem> Clear => CollectionsMarshal.AsSpan(_clear);

    /// <summary>Must be drawn before the fading things, which would hide them otherwise.</summary>
    public Span<DrawItem> ClearBehindFaded => CollectionsMarshal.AsSpan(_behind);

    /// <summary>Solid things that are half transparent for now, grouped by opacity.</summary>
    public Span<DrawItem> Faded => CollectionsMarshal.AsSpan(_faded);

    public Span<DrawItem> Outlined => CollectionsMarshal.AsSpan(_outlined);

    /// <summary>Also starts a search for hidden things on a worker. <see cref="Fill"/> waits for it, so callers do other work in between.</summary>
    public void CollectInView(World world, in ViewPoint view, Quality quality)
    {
        _inView.Clear();
        (_view, _frustum, _quality) = (view, new Frustum(view.ViewProjection), quality);
        foreach (var component in world.Live<MeshRenderer>())
        {
            var renderer = (MeshRenderer)component;
            if (renderer.Mesh is null || renderer.Materials.Count == 0 || renderer.Opacity <= 0f || !view.Shows(renderer.Object))
            {
                continue;
            }

            var bounds = renderer.WorldBounds;
            float distance = DistanceTo(bounds);
            // The limit grows with the thing's size: 2 weighted metres and a view distance of 100
            // give 50 m. This cheap test comes before those of the frustum and the cuts.
            if (distance < renderer.WeightedMetres * quality.ViewDistance / 4f && IsInView(renderer, bounds)
                && !(view.IsCut && view.CutsAway(renderer)))
            {
                // The level depends on the distance to the centre, while everything else uses the
                // nearest point of the box. The mesh itself is level 0, hence one level more than
                // there are coarser meshes.
                float height = view.HeightShareOf(renderer.DiagonalMetres, Vector3.Distance(view.Eye, bounds.Center));
                int level = DetailLevel.Choose(height, renderer.CoarserMeshes.Count + 1, quality.Detail);
                _inView.Add((renderer, Simplified(renderer, renderer.MeshOf(level)!, distance), distance));
            }
        }

        // Without this, a view with few things would be tested against the hidden space of an
        // earlier one.
        _hiddenSearch = null;
        if (_inView.Count >= LeastThingsForHiddenSearch)
        {
            FindCovers();
            // Lazy runs the search once, and a second thread that asks for the value waits for the
            // first. The worker holds it in a local variable, so that it doesn't depend on the
            // field.
            var search = _hiddenSearch = new Lazy<HiddenSpace>(FindHidden);
            Task.Run(() => search.Value);
        }
    }

    public void Fill(LampLight? lamps)
    {
        _lamps = lamps;
        _solid.Clear();
        _clear.Clear();
        _behind.Clear();
        _faded.Clear();
        _outlined.Clear();

        // If no worker has begun the search yet, this thread does it.
        _ = _hiddenSearch?.Value;
        foreach (var (renderer, mesh, distance) in _inView)
        {
            // Tests the whole thing first. The clusters of those that remain are tested one by one
            // later.
            if (!IsHidden(renderer, renderer.WorldBounds))
            {
                Add(renderer, mesh, distance);
            }
        }

        Solid.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        // LeaveOutDeepLayers relies on this order, because it counts from the nearest things at
        // the end of the list.
        Clear.Sort(static (a, b) => a.Material.IsText != b.Material.IsText ? a.Material.IsText.CompareTo(b.Material.IsText) : b.Distance.CompareTo(a.Distance));
        LeaveOutDeepLayers();
        Faded.Sort(static (a, b) => a.Opacity != b.Opacity ? a.Opacity.CompareTo(b.Opacity) : a.Order.CompareTo(b.Order));
        if (_faded.Count > 0)
        {
            float nearest = _faded.Min(static f => f.Distance);
            // The same condition copies and removes, so no item is lost or drawn twice, and both
            // lists stay sorted from far to near. Transparent things that fade themselves remain
            // in the later list.
            _behind.AddRange(_clear.Where(c => c.Opacity == 1f && c.Distance > nearest));
            _clear.RemoveAll(c => c.Opacity == 1f && c.Distance > nearest);
        }

        // Outlined things are listed a second time and stay among the solid ones. Transparent and
        // fading things get no outline.
        foreach (ref readonly var item in Solid)
        {
            if (IsOutlined(item.Material, item.Distance))
            {
                _outlined.Add(item);
            }
        }
    }

    private void LeaveOutDeepLayers()
    {
        _layers.Clear();
        int first = _clear.Count;
        // Goes from near to far and packs the kept items at the end of the same list. The write
        // position never falls below the read position, so no unread item is overwritten.
        for (int i = first - 1; i >= 0; i--)
        {
            var item = _clear[i];
            ref float layers = ref CollectionsMarshal.GetValueRefOrAddDefault(_layers, (item.Piece, item.Material), out _);
            // Tested before adding, so panes that fill half the view stop after 24 equal ones, and
            // those that fill all of it after 12.
            if (layers < MostTransparentLayers)
            {
                layers += item.MostViewShare;
                _clear[--first] = item;
            }
        }

        _clear.RemoveRange(0, first);
    }

    /// <summary>A skinned mesh counts as a ball, because the corners of its box are empty.</summary>
    private bool IsInView(MeshRenderer renderer, in Bounds bounds) =>
        renderer is SkinnedMeshRenderer { Skeleton: not null } ? _frustum.Touches(bounds.Center, bounds.Center, bounds.Size.Y / 2f) : _frustum.Touches(bounds);

    private void FindCovers()
    {
        _covers.Clear();
        foreach (var (renderer, mesh, _) in _inView)
        {
            // Fading things let others shine through, and in a cut view things not in front of the
            // cuts may be partly gone. Neither may hide anything.
            if (renderer.Opacity < 1f || (_view.IsCut && !_view.IsInFrontOfCuts(renderer.WorldBounds)))
            {
                continue;
            }

            var covers = store.Of(mesh).Covers;
            for (int i = 0; i < covers.Length; i++)
            {
                // A part without a material of its own takes the last one. A cutoff above zero can
                // leave holes in the surface, so such a part is no cover.
                if (!covers[i].IsEmpty && renderer.Materials[Math.Min(i, renderer.Materials.Count - 1)] is { Transparent: false, Cutoff: 0f })
                {
                    _covers.Add((covers[i], renderer.Transform.WorldMatrix));
                }
            }
        }
    }

    private HiddenSpace FindHidden()
    {
        // The one HiddenSpace is used again for each search. Begin must come before the covers,
        // and the cracks are closed once all of them are in.
        _hidden.Begin(_view.ViewProjection, _view.IsFlipped);
        foreach (var (cover, world) in _covers)
        {
            _hidden.Add(cover, world);
        }

        _hidden.CloseCracks();
        return _hidden;
    }

    /// <summary>Leaves always count as visible, because they reach out of their box.</summary>
    private bool IsHidden(MeshRenderer renderer, in Bounds bounds) =>
        _hiddenSearch is not null && renderer.Materials[0].Shading != Shading.Leaves && _hidden.Hides(bounds);

    private bool IsOutlined(Material material, float distance) =>
        material.Outline > 0f && distance < _quality.OutlineDistance && distance < material.OutlineReachMetres;

    /// <summary>A mesh with a texture or an outline keeps all its corners. Merged corners would distort it.</summary>
    private Mesh Simplified(MeshRenderer renderer, Mesh mesh, float distance)
    {
        if (distance < SimplificationMetres)
        {
            return mesh;
        }

        foreach (var material in renderer.Materials)
        {
            // One such material is enough to keep the whole mesh. A texture with FromAbove is no
            // obstacle.
            if (material is { Texture: not null, FromAbove: false } || IsOutlined(material, distance))
            {
                return mesh;
            }
        }

        var m = renderer.Transform.WorldMatrix;
        // The rows of the matrix are the thing's axes in the world, so this is its largest scale.
        // Dividing by it turns metres into mesh units without merging too much along any axis:
        // 0.06 m at a scale of 3 becomes 0.02.
        float size = MathF.Sqrt(MathF.Max((m.M11 * m.M11) + (m.M12 * m.M12) + (m.M13 * m.M13), MathF.Max(
            (m.M21 * m.M21) + (m.M22 * m.M22) + (m.M23 * m.M23), (m.M31 * m.M31) + (m.M32 * m.M32) + (m.M33 * m.M33))));
        return FarMeshes.Of(mesh, _view.MetresOf(MergedCornersViewShare / _quality.Detail, distance) / size);
    }

    /// <summary>
    /// Distance to the nearest point of the box, which is 0 when the eye is inside.
    /// </summary>
    private float DistanceTo(in Bounds box) => Vector3.Distance(_view.Eye, Vector3.Clamp(_view.Eye, box.Min, box.Max));

    private void Add(MeshRenderer renderer, Mesh mesh, float distance)
    {
        var copy = store.Of(mesh);
        for (int i = 0; i < copy.Parts.Length; i++)
        {
            var material = renderer.Materials[Math.Min(i, renderer.Materials.Count - 1)];
            if (material is { Transparent: true, Tint.A: 0 })
            {
                continue;
            }

            // An outlined part is kept even when seen from behind, because its rim is made of the
            // faces that are turned away.
            if (IsOutlined(material, distance))
            {
                copy.PrepareRim(mesh);
            }
            else if (copy.Fronts[i] is { } front && !material.TwoSided && IsSeenFromBehind(front, renderer.Transform.WorldMatrix))
            {
                continue;
            }

            if (copy.Clusters[i] is { } clusters)
            {
                // The part's first piece supplies the vertex array. AddClusters replaces its range
                // with the ranges of visible clusters.
                AddClusters(renderer, material, copy.Parts[i][0], clusters);
                continue;
            }

            foreach (var piece in copy.Parts[i])
            {
                Add(renderer, material, piece, distance, IsFarFromLamps(renderer.WorldBounds));
            }
        }
    }

    private bool IsSeenFromBehind(Plane front, in Matrix4x4 world)
    {
        // A point on the plane, since normal * -D solves the plane's equation for a normal of
        // length 1.
        var at = Vector3.Transform(front.Normal * -front.D, world);
        var (x, y, z) = (new Vector3(world.M11, world.M12, world.M13), new Vector3(world.M21, world.M22, world.M23), new Vector3(world.M31, world.M32, world.M33));

        // Mirroring makes the foremost triangle the hindmost one, so the plane says nothing about a mirrored thing.
        bool isMirrored = Vector3.Dot(Vector3.Cross(x, y), z) < 0f;
        // Cross products of the axes keep the normal upright under uneven scale, where the plain
        // matrix would tilt it. Scaled by 2 along X, the normal (1, 1, 0) becomes (1, 2, 0). Only
        // the sign is used below, so the length doesn't matter.
        var way = (Vector3.Cross(y, z) * front.Normal.X) + (Vector3.Cross(z, x) * front.Normal.Y) + (Vector3.Cross(x, y) * front.Normal.Z);
        // M34 is 0 in a parallel projection, where the eye's position doesn't tell which side is
        // seen. With the foremost plane at z = 2 facing +Z, an eye at z = 1 sees only backs, and
        // one at z = 3 may see fronts.
        return !isMirrored && _view.Projection.M34 != 0f && Vector3.Dot(_view.Eye - at, way) < 0f;
    }

    /// <summary>Neighbouring clusters are joined if nothing between them is left out.</summary>
    private void AddClusters(MeshRenderer renderer, Material material, MeshPiece piece, MeshCluster[] clusters)
    {
        var world = renderer.Transform.WorldMatrix;
        var (first, count, near, isFarFromLamps) = (0, 0, 0f, true);

        // Unlit things are often texts, which need more detail.
        float least = LeastFeatureViewShare / (material.Shading == Shading.Unlit ? MathF.Max(_quality.Detail, LeastTextDetail) : _quality.Detail);
        foreach (var cluster in clusters)
        {
            var bounds = cluster.Bounds.Transform(world);
            if (!_frustum.Touches(bounds) || IsHidden(renderer, bounds))
            {
                continue;
            }

            float distance = DistanceTo(bounds);
            int visible = cluster.CountOf(_view.MetresOf(least, distance));
            // A cluster joins only if it begins where the run ends. With clusters at 0, 300 and
            // 600, of which 300, 200 and 300 corners are visible, the first run has 500 corners
            // and a new one begins at 600.
            if (count > 0 && first + count == cluster.First)
            {
                (count, near, isFarFromLamps) = (count + visible, MathF.Min(near, distance), isFarFromLamps && IsFarFromLamps(bounds));
                continue;
            }

            // Also skips a run whose only cluster had no visible corners.
            if (count > 0)
            {
                Add(renderer, material, piece with { First = first, Count = count }, near, isFarFromLamps);
            }

            (first, count, near, isFarFromLamps) = (cluster.First, visible, distance, IsFarFromLamps(bounds));
        }

        if (count > 0)
        {
            Add(renderer, material, piece with { First = first, Count = count }, near, isFarFromLamps);
        }
    }

    /// <summary>
    /// Without lamps the comparison with null gives false, so nothing counts as far and the painter
    /// keeps the traits of its pass.
    /// </summary>
    private bool IsFarFromLamps(in Bounds bounds) => _lamps?.ShinesOn(bounds) == false;

    private void Add(MeshRenderer renderer, Material material, MeshPiece piece, float distance, bool isFarFromLamps)
    {
        var item = new DrawItem
        {
            Piece = piece,
            Material = material,
            World = renderer.Transform.WorldMatrix,
            Skeleton = (renderer as SkinnedMeshRenderer)?.Skeleton,
            Distance = distance,
            Opacity = renderer.Opacity,
            IsFarFromLamps = isFarFromLamps,
            MostViewShare = material.Transparent ? ShareOf(renderer.WorldBounds.Size, distance) : 0f,
        };
        // Set last, because the key is built from the item's other fields. The highest four bits
        // hold a distance band, such as log2(7 + 1) * 2 = 6 at 7 m, and small things get 15.
        // Things with a skeleton are not drawn as instances, so they keep their real band.
        item.Order = Order(item, item.Skeleton is null && _view.HeightShareOf(renderer.DiagonalMetres, distance) < SmallThingViewShare);
        (material.Transparent ? _clear : renderer.Opacity < 1f ? _faded : _solid).Add(item);
    }

    /// <summary>
    /// An estimate from the box's height and its wider horizontal side, each capped at the full
    /// view. Shares of 0.5 and 0.4 give 0.2, so 60 equal things reach the limit of 12 layers.
    /// </summary>
    private float ShareOf(Vector3 size, float distance) =>
        MathF.Min(1f, _view.HeightShareOf(size.Y, distance)) * MathF.Min(1f, _view.HeightShareOf(MathF.Max(size.X, size.Z), distance));

    /// <summary>
    /// Near things come first, so that fewer hidden pixels are painted, and small things last. Then things are grouped by program, by skeleton or
    /// material, and by mesh.
    /// </summary>
    private static ulong Order(in DrawItem item, bool isSlight) =>
        ((ulong)(isSlight ? 15 : Math.Min(15, (int)(MathF.Log2(item.Distance + 1f) * 2f))) << 60)
        | ((ulong)ProgramBits(item) << 53)
        | ((ulong)((uint)(item.Skeleton is { } skeleton ? RuntimeHelpers.GetHashCode(skeleton) : item.Material.LookHash) & 0x01FFFFFF) << 28)
        | (((ulong)item.Piece.Array << 8) & 0x0FFFFFFF)
        | ((ulong)item.Piece.First & 0xFF);

    /// <summary>Bits that usually differ between things with different shader programs.</summary>
    private static uint ProgramBits(in DrawItem item) =>
        (item.Skeleton is null ? 0u : 64u) | ((uint)item.Material.Shading << 3) | (item.Material.Texture is null ? 0u : 4u)
        | (item.Material.Gloss > 0f || item.Material.FromAbove ? 2u : 0u) | (item.IsFarFromLamps ? 1u : 0u);
}
