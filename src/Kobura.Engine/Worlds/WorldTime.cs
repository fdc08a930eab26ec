namespace Kobura.Engine;

public sealed class WorldTime
{
    public float PhysicsStepSeconds { get; set; } = 0.02f;

    public float Scale { get; set; } = 1f;

    /// <summary>In the active scene, only screens then receive frames.</summary>
    public bool IsPaused { get; set; }

    public double Now { get; internal set; }

    /// <summary>Real seconds since the world began. Very long frames count as shorter ones.</summary>
    public double RealNow { get; internal set; }

    public float Delta { get; internal set; }

    public float RealDelta { get; internal set; }

    public long Frame { get; internal set; }
}
