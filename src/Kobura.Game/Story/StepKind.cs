namespace Kobura.Game.Story;

public enum StepKind
{
    Say,

    Choice,

    /// <summary>Continues at another entry.</summary>
    Go,

    /// <summary>Runs a script.</summary>
    Do,
}
