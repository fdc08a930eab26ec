using System.Collections.Immutable;

namespace Kobura.Protocol.Mysteries;

/// <summary>
/// A riddle of the day. Its name is the title that players read; things and people solve it by its <see cref="QVRJSONObjective.quest"/>, which no
/// other of that day has; they hear of it once the one named by <see cref="QVRJSONObjective.after"/> is solved.
/// </summary>
public sealed class QVRJSONStoryQuest : QVRJSONObjective
{
    public const string Mandatory = "Mandatory", Optional = "Optional", Followup = "Followup";

    public string quest_type = Mandatory;

    /// <summary>What to do for it.</summary>
    public string quest_description = "";

    public static ImmutableArray<string> Kinds { get; } = [Mandatory, Optional, Followup];
}
