using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Kobura.Engine;

namespace Kobura.Bench;

internal sealed partial class FrameWatch(GameWindow window)
{
    private const float FrameSeconds = 1f / 60f;

    private const int ClockThreadCpuTimeId = 3;

    private readonly List<double> _frameMilliseconds = [];

    /// <summary>Plays until the condition holds, and some frames more. Returns how many milliseconds the longest frame is above the median.</summary>
    public double Until(Func<bool> hasHappened, [CallerArgumentExpression(nameof(hasHappened))] string what = "")
    {
        _frameMilliseconds.Clear();
        int rest = 12;
        bool wasHeld = false;
        Patience.Until(() => rest <= 0, Show, what);
        return _frameMilliseconds.Max() - MedianMilliseconds;

        void Show()
        {
            double began = ProcessorMilliseconds();
            bool isOver = hasHappened();

            // After a while without input, the game would clean up its memory.
            window.World.Input.MarkActive();
            window.Step(FrameSeconds);
            bool isHeld = window.World.Get<Graphics>().IsPictureFrozen;
            if (!isHeld)
            {
                window.Draw();
            }

            // While a scene starts, the window keeps its last picture. Until it has shown a new one, frames interrupt no movement, so
            // they don't count.
            double took = ProcessorMilliseconds() - began;
            if (!isHeld && !wasHeld)
            {
                _frameMilliseconds.Add(took);
            }

            wasHeld = isHeld;
            rest -= isOver ? 1 : 0;
            Thread.Sleep(TimeSpan.FromMilliseconds(Math.Max(0d, (FrameSeconds * 1000d) - took)));
        }
    }

    public double For(double seconds)
    {
        var clock = Stopwatch.StartNew();
        return Until(() => clock.Elapsed.TotalSeconds > seconds);
    }

    public double MedianMilliseconds => _frameMilliseconds.Order().ElementAt(_frameMilliseconds.Count / 2);

    public static double ProcessorMilliseconds() => OperatingSystem.IsLinux() && Read(ClockThreadCpuTimeId, out var time) == 0
        ? (time.Seconds * 1e3) + (time.Nanoseconds / 1e6)
        : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Time time);

    private readonly record struct Time(nint Seconds, nint Nanoseconds);
}
