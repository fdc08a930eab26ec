namespace Kobura.Engine;

public enum NavPathState
{
    /// <summary>The agent has no destination.</summary>
    None,

    Pending,

    Complete,

    /// <summary>The destination can't be reached. The path ends as near as possible.</summary>
    Partial,

    /// <summary>There is no ground near the start or near the destination.</summary>
    Missing,
}
