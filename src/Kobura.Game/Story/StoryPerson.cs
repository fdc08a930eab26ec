using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Story;

/// <summary>Where somebody stands in the story, as it is written in "people".</summary>
public sealed class StoryPerson
{
    private readonly Script _condition;

    private StoryPerson(TextLine row, Scripts scripts)
    {
        (Name, Place, Spot, Strolls) = (row[0], row[1], row[2], row.Cells is [_, _, _, _, "strolls"]);
        _condition = scripts.Compile("return " + row[3], $"Place of {Name}");
    }

    public string Name { get; }

    /// <summary>Its scene.</summary>
    public string Place { get; }

    /// <summary>Name of the object where they stand; empty for any spot that is free.</summary>
    public string Spot { get; }

    /// <summary>Walks about and chats instead of waiting there for the player.</summary>
    public bool Strolls { get; }

    public static IReadOnlyList<StoryPerson> Read(Scripts scripts) => [.. TextTable.Read("people", "quests").Rows.Select(r => new StoryPerson(r, scripts))];

    /// <summary>Where somebody is now, or null if nobody can meet them.</summary>
    public static StoryPerson? Find(IEnumerable<StoryPerson> people, string name, Scripts scripts) => people.FirstOrDefault(p => p.Name == name && scripts.Holds(p._condition));

    /// <summary>Who is in a place now.</summary>
    public static IEnumerable<StoryPerson> In(IReadOnlyList<StoryPerson> people, string place, Scripts scripts) =>
        people.Where(p => p.Place == place && Find(people, p.Name, scripts) == p);
}
