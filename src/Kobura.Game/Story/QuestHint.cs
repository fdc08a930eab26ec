using Kobura.Engine;

namespace Kobura.Game.Story;

/// <param name="Target">Name of the person, thing or scene to go to. It is empty if the player shall find out, or if <see cref="TargetObject"/> is
/// set.</param>
public sealed record QuestHint(string Text, string Target)
{
    /// <summary>The target that stands for the nearest person whom the player hasn't met.</summary>
    public const string Anybody = "*";

    public const string Flag = "flag";

    public string Icon { get; init; } = Flag;

    public SceneObject? TargetObject { get; init; }

    public string Title { get => field ?? (Target.Contains(' ') ? Target : "Somebody needs you"); init; }

    /// <summary>How the names of the things begin, if any of several things can be the target; otherwise empty.</summary>
    public string ThingPrefix { get; init; } = "";
}
