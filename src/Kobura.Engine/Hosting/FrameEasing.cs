namespace Kobura.Engine;

/// <summary>Watches how long frames take and says how fine the picture may be, so that the game stays fluent.</summary>
public sealed class FrameEasing
{
    /// <summary>Frames that are judged together: single slow ones don't count.</summary>
    private const int Group = 24;

    /// <summary>Seconds of work for a frame above which the picture gets coarser.</summary>
    private const double TooSlow = 1d / 25d;

    /// <summary>Seconds of work for a frame below which the picture may get finer again.</summary>
    private const double Fast = 1d / 50d;

    /// <summary>Smallest scale of the picture.</summary>
    private const float Coarsest = 0.55f;

    /// <summary>Change of the scale at a time.</summary>
    private const float Step = 0.15f;

    private readonly double[] _seconds = new double[Group];
    private int _count;
    private int _fastGroups;

    /// <summary>1 for the full picture, less for a coarser one.</summary>
    public float Scale { get; private set; } = 1f;

    /// <summary>Takes the time that the work for one frame took.</summary>
    public void Count(double seconds)
    {
        _seconds[_count++] = seconds;
        if (_count < Group)
        {
            return;
        }

        _count = 0;
        Array.Sort(_seconds);
        double usual = _seconds[Group / 2];
        _fastGroups = usual < Fast ? _fastGroups + 1 : 0;
        if (usual > TooSlow)
        {
            Scale = MathF.Max(Coarsest, Scale - Step);
        }
        else if (_fastGroups >= 4 && Scale < 1f)
        {
            // Only after a while, or the picture would keep changing.
            _fastGroups = 0;
            Scale = MathF.Min(1f, Scale + Step);
        }
    }
}
