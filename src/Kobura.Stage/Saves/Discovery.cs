using Kobura.Protocol.Texts;

namespace Kobura.Stage.Saves;

/// <summary>Something worth a look in a place of the story. The archive lists the discoveries of the two upper floors of Building B.</summary>
/// <param name="Place">The name of the place for players.</param>
/// <param name="Number">The discovery's number in its place, which is also the entry of its conversation.</param>
/// <param name="Title">The discovery's title for players, once they have found it.</param>
public sealed record Discovery(string Place, int Number, string Title)
{
    private static readonly Lazy<IReadOnlyList<Discovery>> Table = new(static () =>
        [.. TextTable.Read("discoveries", "quests").Blocks.SelectMany(static b => b.Lines.Select((l, i) => new Discovery(b.Name, i + 1, l.Text)))]);

    public static IReadOnlyList<Discovery> All => Table.Value;

    /// <summary>Number of discoveries that the player has made in all places of the story.</summary>
    public static int Found => SaveGame.Instance.newJSON.jsonStoryMode.discoveryList.Count(IsOfStory);

    /// <summary>Whether a note is about a discovery of the story. Notes of maps use the places' names.</summary>
    public static bool IsOfStory(string note) => note.Contains('†');

    public bool IsFound => IsKnown($"{Place}†{Number}");

    /// <summary>Whether the player has already made the discovery of a note.</summary>
    public static bool IsKnown(string note) => SaveGame.Instance.newJSON.jsonStoryMode.discoveryList.Contains(note);
}
