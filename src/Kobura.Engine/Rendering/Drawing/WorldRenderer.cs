using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Draws a world as its cameras see it. Needs an open window.</summary>
public sealed unsafe class WorldRenderer : IDisposable
{
    private readonly World _world;
    private readonly DeviceStore _store = new();
    private readonly SurfacePainter _painter;
    private readonly SkyPainter _sky = new();
    private readonly SurfaceQueue _queue;

    public WorldRenderer(World world)
    {
        _world = world;
        _painter = new SurfacePainter(_store);
        _queue = new SurfaceQueue(_store);
    }

    /// <summary>Draws all cameras: first those with a texture of their own, then the window's picture.</summary>
    public void Draw(int width, int height)
    {
        Rlgl.DrawRenderBatchActive();
        Camera? viewer = null;
        foreach (var camera in _world.All<Camera>().OrderBy(static c => c.Order))
        {
            if (camera.Target is { IsTarget: true } target)
            {
                var copy = _store.Of(target);
                Rlgl.EnableFramebuffer(copy.Frame);
                Draw(camera, target.Width, target.Height, flipped: true);
                Rlgl.DisableFramebuffer();
            }
            else
            {
                viewer = camera;
            }
        }

        if (viewer is not null)
        {
            Draw(viewer, width, height, flipped: false);
        }

        Rlgl.Viewport(0, 0, width, height);
        _store.Tidy();
    }

    public void Dispose()
    {
        _painter.Dispose();
        _sky.Dispose();
        _store.Dispose();
    }

    private void Draw(Camera camera, int width, int height, bool flipped)
    {
        var view = ViewPoint.Of(camera, (float)width / height, flipped);
        var atmosphere = _world.Get<Atmosphere>();
        var back = camera.Background ?? atmosphere.SkyHorizon;
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.ClearColor(back.R, back.G, back.B, back.A);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(flipped ? 0 : 1);

        _queue.Fill(_world, view);
        _painter.Begin(view, atmosphere, (float)_world.Time.Now);
        _painter.Draw(_queue.Solid);
        if (camera.Background is null)
        {
            _sky.Draw(view, atmosphere);
        }

        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableDepthMask();
        _painter.Draw(_queue.Clear);
        Rlgl.EnableDepthMask();
        Rlgl.SetCullFace(1);
        Rlgl.DisableDepthTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
    }
}
