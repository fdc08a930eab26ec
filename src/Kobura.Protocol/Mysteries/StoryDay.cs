using System.Globalization;

namespace Kobura.Protocol.Mysteries;

/// <summary>A day of the story as it comes with the game.</summary>
public sealed class StoryDay
{
    private readonly Dictionary<string, QVRJSONObjective> _objectives = [];

    /// <summary>From 0 for the prologue.</summary>
    public required int Number { get; init; }

    public required string Title { get; init; }

    /// <summary>The day in words.</summary>
    public required string Name { get; init; }

    /// <summary>Texture that shows it.</summary>
    public string Picture => string.Create(CultureInfo.InvariantCulture, $"pictures/mysteries-{Number}");

    /// <summary>From where that is taken, x y z, the point in its middle, and the height of the view in degrees.</summary>
    public required IReadOnlyList<float> Sight { get; init; }

    /// <summary>What is told before it begins.</summary>
    public IReadOnlyList<QVRJSONDialogue> Lines { get; init; } = [];

    public required QVRJSONStoryModeChapterInit Start { get; init; }

    public IEnumerable<QVRJSONStoryQuest> Quests => _objectives.Values.OfType<QVRJSONStoryQuest>();

    /// <summary>All that is in its map, by names that stay for good.</summary>
    public IReadOnlyDictionary<string, QVRJSONObjective> Objectives => _objectives;

    internal void Add(string key, QVRJSONObjective objective) => _objectives.Add(key, objective);

    /// <summary>Puts together what the map shall have that day.</summary>
    public QVRJSONStoryModeItems With(IEnumerable<QVRJSONObjective> objectives)
    {
        var day = new QVRJSONStoryModeItems { chapterInit = StoryJson.Read<QVRJSONStoryModeChapterInit>(StoryJson.Write(Start))! };
        foreach (var objective in objectives)
        {
            day.Add(objective);
        }

        return day;
    }
}
