/*
 * Measures each frame of the tour in Play and sums them up in Print, which also empties the list,
 * so each report covers the frames since the one before.
 */
using System.Diagnostics;
using System.Runtime;
using Kobura.Engine;

namespace Kobura.Tour;

/// <summary>Plays at the speed of a real game, and prints the longest frames of each step with their causes.</summary>
internal sealed class FrameWatch
{
    private const double LongFrameMilliseconds = 50d;

    private const int MostPrintedFrames = 5;

    private readonly List<(double All, double Step, double Code, double Memory)> _frames = [];

    public void Play(GameWindow window, float seconds)
    {
        // Both counters only grow, so their values before the frame are subtracted afterwards to
        // get the frame's own share.
        var (code, memory) = (JitInfo.GetCompilationTime(currentThread: true), GC.GetTotalPauseDuration());
        long began = Stopwatch.GetTimestamp();
        window.Step(seconds);
        double step = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        window.Draw();
        double all = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        _frames.Add((all, step, (JitInfo.GetCompilationTime(currentThread: true) - code).TotalMilliseconds, (GC.GetTotalPauseDuration() - memory).TotalMilliseconds));
        // Only the rest of the frame is slept through: a frame of 33 ms that took 10 waits 23, and
        // one that took longer doesn't wait.
        Thread.Sleep(TimeSpan.FromMilliseconds(Math.Max(0d, (seconds * 1000d) - all)));
    }

    public void Print(string name)
    {
        // The usual time is the median, which a few long frames hardly change. At least one frame
        // must have been played since the last report.
        Console.WriteLine($"{name}: {_frames.Count} frames, usually {_frames.Select(static f => f.All).Order().ElementAt(_frames.Count / 2):0} ms");
        foreach (var (all, step, code, memory) in _frames.Where(static f => f.All > LongFrameMilliseconds).OrderByDescending(static f => f.All).Take(MostPrintedFrames))
        {
            // Compiling and memory are already contained in the two times before them and don't
            // add to the total.
            Console.WriteLine($"  {all,5:0} ms: game {step:0}, drawing {all - step:0}; of both, new code {code:0} and clearing memory {memory:0}");
        }

        _frames.Clear();
    }
}
