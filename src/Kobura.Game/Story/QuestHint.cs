using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>What to do next for a quest.</summary>
/// <param name="Target">Name of the object where; empty if the player shall find out.</param>
public sealed record QuestHint(string Text, string Target)
{
    /// <summary>A target that stands for the nearest person whom the player hasn't met.</summary>
    public const string Anybody = "*";

    public const string Flag = "flag";

    /// <summary>Marks the way there.</summary>
    public string Icon { get; init; } = Flag;

    /// <summary>The thing itself, for what has no name of its own.</summary>
    public SceneObject? Thing { get; init; }

    /// <summary>What stands over it outside a quest: the person who needs the player. Of all targets only people have names of two words.</summary>
    public string Title { get => field ?? (Target.Contains(' ') ? Target : "Somebody needs you"); init; }

    /// <summary>How the names of what is sought there begin, if it is many things; empty otherwise.</summary>
    public string Seeks { get; init; } = "";
}
