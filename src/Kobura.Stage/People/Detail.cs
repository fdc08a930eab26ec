namespace Kobura.Stage.People;

/// <summary>How fine a model is made: 0 for close up, 1 for some metres away, 2 for far.</summary>
internal readonly record struct Detail(int Level)
{
    public const int Levels = 3;

    public bool IsNear => Level == 0;

    public bool IsFar => Level == 2;

    /// <summary>
    /// Number of corners around a thing that has <paramref name="near"/> at level 0. Always a multiple of four, so that seams meet.
    /// </summary>
    public int Sides(int near) => Math.Max(4, (int)MathF.Round(near * (Level switch { 0 => 1f, 1 => 0.52f, _ => 0.3f }) / 4f) * 4);

    public int Pieces(int near) => Math.Max(1, (int)MathF.Round(near * (Level switch { 0 => 1f, 1 => 0.55f, _ => 0.3f })));

    /// <summary>Rows between two rings of a loft; 0.5 uses only every second ring.</summary>
    public float Steps(int near) => Level switch { 0 => near, 1 => Math.Max(1f, near / 2f), _ => 0.5f };
}
