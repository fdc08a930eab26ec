using System.Diagnostics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>The window on the desktop: takes what the player does, steps the world and shows it.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const float ShotFrame = 1f / 30f;

    private readonly World _world;
    private readonly WindowSettings _settings;
    private readonly WorldRenderer _renderer;

    /// <summary>Opens the window; throws <see cref="NoDisplayException"/> where there is none to open it on.</summary>
    public GameWindow(World world, WindowSettings settings)
    {
        (_world, _settings) = (world, settings);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow);
        Raylib.InitWindow(settings.Width, settings.Height, settings.Title);
        if (!Raylib.IsWindowReady())
        {
            throw new NoDisplayException();
        }

        Raylib.SetExitKey(KeyboardKey.Null);
        _renderer = new WorldRenderer(world);
    }

    /// <summary>Asked when the player closes the window; false keeps it open. Save here.</summary>
    public event Func<bool>? Closing;

    /// <summary>Before the world steps.</summary>
    public event Action? BeforeFrame;

    /// <summary>Once, after the first picture is on the screen.</summary>
    public event Action? Shown;

    /// <summary>Plays until the window closes or the settings' time is over.</summary>
    public void Run()
    {
        var clock = Stopwatch.StartNew();
        double last = 0d;
        double end = _world.Time.RealNow + (_settings.Seconds ?? double.PositiveInfinity);
        bool isFirst = true;
        while (true)
        {
            double now = clock.Elapsed.TotalSeconds;
            float seconds = _settings.Shot is null ? (float)(now - last) : ShotFrame;
            last = now;
            _world.Input.Poll();
            BeforeFrame?.Invoke();
            _world.Step(seconds);
            bool isLast = _world.Time.RealNow >= end - 1e-4;
            if (_settings.Shot is null || isLast)
            {
                Draw(isLast ? _settings.Shot : null);
            }
            else
            {
                Raylib.PollInputEvents();
            }

            if (isFirst)
            {
                isFirst = false;
                Shown?.Invoke();
            }

            if (isLast || (Raylib.WindowShouldClose() && Closing?.Invoke() != false))
            {
                return;
            }
        }
    }

    /// <summary>Ends the world too, whose systems hold things in the graphics card.</summary>
    public void Dispose()
    {
        _world.Dispose();
        _renderer.Dispose();
        Raylib.CloseWindow();
    }

    private void Draw(string? shot)
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Raylib.BeginDrawing();
        _renderer.Draw(width, height);
        foreach (var overlay in _world.Systems.OfType<IDrawsOverlay>())
        {
            overlay.DrawOverlay(width, height);
        }

        if (shot is not null)
        {
            Save(shot, width, height);
        }

        Raylib.EndDrawing();
    }

    private static void Save(string file, int width, int height)
    {
        Rlgl.DrawRenderBatchActive();
        byte* pixels = Rlgl.ReadScreenPixels(width, height);
        var picture = new Picture(width, height, new Span<byte>(pixels, width * height * 4).ToArray());
        Raylib.MemFree(pixels);
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
        {
            Directory.CreateDirectory(folder);
        }

        File.WriteAllBytes(file, PictureFiles.EncodePng(picture));
    }
}
