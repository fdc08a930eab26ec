using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Kobura.Engine;

namespace Kobura.Bench;

/// <summary>Plays a game and measures how long its frames take.</summary>
internal sealed partial class FrameWatch(GameWindow window)
{
    private const float Frame = 1f / 60f;

    private const int ThisThread = 3;

    private readonly List<double> _frames = [];

    /// <summary>Plays until the condition holds, and some frames more. Returns how many milliseconds the longest frame is above the median.</summary>
    public double Until(Func<bool> hasHappened, [CallerArgumentExpression(nameof(hasHappened))] string what = "")
    {
        _frames.Clear();
        int rest = 12;
        bool wasHeld = false;
        Patience.Until(() => rest <= 0, Show, what);
        return _frames.Max() - Usual;

        void Show()
        {
            double began = Worked();
            bool isOver = hasHappened();

            // After a while without input, the game would clean up its memory.
            window.World.Input.Touch();
            window.Step(Frame);
            bool isHeld = window.World.Get<Graphics>().IsHeld;
            if (!isHeld)
            {
                window.Draw();
            }

            // At the start of a scene the window keeps its last picture. The next frame may take long, because no movement is interrupted.
            double took = Worked() - began;
            if (!isHeld && !wasHeld)
            {
                _frames.Add(took);
            }

            wasHeld = isHeld;
            rest -= isOver ? 1 : 0;
            Thread.Sleep(TimeSpan.FromMilliseconds(Math.Max(0d, (Frame * 1000d) - took)));
        }
    }

    /// <summary>Plays for some seconds. Returns the same as <see cref="Until"/>.</summary>
    public double For(double seconds)
    {
        var clock = Stopwatch.StartNew();
        return Until(() => clock.Elapsed.TotalSeconds > seconds);
    }

    public double Usual => _frames.Order().ElementAt(_frames.Count / 2);

    /// <summary>Processor time of this thread. On other systems than Linux, the elapsed time.</summary>
    public static double Worked() => OperatingSystem.IsLinux() && Read(ThisThread, out var time) == 0
        ? (time.Seconds * 1e3) + (time.Nanoseconds / 1e6)
        : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Time time);

    private readonly record struct Time(nint Seconds, nint Nanoseconds);
}
