namespace Kobura.Protocol.Social;

/// <summary>Something that was said to the whole school.</summary>
public sealed class ChatRow
{
    /// <summary>Grows with each message.</summary>
    public long Id { get; set; }

    /// <summary>Null for the school's own radio.</summary>
    public ListedPlayer? From { get; set; }

    /// <summary>With harmless tags only. A dagger divides the name of a special post from its key.</summary>
    public string Text { get; set; } = "";

    /// <summary>Name of the colour behind it; empty for none.</summary>
    public string Background { get; set; } = "";

    /// <summary>How often who wrote it has collected chat experience.</summary>
    public int ChatLevel { get; set; }

    /// <summary>How many monsters who wrote it has beaten.</summary>
    public int Monsters { get; set; }

    /// <summary>Who wrote it has come so far with the cards; 0 for who has never played.</summary>
    public int CardLevel { get; set; }

    /// <summary>How many runes who wrote it has taken.</summary>
    public int Runes { get; set; }

    /// <summary>In universal time.</summary>
    public DateTime Sent { get; set; }
}
