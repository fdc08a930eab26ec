/*
 * Judges frames in groups of 24 by their middle time. Above 40 ms the scale falls by 0.15 at once,
 * to 0.55 at least; it rises again only after four groups in a row below 20 ms.
 */
namespace Kobura.Engine;

/// <summary>Lowers the picture's resolution on slow machines.</summary>
public sealed class FrameEasing
{
    private const int GroupFrames = 24;

    private const double SlowFrameSeconds = 1d / 25d;

    private const double FastFrameSeconds = 1d / 50d;

    private const float LeastScale = 0.55f;

    private const float ScaleStep = 0.15f;

    private readonly double[] _seconds = new double[GroupFrames];
    private int _count;
    private int _fastGroups;

    public float Scale { get; private set; } = 1f;

    public void AddFrame(double seconds)
    {
        _seconds[_count++] = seconds;
        if (_count < GroupFrames)
        {
            return;
        }

        _count = 0;
        Array.Sort(_seconds);
        // A few very long frames don't move the middle value, as they would an average.
        double usual = _seconds[GroupFrames / 2];
        _fastGroups = usual < FastFrameSeconds ? _fastGroups + 1 : 0;
        if (usual > SlowFrameSeconds)
        {
            Scale = MathF.Max(LeastScale, Scale - ScaleStep);
        }
        else if (_fastGroups >= 4 && Scale < 1f)
        {
            _fastGroups = 0;
            Scale = MathF.Min(1f, Scale + ScaleStep);
        }
    }
}
