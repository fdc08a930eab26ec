using System.Diagnostics;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>The window on the desktop: takes what the player does, steps the world and shows it.</summary>
public sealed class GameWindow : IDisposable
{
    private const float ShotFrame = 1f / 30f;

    private const int BackgroundLimit = 20;

    /// <summary>Seconds of each frame that the building of a new scene may take.</summary>
    private const double SceneTime = 0.008;

    private readonly World _world;
    private readonly WindowSettings _settings;
    private readonly Graphics _graphics;
    private readonly WorldRenderer _renderer;
    private readonly Photographer _photographer;
    private readonly FramePacer _pacer = new();
    private readonly FrameEasing _easing = new();
    private readonly LostDisplay _lostDisplay;
    private bool _closes;
    private bool _isSeen;

    /// <summary>Opens the window; throws <see cref="NoDisplayException"/> where there is none to open it on.</summary>
    public GameWindow(World world, WindowSettings settings)
    {
        (_world, _settings, _graphics) = (world, settings, world.Get<Graphics>());
        NativeHeap.KeepTidy();
        using var check = new DisplayCheck();
        Raylib.SetTraceLogLevel(TraceLogLevel.Fatal);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | (settings.Multisampling ? ConfigFlags.Msaa4xHint : 0));
        Raylib.InitWindow(settings.Width, settings.Height, settings.Title);
        if (!Raylib.IsWindowReady())
        {
            throw new NoDisplayException("The window could not open");
        }

        _lostDisplay = new LostDisplay(() => Closing?.Invoke());
        Raylib.SetWindowMinSize(300, 200);
        Raylib.SetExitKey(KeyboardKey.Null);
        _renderer = new WorldRenderer(world);
        _photographer = new Photographer(_renderer, _graphics.Studios);
        _graphics.HasWindow = true;
        world.SceneEntered += CleanUp;
    }

    /// <summary>Asked when the window is about to close; false keeps it open. Save here.</summary>
    public event Func<bool>? Closing;

    /// <summary>Before the world steps.</summary>
    public event Action? BeforeFrame;

    /// <summary>Once, after the first picture is on the screen.</summary>
    public event Action? Shown;

    /// <summary>Ends <see cref="Run"/> after the current frame.</summary>
    public void Close() => _closes = true;

    /// <summary>Plays until the window closes or the settings' time is over.</summary>
    public void Run()
    {
        bool isShot = _settings.Shot is not null;
        double end = _world.Time.RealNow + (_settings.Seconds ?? double.PositiveInfinity);
        while (true)
        {
            float seconds = isShot ? ShotFrame : _pacer.Wait(FrameLimit());
            bool isLast = _world.Time.RealNow + seconds >= end - 1e-4;
            long began = Stopwatch.GetTimestamp();
            Step(seconds);
            if (isLast || (!isShot && !Raylib.IsWindowMinimized()))
            {
                Draw(isLast ? _settings.Shot : null);
            }

            if (!isShot)
            {
                _easing.Count(Stopwatch.GetElapsedTime(began).TotalSeconds);
                _graphics.Ease = _easing.Scale;
            }

            if (isLast || _closes || (_world.Input.AsksToClose && Closing?.Invoke() != false))
            {
                return;
            }

            _world.Input.AsksToClose = false;
        }
    }

    /// <summary>Takes input and moves the world on by one frame.</summary>
    public void Step(float seconds)
    {
        if (_graphics.IsFullScreen != Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode))
        {
            Raylib.ToggleBorderlessWindowed();
        }

        if (!_isSeen)
        {
            _graphics.Hurry();
        }

        _isSeen = false;
        BeforeFrame?.Invoke();
        long began = Stopwatch.GetTimestamp();
        _world.HasTimeForMore = () => _settings.Shot is not null || Stopwatch.GetElapsedTime(began).TotalSeconds < SceneTime;
        _world.Input.Poll();
        _world.Step(seconds);
    }

    /// <summary>Shows the world as it is now, and saves the picture if a file is given.</summary>
    public void Draw(string? file = null)
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Raylib.BeginDrawing();
        _isSeen = true;
        _photographer.Work(isPatient: file is not null);
        _renderer.Draw(width, height, isPatient: file is not null);
        for (int i = 0; i < _world.Systems.Count; i++)
        {
            (_world.Systems[i] as IDrawsOverlay)?.DrawOverlay(width, height);
        }

        if (file is not null)
        {
            Save(file, width, height);
        }

        // The library's own end of a frame would also take what the player did, all at once.
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
        Shown?.Invoke();
        Shown = null;
    }

    /// <summary>Ends the world too, whose systems hold things in the graphics card.</summary>
    public void Dispose()
    {
        _world.SceneEntered -= CleanUp;
        _world.Dispose();
        _photographer.Dispose();
        _renderer.Dispose();
        _lostDisplay.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>A game that nobody looks at leaves the machine to others.</summary>
    private int FrameLimit() =>
        Raylib.IsWindowFocused() && !Raylib.IsWindowMinimized() ? _graphics.FrameLimit : Math.Min(BackgroundLimit, _graphics.FrameLimit);

    /// <summary>Building a scene leaves much behind. Better to clear it away now than in the middle of play.</summary>
    private static void CleanUp(Scene scene) => GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);

    private static unsafe void Save(string file, int width, int height)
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
