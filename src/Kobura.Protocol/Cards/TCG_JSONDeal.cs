namespace Kobura.Protocol.Cards;

/// <summary>The hands of a battle against the computer, and the seed for all its random numbers.</summary>
public sealed record TCG_JSONDeal
{
    /// <summary>The computer's hand.</summary>
    public List<TCG_JSONCard> jsonTCGCards { get; set; } = [];

    public int totalElements { get; set; }

    public int totalPages { get; set; }

    public string difficulty { get; set; } = "";

    public List<TCG_JSONCard> deckMine { get; set; } = [];

    public long seed { get; set; }

    /// <summary>Identifies the battle when the game asks for the reward.</summary>
    public string secret { get; set; } = "";

    public string map_surprises { get; set; } = SlotSurprises.Standard;
}
