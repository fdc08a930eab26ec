namespace Kobura.Game.Story;

/// <summary>What one line of a conversation does.</summary>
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
