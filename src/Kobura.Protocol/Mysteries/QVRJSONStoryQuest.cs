using System.Collections.Immutable;

namespace Kobura.Protocol.Mysteries;

/// <summary>
/// A riddle of a day. Its name is the title for players. Its <see cref="QVRJSONObjective.quest"/> is a key that is unique within the day. The
/// things and people that solve the riddle have the same key. The riddle appears after the one in <see cref="QVRJSONObjective.after"/> is solved.
/// </summary>
public sealed class QVRJSONStoryQuest : QVRJSONObjective
{
    public const string Mandatory = "Mandatory", Optional = "Optional", Followup = "Followup";

    public string quest_type = Mandatory;

    public string quest_description = "";

    public static ImmutableArray<string> Kinds { get; } = [Mandatory, Optional, Followup];
}
