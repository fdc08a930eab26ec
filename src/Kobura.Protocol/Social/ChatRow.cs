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

    /// <summary>How often its writer has collected chat experience.</summary>
    public int ChatLevel { get; set; }

    /// <summary>How many monsters its writer has beaten.</summary>
    public int Monsters { get; set; }

    /// <summary>Its writer's level with the cards; 0 for none.</summary>
    public int CardLevel { get; set; }

    /// <summary>How many runes its writer has taken.</summary>
    public int Runes { get; set; }

    /// <summary>In universal time.</summary>
    public DateTime Sent { get; set; }
}
