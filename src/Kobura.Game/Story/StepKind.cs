namespace Kobura.Game.Story;

/// <summary>The kind of a line in a conversation.</summary>
public enum StepKind
{
    Say,

    Choice,

    /// <summary>Continues at another entry.</summary>
    Go,

    /// <summary>Runs a script.</summary>
    Do,
}
