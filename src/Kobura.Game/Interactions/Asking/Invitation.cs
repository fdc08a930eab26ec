using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Interactions;

/// <summary>
/// Something that a player can ask another one for. Mark a static field with [Listed], and it appears in the list of actions with a player nearby.
/// </summary>
public sealed record Invitation(string Key, string Text, string Icon)
{
    /// <summary>The question for the other player, from the asker's name in quotation marks and the chosen option.</summary>
    public required Func<string, string, string> Question { get; init; }

    /// <summary>Null for actions that end with the yes, such as becoming friends.</summary>
    public Engagement? SharedEngagement { get; init; }

    public float SecondsToAnswer { get; init; } = 20f;

    public float MostSharedSeconds { get; init; } = float.PositiveInfinity;

    public DoStats? YesStatistic { get; init; }

    public Func<IEnumerable<ActionOption>>? Options { get; init; }

    /// <summary>The gift for the chosen option; empty for none. The asker holds it during the question, the other player after a yes.</summary>
    public Func<string, string> Gift { get; init; } = static _ => "";

    public bool NeedsSimilarHeight { get; init; }

    public Func<SceneObject, bool> IsWelcome { get; init; } = static _ => true;

    /// <summary>Why the player can't ask that avatar for the chosen option now; null if they can.</summary>
    public Func<Avatar, Avatar, string, string?> WhyNot { get; init; } = static (_, _, _) => null;

    /// <summary>Asks the player to allow such questions; empty if no permission is needed.</summary>
    public string PermissionText { get; init; } = "";

    public Action<SceneObject> Allow { get; init; } = static _ => { };

    /// <summary>Called in the games of both players when the action begins.</summary>
    public Action<Accord> Begins { get; init; } = static _ => { };

    public Action<Accord> Ends { get; init; } = static _ => { };
}
