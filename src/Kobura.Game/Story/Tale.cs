using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Story;

/// <summary>A story of the game. Its quests, people and things are read from its folders unless it provides others.</summary>
public sealed class Tale
{
    /// <summary>The story's folder below "quests", and below "dialogues" if its people have their own lines.</summary>
    public required string Folder { get; init; }

    public required Func<bool> IsInEdition { get; init; }

    /// <summary>Of several stories in a scene the first one counts.</summary>
    public required Func<string, bool> TakesPlaceIn { get; init; }

    /// <summary>Whether a scene belongs to this story alone.</summary>
    public Func<string, bool> Owns { get; init; } = static _ => false;

    /// <summary>True for a story that leads one player through many scenes, false for a story in a single map.</summary>
    public bool HasManyPlaces { get; init; }

    public bool HasVoices { get; init; }

    /// <summary>The titles of the story's own conversations begin with this. Empty if its people only have small talk.</summary>
    public string TitlePrefix { get; init; } = "";

    public string NoTorchText { get; init; } = "You have no torch yet. One lies in the school town, in the entrance hall of the school.";

    /// <summary>The paper that the player finds after the last quest; empty for none.</summary>
    public string EndingPaper { get; init; } = "";

    /// <summary>For a story that manages its quests itself.</summary>
    public Func<IReadOnlyList<Quest>>? Quests { get; init; }

    public Func<Scripts, IEnumerable<KeyItem>>? Things { get; init; }

    public Func<Scripts, IEnumerable<StoryPerson>>? People { get; init; }

    public Func<Scripts, IEnumerable<StoryGround>>? Grounds { get; init; }

    public static IReadOnlyList<Tale> All => Doors.All<Tale>();

    public static IEnumerable<Tale> AllInEdition => All.Where(static t => t.IsInEdition());

    /// <summary>The running story. Outside of maps it is the one with which the edition begins.</summary>
    public static Tale Now => AllInEdition.First(static t => t.TakesPlaceIn(GameState.World.ActiveScene.Name));

    /// <summary>The story to which the player's scene belongs; null in all other scenes, and in rooms with other players.</summary>
    public static Tale? Played => GameState.World.Room is null ? At(GameState.World.ActiveScene.Name) : null;

    /// <summary>The story to which a scene belongs, in any edition; null for free maps.</summary>
    public static Tale? At(string scene) => All.FirstOrDefault(t => t.Owns(scene));

    public IReadOnlyList<Quest> ReadQuests(Scripts scripts) => [.. Blocks("quests").Select(b => new Quest(b, scripts))];

    public IReadOnlyList<KeyItem> ReadThings(Scripts scripts)
    {
        if (Things is not null)
        {
            return [.. Things(scripts)];
        }

        var places = Rows("where").ToDictionary(static r => r[0]);
        KeyItem[] things = [.. Blocks("things").SelectMany(b => KeyItem.Read(b, scripts)).Select(i => places.Remove(i.Name, out var row) ? i.PlacedBy(row) : i)];
        return places.Count == 0 ? things : throw places.Values.First().Fault("names a thing that doesn't exist");
    }

    public IReadOnlyList<StoryPerson> ReadPeople(Scripts scripts) => [.. People?.Invoke(scripts) ?? Rows("people").Select(r => StoryPerson.Read(r, scripts))];

    public IReadOnlyList<StoryGround> ReadGrounds(Scripts scripts) => [.. Grounds?.Invoke(scripts) ?? Rows("grounds").Select(r => StoryGround.Read(r, scripts))];

    /// <summary>The variables in saved games, each with its value in a new game.</summary>
    public IReadOnlyList<TextLine> SavedVariables => Rows("remembered");

    private IReadOnlyList<TextLine> Rows(string table) => Read(table)?.Rows ?? [];

    private IReadOnlyList<TextBlock> Blocks(string table) => Read(table)?.Blocks ?? [];

    private TextTable? Read(string table) => BuiltIn.ReadText($"quests/{Folder}/{table}.txt") is null ? null : TextTable.Read(table, "quests/" + Folder);
}
