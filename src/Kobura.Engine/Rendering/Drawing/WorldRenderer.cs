using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Needs an open window.</summary>
public sealed class WorldRenderer : IDisposable
{
    private const float PhotographPartPixels = 14_400f;

    private const int MostThingsBehindMenus = 200;

    private readonly World _world;
    private readonly DeviceStore _store;
    private readonly SurfacePainter _painter;
    private readonly SkyPainter _sky;
    private readonly LampLight _lamps;
    private readonly ParticlePainter _particles;
    private readonly FilterPainter _filter;
    private readonly Intake? _intake;
    private readonly SunShadows _shadows;
    private readonly Darkroom? _darkroom;
    private readonly SurfaceQueue _queue;
    private PictureTarget? _picture;
    private PictureTarget? _smooth;
    private PictureTarget? _shown;
    private FlashDamper? _damper;

    private Vector3 _viewDirection;

    private Mesh[]? _meshesToLoad;
    private int _loadedMeshes;
    private LayoutAhead? _layouts;

    private bool _hasPhotographShadows;

    private int _finishedParts;
    private bool _hasSolidThings;

    private Part? _unreadPart;

    private Task<Picture>? _photograph;

    private bool _hasFailed;

    /// <param name="darkroom">Shared by the renderers of photographs; null for the window's renderer.</param>
    internal WorldRenderer(World world, Darkroom? darkroom = null)
    {
        (_world, _darkroom) = (world, darkroom);
        var lender = darkroom?.Lender;
        _store = lender?._store ?? new DeviceStore(world.Log);
        _painter = lender?._painter ?? new SurfacePainter(_store);
        _sky = lender?._sky ?? new SkyPainter(_store);
        _particles = lender?._particles ?? new ParticlePainter(_store);
        _filter = lender?._filter ?? new FilterPainter();
        _intake = lender is null ? new Intake(world, _store, _painter, _sky) : null;
        _shadows = darkroom?.Shadows ?? new SunShadows(_store, _painter, _intake);
        _lamps = darkroom?.Lamps ?? new LampLight();
        _queue = new SurfaceQueue(_store);
    }

    internal int Programs => _painter.CompiledCount;

    internal bool HasDrawnScene => _queue.Solid.Length > MostThingsBehindMenus;

    internal bool HasPhotographs => _world.All<Camera>().Any(static c => c is { Target: not null, Photographed: not null });

    internal Darkroom NewDarkroom() => new(this, new SunShadows(_store, _painter, intake: null));

    internal void Tidy() => _store.TidyAll();

    /// <param name="isPatient">Whether the picture must be complete, even if that takes long.</param>
    public void Draw(int width, int height, bool isPatient = false)
    {
        if (_hasFailed)
        {
            // If the world fails again, it may not cover the window, and the menus of the last frame would still show.
            Rlgl.ClearScreenBuffers();
        }

        _hasFailed = true;
        try
        {
            DrawAll(width, height, isPatient);
            _hasFailed = false;
        }
        finally
        {
            RestoreState(width, height);
        }

        _store.Tidy();
    }

    private void DrawAll(int width, int height, bool isPatient)
    {
        Rlgl.DrawRenderBatchActive();
        _world.Get<Atmosphere>().ApplyLooks();
        Camera? viewer = null;
        foreach (var camera in _world.All<Camera>().OrderBy(static c => c.Order))
        {
            if (camera.Target is { IsTarget: true } target)
            {
                if (camera.PhotoMemory is null)
                {
                    _painter.BeginFrame(isPatient || camera.Photographed is not null);
                    Draw(camera, target.Width, target.Height, _store.Of(target).Framebuffer);
                }

                Deliver(camera, target, isPatient);
            }
            else
            {
                viewer = camera;
            }
        }

        _painter.BeginFrame(isPatient);
        _intake?.Begin(isPatient);
        if (viewer is not null)
        {
            DrawWindow(viewer, width, height);
        }

        _intake?.End();
    }

    /// <summary>Call this after the names and texts of other players are drawn, because these can flash too.</summary>
    internal void DampFlashes(int width, int height)
    {
        if (!_world.Get<Graphics>().DampsFlashes)
        {
            return;
        }

        Rlgl.DrawRenderBatchActive();
        var shown = PictureTarget.Fit(ref _shown, width, height, isFlat: true);
        Gl.CopyWindow(shown);
        var calm = (_damper ??= new FlashDamper(_filter)).Calm(shown, _world.Get<Graphics>().Eye ?? Vector3.Zero, _viewDirection, _world.Time.RealNow);
        if (calm != shown)
        {
            Gl.DrawInto(0);
            Rlgl.Viewport(0, 0, width, height);
            _filter.Draw(calm, ColorFilter.None);
        }

        RestoreState(width, height);
    }

