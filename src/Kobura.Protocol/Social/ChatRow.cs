namespace Kobura.Protocol.Social;

public sealed class ChatRow
{
    public long Id { get; set; }

    /// <summary>The writer; null for the school's own radio.</summary>
    public ListedPlayer? From { get; set; }

    /// <summary>The text, with harmless tags only. Daggers separate the parts of a special post: name, key and any words of the writer.</summary>
    public string Text { get; set; } = "";

    /// <summary>Name of the background colour; empty for none.</summary>
    public string Background { get; set; } = "";

    /// <summary>Number of times that the writer has collected chat experience.</summary>
    public int ChatLevel { get; set; }

    public int Monsters { get; set; }

    /// <summary>The writer's card level; 0 for none.</summary>
    public int CardLevel { get; set; }

    public int Runes { get; set; }

    public DateTime Sent { get; set; }
}
