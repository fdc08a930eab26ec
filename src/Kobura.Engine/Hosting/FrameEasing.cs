namespace Kobura.Engine;

/// <summary>Measures how long frames take and lowers the picture's resolution on slow machines, so that the game stays smooth.</summary>
public sealed class FrameEasing
{
    /// <summary>Measured together, because single slow frames don't count.</summary>
    private const int GroupFrames = 24;

    private const double SlowFrameSeconds = 1d / 25d;

    private const double FastFrameSeconds = 1d / 50d;

    private const float LeastScale = 0.55f;

    /// <summary>Change of the resolution's scale in one adjustment.</summary>
    private const float Step = 0.15f;

    private readonly double[] _seconds = new double[GroupFrames];
    private int _count;
    private int _fastGroups;

    /// <summary>Scale of the picture's resolution: 1 is full resolution.</summary>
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
        double usual = _seconds[GroupFrames / 2];
        _fastGroups = usual < FastFrameSeconds ? _fastGroups + 1 : 0;
        if (usual > SlowFrameSeconds)
        {
            Scale = MathF.Max(LeastScale, Scale - Step);
        }
        else if (_fastGroups >= 4 && Scale < 1f)
        {
            // The resolution rises only after several fast groups, or it would keep changing.
            _fastGroups = 0;
            Scale = MathF.Min(1f, Scale + Step);
        }
    }
}
