using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Story;

/// <summary>The place of a person in a story.</summary>
/// <param name="SpotName">The object where the person stands; empty for any free spot.</param>
public sealed record StoryPerson(string Name, string Scene, string SpotName, Script? Condition = null, bool IsStrolling = false)
{
    /// <summary>Where a person is now, or null if they can't be met.</summary>
    public static StoryPerson? Find(IEnumerable<StoryPerson> people, string name, Scripts scripts) => people.FirstOrDefault(p => p.Name == name && scripts.Holds(p.Condition));

    public static IEnumerable<StoryPerson> In(IReadOnlyList<StoryPerson> people, string place, Scripts scripts) =>
        people.Where(p => p.Scene == place && Find(people, p.Name, scripts) == p);

    internal static StoryPerson Read(TextLine row, Scripts scripts) =>
        new(row[0], row[1], row[2], scripts.Compile("return " + row[3], $"Place of {row[0]}"), row.Cells is [_, _, _, _, "strolls"]);
}
