/*
 * Describes one pause of a routine as a plain value: a kind and the data that kind needs. Routine
 * reads it after each step and does the actual waiting.
 */
namespace Kobura.Engine;

/// <summary>Tells when a stepwise routine continues. The routine yields it.</summary>
public readonly struct Wait
{
    /// <summary>
    /// Frame must stay first, since the default value of the struct has kind 0 and stands for a
    /// wait of one frame.
    /// </summary>
    internal enum Kind { Frame, Seconds, RealSeconds, Until, Steps }

    internal Kind WaitKind { get; private init; }

    internal float WaitSeconds { get; private init; }

    internal Func<bool>? Condition { get; private init; }

    internal IEnumerable<Wait>? Inner { get; private init; }

    public static Wait Frame => default;

    public static Wait Seconds(float seconds) => new() { WaitKind = Kind.Seconds, WaitSeconds = seconds };

    public static Wait RealSeconds(float seconds) => new() { WaitKind = Kind.RealSeconds, WaitSeconds = seconds };

    /// <summary>
    /// The condition is asked anew each time the routine is advanced, so it should be cheap.
    /// </summary>
    public static Wait Until(Func<bool> condition) => new() { WaitKind = Kind.Until, Condition = condition };

    /// <summary>Continues after a failure too. The caller checks the result.</summary>
    public static Wait For(Task task) => Until(() => task.IsCompleted);

    public static Wait For(Routine routine) => Until(() => routine.IsDone);

    public static Wait Run(IEnumerable<Wait> steps) => new() { WaitKind = Kind.Steps, Inner = steps };
}
