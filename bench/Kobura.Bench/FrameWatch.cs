using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Kobura.Engine;

namespace Kobura.Bench;

/// <summary>Plays a game and notes how long its frames take.</summary>
internal sealed partial class FrameWatch(GameWindow window)
{
    private const float Frame = 1f / 60f;
    private const int ThisThread = 3;

    private readonly List<double> _frames = [];

    /// <summary>Plays until something has happened and some frames more; gives how much longer than usual the longest frame took.</summary>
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

            // A hand is on the mouse: who does nothing for a while has the game clear up meanwhile, whatever else happens.
            window.World.Input.Touch();
            window.Step(Frame);
            bool isHeld = window.World.Get<Graphics>().IsHeld;
            if (!isHeld)
            {
                window.Draw();
            }

            // As a place begins the window keeps its last picture, and the first new one may take long: there is nothing yet that could stop.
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

    /// <summary>The same for so many seconds.</summary>
    public double For(double seconds)
    {
        var clock = Stopwatch.StartNew();
        return Until(() => clock.Elapsed.TotalSeconds > seconds);
    }

    public double Usual => _frames.Order().ElementAt(_frames.Count / 2);

    /// <summary>Milliseconds that this thread has worked: on a busy machine, others' work doesn't count. Elsewhere than on Linux it's the clock.</summary>
    public static double Worked() => OperatingSystem.IsLinux() && Read(ThisThread, out var time) == 0
        ? (time.Seconds * 1e3) + (time.Nanoseconds / 1e6)
        : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    /// <summary>The files of the system tell the same, but only to the last of its ticks, which are four milliseconds apart.</summary>
    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Time time);

    private readonly record struct Time(nint Seconds, nint Nanoseconds);
}