    internal bool LoadMeshes(double seconds)
    {
        long began = Stopwatch.GetTimestamp();
        _meshesToLoad ??= [.. _world.All<MeshRenderer>().Select(static r => r.Mesh).OfType<Mesh>().Distinct()];
        _layouts ??= new LayoutAhead(_meshesToLoad);
        while (_loadedMeshes < _meshesToLoad.Length && _layouts.IsReady(_loadedMeshes) && Stopwatch.GetElapsedTime(began).TotalSeconds < seconds)
        {
            _store.Of(_meshesToLoad[_loadedMeshes++]);
        }

        return _loadedMeshes == _meshesToLoad.Length;
    }

    /// <summary>Returns whether all photographs are finished. The world must not change until then.</summary>
    internal bool DrawPhotographPart()
    {
        if (_world.All<Camera>().FirstOrDefault(static c => c is { Target: not null, Photographed: not null }) is not { } camera)
        {
            return true;
        }

        var target = camera.Target!;
        _photograph ??= Picture.EmptyFromWorker(target.Width, target.Height);
        if (_hasPhotographShadows && !_photograph.IsCompleted)
        {
            return false;
        }

        int across = Math.Max(1, (int)MathF.Round(MathF.Sqrt(target.Width * target.Height / PhotographPartPixels)));
        _painter.BeginFrame(isPatient: true, isRepeated: true);
        Rlgl.DrawRenderBatchActive();
        _world.Get<Atmosphere>().ApplyLooks();
        if (!_hasPhotographShadows)
        {
            _hasPhotographShadows = UpdateShadows(ViewPoint.Of(camera, (float)target.Width / target.Height, flipped: true), isLeisurely: true);
        }
        else
        {
            var film = _darkroom!.FilmFor((target.Width / across) + 1, (target.Height / across) + 1);
            if (_unreadPart is { } drawn)
            {
                // The part was drawn in the previous call. Reading its pixels at once would have waited for the drawing.
                Copy(_store.Of(film).Read(_darkroom.PrintOf(film)), _photograph.Result, drawn);
                _unreadPart = null;
            }

            if (_finishedParts == across * across)
            {
                var (told, picture) = (camera.Photographed!, _photograph.Result);
                (camera.Photographed, _photograph, _hasPhotographShadows, _finishedParts) = (null, null, false, 0);
                told(picture);
            }
            else
            {
                var (column, row) = (_finishedParts % across, _finishedParts / across);
                var (x, y) = (target.Width * column / across, target.Height * row / across);
                var part = new Part(x, y, (target.Width * (column + 1) / across) - x, (target.Height * (row + 1) / across) - y);
                Draw(camera, target.Width, target.Height, _store.Of(film).Framebuffer, part, _hasSolidThings ? Layers.Rest : Layers.Solid);

                // Things are left out while their shader program isn't compiled. A part that lacks some is drawn again.
                if (!_painter.HasLeftOut && _hasSolidThings)
                {
                    (_unreadPart, _finishedParts) = (part, _finishedParts + 1);
                }

                _hasSolidThings = !_hasSolidThings && !_painter.HasLeftOut;
            }
        }

        RestoreState(1, 1);
        return false;
    }

    public void Dispose()
    {
        _picture?.Dispose();
        _smooth?.Dispose();
        _shown?.Dispose();
        _damper?.Dispose();
        if (_darkroom is not null)
        {
            _shadows.ForgetWorld();
        }
        else
        {
            _lamps.Dispose();
            _shadows.Dispose();
            _painter.Dispose();
            _sky.Dispose();
            _particles.Dispose();
            _filter.Dispose();
            _store.Dispose();
        }
    }

    private void DrawWindow(Camera camera, int width, int height)
    {
        var graphics = _world.Get<Graphics>();
        (graphics.Eye, _viewDirection) = (camera.Transform.Position, camera.Transform.Forward);
        float scale = MathF.Max(graphics.Quality.Scale, graphics.LeastScale) * graphics.ResolutionFactor;
        if (scale == 1f && graphics.Filter == ColorFilter.None)
        {
            Draw(camera, width, height, 0);
            return;
        }

        var (innerWidth, innerHeight) = (Math.Max(1, (int)(width * scale)), Math.Max(1, (int)(height * scale)));
        var picture = PictureTarget.Fit(ref _picture, innerWidth, innerHeight);
        Draw(camera, innerWidth, innerHeight, picture.Framebuffer);
        if (scale < 1f)
        {
            _filter.CopySmoothly(picture, PictureTarget.Fit(ref _smooth, innerWidth, innerHeight, isFlat: true));
            picture = _smooth!;
        }

        Gl.DrawInto(0);
        Rlgl.Viewport(0, 0, width, height);
        _filter.Draw(picture, graphics.Filter);
    }

    private static void Copy(Picture film, Picture photograph, in Part part)
    {
        for (int y = 0; y < part.Height; y++)
        {
            film.Pixels.AsSpan(y * film.Width * 4, part.Width * 4).CopyTo(photograph.Pixels.AsSpan((((part.Y + y) * photograph.Width) + part.X) * 4));
        }
    }

