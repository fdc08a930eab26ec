/*
 * Draws the depths seen from the sun into two maps and hands them to shader programs. Update
 * begins, continues or finishes the map of still things, then redraws the map of movers, and SetTo
 * afterwards passes both to a program. For a still map, BeginNextMap gathers a list of items,
 * DrawWaitingItems works it off within a budget of corners, and ShowNextMap swaps the next map
 * with the shown one. The map of movers is drawn with the sun rotation of the shown still map, so
 * one matrix serves both. SetTo needs both maps to exist, which HasMaps tells.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>
/// Still things share a shadow map that is redrawn over several frames when it is out of date. Moving things have one that is redrawn in each frame.
/// </summary>
internal sealed class SunShadows(DeviceStore store, SurfacePainter painter, Intake? intake) : IDisposable
{
    private const float LeastMoverMetres = 0.1f;

    /// <summary>
    /// Things whose diagonal or weighted size is below this get their coarsest mesh in the maps,
    /// whatever the quality.
    /// </summary>
    private const float SimplestShadowMetres = 1f;

    /// <summary>
    /// A mover's bounding ball is swept this far along the light to find out whether its shadow can
    /// reach the picture.
    /// </summary>
    private const float LongestMoverShadowMetres = 40f;

    private const float HalfDepthMetres = 200f;

    /// <summary>Things in a nearer ring around the viewer are drawn first.</summary>
    private const float RingWidthMetres = 12f;

    private const int CornersPerFrame = 40_000;

    /// <summary>
    /// Frames are counted only while no map is unfinished, so this is the least pause between
    /// finishing one still map and looking for reasons to make another.
    /// </summary>
    private const int LeastMapAgeFrames = 15;

    private readonly List<DrawItem> _waitingItems = [];
    private readonly List<DrawItem> _movers = [];
    private ShadowMap? _stillMap;
    private ShadowMap? _nextMap;
    private ShadowMap? _movingMap;
    private RoomAhead? _mapMemory;
    private Matrix4x4 _sun;
    /// <summary>
    /// Kept apart from _sun, because the shown map must be read with the rotation it was drawn with
    /// while the next one is still in work.
    /// </summary>
    private Matrix4x4 _nextSun;
    private Vector3 _direction;
    private Scene? _scene;
    private Scene? _nextScene;

    /// <summary>
    /// Sums over the still things that each map was made from. A later sum that differs means that
    /// the shown map is out of date.
    /// </summary>
    private ulong _signature, _nextSignature;

    private int _mapAgeFrames;
    private int _size;
    private int _stillLevel;
    private int _moverLevel;

    /// <summary>The next map, or the shown one while it still lacks distant things. Null when no things wait.</summary>
    private ShadowMap? _unfinishedMap;

    public bool HasMaps => _stillMap is not null && _movingMap is not null;

    /// <param name="isLeisurely">Whether the work is spread over several calls.</param>
    /// <param name="isKept">Whether the picture must be complete, even if that takes long.</param>
    /// <returns>False if the shadows need another call.</returns>
    public bool Update(World world, in ViewPoint view, Atmosphere atmosphere, Quality quality, bool isLeisurely = false, bool isKept = false)
    {
        Resize(quality.ShadowSize);
        if (isLeisurely && !PrepareMaps())
        {
            return false;
        }

        _stillLevel = quality.Detail < 1f ? 1 : 0;
        _moverLevel = quality.Detail < 0.5f ? 3 : quality.Detail < 1f ? 2 : quality.Detail < 2f ? 1 : 0;
        float reach = quality.ShadowReach * ReachFactor(view.Eye.Y);
        var ahead = view.Forward;
        // The middle lies ahead of the eye, because more of the picture is there. With a reach of
        // 100 m the map spans from 75 m behind the eye to 125 m ahead along the view.
        var middle = view.Eye + (ahead * reach * 0.25f);
        var direction = Vector3.Normalize(atmosphere.SunDirection);

        bool isNew = _stillMap is null || _scene != world.ActiveScene;
        // Measured in the sun's space, where the map's centre is kept. Beyond 0.8 of the half size
        // the viewer nears the map's edge, and a new map can't wait any longer.
        float gone = isNew ? 0f : Vector3.Distance(Vector3.Transform(middle, _sun), _stillMap!.Center);
        bool isFar = !isNew && gone > _stillMap!.HalfSize.X * 0.8f;

        // The depth pass sets no material, so the blending and culling chosen here hold for the
        // whole still map. Both sides of still things are drawn.
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableDepthTest();
        if (isNew || isFar)
        {
            // Leisurely calls go on with the map they began. Beginning again in each call would
            // never finish a scene that has more corners than one budget.
            if (!isLeisurely || _unfinishedMap is null || _nextScene != world.ActiveScene)
            {
                BeginNextMap(world, middle, reach, direction, view.Eye);
            }

            bool isWhole = !isLeisurely && (isNew || isKept);
            if (!isLeisurely && !isWhole)
            {
                // Shown before it is drawn: the old map no longer covers the view, so a new one
                // with only the nearest things is better. Later calls add the rest to the map
                // while it is on show.
                ShowNextMap();
            }

            DrawWaitingItems(isWhole ? int.MaxValue : CornersPerFrame);
            if (isLeisurely)
            {
                // Returns false even if the last items have just been drawn. The next call finds
                // the map in place and draws the movers.
                Gl.DrawInto(0);
                return false;
            }

            // This map is needed when the shadows change next. Making it only then would delay a frame.
            _nextMap ??= new ShadowMap(_size);
        }
        else if (_unfinishedMap is not null)
        {
            // Only a map that is already on show must be finished at once for a kept picture. If
            // the next map is unfinished, the shown one is still whole.
            DrawWaitingItems(isKept && _unfinishedMap == _stillMap ? int.MaxValue : CornersPerFrame);
        }
        else if (++_mapAgeFrames > LeastMapAgeFrames
            && (Vector3.Dot(direction, _direction) < 0.9998f || _stillMap!.HalfSize.X != reach || gone > reach * 0.3f || Signature(world, _stillMap, _sun) != _signature))
        {
            BeginNextMap(world, middle, reach, direction, view.Eye);
        }

        // Movers get half the reach, and thus finer shadows. With a reach of 100 m their map spans
        // from 15 m behind the eye to 85 m ahead.
        DrawMovers(world, view, view.Eye + (ahead * reach * 0.35f), reach * 0.5f);
        Gl.DrawInto(0);
        return true;
    }

    public void SetTo(GlslProgram program)
    {
        var (still, moving) = (_stillMap!, _movingMap!);
        // Vectors are multiplied from the left in System.Numerics, so each column of the matrix
        // yields one texture coordinate as a dot product with (position, 1).
        var m = still.WorldToTexture;
        program.Set("sunX", new Vector4(m.M11, m.M21, m.M31, m.M41));
        program.Set("sunY", new Vector4(m.M12, m.M22, m.M32, m.M42));
        program.Set("sunZ", new Vector4(m.M13, m.M23, m.M33, m.M43) - new Vector4(0f, 0f, 0f, 0.02f / HalfDepthMetres));
        // Turns a coordinate in the still map into one in the moving map: u * size + shift. If
        // both have the same centre and the still map is twice as wide, size is 2 and shift is
        // -0.5, so 0.25 becomes 0 and 0.75 becomes 1.
        var size = still.HalfSize / moving.HalfSize;
        program.Set("movingSize", size);
        program.Set("movingShift", ((still.Center - moving.Center) / moving.HalfSize / 2f) + (Vector3.One / 2f) - (size / 2f));
        program.Set("shadowPixels", (float)still.Size);
        // In metres, 1.4 times the width of one shadow pixel. A half size of 100 m and 2048 pixels
        // give about 0.14 m.
        program.Set("skin", 1.4f * 2f * still.HalfSize.X / still.Size);
        program.Set("stillShadows", 1);
        program.Set("movingShadows", 2);
        // The slots must match the numbers set above. Slot 0 is made active again at the end,
        // where the painter binds the textures of materials.
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(still.Texture);
        Rlgl.ActiveTextureSlot(2);
        Rlgl.EnableTexture(moving.Texture);
        Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>The memory of the maps is kept for the next world.</summary>
    public void ForgetWorld()
    {
        // Moves the only still map to where BeginNextMap looks for one, so that it doesn't make a
        // second. If both exist, the cleared scene is enough to make the next Update start anew.
        if (_nextMap is null)
        {
            (_nextMap, _stillMap) = (_stillMap, null);
        }

        (_scene, _nextScene, _unfinishedMap) = (null, null, null);
        _waitingItems.Clear();
        _movers.Clear();
    }

    public void Dispose()
    {
        _stillMap?.Dispose();
        _nextMap?.Dispose();
        _movingMap?.Dispose();
        _mapMemory?.Dispose();
    }

    /// <summary>
    /// Rises in steps, because a reach that differs from the shown map's makes Update redraw it. A
    /// smooth factor would do so all the time while the viewer climbs.
    /// </summary>
    private static float ReachFactor(float height) => height > 40f ? 4f : height > 18f ? 2f : 1f;

    private static ulong Signature(World world, ShadowMap map, in Matrix4x4 sun)
    {
        ulong sum = 0;
        foreach (var component in world.Live<MeshRenderer>())
        {
            var r = (MeshRenderer)component;
            if (r.CastsShadow && r.IsStill && map.Touches(r.WorldBounds, sun))
            {
                // Adding makes the sum independent of the order of the renderers. It changes when
                // a thing comes, goes or gets another transform version.
                sum += ((ulong)(uint)RuntimeHelpers.GetHashCode(r) * 0x9E3779B97F4A7C15UL) ^ (ulong)r.Transform.Version;
            }
        }

        return sum;
    }

    private void Resize(int size)
    {
        if (_size != size)
        {
            Dispose();
            (_stillMap, _nextMap, _movingMap, _mapMemory) = (null, null, null, null);
            (_size, _unfinishedMap) = (size, null);
        }
    }

    /// <summary>
    /// Makes at most one map in each call, because making one takes long. Returns true once still and moving things have a map each.
    /// </summary>
    private bool PrepareMaps()
    {
        if ((_stillMap ?? _nextMap) is not null && _movingMap is not null)
        {
            return true;
        }

        _mapMemory ??= new RoomAhead(ShadowMap.BytesOf(_size));
        if (_mapMemory.IsReady)
        {
            var map = _mapMemory.Use(() => new ShadowMap(_size));
            // The first map made goes to the still things and the second to the movers. Clearing
            // the reserved memory lets the next call reserve room for the second.
            _mapMemory = null;
            (_nextMap, _movingMap) = (_stillMap ?? _nextMap) is null ? (map, _movingMap) : (_nextMap, map);
        }

        return false;
    }

    private void BeginNextMap(World world, Vector3 middle, float reach, Vector3 direction, Vector3 eye)
    {
        // The inverse of the rotation toward the light takes world positions into the sun's space.
        // A rotation can be inverted, so the result needs no check.
        Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(Angles.Look(direction)), out _nextSun);
        (_direction, _nextScene) = (direction, world.ActiveScene);
        _nextMap ??= new ShadowMap(_size);
        _nextMap.Begin(_nextSun, middle, reach, HalfDepthMetres);
        _waitingItems.Clear();
        foreach (var component in world.Live<MeshRenderer>())
        {
            var r = (MeshRenderer)component;
            if (r.CastsShadow && r.IsStill && _nextMap.Touches(r.WorldBounds, _nextSun))
            {
                // The ring counts from the nearest point of the box, so 30 m gives ring 2, and a
                // box around the eye gives 0.
                Add(_waitingItems, r, LevelOf(r, _stillLevel), MathF.Floor(Vector3.Distance(eye, Vector3.Clamp(eye, r.WorldBounds.Min, r.WorldBounds.Max)) / RingWidthMetres));
            }
        }

        // Taken together with the items, whose matrices are fixed now. If a thing moves while the
        // map is being drawn, the later signature differs and brings a new map.
        _nextSignature = Signature(world, _nextMap, _nextSun);

        // Within a ring, equal vertex arrays stand side by side, so that the painter can draw them
        // as instances.
        _waitingItems.Sort(static (a, b) => a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Piece.Array.CompareTo(b.Piece.Array));
        _unfinishedMap = _nextMap;
    }

    private void DrawWaitingItems(int corners)
    {
        int count = 0;
        while (count < _waitingItems.Count && corners > 0)
        {
            corners -= _waitingItems[count++].Piece.Count;
        }

        // Corners beyond the budget, rounded down to whole triangles. A piece of 60,000 corners
        // with a budget of 40,000 leaves 19,998 for later and draws 40,002 now.
        int rest = Math.Max(0, -corners) / 3 * 3;
        if (rest > 0)
        {
            // A thing that is too large for one frame is drawn in parts.
            var last = _waitingItems[count - 1];
            var (piece, drawn) = (last.Piece, last.Piece.Count - rest);
            _waitingItems[count - 1] = last with { Piece = piece with { Count = drawn } };
            _waitingItems.Insert(count, last with { Piece = piece with { First = piece.First + drawn, Count = rest } });
        }

        _unfinishedMap!.SetAsTarget();
        painter.DrawDepth(_unfinishedMap.WorldToClip, CollectionsMarshal.AsSpan(_waitingItems)[..count]);
        _waitingItems.RemoveRange(0, count);
        if (_waitingItems.Count == 0)
        {
            // A map that was put on show early is already in _stillMap. Swapping again would bring
            // the old one back.
            if (_unfinishedMap == _nextMap)
            {
                ShowNextMap();
            }

            (_unfinishedMap, _mapAgeFrames) = (null, 0);
        }
    }

    private void ShowNextMap()
    {
        (_stillMap, _nextMap) = (_nextMap, _stillMap);
        (_sun, _scene, _signature) = (_nextSun, _nextScene, _nextSignature);
    }

    private void DrawMovers(World world, in ViewPoint view, Vector3 middle, float reach)
    {
        _movingMap ??= new ShadowMap(_size);
        // Uses _sun rather than _nextSun, because SetTo derives the moving map's coordinates from
        // the shown still map by scale and shift alone.
        _movingMap.Begin(_sun, middle, reach, HalfDepthMetres);
        _movers.Clear();
        var frustum = new Frustum(view.ViewProjection);
        foreach (var component in world.Live<MeshRenderer>())
        {
            var r = (MeshRenderer)component;
            if (r.CastsShadow && !r.IsStill && r.WeightedMetres > LeastMoverMetres && Vector3.Distance(view.Eye, r.WorldBounds.Center) < r.ShadowReach
                && !view.LeavesOut(r.Object) && _movingMap.Touches(r.WorldBounds, _sun) && IsShadowInView(r, frustum))
            {
                Add(_movers, r, LevelOf(r, _moverLevel));
            }
        }

        _movers.Sort(static (a, b) => a.Piece.Array.CompareTo(b.Piece.Array));

        // Draw only the sides that the sun doesn't see. The lit sides then can't be in shadow by mistake, and it is half the work.
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);
        painter.DrawDepth(_movingMap.WorldToClip, CollectionsMarshal.AsSpan(_movers));
        intake?.CompileNext(SurfaceTraits.Depth);
        // Back faces must be the hidden ones again, since the painter only turns culling on and
        // off and doesn't choose the side.
        Rlgl.SetCullFace(1);
    }

    private bool IsShadowInView(MeshRenderer mover, in Frustum view)
    {
        var bounds = mover.WorldBounds;
        // A box of 2 by 2 by 1 m has a diagonal of 3 m and so counts as a ball with a radius of
        // 1.5 m.
        return view.Touches(bounds.Center, bounds.Center + (_direction * LongestMoverShadowMetres), bounds.Size.Length() / 2f);
    }

    private static int LevelOf(MeshRenderer r, int level) => MathF.Min(r.DiagonalMetres, r.WeightedMetres) < SimplestShadowMetres ? r.CoarserMeshes.Count : Math.Min(level, r.CoarserMeshes.Count);

    private void Add(List<DrawItem> items, MeshRenderer renderer, int level, float ring = 0f)
    {
        // The first material decides for the whole thing: if it is transparent, no part casts a
        // shadow.
        if (renderer.Materials.Count == 0 || renderer.Materials[0].Transparent || renderer.MeshOf(level) is not { } mesh)
        {
            return;
        }

        var skeleton = mesh.IsSkinned ? (renderer as SkinnedMeshRenderer)?.Skeleton : null;
        foreach (var piece in store.Of(mesh).Whole)
        {
            // Distance holds the ring here, which only the sorting reads. The depth pass chooses
            // its program without the distance.
            items.Add(new DrawItem { Piece = piece, Material = renderer.Materials[0], World = renderer.Transform.WorldMatrix, Skeleton = skeleton, Distance = ring });
        }
    }
}
