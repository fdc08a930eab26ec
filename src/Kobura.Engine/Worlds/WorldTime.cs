namespace Kobura.Engine;

/// <summary>The world's own clock. It moves only when the world is stepped.</summary>
public sealed class WorldTime
{
    /// <summary>Length of one physics step in seconds of game time.</summary>
    public float PhysicsStep { get; set; } = 0.02f;

    /// <summary>How fast game time runs; 0 freezes everything that uses <see cref="Delta"/>.</summary>
    public float Scale { get; set; } = 1f;

    /// <summary>Game time stands still whatever <see cref="Scale"/> is, and the active scene with it: only its screens go on.</summary>
    public bool Stands { get; set; }

    /// <summary>Game seconds since the world began.</summary>
    public double Now { get; internal set; }

    /// <summary>Seconds since the world began, whatever <see cref="Scale"/> is.</summary>
    public double RealNow { get; internal set; }

    /// <summary>Game seconds of the current frame.</summary>
    public float Delta { get; internal set; }

    /// <summary>Seconds of the current frame, whatever <see cref="Scale"/> is.</summary>
    public float RealDelta { get; internal set; }

    public long Frame { get; internal set; }
}
