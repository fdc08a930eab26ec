namespace Kobura.Engine;

internal enum SweepResult
{
    Free,
    Hit,

    /// <summary>The shape was inside something from the start.</summary>
    Stuck,
}
