namespace Kobura.Engine;

public sealed class WorldTime
{
    public float PhysicsStepSeconds { get; set; } = 0.02f;

    public float Scale { get; set; } = 1f;

    /// <summary>While true, the active scene's components receive no frames, except screens.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Game seconds since the world began.</summary>
    public double Now { get; internal set; }

    /// <summary>Real seconds since the world began. Very long frames count as shorter ones.</summary>
    public double RealNow { get; internal set; }

    /// <summary>Game seconds of the current frame.</summary>
    public float Delta { get; internal set; }

    /// <summary>Real seconds of the current frame. A very long frame counts as a shorter one.</summary>
    public float RealDelta { get; internal set; }

    public long Frame { get; internal set; }
}
