using System.Diagnostics;

namespace Kobura.Engine;

internal sealed class FramePacer
{
    private long _last = Stopwatch.GetTimestamp();
    private long _due = Stopwatch.GetTimestamp();

    public float Wait(int framesPerSecond)
    {
        long step = Stopwatch.Frequency / Math.Max(1, framesPerSecond);
        long now = Stopwatch.GetTimestamp();

        // After a long frame the next one begins at once, but lost time is not made up by a rush of frames.
        _due = Math.Max(_due + step, now - step);
        if (_due > now)
        {
            Thread.Sleep(TimeSpan.FromSeconds((double)(_due - now) / Stopwatch.Frequency));
            now = Stopwatch.GetTimestamp();
        }

        float seconds = (float)((double)(now - _last) / Stopwatch.Frequency);
        _last = now;
        return seconds;
    }
}
