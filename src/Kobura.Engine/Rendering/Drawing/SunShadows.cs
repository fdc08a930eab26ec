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
    /// <summary>Smaller things, such as a ring, are lost in their wearer's shadow.</summary>
    private const float LeastMover = 0.1f;

    private const float Small = 1f;

    private const float Fall = 40f;

    private const float Depth = 200f;

    /// <summary>Things in a nearer ring around the viewer are drawn first.</summary>
    private const float Ring = 12f;

    private const int CornersPerFrame = 40_000;

    private const int FramesBetween = 15;

    private readonly List<DrawItem> _waiting = [];
    private readonly List<DrawItem> _movers = [];
    private ShadowMap? _still;
    private ShadowMap? _next;
    private ShadowMap? _moving;
    private RoomAhead? _room;
    private Matrix4x4 _sun;
    private Matrix4x4 _nextSun;
    private Vector3 _direction;
    private Scene? _scene;
    private Scene? _nextScene;

    private ulong _drawn, _nextDrawn;

    private int _age;
    private int _size;
    private int _level;
    private int _moverLevel;

    /// <summary>The next map, or the shown one while it still lacks distant things. Null when no things wait.</summary>
    private ShadowMap? _unfinished;

    public bool HasMaps => _still is not null && _moving is not null;

    /// <param name="isLeisurely">Whether the work is spread over several calls.</param>
    /// <param name="isKept">Whether the picture must be complete, even if that takes long.</param>
    /// <returns>False if the shadows need another call.</returns>
    public bool Update(World world, in ViewPoint view, Atmosphere atmosphere, Quality quality, bool isLeisurely = false, bool isKept = false)
    {
        Resize(quality.ShadowSize);
        if (isLeisurely && !HasAllMaps())
        {
            return false;
        }

        _level = quality.Detail < 1f ? 1 : 0;
        _moverLevel = quality.Detail < 0.5f ? 3 : quality.Detail < 1f ? 2 : quality.Detail < 2f ? 1 : 0;
        float reach = quality.ShadowReach * Widening(view.Eye.Y);
        var ahead = view.Forward;
        var middle = view.Eye + (ahead * reach * 0.25f);
        var direction = Vector3.Normalize(atmosphere.SunDirection);

        // Things of the last scene throw no shadows here.
        bool isNew = _still is null || _scene != world.ActiveScene;
        float gone = isNew ? 0f : Vector3.Distance(Vector3.Transform(middle, _sun), _still!.Center);
        bool isFar = !isNew && gone > _still!.Reach.X * 0.8f;

        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableDepthTest();
        if (isNew || isFar)
        {
            if (!isLeisurely || _unfinished is null || _nextScene != world.ActiveScene)
            {
                Begin(world, middle, reach, direction, view.Eye);
            }

            bool isWhole = !isLeisurely && (isNew || isKept);
            if (!isLeisurely && !isWhole)
            {
                Show();
            }

            Continue(isWhole ? int.MaxValue : CornersPerFrame);
            if (isLeisurely)
            {
                // Moving things are drawn in a later call.
                Gl.DrawInto(0);
                return false;
            }

            // The spare map is needed for the next change. Making it then would delay a frame.
            _next ??= new ShadowMap(_size);
        }
        else if (_unfinished is not null)
        {
            Continue(isKept && _unfinished == _still ? int.MaxValue : CornersPerFrame);
        }
        else if (++_age > FramesBetween
            && (Vector3.Dot(direction, _direction) < 0.9998f || _still!.Reach.X != reach || gone > reach * 0.3f || Signature(world, _still, _sun) != _drawn))
        {
            Begin(world, middle, reach, direction, view.Eye);
        }

        DrawMovers(world, view, view.Eye + (ahead * reach * 0.35f), reach * 0.5f);
        Gl.DrawInto(0);
        return true;
    }

    public void SetTo(GlslProgram program)
    {
        var (still, moving) = (_still!, _moving!);
        var m = still.ToMap;
        program.Set("sunX", new Vector4(m.M11, m.M21, m.M31, m.M41));
        program.Set("sunY", new Vector4(m.M12, m.M22, m.M32, m.M42));
        program.Set("sunZ", new Vector4(m.M13, m.M23, m.M33, m.M43) - new Vector4(0f, 0f, 0f, 0.02f / Depth));
        var size = still.Reach / moving.Reach;
        program.Set("movingSize", size);
        program.Set("movingShift", ((still.Center - moving.Center) / moving.Reach / 2f) + (Vector3.One / 2f) - (size / 2f));
        program.Set("shadowPixels", (float)still.Size);
        program.Set("skin", 1.4f * 2f * still.Reach.X / still.Size);
        program.Set("stillShadows", 1);
        program.Set("movingShadows", 2);
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(still.Texture);
        Rlgl.ActiveTextureSlot(2);
        Rlgl.EnableTexture(moving.Texture);
        Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>The memory of the maps is kept for the next world.</summary>
    public void LetGo()
    {
        if (_next is null)
        {
            (_next, _still) = (_still, null);
        }

        (_scene, _nextScene, _unfinished) = (null, null, null);
        _waiting.Clear();
        _movers.Clear();
    }

    public void Dispose()
    {
        _still?.Dispose();
        _next?.Dispose();
        _moving?.Dispose();
        _room?.Dispose();
    }

    /// <summary>From above, one sees more ground.</summary>
    private static float Widening(float height) => height > 40f ? 4f : height > 18f ? 2f : 1f;

    private static ulong Signature(World world, ShadowMap map, in Matrix4x4 sun)
    {
        ulong sum = 0;
        foreach (var component in world.Live<MeshRenderer>())
        {
            var r = (MeshRenderer)component;
            if (r.CastsShadow && r.IsStill && map.Touches(r.WorldBounds, sun))
            {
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
            (_still, _next, _moving, _room) = (null, null, null, null);
            (_size, _unfinished) = (size, null);
        }
    }

    /// <summary>Makes at most one map in each call, because that takes long. Returns whether all exist.</summary>
    private bool HasAllMaps()
    {
        if ((_still ?? _next) is not null && _moving is not null)
        {
            return true;
        }

        _room ??= new RoomAhead(ShadowMap.Weight(_size));
        if (_room.IsReady)
        {
            var map = _room.Use(() => new ShadowMap(_size));
            _room = null;
            (_next, _moving) = (_still ?? _next) is null ? (map, _moving) : (_next, map);
        }

        return false;
    }

    private void Begin(World world, Vector3 middle, float reach, Vector3 direction, Vector3 eye)
    {
        Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(Angles.Look(direction)), out _nextSun);
        (_direction, _nextScene) = (direction, world.ActiveScene);
        _next ??= new ShadowMap(_size);
        _next.Begin(_nextSun, middle, reach, Depth);
        _waiting.Clear();
        foreach (var component in world.Live<MeshRenderer>())
        {
            var r = (MeshRenderer)component;
            if (r.CastsShadow && r.IsStill && _next.Touches(r.WorldBounds, _nextSun))
            {
                Add(_waiting, r, LevelOf(r, _level), MathF.Floor(Vector3.Distance(eye, Vector3.Clamp(eye, r.WorldBounds.Min, r.WorldBounds.Max)) / Ring));
            }
        }

        _nextDrawn = Signature(world, _next, _nextSun);

        // Equal things of a ring come side by side, so that they are drawn together.
        _waiting.Sort(static (a, b) => a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Piece.Array.CompareTo(b.Piece.Array));
        _unfinished = _next;
    }

    private void Continue(int corners)
    {
        int count = 0;
        while (count < _waiting.Count && corners > 0)
        {
            corners -= _waiting[count++].Piece.Count;
        }

        int rest = Math.Max(0, -corners) / 3 * 3;
        if (rest > 0)
        {
            // A thing that is too large for one frame is drawn in parts.
            var last = _waiting[count - 1];
            var (piece, drawn) = (last.Piece, last.Piece.Count - rest);
            _waiting[count - 1] = last with { Piece = piece with { Count = drawn } };
            _waiting.Insert(count, last with { Piece = piece with { First = piece.First + drawn, Count = rest } });
        }

        _unfinished!.Continue();
        painter.DrawDepth(_unfinished.ToClip, CollectionsMarshal.AsSpan(_waiting)[..count]);
        _waiting.RemoveRange(0, count);
        if (_waiting.Count == 0)
        {
            if (_unfinished == _next)
            {
                Show();
            }

            (_unfinished, _age) = (null, 0);
        }
    }

    private void Show()
    {
        (_still, _next) = (_next, _still);
        (_sun, _scene, _drawn) = (_nextSun, _nextScene, _nextDrawn);
    }

    private void DrawMovers(World world, in ViewPoint view, Vector3 middle, float reach)
    {
        _moving ??= new ShadowMap(_size);
        _moving.Begin(_sun, middle, reach, Depth);
        _movers.Clear();
        var frustum = new Frustum(view.Both);
        foreach (var component in world.Live<MeshRenderer>())
        {
            var r = (MeshRenderer)component;
            if (r.CastsShadow && !r.IsStill && r.Extent > LeastMover && Vector3.Distance(view.Eye, r.WorldBounds.Center) < r.ShadowReach
                && !view.LeavesOut(r.Object) && _moving.Touches(r.WorldBounds, _sun) && Shades(r, frustum))
            {
                Add(_movers, r, LevelOf(r, _moverLevel));
            }
        }

        // Equal things side by side are drawn together.
        _movers.Sort(static (a, b) => a.Piece.Array.CompareTo(b.Piece.Array));

        // Draw only the sides that the sun doesn't see. The lit sides then can't be in shadow by mistake, and it is half the work.
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);
        painter.DrawDepth(_moving.ToClip, CollectionsMarshal.AsSpan(_movers));
        intake?.Try(SurfaceTraits.Depth);
        Rlgl.SetCullFace(1);
    }

    private bool Shades(MeshRenderer mover, in Frustum view)
    {
        var bounds = mover.WorldBounds;
        return view.Touches(bounds.Center, bounds.Center + (_direction * Fall), bounds.Size.Length() / 2f);
    }

    private static int LevelOf(MeshRenderer r, int level) => MathF.Min(r.Span, r.Extent) < Small ? r.Coarser.Count : Math.Min(level, r.Coarser.Count);

    private void Add(List<DrawItem> items, MeshRenderer renderer, int level, float ring = 0f)
    {
        if (renderer.Materials.Count == 0 || renderer.Materials[0].Transparent || renderer.MeshOf(level) is not { } mesh)
        {
            return;
        }

        var skeleton = mesh.IsSkinned ? (renderer as SkinnedMeshRenderer)?.Skeleton : null;
        foreach (var piece in store.Of(mesh).Whole)
        {
            items.Add(new DrawItem { Piece = piece, Material = renderer.Materials[0], World = renderer.Transform.WorldMatrix, Skeleton = skeleton, Distance = ring });
        }
    }
}
