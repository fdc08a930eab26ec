using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Interactions;

/// <summary>
/// Something that one player may ask another for. Mark a static one with [Listed], and it stands in the list of what to do with a
/// player nearby; <see cref="Invitations"/> asks, waits for the answer and lets both begin.
/// </summary>
/// <param name="Key">Names it among players.</param>
/// <param name="Text">What players read in the list.</param>
/// <param name="Icon">Its icon in the theme.</param>
public sealed record Invitation(string Key, string Text, string Icon)
{
    /// <summary>What the other one reads, from the asker's name in quotation marks and the chosen option.</summary>
    public required Func<string, string, string> Question { get; init; }

    /// <summary>
    /// What both are busy with from the yes until one of them stops it, leaves or does something else. Null for what is done with
    /// the yes, such as becoming friends.
    /// </summary>
    public Engagement? Together { get; init; }

    /// <summary>Seconds for an answer.</summary>
    public float SecondsToAnswer { get; init; } = 20f;

    /// <summary>Seconds after which it ends by itself.</summary>
    public float Lasts { get; init; } = float.PositiveInfinity;

    /// <summary>What a yes counts as in the statistics, if it counts.</summary>
    public DoStats? Counts { get; init; }

    /// <summary>More to choose before asking, such as which gift.</summary>
    public Func<IEnumerable<ActionOption>>? Options { get; init; }

    /// <summary>The gift that the asker holds out from the question on and the other one has after a yes, from the chosen option; empty for none.</summary>
    public Func<string, string> Gift { get; init; } = static _ => "";

    /// <summary>Only for two of about the same height.</summary>
    public bool NeedsAlike { get; init; }

    /// <summary>Whether the avatar's player wants to be asked at all.</summary>
    public Func<SceneObject, bool> IsWelcome { get; init; } = static _ => true;

    /// <summary>Why the player needn't ask that avatar for the chosen option now; null if they can.</summary>
    public Func<Avatar, Avatar, string, string?> WhyNot { get; init; } = static (_, _, _) => null;

    /// <summary>What players read at the first question, before they have allowed such questions; empty if it needs no permission.</summary>
    public string Leave { get; init; } = "";

    /// <summary>The avatar's player wants to be asked from now on.</summary>
    public Action<SceneObject> Allow { get; init; } = static _ => { };

    /// <summary>What happens at each of the two when it begins.</summary>
    public Action<Accord> Begins { get; init; } = static _ => { };

    /// <summary>What happens at each of the two when it is over, for any reason.</summary>
    public Action<Accord> Ends { get; init; } = static _ => { };
}
