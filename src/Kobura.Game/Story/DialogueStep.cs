using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>One line of a conversation, as <see cref="ConversationReader"/> explains it.</summary>
public sealed record DialogueStep(StepKind Kind, string Source, Script? Condition = null)
{
    /// <summary>"You" for the player, "She" for whoever the player talks to, otherwise a name; empty for a narrator.</summary>
    public string Speaker { get; init; } = "";

    public IReadOnlyList<string> Gestures { get; init; } = [];

    public string Text { get; init; } = "";

    /// <summary>Identifier of a voice line; empty for none.</summary>
    public string Voice { get; init; } = "";

    public Action? Started { get; init; }

    /// <summary>The entry or conversation at which to continue; empty for the next line.</summary>
    public string Target { get; init; } = "";

    public Script? Action { get; init; }

    public string ActionText { get; init; } = "";
}
