/*
 * Opens the window and runs the game's loop: Run times each frame, Step polls input and advances
 * the world, and Draw renders the scene and overlays and shows the picture. If LastPictureFile is
 * set, Run takes fixed steps without waiting and draws only the last one, into that file. Draw
 * also starts the memory work: TidyAtRest compares the world's real time with planned moments,
 * which CleanUp resets for each scene. Most parts of a frame run through Guard, which logs
 * failures once a picture has been shown.
 */
using System.Diagnostics;
using Raylib_cs;

namespace Kobura.Engine;

public sealed class GameWindow : IDisposable
{
    private const float ShotFrameSeconds = 1f / 30f;

    private const int BackgroundFramesPerSecond = 20;

    /// <summary>A new scene makes its first characters in this time.</summary>
    private const double SettlingSeconds = 2.5;

    /// <summary>
    /// Without input for this long, the player counts as resting.
    /// </summary>
    private const double RestSeconds = 3d;

    /// <summary>
    /// If a due collection has waited this long for a rest, a milder one runs in the background.
    /// </summary>
    private const double MostTidyDelaySeconds = 15d;

    private const double TidyIntervalSeconds = 10d;

    /// <summary>
    /// Growth of the long-lived memory since the last tidy that makes another one worth its pause.
    /// </summary>
    private const long LeastWasteBytes = 16_000_000;

    /// <summary>
    /// Further parts of a scene may be built only while the step has taken less than this.
    /// </summary>
    private const double BuildSecondsPerFrame = 0.008;

    private readonly World _world;
    private readonly WindowSettings _settings;
    private readonly Graphics _graphics;
    private readonly WorldRenderer _renderer;
    private readonly Photographer _photographer;
    private readonly FramePacer _pacer = new();
    private readonly FrameEasing _easing = new();
    private readonly LostDisplay _lostDisplay;
    private readonly EndOfSession _endOfSession;
    private bool _isClosing;

    /// <summary>
    /// _isStepDrawn is false from the start of a step until it is drawn. If the next step still
    /// finds it false, nobody saw the last one.
    /// </summary>
    private bool _isStepDrawn, _hasShownPicture;

    /// <summary>
    /// Each scene moves from first to second to neither, one stage for each tidy at rest.
    /// </summary>
    private bool _isFirstTidyDue = true, _isSecondTidyDue;

    /// <summary>
    /// True if objects have arrived since memory was last planned to be given back.
    /// </summary>
    private bool _hasMemoryGaps;

    /// <summary>
    /// Moments in the world's real time. Infinity means that nothing is planned.
    /// </summary>
    private double _nextTidyAt = SettlingSeconds, _giveBackAt = double.PositiveInfinity;
    /// <summary>
    /// Null unless meshes are being packed, or have been packed and HasPacked has not reported it
    /// yet.
    /// </summary>
    private Task? _packing;

    private long _bytesAfterTidy;

    /// <summary>Opens the window, or throws <see cref="NoDisplayException"/>.</summary>
    public unsafe GameWindow(World world, WindowSettings settings)
    {
        (_world, _settings, _graphics) = (world, settings, world.Get<Graphics>());
        using var check = new DisplayCheck();
        Raylib.SetTraceLogLevel(TraceLogLevel.Fatal);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | (settings.Multisampling ? ConfigFlags.Msaa4xHint : 0));
        Raylib.InitWindow(settings.Width, settings.Height, settings.Title);
        if (!Raylib.IsWindowReady())
        {
            throw new NoDisplayException("The window could not open");
        }

        // The event is read when the display is lost, not here, so handlers added after
        // construction are called too.
        _lostDisplay = new LostDisplay(() => Ending?.Invoke());
        _endOfSession = new EndOfSession(Raylib.GetWindowHandle(), () => Ending?.Invoke());
        Raylib.SetWindowMinSize(300, 200);
        // A picture for a file keeps the size from the settings, whatever the screen.
        if (settings.LastPictureFile is null)
        {
            FitScreen();
        }

        if (settings.Icon is { } icon)
        {
            Show(icon);
        }

