namespace Kobura.Protocol.Cards;

public sealed record TCG_JSONTurn
{
    public const string Mine = "MINE", Their = "THEIR";

    public int id { get; set; }

    public int pvp_id { get; set; }

    /// <summary>The card's place in its owner's hand, from 0.</summary>
    public int card_pos { get; set; }

    /// <summary>Number of the slot, from 1.</summary>
    public int slot_pos { get; set; }

    /// <summary>Seconds left for the player whose turn it is; negative after the time is up.</summary>
    public int dateDiffinSeconds { get; set; }

    public string user_id { get; set; } = "";

    /// <summary>"MINE" if the asking player made the move.</summary>
    public string i_am { get; set; } = "";

    public string date { get; set; } = "";

    /// <summary>The played card, if it comes from a hand that is hidden from the asking player; otherwise null.</summary>
    public TCG_JSONCard? card { get; set; }

    public string status { get; set; } = "";

    public string statusMsg { get; set; } = "";
}
