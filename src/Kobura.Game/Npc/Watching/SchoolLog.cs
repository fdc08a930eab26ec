using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places;

namespace Kobura.Game.Npc;

/// <summary>What students did of late that others may like to know.</summary>
[PartOf(Home.Map)]
public sealed class SchoolLog : Component
{
    private const int Most = 30;

    private readonly List<(string Time, string Who, string Text)> _lines = [];

    /// <summary>The newest first.</summary>
    public IReadOnlyList<(string Time, string Who, string Text)> Lines => _lines;

    public static void Note(SceneObject who, string text) => who.World.First<SchoolLog>()?.Add(who.Name, text);

    private void Add(string who, string text)
    {
        _lines.Insert(0, (SchoolClock.Instance.Text, who, text));
        if (_lines.Count > Most)
        {
            _lines.RemoveAt(Most);
        }
    }
}
