namespace Kobura.Engine;

public enum NavPathState
{
    None,

    Pending,

    Complete,

    Partial,

    /// <summary>There is no ground near the start or near the destination.</summary>
    Missing,
}
