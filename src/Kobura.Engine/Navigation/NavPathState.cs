namespace Kobura.Engine;

public enum NavPathState
{
    /// <summary>It wants to go nowhere.</summary>
    None,

    /// <summary>The way is being looked for.</summary>
    Pending,

    /// <summary>The way leads to the destination.</summary>
    Complete,

    /// <summary>The destination can't be reached; the way ends as near as one can get.</summary>
    Partial,

    /// <summary>There is no ground here or there.</summary>
    Missing,
}
