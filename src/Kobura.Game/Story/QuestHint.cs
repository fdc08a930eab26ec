using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>The next step of a quest.</summary>
/// <param name="Target">Name of the object to go to; empty if the player shall find out.</param>
public sealed record QuestHint(string Text, string Target)
{
    /// <summary>The target that stands for the nearest person whom the player hasn't met.</summary>
    public const string Anybody = "*";

    public const string Flag = "flag";

    public string Icon { get; init; } = Flag;

    /// <summary>For a target without a name.</summary>
    public SceneObject? TargetObject { get; init; }

    /// <summary>The title of a target that isn't part of the followed quest; by default the target, if it is a full name.</summary>
    public string Title { get => field ?? (Target.Contains(' ') ? Target : "Somebody needs you"); init; }

    /// <summary>Empty if the target is a single thing.</summary>
    public string ThingPrefix { get; init; } = "";
}
