namespace Kobura.Engine;

/// <summary>Result of moving a character's shape.</summary>
internal enum SweepResult
{
    Free,
    Hit,

    /// <summary>The shape was inside something from the start.</summary>
    Stuck,
}