        // By default Raylib takes the Escape key as a wish to close the window.
        Raylib.SetExitKey(KeyboardKey.Null);
        _renderer = new WorldRenderer(world);
        _photographer = new Photographer(_renderer, _graphics);
        _graphics.HasWindow = true;
        world.SceneEntered += CleanUp;
    }

    /// <summary>
    /// Raised when the system is about to end the program, because the player signs out or the display is gone. All data must
    /// be saved when the handlers return.
    /// </summary>
    public event Action? Ending;

    public event Action? BeforeFrame;

    /// <summary>
    /// Handlers are dropped after one call. Whoever wants to hear of a later picture must subscribe
    /// again.
    /// </summary>
    public event Action? Shown;

    internal World World => _world;

    internal int Programs => _renderer.Programs;

    public void Close() => _isClosing = true;

    public void Run()
    {
        bool isShot = _settings.LastPictureFile is not null;
        // Without PlaySeconds the end is infinite, so no frame is ever the last and only a wish to
        // close ends the loop.
        double end = _world.Time.RealNow + (_settings.PlaySeconds ?? double.PositiveInfinity);
        while (true)
        {
            float seconds = isShot ? ShotFrameSeconds : _pacer.Wait(FrameLimit());
            // The margin absorbs rounding: a sum of steps that falls just short of the end would
            // otherwise cost one more frame.
            bool isLast = _world.Time.RealNow + seconds >= end - 1e-4;
            long began = Stopwatch.GetTimestamp();
            Step(seconds);
            if (isLast || (!isShot && !_graphics.IsPictureFrozen && !Raylib.IsWindowMinimized()))
            {
                Draw(isLast ? _settings.LastPictureFile : null);
            }

            if (!isShot)
            {
                // The time covers the step and the drawing but not the pacer's wait, so a low
                // frame limit is not mistaken for a slow machine.
                _easing.AddFrame(Stopwatch.GetElapsedTime(began).TotalSeconds);
                _graphics.ResolutionFactor = _easing.Scale;
            }

            // Close only sets a flag, so the current frame is finished first.
            if (isLast || _isClosing || _world.Input.AsksToClose)
            {
                return;
            }
        }
    }

    public void Step(float seconds)
    {
        if (_graphics.IsFullScreen != Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode))
        {
            Raylib.ToggleBorderlessWindowed();
        }

        if (!_isStepDrawn)
        {
            _graphics.ShowArrivalsAtOnce();
        }

        _isStepDrawn = false;
        Guard(() => BeforeFrame?.Invoke());
        long began = Stopwatch.GetTimestamp();
        // The limit counts from this step's start, so input is included. For a picture file there
        // is none, as nobody waits for smooth frames.
        _world.HasTimeForScenePart = () => _settings.LastPictureFile is not null || Stopwatch.GetElapsedTime(began).TotalSeconds < BuildSecondsPerFrame;
        Guard(_world.Input.Poll);
        Guard(() => _world.Step(seconds));
    }

    public void Draw(string? file = null)
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Raylib.BeginDrawing();
        _isStepDrawn = true;
        Guard(TidyAtRest);
        Guard(() => _photographer.Work(isPatient: file is not null));
        bool isUnwatched = _graphics.IsUnwatched;
        if (!Guard(() => _renderer.Draw(width, height, isPatient: file is not null)))
        {
            Guard(() => _world.Interface.Notice("Something went wrong", Roles.Failure));
        }

        if (isUnwatched && _renderer.HasDrawnScene)
        {
            NativeHeap.ReadyFrame();
        }

        for (int i = 0; i < _world.Systems.Count; i++)
        {
            if (_world.Systems[i] is IDrawsOverlay overlay)
            {
                // The overlay receives the damping as a callback and so decides at which point of
                // its drawing it happens.
                Guard(() => overlay.DrawOverlay(width, height, () => _renderer.DampFlashes(width, height)));
            }
        }

        // Both readers of the screen must come before ShowWindow, while the finished picture is
        // still in the buffer.
        if (file is not null)
        {
            Save(file, width, height);
        }

        if (_graphics.WindowPhotographed is { } told)
        {
            // Cleared before the call, so that the handler may ask for another picture and a
            // failing one is not called again.
            _graphics.WindowPhotographed = null;
            Guard(() => told(Read(width, height)));
        }

        // Raylib's own end of a frame would also read all waiting input at once.
        Rlgl.DrawRenderBatchActive();
        Gl.ShowWindow();
        Guard(() => Shown?.Invoke());
        (Shown, _hasShownPicture) = (null, true);
    }

    /// <summary>Disposes the world too, because its systems hold data in the graphics card.</summary>
    public void Dispose()
    {
        // Unsubscribing first keeps CleanUp from using the renderer during the teardown. The
        // window closes last, because the others still need its graphics context.
        _world.SceneEntered -= CleanUp;
        _world.Dispose();
        _photographer.Dispose();
        _renderer.Dispose();
        _endOfSession.Dispose();
        _lostDisplay.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>A part that fails leaves the others running, so that the player can still reach the menus.</summary>
    private bool Guard(Action part)
    {
        // Before the first picture the filter lets exceptions through to the caller, so a game
        // that can't start ends instead of leaving an empty window.
        try
        {
            part();
            return true;
        }
        catch (Exception e) when (_hasShownPicture)
        {
            _world.Log.Error("A part of the frame failed", e);
            return false;
        }
    }

    private void FitScreen()
    {
        int screen = Raylib.GetCurrentMonitor();
        var room = (Width: Raylib.GetMonitorWidth(screen), Height: Raylib.GetMonitorHeight(screen));

        // On a Mac, sizes are in units that already include the screen's scale.
        float scale = OperatingSystem.IsMacOS() ? 1f : Raylib.GetWindowScaleDPI().X;
        var place = WindowPlace.Choose((_settings.Width, _settings.Height), room, scale);
        if ((place.Width, place.Height) != (_settings.Width, _settings.Height))
        {
            Raylib.SetWindowSize(place.Width, place.Height);
        }

        if (OperatingSystem.IsWindows())
        {
            // Other systems keep the title bar on the screen themselves.
            var corner = Raylib.GetMonitorPosition(screen);
            // A window as tall as the screen would be centred at 0, with its title bar above the
            // edge. The larger value keeps the bar visible.
            int top = Math.Max((int)(WindowPlace.TitleBarPixels * scale), (room.Height - place.Height) / 2);
            Raylib.SetWindowPosition((int)corner.X + ((room.Width - place.Width) / 2), (int)corner.Y + top);
        }

        if (place.IsMaximised)
        {
            Raylib.MaximizeWindow();
        }
    }

    private static unsafe void Show(Picture icon)
    {
        // Raylib gets a bare pointer, so the array must not move during the call. It must hold
        // four bytes for each pixel.
        fixed (byte* pixels = icon.Pixels)
        {
            Raylib.SetWindowIcon(new Raylib_cs.Image
            {
                Data = pixels,
                Width = icon.Width,
                Height = icon.Height,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            });
        }
    }

    private int FrameLimit()
    {
        int limit = Math.Min(_settings.MostFramesPerSecond, _graphics.FrameLimit);
        // In the background a limit of 60 becomes 20, but one of 15 stays 15.
        return Raylib.IsWindowFocused() && !Raylib.IsWindowMinimized() ? limit : Math.Min(BackgroundFramesPerSecond, limit);
    }

    private void CleanUp(Scene scene)
    {
        // Must come first: Tidy plans the next one in 10 seconds, which the following line
        // shortens to the settling time.
        Tidy();
        (_isFirstTidyDue, _nextTidyAt) = (true, _world.Time.RealNow + SettlingSeconds);
    }

    /// <summary>
    /// Closes the gaps in memory that new characters leave. Only a blocking collection can do that, and its pause would be seen, so it waits until
    /// the player rests. Each scene gets a second collection, for what workers finish after the first.
    /// </summary>
    private void TidyAtRest()
    {
        double now = _world.Time.RealNow;
        bool isAtRest = now > _world.Input.LastInputTime + RestSeconds;
        if (now > _giveBackAt && (isAtRest || _isFirstTidyDue))
        {
            _giveBackAt = double.PositiveInfinity;
            NativeHeap.GiveBack();
        }

        // After the first tidy, new arrivals push the next one to at least 3 seconds from now, so
        // that it covers them together.
        if (!_isFirstTidyDue && _graphics.Arrivals.Count > 0)
        {
            (_nextTidyAt, _hasMemoryGaps) = (Math.Max(_nextTidyAt, now + RestSeconds), true);
        }
        else if (isAtRest && now > _nextTidyAt && HasPacked())
        {
            // Read before the flags move on. HasPacked usually returns false in the first frames
            // while its worker runs, so this branch is entered somewhat later.
            bool isDue = _isFirstTidyDue || _isSecondTidyDue;
            (_isFirstTidyDue, _isSecondTidyDue, _nextTidyAt) = (false, _isFirstTidyDue, now + RestSeconds);
            // If 50 MB were left after the last tidy, another one runs once more than 66 MB are in
            // long-lived use.
            if (isDue || LongLivedBytes() > _bytesAfterTidy + LeastWasteBytes)
            {
                Tidy();
            }
            else if (_hasMemoryGaps)
            {
                PlanGiveBack();
            }
        }
        else if ((_isFirstTidyDue || _isSecondTidyDue) && now > _nextTidyAt + MostTidyDelaySeconds && HasPacked())
        {
            // A scene entered at 100 is due at 102.5, so this first runs after 117.5 if the player
            // never rests, then every 15 seconds or so. The flags stay set, so the full tidy still
            // follows at the next rest.
            _nextTidyAt = now;
            // This frees the memory but leaves the gaps.
            GC.Collect(2, GCCollectionMode.Forced, blocking: false);
        }
    }

    /// <summary>Packs meshes that have not been in view yet. Returns true once a worker has finished.</summary>
    private bool HasPacked()
    {
        if (_packing is null)
        {
            // The list is made here, on the thread that changes the scene. The worker gets only
            // the finished array.
            Mesh[] unseen = [.. _world.ActiveScene.Objects.SelectMany(static o => o.Components).OfType<MeshRenderer>()
                .SelectMany(static r => r.CoarserMeshes.Append(r.Mesh)).OfType<Mesh>()
                .Where(static m => m is { OnlyShown: true, Device: null }).Distinct()];
            _packing = Task.Run(() => Array.ForEach(unseen, static m => m.Pack()));
        }

        if (!_packing.IsCompleted)
        {
            return false;
        }

        // The next tidy starts again with a fresh list of meshes.
        _packing = null;
        return true;
    }

    private void Tidy()
    {
        Gl.ReleaseCompiler();
        // The size is measured right after this collection, as the base for judging later growth.
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        (_bytesAfterTidy, _nextTidyAt) = (LongLivedBytes(), _world.Time.RealNow + TidyIntervalSeconds);
        _renderer.Tidy();
        PlanGiveBack();
    }

    /// <summary>Drivers free their memory only some frames later.</summary>
    private void PlanGiveBack() => (_hasMemoryGaps, _giveBackAt) = (false, _world.Time.RealNow + 1d);

    private static long LongLivedBytes()
    {
        // Index 2 is the oldest generation and 3 the heap of large objects. The sizes date from
        // the latest collection, so growth shows only after another one.
        var sizes = GC.GetGCMemoryInfo(GCKind.Any).GenerationInfo;
        return sizes[2].SizeAfterBytes + sizes[3].SizeAfterBytes;
    }

    private static unsafe Picture Read(int width, int height)
    {
        // Raylib gathers shapes before drawing them. Without this, the latest ones would be
        // missing from the picture.
        Rlgl.DrawRenderBatchActive();
        byte* pixels = Rlgl.ReadScreenPixels(width, height);
        var picture = Picture.Uninitialized(width, height);
        new Span<byte>(pixels, picture.Pixels.Length).CopyTo(picture.Pixels);
        // The pixels lie in Raylib's own memory, which the garbage collector doesn't free.
        Raylib.MemFree(pixels);
        return picture;
    }

    private static void Save(string file, int width, int height)
    {
        // The folder is null only if the path is a root.
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
        {
            Directory.CreateDirectory(folder);
        }

        File.WriteAllBytes(file, PictureFiles.EncodePng(Read(width, height)));
    }
}