    private void Deliver(Camera camera, Texture target, bool isPatient)
    {
        if (camera.Photographed is not { } told)
        {
            return;
        }

        if (camera.CanPhotoWait && !isPatient && camera.PhotoMemory is not { IsCompleted: true })
        {
            camera.PhotoMemory ??= Picture.EmptyFromWorker(target.Width, target.Height);
            return;
        }

        var room = camera.PhotoMemory?.Result ?? Picture.Uninitialized(target.Width, target.Height);
        (camera.Photographed, camera.PhotoMemory) = (null, null);
        told(_store.Of(target).Read(room));
    }

    private bool UpdateShadows(in ViewPoint view, bool isLeisurely = false, bool isKept = false)
    {
        var quality = _world.Get<Graphics>().Quality;
        return quality.ShadowSize == 0 || _shadows.Update(_world, view, _world.Get<Atmosphere>(), quality, isLeisurely, isKept);
    }

    /// <param name="frame">0 for the window itself.</param>
    /// <param name="part">Drawn into the frame's first pixels; null for the whole picture.</param>
    private void Draw(Camera camera, int width, int height, uint frame, Part? part = null, Layers layers = Layers.All)
    {
        var quality = _world.Get<Graphics>().Quality;
        var atmosphere = camera.Light ?? _world.Get<Atmosphere>();
        bool isTexture = camera.Target is not null;
        var view = ViewPoint.Of(camera, (float)width / height, isTexture);
        bool isShaded = quality.ShadowSize > 0;
        if (part is { } p)
        {
            view = view.Cut(p.X, p.Y, p.Width, p.Height, width, height);
            quality = quality with { Detail = quality.Detail * p.Height / height };
        }

        _queue.CollectInView(_world, view, quality);
        if (part is null && (camera.Light is not { ShadowStrength: 0f } || !_shadows.HasMaps))
        {
            UpdateShadows(view, isKept: isTexture || _world.Get<Graphics>().IsUnwatched);
        }

        var back = camera.Background ?? atmosphere.SkyHorizon;
        Gl.DrawInto(frame);
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.ClearColor(back.R, back.G, back.B, back.A);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        if (part is { } area)
        {
            Rlgl.Viewport(0, 0, area.Width, area.Height);
            Rlgl.EnableScissorTest();
            Rlgl.Scissor(0, 0, area.Width, area.Height);
        }

        if (layers.HasFlag(Layers.Solid))
        {
            Rlgl.ClearScreenBuffers();
        }

        Rlgl.DisableScissorTest();

        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        var (front, rear) = isTexture ? (1, 0) : (0, 1);
        Rlgl.SetCullFace(rear);

        _lamps.Update(_world, view.Eye, atmosphere.Night);
        _queue.Fill(_lamps);
        float time = (float)_world.Time.Now;
        _painter.Begin(view, new SceneLight(view, atmosphere, time, isShaded ? _shadows : null, quality.SoftShadows, _lamps));
        Gl.SetCutPlanes(Camera.MostCuts);
        if (layers.HasFlag(Layers.Solid))
        {
            _painter.Draw(_queue.Solid);
            _intake?.CompileNext(0);
        }

        if (!layers.HasFlag(Layers.Rest))
        {
            Gl.SetCutPlanes(0);
            return;
        }

        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(front);
        _painter.DrawOutlines(_queue.Outlined);
        _intake?.CompileNext(SurfaceTraits.Hull);
        Rlgl.SetCullFace(rear);
        Gl.SetCutPlanes(0);
        if (camera.Background is null)
        {
            _sky.Draw(view, atmosphere, time);
        }

        Gl.EnableOverlay();
        Rlgl.DisableDepthMask();
        Gl.SetCutPlanes(Camera.MostCuts);
        _painter.DrawClear(_queue.ClearBehindFaded);
        _painter.DrawFaded(_queue.Faded);
        _painter.DrawClear(_queue.Clear);
        _intake?.CompileNext(0, clear: true);
        _particles.Draw(_world, view, atmosphere);
        Gl.SetCutPlanes(0);
        Rlgl.EnableDepthMask();
    }

    /// <summary>Raylib's own drawing expects this state.</summary>
    private static void RestoreState(int width, int height)
    {
        Gl.DrawInto(0);
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(1);
        Rlgl.DisableDepthTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);

        // A fault may have interrupted the drawing with these set.
        Gl.SetCutPlanes(0);
        Rlgl.DisableScissorTest();
        Rlgl.EnableDepthMask();
        Rlgl.ColorMask(true, true, true, true);
        for (int slot = 3; slot >= 0; slot--)
        {
            Rlgl.ActiveTextureSlot(slot);
            Rlgl.DisableTexture();
        }
    }

    [Flags]
    private enum Layers
    {
        Solid = 1,

        Rest = 2,
        All = Solid | Rest,
    }

    private readonly record struct Part(int X, int Y, int Width, int Height);
}
