using Kobura.Protocol.Texts;

namespace Kobura.Stage.Saves;

/// <summary>Something worth a look in a place of the story. The archive lists those that belong to the two upper floors of Building B.</summary>
/// <param name="Place">What players read of where it is.</param>
/// <param name="Number">Its number there, which is also the entry of its conversation.</param>
/// <param name="Title">What players read once they have found it.</param>
public sealed record Discovery(string Place, int Number, string Title)
{
    private static readonly Lazy<IReadOnlyList<Discovery>> Table = new(static () =>
        [.. TextTable.Read("discoveries", "quests").Blocks.SelectMany(static b => b.Lines.Select((l, i) => new Discovery(b.Name, i + 1, l.Text)))]);

    /// <summary>What the archive expects.</summary>
    public static IReadOnlyList<Discovery> All => Table.Value;

    /// <summary>How many things the player has looked at in all places of the story.</summary>
    public static int Found => SaveGame.Instance.newJSON.jsonStoryMode.discoveryList.Count(IsOfStory);

    /// <summary>Whether a note of something found out is one of the story's; maps keep theirs by the places' names.</summary>
    public static bool IsOfStory(string note) => note.Contains('†');

    public bool IsFound => IsKnown($"{Place}†{Number}");

    /// <summary>Whether the player has already looked at something, by its note.</summary>
    public static bool IsKnown(string note) => SaveGame.Instance.newJSON.jsonStoryMode.discoveryList.Contains(note);
}
