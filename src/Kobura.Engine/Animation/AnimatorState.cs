namespace Kobura.Engine;

public sealed class AnimatorState(string name, AnimatorMotion? motion)
{
    public string Name { get; } = name;

    /// <summary>Null shows the layers below.</summary>
    public AnimatorMotion? Motion { get; } = motion;

    public float Speed { get; set; } = 1f;

    public string? SpeedParameter { get; set; }

    /// <summary>
    /// Name of the float parameter with the character's real speed in metres a second. The steps adapt to it within natural limits.
    /// </summary>
    public string? PaceParameter { get; set; }

    /// <summary>Name of the earlier state that this one continues. From here, transitions from any state don't lead back to that state.</summary>
    public string? ContinuedState { get; set; }

    internal List<AnimatorTransition> Transitions { get; } = [];
}

internal sealed class AnimatorTransition
{
    public required AnimatorState To { get; init; }

    public required AnimatorCondition[] When { get; init; }

    public bool IsNegated { get; init; }

    public float LeastRounds { get; init; }

    public float BlendSeconds { get; init; }

    public bool IsOpen(ReadOnlySpan<float> values, double time)
    {
        if (time < LeastRounds)
        {
            return false;
        }

        foreach (ref readonly var condition in When.AsSpan())
        {
            if (!condition.Holds(values))
            {
                return IsNegated;
            }
        }

        return !IsNegated;
    }
}
