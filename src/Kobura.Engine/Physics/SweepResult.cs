namespace Kobura.Engine;

/// <summary>How the way of a character's shape ended.</summary>
internal enum SweepResult
{
    Free,
    Hit,

    /// <summary>It was inside something from the start.</summary>
    Stuck,
}
