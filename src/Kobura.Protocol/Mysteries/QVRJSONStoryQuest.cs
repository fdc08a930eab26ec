using System.Collections.Immutable;

namespace Kobura.Protocol.Mysteries;

/// <summary>
/// A riddle of a day. Its name is the title for players. Things and people solve it by its <see cref="QVRJSONObjective.quest"/>, which is
/// unique within the day. The riddle appears after the one in <see cref="QVRJSONObjective.after"/> is solved.
/// </summary>
public sealed class QVRJSONStoryQuest : QVRJSONObjective
{
    public const string Mandatory = "Mandatory", Optional = "Optional", Followup = "Followup";

    public string quest_type = Mandatory;

    public string quest_description = "";

    public static ImmutableArray<string> Kinds { get; } = [Mandatory, Optional, Followup];
}
