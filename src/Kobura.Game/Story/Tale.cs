using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Story;

/// <summary>
/// A story that the game tells: its quests, and who and what stands where for them. They are read from its folders unless it
/// gives others. Which one goes on, follows from the edition and from where the player is.
/// </summary>
public sealed class Tale
{
    /// <summary>Its folder below "quests", and below "dialogues" if its people have lines of their own.</summary>
    public required string Folder { get; init; }

    /// <summary>Whether the running edition tells it.</summary>
    public required Func<bool> IsTold { get; init; }

    /// <summary>Whether it goes on in a scene; of several the first does.</summary>
    public required Func<string, bool> GoesOnIn { get; init; }

    /// <summary>Whether a scene belongs to it alone: one comes in by its doors, and nothing else happens there.</summary>
    public Func<string, bool> Owns { get; init; } = static _ => false;

    /// <summary>It lasts a week in many places, for one player; others go on in one map, with the people there.</summary>
    public bool IsWide { get; init; }

    /// <summary>Its people have voices, which one can silence while they speak.</summary>
    public bool IsSpoken { get; init; }

    /// <summary>How titles of conversations begin that belong to it; empty if its people only have small talk.</summary>
    public string Titles { get; init; } = "";

    /// <summary>What a player without a torch is told.</summary>
    public string Torchless { get; init; } = "You have no torch yet. One lies in the entrance hall of the school.";

    /// <summary>The paper that the player finds once all is done; empty if there is none.</summary>
    public string Ending { get; init; } = "";

    /// <summary>The quests of this moment, of a tale that keeps them itself.</summary>
    public Func<IReadOnlyList<Quest>>? Quests { get; init; }

    public Func<Scripts, IEnumerable<KeyItem>>? Things { get; init; }

    public Func<Scripts, IEnumerable<StoryPerson>>? People { get; init; }

    public Func<Scripts, IEnumerable<StoryGround>>? Grounds { get; init; }

    public static IReadOnlyList<Tale> All => Doors.All<Tale>();

    /// <summary>Those that the running edition tells.</summary>
    public static IEnumerable<Tale> Told => All.Where(static t => t.IsTold());

    /// <summary>The one that goes on where the player is; outside of maps that with which the edition begins.</summary>
    public static Tale Now => Told.First(static t => t.GoesOnIn(GameState.World.ActiveScene.Name));

    /// <summary>The one in whose own places the player is, alone: in a room with others the story is off.</summary>
    public static Tale? Played => GameState.World.Room is null ? At(GameState.World.ActiveScene.Name) : null;

    /// <summary>The one to which a scene belongs, in any edition; null for free maps.</summary>
    public static Tale? At(string scene) => All.FirstOrDefault(t => t.Owns(scene));

    public IReadOnlyList<Quest> ReadQuests(Scripts scripts) => [.. Blocks("quests").Select(b => new Quest(b, scripts))];

    public IReadOnlyList<KeyItem> ReadThings(Scripts scripts)
    {
        if (Things is not null)
        {
            return [.. Things(scripts)];
        }

        var places = Rows("where").ToDictionary(static r => r[0]);
        KeyItem[] things = [.. Blocks("things").SelectMany(b => KeyItem.Read(b, scripts)).Select(i => places.Remove(i.Name, out var row) ? i.Lie(row) : i)];
        return places.Count == 0 ? things : throw places.Values.First().Fault("names a thing that doesn't exist");
    }

    public IReadOnlyList<StoryPerson> ReadPeople(Scripts scripts) => [.. People?.Invoke(scripts) ?? Rows("people").Select(r => StoryPerson.Read(r, scripts))];

    public IReadOnlyList<StoryGround> ReadGrounds(Scripts scripts) => [.. Grounds?.Invoke(scripts) ?? Rows("grounds").Select(r => StoryGround.Read(r, scripts))];

    /// <summary>What it remembers from its first day on, with the values of a new game.</summary>
    public IReadOnlyList<TextLine> Remembered => Rows("remembered");

    private IReadOnlyList<TextLine> Rows(string table) => Read(table)?.Rows ?? [];

    private IReadOnlyList<TextBlock> Blocks(string table) => Read(table)?.Blocks ?? [];

    private TextTable? Read(string table) => BuiltIn.ReadText($"quests/{Folder}/{table}.txt") is null ? null : TextTable.Read(table, "quests/" + Folder);
}
