namespace Kobura.Engine;

/// <summary>What a stepwise routine yields: when it wants to go on.</summary>
public readonly struct Wait
{
    internal enum Kind { Frame, Seconds, RealSeconds, Until, Steps }

    internal Kind What { get; private init; }

    internal float Length { get; private init; }

    internal Func<bool>? Condition { get; private init; }

    internal IEnumerable<Wait>? Inner { get; private init; }

    /// <summary>Goes on in the next frame.</summary>
    public static Wait Frame => default;

    /// <summary>Goes on after that much game time.</summary>
    public static Wait Seconds(float seconds) => new() { What = Kind.Seconds, Length = seconds };

    /// <summary>Goes on after that much time, also while the game is frozen.</summary>
    public static Wait RealSeconds(float seconds) => new() { What = Kind.RealSeconds, Length = seconds };

    /// <summary>Goes on in the first frame in which the condition holds.</summary>
    public static Wait Until(Func<bool> condition) => new() { What = Kind.Until, Condition = condition };

    /// <summary>Goes on when the task has ended, well or badly; the caller looks at its outcome.</summary>
    public static Wait For(Task task) => Until(() => task.IsCompleted);

    /// <summary>Goes on when the other routine has ended.</summary>
    public static Wait For(Routine routine) => Until(() => routine.IsDone);

    /// <summary>Runs other steps to their end first, as part of this routine.</summary>
    public static Wait Run(IEnumerable<Wait> steps) => new() { What = Kind.Steps, Inner = steps };
}
