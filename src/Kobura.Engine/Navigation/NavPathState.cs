namespace Kobura.Engine;

public enum NavPathState
{
    /// <summary>The agent has no destination.</summary>
    None,

    /// <summary>The path is being searched.</summary>
    Pending,

    /// <summary>The path leads to the destination.</summary>
    Complete,

    /// <summary>The destination can't be reached. The path ends as near as possible.</summary>
    Partial,

    /// <summary>There is no ground at the start or at the destination.</summary>
    Missing,
}
