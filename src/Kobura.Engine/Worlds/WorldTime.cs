namespace Kobura.Engine;

/// <summary>The world's own clock. It moves only when the world is stepped.</summary>
public sealed class WorldTime
{
    /// <summary>Length of one physics step in seconds of game time.</summary>
    public float PhysicsStep { get; set; } = 0.02f;

    /// <summary>Speed of game time; 0 stops everything that uses <see cref="Delta"/>.</summary>
    public float Scale { get; set; } = 1f;

    /// <summary>Whether game time stands still, whatever <see cref="Scale"/> is. In the active scene only screens still receive frames.</summary>
    public bool Stands { get; set; }

    /// <summary>Game seconds since the world began.</summary>
    public double Now { get; internal set; }

    /// <summary>Sum of all <see cref="RealDelta"/> since the world began.</summary>
    public double RealNow { get; internal set; }

    /// <summary>Game seconds of the current frame.</summary>
    public float Delta { get; internal set; }

    /// <summary>Real seconds of the current frame, independent of <see cref="Scale"/>. A very long frame counts as a shorter one.</summary>
    public float RealDelta { get; internal set; }

    public long Frame { get; internal set; }
}
