using Kobura.Protocol.Texts;

namespace Kobura.Stage.Saves;

/// <param name="Number">Number among the discoveries of the place, from 1.</param>
public sealed record Discovery(string Place, int Number, string Title)
{
    private static readonly Lazy<IReadOnlyList<Discovery>> Table = new(static () =>
        [.. TextTable.Read("discoveries", "quests").Blocks.SelectMany(static b => b.Lines.Select((l, i) => new Discovery(b.Name, i + 1, l.Text)))]);

    public static IReadOnlyList<Discovery> All => Table.Value;

    public static int FoundCount => SaveGame.Instance.newJSON.jsonStoryMode.discoveryList.Count(IsOfStory);

    /// <summary>Notes such as "Building B4†3" are about the story, those such as "SCENE/PLACE" about other maps.</summary>
    public static bool IsOfStory(string note) => note.Contains('†');

    public bool IsFound => IsKnown($"{Place}†{Number}");

    public static bool IsKnown(string note) => SaveGame.Instance.newJSON.jsonStoryMode.discoveryList.Contains(note);
}
