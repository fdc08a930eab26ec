namespace Kobura.Game.Story;

/// <summary>The kind of a line in a conversation.</summary>
public enum StepKind
{
    /// <summary>A person or the narrator says something.</summary>
    Say,

    /// <summary>An answer that the player can choose.</summary>
    Choice,

    /// <summary>Continues at another entry.</summary>
    Go,

    /// <summary>Runs a script.</summary>
    Do,
}
