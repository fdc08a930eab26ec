namespace Kobura.Game.Story;

/// <summary>What one line of a conversation does.</summary>
public enum StepKind
{
    /// <summary>Somebody says something, or it is told what happens.</summary>
    Say,

    /// <summary>The player may say this.</summary>
    Choice,

    /// <summary>Goes on at another entry.</summary>
    Go,

    /// <summary>Runs a script.</summary>
    Do,
}
