using System.Globalization;

namespace Kobura.Protocol.Mysteries;

public sealed class StoryDay
{
    private readonly Dictionary<string, QVRJSONObjective> _objectives = [];

    /// <summary>Number of the day, from 0 for the prologue.</summary>
    public required int Number { get; init; }

    public required string Title { get; init; }

    public required string Name { get; init; }

    public string Picture => string.Create(CultureInfo.InvariantCulture, $"pictures/mysteries-{Number}");

    /// <summary>X, Y and Z of the camera and of the point at which it looks, then its vertical field of view in degrees.</summary>
    public required IReadOnlyList<float> PictureCamera { get; init; }

    public IReadOnlyList<QVRJSONDialogue> OpeningLines { get; init; } = [];

    public required QVRJSONStoryModeChapterInit Start { get; init; }

    public IEnumerable<QVRJSONStoryQuest> Quests => _objectives.Values.OfType<QVRJSONStoryQuest>();

    /// <summary>The day's quests and everything in its map, by names that never change.</summary>
    public IReadOnlyDictionary<string, QVRJSONObjective> Objectives => _objectives;

    internal void Add(string key, QVRJSONObjective objective) => _objectives.Add(key, objective);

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
