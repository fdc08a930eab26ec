namespace Kobura.Engine;

public sealed class AnimatorState(string name, AnimatorMotion? motion)
{
    public string Name { get; } = name;

    /// <summary>The motion that the state plays. Without one the layer shows the layers below.</summary>
    public AnimatorMotion? Motion { get; } = motion;

    public float Speed { get; set; } = 1f;

    /// <summary>Name of a float parameter that multiplies the speed.</summary>
    public string? SpeedBy { get; set; }

    /// <summary>
    /// Name of a float parameter with the real speed over the ground in metres a second. The clips then play faster or slower
    /// to match the steps, within natural limits.
    /// </summary>
    public string? PaceBy { get; set; }

    /// <summary>Name of the state that this one continues. While this one plays, transitions that start from any state don't lead back to it.</summary>
    public string? PartOf { get; set; }

    internal List<AnimatorTransition> Ways { get; } = [];
}

internal sealed class AnimatorTransition
{
    public required AnimatorState To { get; init; }

    public required AnimatorCondition[] When { get; init; }

    /// <summary>Whether the transition happens when the conditions do not all hold.</summary>
    public bool Unless { get; init; }

    /// <summary>Rounds of the motion that must have played before the transition.</summary>
    public float After { get; init; }

    public float Blend { get; init; }

    public bool IsOpen(ReadOnlySpan<float> values, double time)
    {
        if (time < After)
        {
            return false;
        }

        foreach (ref readonly var condition in When.AsSpan())
        {
            if (!condition.Holds(values))
            {
                return Unless;
            }
        }

        return !Unless;
    }
}
